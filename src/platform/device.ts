export type PlatformName = 'web' | 'android' | 'ios';

/** The phone's shell puts itself here before the page loads. Asking it spares the first screen the plugins' library. */
const shell = globalThis as { Capacitor?: { getPlatform?: () => PlatformName } };

export const platformName = (): PlatformName => shell.Capacitor?.getPlatform?.() ?? 'web';

export async function deviceInfo(): Promise<{ platform: PlatformName; [field: string]: unknown }> {
  const { Device } = await import('@capacitor/device');
  return { ...(await Device.getInfo()), platform: platformName() };
}

/** Only Android lets an app close itself; elsewhere the plugin fails. */
export async function exitApp(): Promise<void> {
  if (platformName() !== 'android') return;
  const { App } = await import('@capacitor/app');
  await App.exitApp();
}

/** Opens a page that is not ours beside the client: in a new window, or in the app the phone has for it. */
export async function openOutside(address: string): Promise<void> {
  if (platformName() === 'web') {
    window.open(address, '_blank', 'noopener');
    return;
  }
  const { AppLauncher } = await import('@capacitor/app-launcher');
  await AppLauncher.openUrl({ url: address });
}

/** Browsers let a page copy or share only at once after a tap: loading a plugin first would lose it. */
export async function copyText(text: string): Promise<void> {
  if (platformName() === 'web') return navigator.clipboard.writeText(text);
  const { Clipboard } = await import('@capacitor/clipboard');
  await Clipboard.write({ string: text });
}

/** False where no share sheet opens. Closing it without sharing is no fault. */
export async function openShareSheet(message: { text: string; title?: string; url?: string }): Promise<boolean> {
  if (platformName() === 'web') {
    if (!('share' in navigator)) return false;
    // eslint-disable-next-line house/browser-support -- asked for above
    const shared = navigator.share(message).then(() => true);
    return shared.catch(({ name }: Error) => name === 'AbortError');
  }
  const { Share } = await import('@capacitor/share');
  await Share.share(message).catch(() => undefined);
  return true;
}

/** Balances and card numbers stay out of the phone's list of open apps, and out of pictures of the screen. */
export async function hideFromOtherApps(): Promise<void> {
  const { PrivacyScreen } = await import('@capacitor/privacy-screen');
  await PrivacyScreen.enable();
}
