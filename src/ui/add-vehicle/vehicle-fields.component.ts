import { Component, input } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { VehicleForm } from './vehicle-form';
import { VehicleNumbersComponent } from './vehicle-numbers.component';

/** A word on the switch may stand between the tags. */
@Component({
  selector: 'app-vehicle-fields',
  imports: [IonToggle, PickerFieldComponent, VehicleNumbersComponent],
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
  template: `
    @let fields = form();
    <app-vehicle-numbers [check]="fields.check" />
    <ion-toggle
      justify="space-between"
      [checked]="fields.isCommercial()"
      (ionChange)="fields.isCommercial.set($event.detail.checked)"
    >
      Commercial Vehicle * <strong>{{ fields.isCommercial() ? 'Yes' : 'No' }}</strong>
    </ion-toggle>
    <ng-content />
    <app-picker-field
      label="Vehicle class *"
      placeholder="Select vehicle class"
      [options]="fields.optionField()"
      [(value)]="fields.vehicle_class"
    />
  `,
})
export class VehicleFieldsComponent {
  readonly form = input.required<VehicleForm>();
}
