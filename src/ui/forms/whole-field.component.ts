import { Component, input, model } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { AmountDirective } from './amount.directive';
import { ProblemDirective } from './problem.directive';

/** A field for a whole number, with its unit. A fraction stays for all to see: without its point, 250.50 would be 25050. */
@Component({
  selector: 'app-whole-field',
  imports: [AmountDirective, IonInput, ProblemDirective],
  styles: `
    :host {
      display: block;
    }
  `,
  template: `
    <ion-input
      labelPlacement="stacked"
      inputmode="numeric"
      [label]="label()"
      [placeholder]="placeholder()"
      [appAmount]="text() ?? ''"
      (appAmountChange)="text.set(String($event))"
      [appProblem]="problem()"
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
  protected readonly String = String;
}
