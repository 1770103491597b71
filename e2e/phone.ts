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
  tapMessage(): Promise<void>;
  /** The window over the client, where the bank's page opens, has loaded this address. */
  loadOutside(address: string): Promise<void>;
}

/** Makes the browser pass for a phone: the client finds the native side of its plugins. Call it before the client is opened. */
export async function asPhone(page: Page, platform: 'android' | 'ios', { justInstalled = false } = {}): Promise<Phone> {
  await page.addInitScript(
    ([platform, justInstalled]) => {
      type Options = Record<string, string>;
      const plain = (key: string): string => key.replace('capacitor-storage_', '');
      const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
        App: { exitApp: () => undefined },
        AppLauncher: { openUrl: () => ({ completed: true }) },
        Device: { getId: () => ({ identifier: 'phone' }) },
        Filesystem: {
          stat: () => (justInstalled ? Promise.reject(new Error('no such file')) : {}),
          writeFile: () => undefined,
        },
        InAppBrowser: {
          addListener: () => undefined,
          removeListener: () => undefined,
          openInWebView: () => undefined,
          close: () => undefined,
        },
        PushNotifications: { addListener: () => undefined, unregister: () => undefined },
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
        return plugins[plugin][method](options);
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

  return {
    calls: (name) =>
      page.evaluate(
        (name) => (window as unknown as { nativeCalls: NativeCall[] }).nativeCalls.filter((call) => call.name === name),
        name,
      ),
    pressBack: () =>
      page.evaluate(async () => {
        await (window as unknown as { hearsBack: Promise<void> }).hearsBack;
        document.dispatchEvent(new Event('backbutton'));
      }),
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
