/*
 * Reads a transaction id from the address, asks the backend what became of that payment and shows
 * the outcome. Each entry to the page runs getStatus, which takes txnStatus from pending to its
 * outcome; heading, result and button derive from that signal. A final outcome settles the kept
 * payment, and success also leads back to the wallet after a while in sight.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { openPayment } from '../../services/core/session/open-payment';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { lateTeller, TEXTS } from '../../ui/money/payment-result';
import type { Result } from '../../ui/page/result.component';
import { ResultPageComponent } from '../../ui/page/result-page.component';
import { onceSeen } from './once-seen';
import { isSignedOut, statusCheckInterval } from './upi-payment';

/** What became of a UPI payment, for those whom the payment's own link brings back. */
@Component({
  selector: 'app-response',
  imports: [ResultPageComponent],
  template: `
    <app-result-page
      [heading]="final() ? undefined : 'Virtual Account'"
      [result]="result()"
      [open]="txnStatus() === 'unknown'"
      (again)="getStatus()"
      [button]="txnStatus() === 'signedOut' ? 'Log in' : 'Back to Wallet'"
      [back]="goBack"
    />
  `,
})
@Guarded('response.page')
export class ResponsePage {
  private readonly commonService = inject(CommonService);
  private readonly virtualWalletService = inject(VirtualWalletService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly tellLate = lateTeller();

  protected readonly txnId = signal('');
  protected readonly txnStatus = signal<keyof typeof TEXTS>('pending');
  protected readonly final = computed(() => ['success', 'failure'].includes(this.txnStatus()));
  protected readonly result = computed((): Result => {
    const status = this.txnStatus();
    const value = this.txnId();
    // Without an id getStatus stops at pending, so this state lasts and gets a picture of its own.
    if (status === 'pending')
      return { ...TEXTS.pending, heading: TEXTS.unknown.heading, picture: value ? undefined : 'pending' };
    return { ...TEXTS[status], pairs: [{ label: 'Your Transaction ID:', value, copy: true }] };
  });
  /**
   * Calls off the automatic return. It does nothing until a success replaces it, so it may be
   * called at any time.
   */
  private stay = (): void => undefined;

  constructor() {
    onEnter(() => {
      // Read at each entry, as Ionic can keep a page alive and enter it again with another id.
      this.txnId.set(this.router.parseUrl(this.router.url).queryParamMap.get('txnId') ?? '');
      return this.getStatus();
    });
    onStale(() => this.txnStatus() === 'unknown' && this.getStatus());
    // The arrow looks stay up at destruction; passing this.stay itself would bind the function
    // that does nothing.
    inject(DestroyRef).onDestroy(() => this.stay());
  }

  protected readonly goBack = (): void => {
    this.stay();
    if (this.txnStatus() === 'signedOut') return this.commonService.logout();
    void this.nav.navigateBack('/tabs/virtual-wallet');
  };

  protected async getStatus(): Promise<void> {
    this.stay();
    this.txnStatus.set('pending');
    const txnId = this.txnId();
    if (!txnId) return;
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(this.virtualWalletService.getStatus(txnId));
    // A message counts only in a successful reply, so a refusal that says FAILED does not pass for
    // a failed payment.
    const word = answer.ok && answer.reply.success ? answer.reply.message : undefined;
    const open = isSignedOut(answer) ? 'signedOut' : 'unknown';
    const status = word === 'SUCCESS' ? 'success' : word === 'FAILED' ? 'failure' : open;
    // The id is compared too, since the page may have been entered for another payment meanwhile.
    // A late final outcome is told without touching what is on show.
    if (!waits() || txnId !== this.txnId()) {
      if (status !== open) this.tellLate(txnId, TEXTS[status]);
      return;
    }
    this.txnStatus.set(status);
    if (status === 'signedOut') openPayment.tellAfterLogIn();
    if (this.final()) openPayment.settle(txnId);
    // Success returns by itself after 6 seconds in sight; a failure stays until the user leaves.
    if (word === 'SUCCESS') this.stay = onceSeen(statusCheckInterval, () => waits() && this.goBack());
  }
}
