/*
 * Shows the inputs for a trip's name and description, bound to a form that the parent makes with
 * `tripForm`. It holds no state and does no checking of its own.
 */
import { Component, input } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { FieldProblemDirective } from '../../ui/forms/field-problem.directive';
import type { TripForm } from './trip-form';

/** What a trip is called and what it is for. */
@Component({
  selector: 'app-trip-name-fields',
  imports: [FieldProblemDirective, FormField, IonInput, IonTextarea],
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
  template: `
    <ion-input
      label="Trip name *"
      labelPlacement="stacked"
      placeholder="E.g Mumbai-Pune"
      [maxlength]="50"
      [formField]="fields().tripName"
    />
    <ion-textarea
      label="Trip description"
      labelPlacement="stacked"
      placeholder="E.g Mumbai-Lonavala-Pune"
      [rows]="2"
      [maxlength]="100"
      [formField]="fields().tripDescription"
    />
  `,
})
export class TripNameFieldsComponent {
  /**
   * Typing goes through this form into the parent's own texts signal, so there is nothing to send
   * back by an output. The form's LR code is not shown here.
   */
  readonly fields = input.required<TripForm>();
}
