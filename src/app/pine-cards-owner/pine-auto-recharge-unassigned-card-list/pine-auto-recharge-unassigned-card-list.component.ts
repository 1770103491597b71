import { Component } from '@angular/core';
import { UnbuiltComponent } from '../../../ui/cards/unbuilt.component';

@Component({
  selector: 'app-pine-auto-recharge-unassigned-card-list',
  imports: [UnbuiltComponent],
  template: `<app-unbuilt back="/pine-cards-owner/owner-card" />`,
})
export class PineAutoRechargeUnassignedCardListComponent {}
