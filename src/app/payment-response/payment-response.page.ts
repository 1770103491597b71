/*
 * Asks what became of a wallet payment and shows the answer on a shared result page. The object
 * from paymentResult holds the state the template reads, and this page lends it the request and
 * the way out. Entering the page and the template's again event both go through transactionStatus.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { paymentOutcome, WalletService } from '../../services/wallet.service';
import { paymentResult } from '../../ui/money/payment-result';
import { ResultPageComponent } from '../../ui/page/result-page.component';

/** What became of a wallet top-up. In a browser the bank may bring all payers here, signed in or not. */
@Component({
  selector: 'app-payment-response',
  imports: [ResultPageComponent],
  template: `
    <app-result-page
      heading="Recharge Wallet"
      [result]="payment.shown()"
      [open]="payment.open()"
      (again)="transactionStatus()"
      [button]="payment.signedOut() ? 'Log in' : 'Back to Wallet'"
      [back]="backToHome"
    />
  `,
})
@Guarded('payment-response.page')
export class PaymentResponsePage {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly walletService = inject(WalletService);

  protected readonly payment = paymentResult({
    page: '/payment-response',
    // Runs with the transaction id that payment supplies; paymentOutcome then reduces the answer
    // to the outcome to be shown.
    ask: async (txn_id) => {
      const answer = await this.commonService.request(this.walletService.getTransactionStatus({ txn_id }));
      return { outcome: paymentOutcome(answer) };
    },
  });
  /**
   * signedOut is read at the moment of leaving, so the target agrees with the button's label even
   * if the state changed after construction.
   */
  protected readonly backToHome = (): unknown =>
    this.nav.navigateRoot(this.payment.signedOut() ? '/login' : '/tabs/wallet');

  constructor() {
    // Loading is tied to entering, not to construction, so a page that is entered again asks
    // afresh.
    onEnter(() => this.transactionStatus());
    onHardwareBack(this.backToHome);
  }

  protected transactionStatus(): Promise<boolean> {
    return this.payment.load();
  }
}
