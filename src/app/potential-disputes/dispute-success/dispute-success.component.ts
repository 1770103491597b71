import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PotentialDisputeService } from '../../../services/potential-dispute.service';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { type Result, ResultComponent } from '../../../ui/page/result.component';

/** Confirms what was raised last. */
@Component({
  selector: 'app-dispute-success',
  imports: [IonContent, PageHeaderComponent, ResultComponent],
  template: `
    <app-page-header heading="Back" back="/tabs/potential-dispute" />
    <ion-content><app-result [result]="result()" /></ion-content>
  `,
})
export class DisputeSuccessComponent {
  private readonly passData = inject(PotentialDisputeService).passData;
  protected readonly result = computed((): Result => {
    const { dispute, tollTxnId } = this.passData();
    return {
      picture: 'success',
      heading: `${dispute} Raised Successfully`,
      text:
        dispute === 'Dispute' ? `A ticket has been created. Your helpdesk request number is ${tollTxnId}.` : undefined,
    };
  });
}
