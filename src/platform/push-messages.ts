import { Service } from '@angular/core';
import { platformName } from './device';

/** How the backend reaches this device. */
export interface PushAddress {
  token?: string;
  deviceId?: string;
}

@Service({ factory: () => (platformName() !== 'web' ? new PhoneMessages() : new NoMessages()) })
export abstract class PushMessages {
  /** Hears each part of the address as it becomes known, and of tapped messages. To be called once. */
  abstract listen(heard: { address(part: PushAddress): void; tapped(): void }): Promise<void>;
  /** Asks the user, and registers the device if that was allowed. */
  abstract register(): Promise<void>;
  /** No message comes from now on, and none that came is left to be read. */
  abstract unregister(): Promise<void>;
}

/** Browsers get none. */
class NoMessages extends PushMessages {
  async listen(): Promise<void> {
    // nothing will come
  }

  async register(): Promise<void> {
    // nowhere to register
  }

  async unregister(): Promise<void> {
    // none came
  }
}

class PhoneMessages extends PushMessages {
  async listen({ address, tapped }: Parameters<PushMessages['listen']>[0]): Promise<void> {
    const { PushNotifications } = await import('@capacitor/push-notifications');
    await PushNotifications.addListener('registration', ({ value }) => address({ token: value }));
    await PushNotifications.addListener('pushNotificationActionPerformed', tapped);
    const { Device } = await import('@capacitor/device');
    const { identifier } = await Device.getId();
    address({ deviceId: identifier });
  }

  async register(): Promise<void> {
    const { PushNotifications } = await import('@capacitor/push-notifications');
    const { receive } = await PushNotifications.requestPermissions();
    if (receive === 'granted') await PushNotifications.register();
  }

  async unregister(): Promise<void> {
    const { PushNotifications } = await import('@capacitor/push-notifications');
    await PushNotifications.unregister();
    // An iPhone refuses this where it has not registered since the app was started.
    await PushNotifications.removeAllDeliveredNotifications().catch(() => undefined);
  }
}
