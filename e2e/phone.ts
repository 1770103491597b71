import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';

interface NativeCall {
  /** "Plugin.method" */
  name: string;
  options: Record<string, unknown>;
}

/** What the phone's own side is asked for. */
export interface Phone {
  calls(name: string): Promise<NativeCall[]>;
  pressBack(): Promise<void>;
  /** From beneath a loader that saves something: the button does nothing before "Go back" is offered. */
  pressBackAtLast(): Promise<void>;
  tapMessage(): Promise<void>;
  /** From now on the phone refuses this, with the code that its plugin has for the reason. */
  refuse(name: string, code: string): Promise<void>;
  /** The window over the client, where the bank's page opens, has loaded this address. */
  loadOutside(address: string): Promise<void>;
}

/** What the phone's camera takes. */
export const PHOTO = readFileSync('public/assets/img/avatar/no-symbol.png');

/** Makes the browser pass for a phone: the client finds the native side of its plugins. Call it before the client is opened. */
export async function asPhone(page: Page, platform: 'android' | 'ios', { justInstalled = false } = {}): Promise<Phone> {
  await page.clock.install(); // to wind it on
  await page.route('**/_capacitor_file_/**', (route) => route.fulfill({ contentType: 'image/jpeg', body: PHOTO }));
  await page.exposeFunction('readOutside', async (url: string) => {
    const reply = await page.request.get(url);
    const data = (await reply.body()).toString('base64').replace(/.{76}/g, '$&\n'); // in lines, as Android writes it
    const type = `${reply.headers()['content-type']};charset=UTF-8`; // many hosts add it to whatever they send
    return { url, status: reply.status(), headers: { 'Content-Type': type }, data };
  });
  await page.addInitScript(
    ([platform, justInstalled]) => {
      type Options = Record<string, string>;
      const plain = (key: string): string => key.replace('capacitor-storage_', '');
      const refusals: Record<string, string | undefined> = {};
      const refuse = (code: string): Promise<never> => Promise.reject(Object.assign(new Error('refused'), { code }));
      const files = new Set<string>();
      const photo = () => {
        const uri = '/data/user/0/in.mobilekordin.fleet/cache/photo.jpeg';
        return { type: 0, uri, thumbnail: '', saved: false, webPath: `${location.origin}/_capacitor_file_${uri}` };
      };
      const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
        App: { exitApp: () => undefined },
        AppLauncher: { openUrl: () => ({ completed: true }) },
        Camera: { takePhoto: photo, chooseFromGallery: () => ({ results: [photo()] }) },
        CapacitorHttp: {
          // It asks for itself, so that no rule of the browser's holds.
          get: ({ url }) => (window as unknown as { readOutside: (url: string) => unknown }).readOutside(url),
        },
        Device: { getId: () => ({ identifier: 'phone' }) },
        FileOpener: {
          open: ({ filePath, contentType }) => {
            if (!files.has(filePath)) return refuse('9');
            return contentType.includes(';') ? refuse('8') : undefined; // apps are found by the bare type
          },
        },
        Filesystem: {
          stat: () => (justInstalled ? refuse('OS-PLUG-FILE-0008') : {}),
          writeFile: ({ path, directory }) => {
            const uri = `file:///data/user/0/in.mobilekordin.fleet/${directory.toLowerCase()}/${encodeURIComponent(path)}`;
            files.add(uri);
            return { uri };
          },
        },
        InAppBrowser: {
          addListener: () => undefined,
          removeListener: () => undefined,
          openInWebView: () => undefined,
          close: () => undefined,
        },
        PushNotifications: {
          addListener: () => undefined,
          removeAllDeliveredNotifications: () => undefined,
          unregister: () => undefined,
        },
        // The vault is the browser's storage, so that a signed-in user is signed in here too.
        SecureStorage: {
          internalGetPrefixedKeys: ({ prefix }) => ({ keys: Object.keys(localStorage).map((key) => prefix + key) }),
          internalGetItem: ({ prefixedKey }) => ({ data: localStorage.getItem(plain(prefixedKey)) }),
          internalSetItem: ({ prefixedKey, data }) => localStorage.setItem(plain(prefixedKey), data),
          internalRemoveItem: ({ prefixedKey }) => localStorage.removeItem(plain(prefixedKey)),
          internalClearItemsWithPrefix: () => localStorage.clear(),
        },
      };
      const nativeCalls: NativeCall[] = [];
      const nativePromise = async (plugin: string, method: string, options: Options): Promise<unknown> => {
        if (plugin !== 'SecureStorage') nativeCalls.push({ name: `${plugin}.${method}`, options });
        const code = refusals[`${plugin}.${method}`];
        return code ? refuse(code) : plugins[plugin][method](options);
      };
      const nativeListeners: Record<string, () => void> = {};
      const nativeCallback = (_plugin: string, _method: string, { eventName }: Options, listener: () => void): void => {
        nativeListeners[eventName] = listener;
      };
      const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
        name,
        methods: Object.keys(methods).map((method) => ({
          name: method,
          rtype: method === 'addListener' ? 'callback' : 'promise',
        })),
      }));
      // A phone hands links of other apps to these; a browser asks first, and takes no taps before it is answered.
      navigation.addEventListener('navigate', (event) => {
        if (!event.destination.url.startsWith('http')) event.preventDefault();
      });
      const bridge = platform === 'ios' ? { webkit: { messageHandlers: { bridge: {} } } } : { androidBridge: {} };
      // The client listens for the button some time after it has started.
      const hearsBack = new Promise<void>((resolve) => {
        const listen = document.addEventListener;
        document.addEventListener = function (this: Document, ...args: Parameters<typeof listen>) {
          listen.apply(this, args);
          if (args[0] === 'backbutton') resolve();
        };
      });
      Object.assign(window, bridge, {
        nativeCalls,
        nativeListeners,
        refusals,
        hearsBack,
        Capacitor: {
          PluginHeaders,
          nativeCallback,
          nativePromise,
          getPlatform: () => platform,
          isNativePlatform: () => true,
        },
      });
    },
    [platform, justInstalled] as const,
  );

  const pressBack = (): Promise<void> =>
    page.evaluate(async () => {
      await (window as unknown as { hearsBack: Promise<void> }).hearsBack;
      document.dispatchEvent(new Event('backbutton'));
    });

  return {
    calls: (name) =>
      page.evaluate(
        (name) => (window as unknown as { nativeCalls: NativeCall[] }).nativeCalls.filter((call) => call.name === name),
        name,
      ),
    pressBack,
    pressBackAtLast: async () => {
      await page.clock.fastForward(10_000);
      await page.getByRole('button', { name: 'Go back' }).waitFor();
      await pressBack();
    },
    refuse: (name, code) =>
      page.evaluate(
        ([name, code]) => {
          (window as unknown as { refusals: Record<string, string> }).refusals[name] = code;
        },
        [name, code],
      ),
    loadOutside: (url) =>
      page.evaluate((url) => {
        const { nativeListeners } = window as unknown as { nativeListeners: Record<string, (data: object) => void> };
        nativeListeners['browserPageNavigationCompleted']({ url });
      }, url),
    tapMessage: async () => {
      // The phone keeps the tap until the client listens.
      await page.waitForFunction(() => {
        const { nativeListeners } = window as unknown as { nativeListeners: Record<string, (() => void) | undefined> };
        const tapped = nativeListeners['pushNotificationActionPerformed'];
        tapped?.();
        return tapped;
      });
    },
  };
}
