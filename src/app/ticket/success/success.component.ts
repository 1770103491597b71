/*
 * Shows the shared complaint end screen for a dispute, passing a topic along with the heading.
 */
import { Component } from '@angular/core';
import { ComplaintEndComponent } from '../../../ui/helpdesk/complaint-end.component';

@Component({
  selector: 'app-ticket-success',
  imports: [ComplaintEndComponent],
  template: `<app-complaint-end heading="Raise a Dispute" topic="Dispute this Transaction" />`,
})
export class SuccessComponent {}
