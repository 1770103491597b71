import { computed, effect, inject, linkedSignal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { fetched } from '../../services/core/request/fetched';
import type { PrepaidCard } from '../../services/records/prepaid.records';
import { PrepaidCardsCardService } from '../../services/prepaid-cards-card.service';
import { cardScreen, type CardSource } from '../../ui/cards/card-screen';
import { cardView } from './card-view';

/** A card with what was spent, and with the issuer's view of it. For a page's construction. */
export function prepaidCard(source: CardSource<PrepaidCard>) {
  const commonService = inject(CommonService);
  const cards = inject(PrepaidCardsCardService);
  let kitNumber = '';
  const spending = fetched(() => commonService.request(cards.getExhaustLimitService(kitNumber)));
  const also = (card: PrepaidCard): Promise<void> => {
    if (card.kitNumber !== kitNumber) spending.clear();
    ({ kitNumber } = card);
    return spending.load();
  };
  const screen = cardScreen({ ...source, also });
  const view = cardView();
  /** It can be set after a change: that counts until the card has been read again. */
  const state = linkedSignal(() => screen.card()?.cardStatus);
  const stopped = computed(() => state() === 'LOCKED' || state() === 'BLOCKED');
  effect(() => stopped() && view.close());
  return { ...screen, spending, view, state, stopped };
}

export type PrepaidCardScreen = ReturnType<typeof prepaidCard>;
