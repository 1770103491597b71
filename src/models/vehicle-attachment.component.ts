import { Component } from '@angular/core';
import { sessionStore } from '../services/core/session-store';
import { AttachmentFormComponent } from '../ui/documents/attachment-form.component';

/** A dialog that takes one document of a vehicle. */
@Component({
  selector: 'app-vehicle-attachment',
  imports: [AttachmentFormComponent],
  template: `
    <app-attachment-form heading="Upload Attachment" placeholder="Please select attachment type" [types]="types" />
  `,
})
export class VehicleAttachmentComponent {
  protected readonly types = sessionStore.getJson('vehicleDocTypeList') ?? {};
}
