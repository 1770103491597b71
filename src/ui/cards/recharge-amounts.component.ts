/*
 * Draws two fields, the threshold and the amount to recharge up to, over a `RechargeAmounts` model
 * that the parent owns. Typing writes straight into the model's signals, and the values and
 * problems shown are read back from it, so this component keeps no copy. A missing input value is
 * stored as an empty string.
 */
import { Component, input } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { wholeAmount } from '../forms/amount.directive';
import { KeepDirective } from '../forms/keep.directive';
import { ProblemDirective } from '../forms/problem.directive';
import type { RechargeAmounts } from './recharge-amounts';

/** The fields for both amounts, with what is wrong with them. */
@Component({
  selector: 'app-recharge-amounts',
  host: { class: 'fields' },
  imports: [IonInput, KeepDirective, ProblemDirective],
  template: `
    @let both = amounts();
    <ion-input
      class="digits"
      label="Threshold limit"
      labelPlacement="stacked"
      inputmode="numeric"
      [placeholder]="placeholder()"
      [appKeep]="digits"
      [value]="both.threshold()"
      [appProblem]="both.thresholdErr()"
      (ionInput)="both.threshold.set($event.detail.value ?? '')"
    >
      <span slot="end">INR</span>
    </ion-input>
    <ion-input
      class="digits"
      label="Recharge up to"
      labelPlacement="stacked"
      inputmode="numeric"
      [placeholder]="placeholder()"
      [appKeep]="digits"
      [value]="both.rechargeUpto()"
      [appProblem]="both.rechargeErr()"
      (ionInput)="both.rechargeUpto.set($event.detail.value ?? '')"
    >
      <span slot="end">INR</span>
    </ion-input>
  `,
})
export class RechargeAmountsComponent {
  readonly amounts = input.required<RechargeAmounts>();
  /**
   * Shared by both fields; empty unless the parent sets it.
   */
  readonly placeholder = input('');
  /**
   * The same rule goes to `appKeep` on both fields; the template can reach the import only through
   * a member.
   */
  protected readonly digits = wholeAmount;
}
