import { perOwner } from './per-owner';
import { sameSession } from './session-store';

/** Money sent to a card, or taken from it, without an answer: it may have moved. */
export interface OpenTransfer {
  way: 'sent' | 'withdrawn';
  /** What names the card in requests for money. */
  card: string;
  amount: string;
  /** What the card held before, as it was shown. */
  before: string;
  /** In milliseconds. */
  begun: number;
}

const transfers = perOwner<OpenTransfer>('openTransfers');

export const openTransfers = {
  recent: transfers.recent,
  /** Kept from the moment it is sent: a client that is closed before the answer never hears it. Gives what forgets it. */
  keep(transfer: Omit<OpenTransfer, 'begun'>): () => void {
    const own = transfers.add(transfer);
    const current = sameSession();
    return () => {
      // What comes after the session is no answer: nobody has read it.
      if (current()) transfers.set(transfers.all().filter(({ begun }) => begun !== own.begun));
    };
  },
};
