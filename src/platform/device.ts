import { Capacitor } from '@capacitor/core';

export type PlatformName = 'web' | 'android' | 'ios';

export const platformName = (): PlatformName => Capacitor.getPlatform() as PlatformName;

export async function deviceInfo(): Promise<{ platform: PlatformName; [field: string]: unknown }> {
  const { Device } = await import('@capacitor/device');
  return { ...(await Device.getInfo()), platform: platformName() };
}

/** Has no effect where the platform does not let an app close itself. */
export async function exitApp(): Promise<void> {
  const { App } = await import('@capacitor/app');
  await App.exitApp();
}
