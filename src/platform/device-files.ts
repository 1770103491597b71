import { Service } from '@angular/core';
import { platformName } from './device';

export interface DeviceFile {
  name: string;
  content: Blob;
  directory: 'Cache' | 'Data' | 'Documents';
}

/** Where finished files go: to the phone's storage and viewers, or to the browser's downloads. */
@Service({ factory: () => (platformName() !== 'web' ? new PhoneFiles() : new BrowserFiles()) })
export abstract class DeviceFiles {
  /** Gives the saved file's address; nothing in a browser, which takes care of its downloads itself. */
  abstract save(file: DeviceFile): Promise<string | undefined>;
  /** Whether an app took the file to show it. */
  abstract open(address: string, mime: string): Promise<boolean>;
  /** A file of the web, asked for without any header of ours. */
  abstract read(url: string): Promise<Blob>;
  /**
   * Shows a page of the web beside the client. Gives what closes it again; nothing where the browser lets no window open.
   * `opener`: a frame that opens it in the client's place. Browsers close only pages that know their opener, and such a
   * page could lead the client elsewhere.
   */
  abstract visit(url: string, opener?: Window | null): Promise<(() => void) | undefined>;
}

/** The file opener's word for it, on Android and iOS. */
const NO_APP = '8';

class PhoneFiles extends DeviceFiles {
  async save({ name, content, directory }: DeviceFile): Promise<string> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const dataUrl = await convertBlobToBase64(content);
    const data = dataUrl.slice(dataUrl.indexOf(',') + 1);
    const { uri } = await Filesystem.writeFile({ path: name, data, directory: Directory[directory] });
    return uri;
  }

  async open(filePath: string, mime: string): Promise<boolean> {
    const { FileOpener } = await import('@capacitor-community/file-opener');
    const [contentType] = mime.split(';'); // Android finds no app for "text/csv;charset=utf-8"
    try {
      await FileOpener.open({ filePath, contentType });
      return true;
    } catch (error) {
      if ((error as { code?: string }).code === NO_APP) return false;
      throw error;
    }
  }

  /** The phone itself asks: hosts need not know the client for it. */
  async read(url: string): Promise<Blob> {
    const { CapacitorHttp } = await import('@capacitor/core');
    const timeouts = { connectTimeout: 30_000, readTimeout: 30_000 }; // Android by itself waits for ever
    const { data, headers, status } = await CapacitorHttp.get({ url, responseType: 'blob', ...timeouts });
    if (status !== 200) throw new Error(`${status} for a document`);
    const type = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type')?.[1];
    return new Blob([bytes(data)], { type });
  }

  async visit(url: string): Promise<() => void> {
    const { InAppBrowser } = await import('@capacitor/inappbrowser');
    await InAppBrowser.openInExternalBrowser({ url });
    return () => undefined; // it is an app of its own
  }
}

class BrowserFiles extends DeviceFiles {
  async save({ name, content }: DeviceFile): Promise<undefined> {
    const link = document.createElement('a');
    link.href = URL.createObjectURL(content);
    link.download = name;
    link.click();
    // The browser reads the content after the click.
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  }

  async open(): Promise<boolean> {
    throw new Error('a browser opens no files of the device');
  }

  readonly read = readAddress;

  async visit(url: string, opener?: Window | null): Promise<(() => void) | undefined> {
    const framed = opener?.open(url);
    if (framed) return () => framed.close();
    const page = window.open(url);
    if (!page) return undefined;
    page.opener = null; // or the document could put another page in the client's place
    return () => page.close();
  }
}

export async function readAddress(url: string): Promise<Blob> {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`${reply.status} for a document`);
  return reply.blob();
}

export const bytes = (base64: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));

/** The content as a data URL. */
export function convertBlobToBase64(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject({ error: 'error in convertBlobToBase64' });
    reader.readAsDataURL(blob);
  });
}
