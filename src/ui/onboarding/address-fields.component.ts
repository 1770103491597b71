/*
 * Draws the inputs of a postal address and binds them to fields of a signal form that the parent
 * owns. The component keeps no values itself: what is typed goes straight into the parent's form,
 * and state and city are passed on together to one child.
 */
import { Component, input } from '@angular/core';
import { type FieldTree, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { digitsOf } from '../forms/digits.directive';
import { FieldProblemDirective } from '../forms/field-problem.directive';
import { KeepDirective } from '../forms/keep.directive';
import { StateCityComponent } from './state-city.component';

@Component({
  selector: 'app-address-fields',
  host: { class: 'fields' },
  imports: [FieldProblemDirective, FormField, IonInput, KeepDirective, StateCityComponent],
  template: `
    @let tree = fields();
    <ion-input
      labelPlacement="stacked"
      [label]="label()"
      [placeholder]="examples().address"
      [maxlength]="100"
      [formField]="tree.address"
    />
    <app-state-city [state]="tree.state" [city]="tree.city" />
    <ion-input
      label="Pin Code *"
      labelPlacement="stacked"
      inputmode="numeric"
      autocomplete="postal-code"
      [placeholder]="examples().pincode"
      [appKeep]="pinCode"
      [formField]="tree.pincode"
    />
  `,
})
export class AddressFieldsComponent {
  /**
   * All four fields must be given, as the template binds each of them.
   */
  readonly fields = input.required<Record<'address' | 'state' | 'city' | 'pincode', FieldTree<string>>>();
  /** Of the street and house. */
  readonly label = input.required<string>();
  /**
   * Placeholders; one that is left out leaves its input without an example.
   */
  readonly examples = input<{ address?: string; pincode?: string }>({});
  /**
   * Six, the length of an Indian pin code.
   */
  protected readonly pinCode = digitsOf(6);
}
