/*
 * Shows the shared auto-recharge card list for pine cards; the RechargeCards object is built once
 * per component instance and given to the template.
 */
import { Component } from '@angular/core';
import { RechargeCards } from '../../../ui/cards/auto-recharge/auto-recharge';
import { pineCards } from '../../../ui/cards/card-platform';
import { RechargeCardsComponent } from '../../../ui/cards/auto-recharge/recharge-cards.component';

@Component({
  selector: 'app-pine-auto-recharge-unassigned-card-list',
  imports: [RechargeCardsComponent],
  template: `<app-recharge-cards [cards]="cards" />`,
})
export class PineAutoRechargeUnassignedCardListComponent {
  protected readonly cards = new RechargeCards(pineCards());
}
