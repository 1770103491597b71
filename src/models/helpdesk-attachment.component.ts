import { Component, computed, input } from '@angular/core';
import { sessionStore } from '../services/core/session-store';
import { AttachmentFormComponent } from '../ui/documents/attachment-form.component';

/** A dialog that takes one document for a ticket or a dispute. */
@Component({
  selector: 'app-helpdesk-attachment',
  imports: [AttachmentFormComponent],
  template: `<app-attachment-form heading="Helpdesk Attachment" [types]="types()" />`,
})
export class HelpdeskAttachmentComponent {
  /** Disputes take other kinds of documents than tickets. */
  readonly _isDisputeForm = input(false);
  protected readonly types = computed(
    () => sessionStore.getJson(this._isDisputeForm() ? 'disputeDocTypeList' : 'ticketDocTypeList') ?? {},
  );
}
