/*
 * Feeds one handed-over card into the shared card page, with the pine cards platform supplying
 * paths, footer, statement kind and live balance.
 */
import { Component, computed } from '@angular/core';
import { Guarded } from '../../../services/core/faults';
import { receivedOrBack } from '../../../services/core/page/hand-off';
import type { PineLabsCard } from '../../../services/records/prepaid.records';
import { CardPageComponent } from '../../../ui/cards/card-page.component';
import { pineCards } from '../../../ui/cards/card-platform';
import { type CardDetailsHandoff, cardScreen } from '../../../ui/cards/card-screen';

/** One of the company's cards, for the owner. */
@Component({
  selector: 'app-owner-pine-card-details',
  imports: [CardPageComponent],
  template: `<app-card-page [screen]="card" [back]="list" numbered [footer]="footer" />`,
})
@Guarded('owner-pine-card-details.component')
export class OwnerPineCardDetailsComponent {
  /**
   * Has to stay the first field, because the initialisers below already read it.
   */
  private readonly platform = pineCards();
  protected readonly list = this.platform.paths.cards;
  protected readonly footer = this.platform.footer;
  /**
   * The way back is given along, for a visit that brings no card.
   */
  private readonly opened = receivedOrBack<CardDetailsHandoff<PineLabsCard>>(this.list);
  protected readonly card = cardScreen({
    kind: this.platform.cardStatement,
    list: this.platform.paths.transactions,
    after: this.list,
    given: computed(() => this.opened()?.card),
    // The platform type lets liveBalance be absent; the assertion holds only as long as
    // pineCards() provides it.
    live: (card) => this.platform.liveBalance!(card),
  });
}
