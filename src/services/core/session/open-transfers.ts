import { perOwner } from './per-owner';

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

export const openTransfers = perOwner<OpenTransfer>('openTransfers');
