import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { type PushAddress, PushMessages } from '../../platform/push-messages';
import { Guarded } from './faults';
import { sessionStore } from './session-store';

/** Registers the phone for push messages while a code is on its way; the backend learns the address with the code. */
@Service()
@Guarded('push-registration')
export class PushRegistration {
  private readonly router = inject(Router);
  private readonly messages = inject(PushMessages);
  private listening?: Promise<void>;

  /** What is known so far; empty in a browser. */
  address: PushAddress = {};

  async pushNotification(): Promise<void> {
    await (this.listening ??= this.messages.listen({
      address: (part) => (this.address = { ...this.address, ...part }),
      tapped: () => this.openNotifications(),
    }));
    await this.messages.register();
  }

  private async openNotifications(): Promise<void> {
    if (sessionStore.get('authToken') !== undefined) await this.router.navigateByUrl('/tabs/tab4');
  }
}
