import { Component } from '@angular/core';
import type { Result } from '../../../ui/page/result.component';
import { ResultPageComponent } from '../../../ui/page/result-page.component';

@Component({
  selector: 'app-ticket-failed',
  imports: [ResultPageComponent],
  template: `<app-result-page
    heading="Raise a Dispute"
    [result]="result"
    button="Back to Wallet"
    back="/tabs/wallet"
  />`,
})
export class FailedComponent {
  protected readonly result: Result = {
    picture: 'failed',
    heading: 'Transaction Failed',
    text: 'Please try again after sometime.',
  };
}
