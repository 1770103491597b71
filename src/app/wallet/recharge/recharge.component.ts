/*
 * Puts the top-up form under a header and decides where going back leads. The header's button and
 * the hardware back key share one function, which reads the marker at the moment of the press.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { routeData } from '../../../services/core/page/hand-off';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { TopUpComponent } from '../../../ui/money/top-up.component';

@Component({
  selector: 'app-recharge',
  imports: [IonContent, PageHeaderComponent, TopUpComponent],
  template: `
    <app-page-header heading="Recharge Wallet" [back]="backWallet" />
    <ion-content>
      <app-top-up [payType]="payType" />
    </ion-content>
  `,
})
@Guarded('recharge.component')
export class RechargeComponent {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  /**
   * Null or undefined falls back to 'BAL'; an empty string would stay as it is.
   */
  protected readonly payType = routeData<{ op: string }>().op ?? 'BAL';
  /**
   * The wallet page hands over 'backToWallet' before it routes here; any other value leads home.
   */
  protected readonly backWallet = (): unknown =>
    this.nav.navigateBack(this.commonService.dataReceive() === 'backToWallet' ? '/tabs/wallet' : '/tabs/home');

  constructor() {
    onHardwareBack(this.backWallet);
  }
}
