import { Service } from '@angular/core';
import type { PluginListenerHandle } from '@capacitor/core';
import { platformName } from './device';

/** What the client hears of a user who is on a page outside it. */
export interface Visit {
  /** A page has loaded there. Browsers keep this to themselves. */
  loaded(address: string): void;
  /** The user came back without being sent. */
  left(): void;
}

/** A page of somebody else's that the user works through: over the client on a phone, in its place in a browser. */
@Service({ factory: () => (platformName() !== 'web' ? new PhonePage() : new BrowserPage()) })
export abstract class OutsidePage {
  abstract open(address: string, visit: Visit): Promise<void>;
  abstract close(): Promise<void>;
}

class PhonePage extends OutsidePage {
  private listeners: PluginListenerHandle[] = [];

  async open(url: string, { loaded, left }: Visit): Promise<void> {
    const { DefaultWebViewOptions, InAppBrowser } = await import('@capacitor/inappbrowser');
    this.listeners = [
      await InAppBrowser.addListener('browserPageNavigationCompleted', (page) => page.url && loaded(page.url)),
      await InAppBrowser.addListener('browserClosed', left),
    ];
    const options = { ...DefaultWebViewOptions, showURL: false, showNavigationButtons: false };
    await InAppBrowser.openInWebView({ url, options });
  }

  async close(): Promise<void> {
    const { InAppBrowser } = await import('@capacitor/inappbrowser');
    for (const listener of this.listeners.splice(0)) await listener.remove();
    await InAppBrowser.close().catch(() => undefined); // the user may have closed it already
  }
}

class BrowserPage extends OutsidePage {
  async open(address: string, { left }: Visit): Promise<void> {
    // Going back, the user may meet the client as it was when it was left.
    window.addEventListener('pageshow', left, { once: true });
    location.assign(address);
  }

  async close(): Promise<void> {}
}
