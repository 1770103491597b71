import { Component, inject } from '@angular/core';
import { VehicleService } from '../services/vehicle.service';
import { AttachmentFormComponent } from '../ui/documents/attachment-form.component';
import { sessionTable } from '../ui/forms/session-table';

/** A dialog that takes one document of a vehicle. */
@Component({
  selector: 'app-vehicle-attachment',
  imports: [AttachmentFormComponent],
  template: `
    <app-attachment-form heading="Upload Attachment" placeholder="Please select attachment type" [types]="types" />
  `,
})
export class VehicleAttachmentComponent {
  private readonly vehicleService = inject(VehicleService);
  protected readonly types = sessionTable('vehicleDocTypeList', () => this.vehicleService.getVehicleDocList());

  constructor() {
    this.types.need();
  }
}
