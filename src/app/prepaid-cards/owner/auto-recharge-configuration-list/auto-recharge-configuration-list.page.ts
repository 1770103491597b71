/*
 * Shows the shared list of recharge configurations for the m2pCards platform. The page adds no
 * logic of its own: it builds one RechargeConfigs object and binds it.
 */
import { Component } from '@angular/core';
import { RechargeConfigs } from '../../../../ui/cards/auto-recharge/auto-recharge';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { RechargeConfigsComponent } from '../../../../ui/cards/auto-recharge/recharge-configs.component';

@Component({
  selector: 'app-auto-recharge-configuration-list',
  imports: [RechargeConfigsComponent],
  template: `<app-recharge-configs [configs]="configs" />`,
})
export class AutoRechargeConfigurationListPage {
  protected readonly configs = new RechargeConfigs(m2pCards());
}
