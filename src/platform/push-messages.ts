import { Capacitor } from '@capacitor/core';

/** How the backend reaches this device. */
export interface PushAddress {
  token?: string;
  deviceId?: string;
}

export interface PushMessages {
  /** Hears each part of the address as it becomes known, and of tapped messages. To be called once. */
  listen(heard: { address(part: PushAddress): void; tapped(): void }): Promise<void>;
  /** Asks the user, and registers the device if that was allowed. */
  register(): Promise<void>;
}

/** Browsers get no messages. */
const none: PushMessages = { listen: async () => undefined, register: async () => undefined };

const phone: PushMessages = {
  async listen({ address, tapped }) {
    const { PushNotifications } = await import('@capacitor/push-notifications');
    await PushNotifications.addListener('registration', ({ value }) => address({ token: value }));
    await PushNotifications.addListener('pushNotificationActionPerformed', tapped);
    const { Device } = await import('@capacitor/device');
    const { identifier } = await Device.getId();
    address({ deviceId: identifier });
  },
  async register() {
    const { PushNotifications } = await import('@capacitor/push-notifications');
    const { receive } = await PushNotifications.requestPermissions();
    if (receive === 'granted') await PushNotifications.register();
  },
};

export const pushMessages = (): PushMessages => (Capacitor.isNativePlatform() ? phone : none);
