/*
 * Shows a picker for a vehicle's class. The choice is bound two ways to a signal of the form
 * passed in, so the component keeps no copy of its own.
 */
import { Component, input } from '@angular/core';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { VehicleForm } from './vehicle-form';

@Component({
  selector: 'app-vehicle-class',
  imports: [PickerFieldComponent],
  template: `
    @let fields = form();
    <app-picker-field
      placeholder="Select vehicle class"
      [label]="label()"
      [options]="fields.optionField()"
      [source]="fields.classes"
      [(value)]="fields.vehicle_class"
    />
  `,
})
export class VehicleClassComponent {
  readonly form = input.required<VehicleForm>();
  readonly label = input('Vehicle class *');
}
