/*
 * Renders an input for each number that the registry check currently shows, and a type picker
 * while the check asks for one. The check owns all values, problems and rules: typing goes to its
 * edit, a finished change to its compare, and this component only derives the fields and filters
 * the text.
 */
import { Component, computed, input } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { KeepDirective, lettersAndDigits } from '../forms/keep.directive';
import { PickerFieldComponent } from '../forms/picker-field.component';
import { ProblemDirective } from '../forms/problem.directive';
import type { NumberKind, RegistryCheck } from './registry-check';

/**
 * The order of the picker's options; the inputs follow the order set in fields instead.
 */
const KINDS: readonly { value: NumberKind; text: string }[] = [
  { value: 'vehicle', text: 'Vehicle number' },
  { value: 'chassis', text: 'Chassis number' },
  { value: 'engine', text: 'Engine number' },
];
const VRN_LENGTH = 10;

/** The number that a vehicle is looked up by; all of them once the registry did not know it. */
@Component({
  selector: 'app-vehicle-numbers',
  host: { class: 'fields' },
  imports: [IonInput, KeepDirective, PickerFieldComponent, ProblemDirective],
  template: `
    @let all = check();
    @if (all.isActiveSelect()) {
      <app-picker-field
        label="Select Type *"
        placeholder="Select type"
        [searched]="false"
        [options]="kinds"
        [(value)]="all.selectedType"
      />
    }
    @for (field of fields(); track field.value) {
      <ion-input
        labelPlacement="stacked"
        [label]="(all.rules.labels?.[field.value] ?? field.text) + ' *'"
        [placeholder]="'Eg. ' + all.rules.examples[field.value]"
        [autocapitalize]="field.value === 'vehicle' ? 'characters' : 'off'"
        [maxlength]="field.value === 'vehicle' ? undefined : 50"
        [readonly]="all.fixed()"
        [appKeep]="field.value === 'vehicle' ? alphaNumOnly : anything"
        [appProblem]="all.problems()[field.value]"
        [value]="all.numbers()[field.value]"
        (ionInput)="all.edit(field.value, $event.detail.value ?? '')"
        (ionChange)="all.compare()"
      />
    }
  `,
})
export class VehicleNumbersComponent {
  readonly check = input.required<RegistryCheck>();
  protected readonly kinds = KINDS;
  protected readonly fields = computed(() => {
    const order: NumberKind[] = ['vehicle', 'engine', 'chassis'];
    // The check's shown is handed over as a bare function, so it must work without its this. The
    // lookup finds an entry for every kind as long as KINDS covers all those in order.
    return order.filter(this.check().shown).map((kind) => KINDS.find(({ value }) => value === kind)!);
  });

  /** Numbers are often pasted with blanks between their parts. */
  protected readonly alphaNumOnly = (text: string): string => {
    // Where the rules allow blanks, 'mh 12 ab 1' with its 10 characters stays whole as 'MH 12 AB
    // 1'. Longer text goes through lettersAndDigits before the cut to 10, which is why the vehicle
    // input has no maxlength: that would cut a paste too early.
    const kept = this.check().rules.blanks && text.length <= VRN_LENGTH ? text.toUpperCase() : lettersAndDigits(text);
    return kept.slice(0, VRN_LENGTH);
  };
  protected readonly anything = (text: string): string => text;
}
