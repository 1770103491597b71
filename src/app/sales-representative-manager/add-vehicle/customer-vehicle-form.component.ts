/*
 * Shows the fields of one customer vehicle and, once it is saved, tells the page around it. The
 * entries are not held here: they live in the object passed in as `vehicle`, which
 * customerVehicleForm builds and which does the saving. What the component keeps itself is the
 * state of the view and the choices that its pickers offer.
 */
import { Component, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { Guarded } from '../../../services/core/faults';
import { sessionStore } from '../../../services/core/session/session-store';
import { VEHICLE_DOCUMENTS } from '../../../services/customer-vehicle';
import { VehicleClassComponent } from '../../../ui/add-vehicle/vehicle-class.component';
import { VehicleFrameComponent, type WayOn } from '../../../ui/add-vehicle/vehicle-frame.component';
import { VehicleNumbersComponent } from '../../../ui/add-vehicle/vehicle-numbers.component';
import { DocumentTrayComponent } from '../../../ui/documents/document-tray.component';
import { UploadSlotComponent } from '../../../ui/documents/upload-slot.component';
import { digitsOf } from '../../../ui/forms/digits.directive';
import { KeepDirective } from '../../../ui/forms/keep.directive';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { SkeletonFieldsComponent } from '../../../ui/forms/skeleton-fields.component';
import { FailedComponent } from '../../../ui/page/failed.component';
import type { CustomerVehicleForm } from './customer-vehicle-form';

/**
 * False is an answer here, not a blank: `isCommercial` starts as undefined, so a test for a
 * missing choice has to look for undefined.
 */
const TYPES = [
  { text: 'Commercial', value: true },
  { text: 'Non commercial', value: false },
];

@Component({
  selector: 'app-customer-vehicle-form',
  imports: [
    DocumentTrayComponent,
    FailedComponent,
    IonButton,
    IonInput,
    KeepDirective,
    PickerFieldComponent,
    SkeletonFieldsComponent,
    UploadSlotComponent,
    VehicleClassComponent,
    VehicleFrameComponent,
    VehicleNumbersComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
  `,
  templateUrl: './customer-vehicle-form.component.html',
})
@Guarded('customer-vehicle-form.component')
export class CustomerVehicleFormComponent {
  readonly vehicle = input.required<CustomerVehicleForm>();
  /** The way back to the list. */
  readonly back = input.required<() => unknown>();
  readonly saved = output();

  protected readonly modal = signal(false);
  protected readonly tray = signal<'' | 'document'>('');
  protected readonly tagSF = sessionStore.get('tagSeqFix');
  protected readonly tagDigits = digitsOf(7);
  protected readonly types = TYPES;
  protected readonly documentTypes = VEHICLE_DOCUMENTS;

  /**
   * Does not emit at once but gives a function that does, so `saved` fires when the receiver of
   * the WayOn calls it. If saving did not end as done it gives undefined: nothing is emitted and
   * the entries stay in the form.
   */
  protected readonly confirmAddVehicle = async (): Promise<WayOn> =>
    (await this.vehicle().confirmAddVehicle()) ? () => this.saved.emit() : undefined;
}
