/*
 * Shows the shared end page of a complaint, set to a wallet recharge that was not credited.
 */
import { Component } from '@angular/core';
import { ComplaintEndComponent } from '../../ui/helpdesk/complaint-end.component';

@Component({
  selector: 'app-success',
  imports: [ComplaintEndComponent],
  template: `<app-complaint-end heading="Recharge Wallet" topic="Recharge / Credit Missing" />`,
})
export class SuccessPage {}
