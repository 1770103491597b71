/*
 * Lays out the number inputs, the commercial switch, whatever the parent puts between the tags,
 * and the class picker. All of them work on one form object, which holds the state.
 */
import { Component, input } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import type { VehicleForm } from './vehicle-form';
import { VehicleClassComponent } from './vehicle-class.component';
import { VehicleNumbersComponent } from './vehicle-numbers.component';

/** A word on the switch may stand between the tags. */
@Component({
  selector: 'app-vehicle-fields',
  host: { class: 'fields' },
  imports: [IonToggle, VehicleClassComponent, VehicleNumbersComponent],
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
    <app-vehicle-class [form]="fields" />
  `,
})
export class VehicleFieldsComponent {
  /**
   * Edits go straight into this object's signals, so whoever passed it in sees them without any
   * output event.
   */
  readonly form = input.required<VehicleForm>();
}
