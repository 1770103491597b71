/*
 * Puts the shared top-up component on a page that leads back to the virtual wallet, and hands it
 * the payment type found in the route's data.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Guarded } from '../../../services/core/faults';
import { routeData } from '../../../services/core/page/hand-off';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { TopUpComponent } from '../../../ui/money/top-up.component';

/** Tops up the wallet from the virtual account's pages. */
@Component({
  selector: 'app-recharge',
  imports: [IonContent, PageHeaderComponent, TopUpComponent],
  template: `
    <app-page-header heading="Recharge Wallet" back="/tabs/virtual-wallet" />
    <ion-content>
      <app-top-up
        balanceLabel="KORDIN Wallet Balance"
        heading="Add Money"
        hint="Use the slider to quickly recharge your wallet"
        whole
        needsAmount
        givesUp
        [payType]="payType"
      />
    </ion-content>
  `,
})
@Guarded('recharge.component')
export class RechargeComponent {
  /**
   * Read once, at construction. BAL steps in only if op is null or undefined; an empty text would
   * be passed on as it is.
   */
  protected readonly payType = routeData<{ op: string }>().op ?? 'BAL';
}
