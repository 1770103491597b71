import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { type Result, ResultComponent } from '../../ui/result.component';

@Component({
  selector: 'app-success',
  imports: [IonButton, IonContent, PageHeaderComponent, ResultComponent],
  template: `
    <app-page-header heading="Recharge Wallet" back="/tabs/wallet" />
    <ion-content>
      <app-result [result]="result">
        <ion-button (click)="nav.navigateBack('/tabs/wallet')">Back to Wallet</ion-button>
      </app-result>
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
