/*
 * Binds two whole-number fields straight to the signals of a RechargeAmounts object that the
 * parent owns. Each keystroke lands in those signals, and the problems shown are computed from
 * them, so nothing is kept or checked here. Typing a threshold can therefore also change the
 * problem under the other field.
 */
import { Component, input } from '@angular/core';
import { WholeFieldComponent } from '../../forms/whole-field.component';
import type { RechargeAmounts } from './recharge-amounts';

/** The fields for both amounts, with what is wrong with them. */
@Component({
  selector: 'app-recharge-amounts',
  host: { class: 'fields' },
  imports: [WholeFieldComponent],
  template: `
    @let both = amounts();
    <app-whole-field
      label="Threshold limit"
      [placeholder]="placeholder()"
      [problem]="both.thresholdErr()"
      [(text)]="both.threshold"
    />
    <app-whole-field
      label="Recharge up to"
      [placeholder]="placeholder()"
      [problem]="both.rechargeErr()"
      [(text)]="both.rechargeUpto"
    />
  `,
})
export class RechargeAmountsComponent {
  readonly amounts = input.required<RechargeAmounts>();
  readonly placeholder = input('');
}
