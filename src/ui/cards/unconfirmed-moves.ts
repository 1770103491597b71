import { signal } from '@angular/core';
import { onEnter } from '../../services/core/page/page-life';
import { type OpenTransfer, openTransfers } from '../../services/core/session/open-transfers';
import { type Amount, money } from '../../services/core/text/amounts';
import { momentText } from '../../services/core/text/date-text';

/**
 * Money that was sent to cards, or taken from them, without an answer. Who goes to look at the account comes back to a card
 * whose money may still be on its way. For a page's construction.
 */
export function unconfirmedMoves(way: OpenTransfer['way']) {
  const all = signal(openTransfers.recent());
  onEnter(() => all.set(openTransfers.recent()));
  const of = (card: string) => all().filter((move) => move.way === way && move.card === card);
  return {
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
    keep(card: string, amount: string, balance: Amount): void {
      openTransfers.add({ way, card, amount, before: money(balance, { zero: '₹0', unset: 'not known' }) });
      all.set(openTransfers.recent());
    },
  };
}
