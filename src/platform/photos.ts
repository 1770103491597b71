import { Service } from '@angular/core';
import { platformName } from './device';
import { readAddress } from './device-files';

/** Android's file chooser offers no camera; all others do, so there is nothing to add to them. */
@Service({ factory: () => (platformName() === 'android' ? new AndroidPhotos() : new NoPhotos()) })
export abstract class Photos {
  abstract readonly offered: boolean;
  /** Nothing when the user took none; fails where the phone gives none. */
  abstract take(from: 'Camera' | 'Gallery'): Promise<File | undefined>;
}

class NoPhotos extends Photos {
  readonly offered = false;
  async take(): Promise<undefined> {}
}

class AndroidPhotos extends Photos {
  readonly offered = true;

  async take(from: 'Camera' | 'Gallery'): Promise<File | undefined> {
    const { Camera, CameraErrorCode } = await import('@capacitor/camera');
    const options = { quality: 70 };
    const taken = from === 'Camera' ? Camera.takePhoto(options) : firstOf(Camera.chooseFromGallery(options));
    const photo = await taken.catch((error: { code?: string }) => {
      const left: (string | undefined)[] = [CameraErrorCode.TakePhotoCancelled, CameraErrorCode.ChooseMediaCancelled];
      if (!left.includes(error.code)) throw error;
    });
    if (!photo?.webPath) return undefined;
    const content = await readAddress(photo.webPath);
    return new File([content], `${Date.now()}.jpeg`, { type: content.type });
  }
}

const firstOf = async <T>(chosen: Promise<{ results: T[] }>): Promise<T | undefined> => (await chosen).results[0];
