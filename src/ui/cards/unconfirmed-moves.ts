import { computed, signal } from '@angular/core';
import { onEnter } from '../../services/core/page/page-life';
import type { Outcome } from '../../services/core/request/answer';
import { type OpenTransfer, openTransfers } from '../../services/core/session/open-transfers';
import { type Amount, money } from '../../services/core/text/amounts';
import { momentText } from '../../services/core/text/date-text';

/** Shared by all pages: an answer may come when another one shows than the one that waits for it. */
const changes = signal(0);
const changed = (): void => changes.update((count) => count + 1);
addEventListener('storage', changed); // the browser's other windows move money too

/**
 * Money that was sent to cards, or taken from them, without an answer. Who goes to look at the account comes back to a card
 * whose money may still be on its way. For a page's construction.
 */
export function unconfirmedMoves(way: OpenTransfer['way']) {
  const all = computed(() => {
    changes();
    return openTransfers.recent();
  });
  onEnter(changed);
  const of = (card: string) => all().filter((move) => move.way === way && move.card === card);
  return {
    /** For a card that is opened while money to it, or from it, is on its way. */
    look: changed,
    /** What to say of a card above the next amount. */
    warnings: (card: string): string[] =>
      of(card).map(
        ({ amount, before, begun }) =>
          `₹${amount} was ${way} on ${momentText(begun)}, but no answer came. The card's balance before was ${before}.`,
      ),
    /** Added to the question whether to move an amount that may have moved already. */
    twice: (card: string, amount: string): string =>
      of(card).some((move) => Number(move.amount) === Number(amount))
        ? `The same amount was ${way} before, without an answer. If that has arrived, it moves twice.`
        : '',
    /** Waits for the answer, and forgets the money once the backend has said what became of it. */
    async settled<T>(
      { card, amount, balance }: { card: string; amount: string; balance: Amount },
      moving: Promise<Outcome<T>>,
    ): Promise<Outcome<T>> {
      const before = money(balance, { zero: '₹0', unset: 'not known' });
      const forget = openTransfers.keep({ way, card, amount, before });
      const outcome = await moving;
      if (outcome.state !== 'unknown') forget();
      changed();
      return outcome;
    },
  };
}
