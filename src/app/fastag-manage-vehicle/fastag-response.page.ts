/*
 * Shows how a recharge ended, and asks again on demand. Every entry to the page loads the result
 * through `payment`, which turns the reply into an outcome and that into the texts of the result
 * page. If there is nothing to load, the home page opens instead; a cancelled payment leads back
 * by itself.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page/page-life';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import { paymentResult } from '../../ui/money/payment-result';
import { ResultPageComponent } from '../../ui/page/result-page.component';
import { rechargeOutcome, rechargeResult } from './recharge-result';

/** What became of a tag's recharge: whether the bank took the payment, and whether the tag was credited. */
@Component({
  selector: 'app-fastag-response',
  imports: [ResultPageComponent],
  template: `
    <app-result-page
      heading="Recharge"
      [result]="payment.shown()"
      [open]="payment.open()"
      (again)="getFasTagResponse()"
      button="Back to Vehicle"
      [back]="back"
    />
  `,
})
@Guarded('fastag-response.page')
export class FastagResponsePage {
  private readonly commonService = inject(CommonService);
  private readonly fastagService = inject(FastagVehicleServiceService);
  private readonly nav = inject(NavController);

  protected readonly payment = paymentResult({
    page: '/fastag-response',
    // The reply passes through `rechargeOutcome` first, so `answer()` below holds that outcome and
    // not the raw reply.
    ask: (id) => this.commonService.request(this.fastagService.getFasTagResponseService(id)).then(rechargeOutcome),
    texts: rechargeResult,
  });

  constructor() {
    onEnter(() => this.getFasTagResponse());
  }

  protected async getFasTagResponse(): Promise<void> {
    const waits = this.commonService.patience();
    // The load has to end first, since the status is read from its answer. A cancelled payment
    // leaves the page only while `waits` agrees; otherwise the result stays on show.
    if (!(await this.payment.load())) await this.nav.navigateRoot('/tabs/home');
    else if (waits() && this.payment.answer()?.pgTransactionStatus === 'CANCELLED') await this.back();
  }

  /**
   * Serves both the result page's button and the cancelled payment.
   */
  protected readonly back = (): Promise<boolean> =>
    this.nav.navigateBack(this.payment.payment()?.back ?? '/fastag-vehicle-li');
}
