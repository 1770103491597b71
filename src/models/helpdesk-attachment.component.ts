import { Component, computed, effect, input } from '@angular/core';
import { documentKinds } from '../ui/forms/session-table';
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
  private readonly kinds = [documentKinds('ticket'), documentKinds('dispute')];
  protected readonly types = computed(() => this.kinds[Number(this._isDisputeForm())]);

  constructor() {
    effect(() => this.types().need());
  }
}
