import { Capacitor } from '@capacitor/core';

export type PlatformName = 'web' | 'android' | 'ios';

export const platformName = (): PlatformName => Capacitor.getPlatform() as PlatformName;

export async function deviceInfo(): Promise<{ platform: PlatformName; [field: string]: unknown }> {
  const { Device } = await import('@capacitor/device');
  return { ...(await Device.getInfo()), platform: platformName() };
}
