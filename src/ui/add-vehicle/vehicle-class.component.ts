import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { VehicleForm } from './vehicle-form';

@Component({
  selector: 'app-vehicle-class',
  imports: [IonButton, PickerFieldComponent],
  styles: `
    p {
      margin: 4px 0 0;
      color: var(--ink-soft);
    }
  `,
  template: `
    @let fields = form();
    <app-picker-field
      placeholder="Select vehicle class"
      [label]="label()"
      [options]="fields.optionField()"
      [(value)]="fields.vehicle_class"
    />
    @if (fields.classesMissing()) {
      <p role="alert">
        The vehicle classes could not be loaded.
        <ion-button fill="clear" size="small" (click)="fields.loadClasses()">Try again</ion-button>
      </p>
    }
  `,
})
export class VehicleClassComponent {
  readonly form = input.required<VehicleForm>();
  readonly label = input('Vehicle class *');
}
