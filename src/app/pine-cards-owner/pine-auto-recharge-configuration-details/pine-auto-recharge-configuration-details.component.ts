import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-pine-auto-recharge-configuration-details',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/pine-cards-owner/pine-auto-recharge-configuration-list" />`,
})
export class PineAutoRechargeConfigurationDetailsComponent {}
