/*
 * Wraps the shared attachment form for vehicles: it passes on the document kinds for 'vehicle' and
 * calls need() on them once, as the dialog is created.
 */
import { Component } from '@angular/core';
import { AttachmentFormComponent } from '../ui/documents/attachment-form.component';
import { documentKinds } from '../ui/forms/session-table';

/** A dialog that takes one document of a vehicle. */
@Component({
  selector: 'app-vehicle-attachment',
  imports: [AttachmentFormComponent],
  template: `
    <app-attachment-form heading="Upload Attachment" placeholder="Please select attachment type" [types]="types" />
  `,
})
export class VehicleAttachmentComponent {
  protected readonly types = documentKinds('vehicle');

  constructor() {
    this.types.need();
  }
}
