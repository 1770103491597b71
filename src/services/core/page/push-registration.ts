import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { type PushAddress, PushMessages } from '../../../platform/push-messages';
import { Guarded } from '../faults';
import { onSessionEnd } from '../session/session';
import { sessionStore } from '../session/session-store';

/**
 * Registers the phone for push messages while a code is on its way; the backend learns the address with the code.
 * Signing out ends them.
 */
@Service()
@Guarded('push-registration')
export class PushRegistration {
  private readonly router = inject(Router);
  private readonly messages = inject(PushMessages);
  private listening?: Promise<void>;

  /** What is known so far; empty in a browser. */
  address: PushAddress = {};

  constructor() {
    onSessionEnd((signedOut) => signedOut && void this.end());
  }

  /** From the start on: a tapped message may have started the app. */
  listen(): Promise<void> {
    return (this.listening ??= this.messages.listen({
      address: (part) => (this.address = { ...this.address, ...part }),
      tapped: () => this.openNotifications(),
    }));
  }

  async pushNotification(): Promise<void> {
    await this.listen();
    await this.messages.register();
  }

  private async end(): Promise<void> {
    delete this.address.token; // no longer good
    await this.messages.unregister();
  }

  private async openNotifications(): Promise<void> {
    if (sessionStore.get('authToken') === undefined) return;
    // Who is there already has not read this one.
    await this.router.navigateByUrl('/tabs/tab4', { onSameUrlNavigation: 'reload' });
  }
}
