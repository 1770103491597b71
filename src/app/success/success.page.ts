import { Component } from '@angular/core';
import type { Result } from '../../ui/page/result.component';
import { ResultPageComponent } from '../../ui/page/result-page.component';

@Component({
  selector: 'app-success',
  imports: [ResultPageComponent],
  template: `<app-result-page
    heading="Recharge Wallet"
    [result]="result"
    button="Back to Wallet"
    back="/tabs/wallet"
  />`,
})
export class SuccessPage {
  protected readonly result: Result = {
    picture: 'success',
    about: 'Complaint Form',
    heading: 'Recharge / Credit Missing',
    text: 'Thank you for raising this dispute. We’ll be in touch!',
  };
}
