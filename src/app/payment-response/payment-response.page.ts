import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { openPayment } from '../../services/core/open-payment';
import { onEnter, onHardwareBack } from '../../services/core/page-life';
import { paymentOutcome, WalletService } from '../../services/wallet.service';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { paymentResult } from '../../ui/money/payment-result';
import { ResultComponent } from '../../ui/page/result.component';

/** What became of a wallet top-up. In a browser the bank may bring all payers here. */
@Component({
  selector: 'app-payment-response',
  imports: [IonContent, PageHeaderComponent, ResultComponent],
  template: `
    <app-page-header heading="Recharge Wallet" [back]="backToHome" />
    <ion-content>
      <app-result
        [result]="payment.shown()"
        [open]="payment.open()"
        (again)="transactionStatus()"
        button="Back to Wallet"
        (leave)="backToHome()"
      />
    </ion-content>
  `,
})
@Guarded('payment-response.page')
export class PaymentResponsePage {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly walletService = inject(WalletService);

  protected readonly payment = paymentResult({
    ask: async (txn_id) => {
      const answer = await this.commonService.request(this.walletService.getTransactionStatus({ txn_id }));
      return { outcome: paymentOutcome(answer) };
    },
  });
  protected readonly backToHome = (): unknown => this.nav.navigateRoot('/tabs/wallet');

  constructor() {
    onEnter(() => this.transactionStatus());
    onHardwareBack(this.backToHome);
  }

  protected async transactionStatus(): Promise<void> {
    const page = openPayment.resultPage();
    if (page === '/payment-response') await this.payment.load();
    else await this.nav.navigateRoot(page, { queryParamsHandling: 'preserve' });
  }
}
