/*
 * Gives the shared recharge details component one RechargeConfigDetails object built on the
 * m2pCards platform. The object is created once with the page, so the template keeps handing over
 * the same instance.
 */
import { Component } from '@angular/core';
import { RechargeConfigDetails } from '../../../../ui/cards/auto-recharge/auto-recharge';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { RechargeConfigDetailsComponent } from '../../../../ui/cards/auto-recharge/recharge-config-details.component';

@Component({
  selector: 'app-auto-recharge-configuration-details',
  imports: [RechargeConfigDetailsComponent],
  template: `<app-recharge-config-details [details]="details" />`,
})
export class AutoRechargeConfigurationDetailsPage {
  protected readonly details = new RechargeConfigDetails(m2pCards());
}
