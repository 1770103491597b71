/*
 * Shows the shared details screen of an auto-recharge configuration for pine cards, with a
 * RechargeConfigDetails built once per component instance and passed on through the template.
 */
import { Component } from '@angular/core';
import { RechargeConfigDetails } from '../../../ui/cards/auto-recharge/auto-recharge';
import { pineCards } from '../../../ui/cards/card-platform';
import { RechargeConfigDetailsComponent } from '../../../ui/cards/auto-recharge/recharge-config-details.component';

@Component({
  selector: 'app-pine-auto-recharge-configuration-details',
  imports: [RechargeConfigDetailsComponent],
  template: `<app-recharge-config-details [details]="details" />`,
})
export class PineAutoRechargeConfigurationDetailsComponent {
  protected readonly details = new RechargeConfigDetails(pineCards());
}
