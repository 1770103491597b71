/*
 * Asks what became of a group payment and hands the answer to the result page as a picture, a
 * heading and labelled values. Entering the page and the result page's `again` event run the same
 * load, which falls back to the home tab when it yields nothing. The page's button and the
 * hardware back key share one way out.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import type { OpenPayment } from '../../services/core/session/open-payment';
import { onboardingService } from '../../services/onboarding.service';
import type { GroupPayment } from '../../services/records/wallet.records';
import { groupPaymentOutcome, WalletService } from '../../services/wallet.service';
import { paymentResult } from '../../ui/money/payment-result';
import type { Result } from '../../ui/page/result.component';
import { ResultPageComponent } from '../../ui/page/result-page.component';

/** What became of the recharge of an expense group or account. */
@Component({
  selector: 'app-grp-payment-resp',
  imports: [ResultPageComponent],
  template: `
    <app-result-page
      [result]="payment.shown()"
      [open]="payment.open()"
      (again)="transactionStatus()"
      [button]="button()"
      [back]="backToHome"
    />
  `,
})
@Guarded('grp-payment-resp.component')
export class GrpPaymentRespComponent {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly onboardingService = inject(onboardingService);
  private readonly walletService = inject(WalletService);

  protected readonly payment = paymentResult({
    page: '/grp-payment-response',
    // `groupPaymentOutcome` works on the reply before `texts` sees it, so `bankAnswer` deals with
    // a `GroupPayment` and not with the raw reply.
    ask: (txn_id) =>
      this.commonService.request(this.walletService.getGrpTransactionStatus({ txn_id })).then(groupPaymentOutcome),
    texts: bankAnswer,
  });
  /** The page has no arrow: who waits long for the outcome needs a way on. */
  private readonly long = signal(false);
  protected readonly button = computed(() => {
    // No button until a picture is up or ten seconds have passed. After that the label depends on
    // the answer alone: a picture without an answer still reads 'Back to Wallet'.
    if (!this.payment.shown().picture && !this.long()) return undefined;
    return this.payment.answer() ? 'Okay' : 'Back to Wallet';
  });
  protected readonly backToHome = async (): Promise<void> => {
    // The payment may name the page it was started from; without a payment or a `back`, the home
    // tab is the target.
    await this.nav.navigateRoot(this.payment.payment()?.back ?? '/tabs/home');
    // Sent after the navigation has settled; if that rejects, this line is not reached.
    this.onboardingService.dataToSend.next('resp');
  };

  constructor() {
    onEnter(() => this.transactionStatus());
    onHardwareBack(this.backToHome);
    // Counted from construction, not from each entry, and nothing sets `long` back to false.
    const timer = setTimeout(() => this.long.set(true), 10_000);
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  protected async transactionStatus(): Promise<void> {
    if (!(await this.payment.load())) await this.nav.navigateRoot('/tabs/home');
  }
}

/**
 * The class reads this constant only when an instance is built, so it may stand below it. Exactly
 * 'Ok' counts as success; any other status, a missing one included, gives the failed picture, and
 * an empty `resp_message` gives way to the fixed heading. The transaction ID comes from the open
 * payment, not from the reply.
 */
const bankAnswer = (payment: GroupPayment, { txn_id }: OpenPayment): Result => ({
  ...(payment.trans_status === 'Ok'
    ? {
        picture: 'success',
        heading: 'Recharge successful!',
        text: 'Your expense account was successfully recharged.',
      }
    : { picture: 'failed', heading: payment.resp_message || 'Transaction failed' }),
  pairs: [
    { label: 'Amount:', value: payment.txn_amount },
    { label: 'Date & Time:', value: payment.txn_date_time },
    { label: 'Transaction ID:', value: txn_id, copy: true },
  ],
});
