import { inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import type { IssuedCard } from '../../services/records/prepaid.records';
import type { CardPlatform } from './card-platform';

export type Lock = 'L' | 'UL';

/** What can be done with a card of each state. A blocked one stays so, unless its platform takes it back. */
export const lockFor = (status: string | undefined, { unblocks }: Pick<CardPlatform, 'unblocks'>): Lock | undefined => {
  if (status === 'ACTIVE' || status === 'UNLOCKED') return 'L';
  return status === 'LOCKED' || (unblocks && status === 'BLOCKED') ? 'UL' : undefined;
};

const QUESTIONS = {
  L: {
    header: 'Are you sure you want to lock this card?',
    message: 'All transactions will be blocked, but you can unlock it anytime.',
  },
  UL: { header: 'Are you sure you want to unlock this card?' },
};

/**
 * Locks cards and unlocks them, once the user agrees. Gives something where the card has to be read again: its new state, or
 * nothing known. For a page's construction.
 */
export function cardLock<Card extends IssuedCard>(platform: () => CardPlatform<Card>) {
  const commonService = inject(CommonService);
  return async (card: Card, flag: Lock): Promise<Partial<Pick<Card, 'cardStatus'>> | undefined> => {
    if (!(await commonService.ask({ ...QUESTIONS[flag], yes: 'Yes', no: 'No' }))) return undefined;
    const asked = platform().lock(card, flag);
    const outcome = await commonService.change(asked, { toast: true, about: card.maskedCardNumber });
    if (!outcome.awaited) return undefined;
    if (outcome.state === 'done') return { cardStatus: flag === 'L' ? 'LOCKED' : 'UNLOCKED' };
    return outcome.fate === 'unread' ? undefined : {}; // a server that broke may have done it all the same
  };
}
