import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-auto-recharge-configuration-details',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/auto-recharge-configuration-list" />`,
})
export class AutoRechargeConfigurationDetailsPage {}
