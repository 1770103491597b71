import { inject, Service } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { fromEvent } from 'rxjs';
import { type PushAddress, PushMessages } from '../../../platform/push-messages';
import { Guarded } from '../faults';
import { onSessionEnd } from '../session/session';
import { sessionStore } from '../session/session-store';

/**
 * Registers the phone for push messages while a code is on its way; the backend learns the address with the code.
 * Signing out ends them. A phone without a network cannot, and would show them to whoever has it next: while nobody is
 * signed in, they are ended again at each start and when the network returns.
 */
@Service()
@Guarded('push-registration')
export class PushRegistration {
  private readonly router = inject(Router);
  private readonly messages = inject(PushMessages);
  private listening?: Promise<void>;
  /** Of the next user: it must not be ended any more. */
  private begun = false;

  /** What is known so far; empty in a browser. */
  address: PushAddress = {};

  constructor() {
    onSessionEnd((signedOut) => signedOut && void this.end());
    fromEvent(window, 'online')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.endFormer());
  }

  /** From the start on: a tapped message may have started the app. */
  listen(): Promise<void> {
    if (!this.listening) this.endFormer();
    return (this.listening ??= this.messages.listen({
      address: (part) => (this.address = { ...this.address, ...part }),
      tapped: () => this.openNotifications(),
    }));
  }

  async pushNotification(): Promise<void> {
    this.begun = true;
    await this.listen();
    await this.messages.register();
  }

  private endFormer(): void {
    if (!this.begun && sessionStore.get('authToken') === undefined) void this.end();
  }

  private async end(): Promise<void> {
    this.begun = false;
    delete this.address.token; // no longer good
    await this.messages.unregister();
  }

  private async openNotifications(): Promise<void> {
    if (sessionStore.get('authToken') === undefined) return;
    // Who is there already has not read this one.
    await this.router.navigateByUrl('/tabs/tab4', { onSameUrlNavigation: 'reload' });
  }
}
