import { Component } from '@angular/core';
import type { Result } from '../../../ui/page/result.component';
import { ResultPageComponent } from '../../../ui/page/result-page.component';

@Component({
  selector: 'app-ticket-success',
  imports: [ResultPageComponent],
  template: `<app-result-page
    heading="Raise a Dispute"
    [result]="result"
    button="Back to Wallet"
    back="/tabs/wallet"
  />`,
})
export class SuccessComponent {
  protected readonly result: Result = {
    picture: 'success',
    about: 'Complaint Form',
    heading: 'Dispute this Transaction',
    text: 'Thank you for raising this dispute. We’ll be in touch!',
  };
}
