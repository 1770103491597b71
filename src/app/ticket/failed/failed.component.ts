import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { type Result, ResultComponent } from '../../../ui/page/result.component';

@Component({
  selector: 'app-ticket-failed',
  imports: [IonContent, PageHeaderComponent, ResultComponent],
  template: `
    <app-page-header heading="Raise a Dispute" back="/tabs/wallet" />
    <ion-content>
      <app-result [result]="result" button="Back to Wallet" (leave)="nav.navigateBack('/tabs/wallet')" />
    </ion-content>
  `,
})
export class FailedComponent {
  protected readonly nav = inject(NavController);
  protected readonly result: Result = {
    picture: 'failed',
    heading: 'Transaction Failed',
    text: 'Please try again after sometime.',
  };
}
