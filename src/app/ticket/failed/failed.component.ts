/*
 * Shows the shared complaint end screen under "Raise a Dispute", without passing a topic.
 */
import { Component } from '@angular/core';
import { ComplaintEndComponent } from '../../../ui/helpdesk/complaint-end.component';

@Component({
  selector: 'app-ticket-failed',
  imports: [ComplaintEndComponent],
  template: `<app-complaint-end heading="Raise a Dispute" />`,
})
export class FailedComponent {}
