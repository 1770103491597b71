/*
 * Shows the shared list of auto-recharge configurations for pine cards; the RechargeConfigs object
 * is built once per component instance and given to the template.
 */
import { Component } from '@angular/core';
import { RechargeConfigs } from '../../../ui/cards/auto-recharge/auto-recharge';
import { pineCards } from '../../../ui/cards/card-platform';
import { RechargeConfigsComponent } from '../../../ui/cards/auto-recharge/recharge-configs.component';

@Component({
  selector: 'app-pine-auto-recharge-configuration-list',
  imports: [RechargeConfigsComponent],
  template: `<app-recharge-configs [configs]="configs" />`,
})
export class PineAutoRechargeConfigurationListComponent {
  protected readonly configs = new RechargeConfigs(pineCards());
}
