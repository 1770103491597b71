import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { type Result, ResultComponent } from '../../ui/page/result.component';

@Component({
  selector: 'app-success',
  imports: [IonContent, PageHeaderComponent, ResultComponent],
  template: `
    <app-page-header heading="Recharge Wallet" back="/tabs/wallet" />
    <ion-content>
      <app-result [result]="result" button="Back to Wallet" (leave)="nav.navigateBack('/tabs/wallet')" />
    </ion-content>
  `,
})
export class SuccessPage {
  protected readonly nav = inject(NavController);
  protected readonly result: Result = {
    picture: 'success',
    about: 'Complaint Form',
    heading: 'Recharge / Credit Missing',
    text: 'Thank you for raising this dispute. We’ll be in touch!',
  };
}
