import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-pine-auto-recharge-configuration-list',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/pine-cards-owner/owner-card" />`,
})
export class PineAutoRechargeConfigurationListComponent {}
