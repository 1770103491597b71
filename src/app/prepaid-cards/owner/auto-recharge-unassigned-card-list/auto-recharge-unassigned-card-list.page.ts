/*
 * Binds one RechargeCards object, built for the m2pCards platform, to the shared card list
 * component, which gets everything it shows through that single input.
 */
import { Component } from '@angular/core';
import { RechargeCards } from '../../../../ui/cards/auto-recharge/auto-recharge';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { RechargeCardsComponent } from '../../../../ui/cards/auto-recharge/recharge-cards.component';

@Component({
  selector: 'app-auto-recharge-unassigned-card-list',
  imports: [RechargeCardsComponent],
  template: `<app-recharge-cards [cards]="cards" />`,
})
export class AutoRechargeUnassignedCardListPage {
  protected readonly cards = new RechargeCards(m2pCards());
}
