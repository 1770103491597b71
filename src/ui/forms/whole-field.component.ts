import { Component, input, model } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { wholeAmount } from './amount.directive';
import { KeepDirective } from './keep.directive';
import { ProblemDirective } from './problem.directive';

/** A field for a whole number, with its unit. */
@Component({
  selector: 'app-whole-field',
  imports: [IonInput, KeepDirective, ProblemDirective],
  styles: `
    :host {
      display: block;
    }
  `,
  template: `
    <ion-input
      class="digits"
      labelPlacement="stacked"
      inputmode="numeric"
      [label]="label()"
      [placeholder]="placeholder()"
      [appKeep]="whole"
      [value]="text()"
      [appProblem]="problem()"
      (ionInput)="text.set($event.detail.value ?? '')"
    >
      <span slot="end">{{ unit() }}</span>
    </ion-input>
  `,
})
export class WholeFieldComponent {
  readonly label = input.required<string>();
  readonly unit = input('INR');
  readonly placeholder = input('');
  readonly problem = input<string>();
  readonly text = model<string>();
  protected readonly whole = wholeAmount;
}
