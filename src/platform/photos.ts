import { Service } from '@angular/core';
import { platformName } from './device';

/** Android's file chooser offers no camera; all others do, so there is nothing to add to them. */
@Service({ factory: () => (platformName() === 'android' ? new AndroidPhotos() : new NoPhotos()) })
export abstract class Photos {
  abstract readonly offered: boolean;
  /** Nothing when the user took none. */
  abstract take(from: 'Camera' | 'Gallery'): Promise<File | undefined>;
}

class NoPhotos extends Photos {
  readonly offered = false;
  async take(): Promise<undefined> {}
}

class AndroidPhotos extends Photos {
  readonly offered = true;

  async take(from: 'Camera' | 'Gallery'): Promise<File | undefined> {
    const { Camera } = await import('@capacitor/camera');
    const options = { quality: 70 };
    const taken = from === 'Camera' ? Camera.takePhoto(options) : firstOf(Camera.chooseFromGallery(options));
    const address = await taken.then(
      (photo) => photo?.webPath,
      () => undefined, // closing the camera counts as a failure
    );
    if (!address) return undefined;
    const content = await (await fetch(address)).blob();
    return new File([content], `${Date.now()}.jpeg`, { type: content.type });
  }
}

const firstOf = async <T>(chosen: Promise<{ results: T[] }>): Promise<T | undefined> => (await chosen).results[0];
