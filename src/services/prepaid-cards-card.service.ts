import { Service } from '@angular/core';
import { enc } from './api.service';
import { AutoRechargeService } from './auto-recharge.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidByData } from './core/request/answer';
import type {
  AutoRechargeRequest,
  CardAutoRecharge,
  CardBlock,
  CardLock,
  CardPreference,
  CardPreferenceRequest,
  CardSpendSummary,
  PrepaidCard,
} from './records/prepaid.records';
import type { Id } from './records/records';
import type { SuccessReply } from './records/replies';

@Service()
@Guarded('prepaid-cards-card.service')
export class PrepaidCardsCardService extends AutoRechargeService<PrepaidCard> {
  protected readonly provider = 'prepaid';

  /** The owner's own cards, or those of the employees. */
  getCardsList(flag: 'CORPORATE_CUSTOMER' | 'EMPLOYEES') {
    return this.get<SuccessReply<PrepaidCard[]>>(CONSTANTS.GET_CARD_LIST + enc(flag));
  }

  getCardDetails(kitNumber: string) {
    return this.get<SuccessReply<PrepaidCard>>(CONSTANTS.GET_CARD_DETAILS_OWNER + enc(kitNumber));
  }

  /** The card of the signed-in user. */
  getCardDetailsEmployee() {
    return this.get<SuccessReply<PrepaidCard>>(CONSTANTS.GET_CARD_DETAILS_EMPLOYEES);
  }

  /** Succeeds where the signed-in user holds a card. */
  getcheckPrepaidCard() {
    return this.get<SuccessReply>(CONSTANTS.GET_CHECK_PREPAID_CARD);
  }

  cardLockUnlock({ entityId, flag, kitNo, reason }: CardLock) {
    return this.send<SuccessReply>('post', CONSTANTS.CARD_LOCK_UNLOCK, { entityId, flag, kitNo, reason });
  }

  /** The reply's `message` is the address of a page that shows the card. */
  getCardWidget(kitNumber: string) {
    return this.get<SuccessReply>(CONSTANTS.GET_CARD_WIDGET + enc(kitNumber));
  }

  getExhaustLimitService(kitNumber: string) {
    return this.get<SuccessReply<CardSpendSummary>>(CONSTANTS.PREPAID_GET_EXHAUST_LIMIT + enc(kitNumber));
  }

  getPreference({ entityId }: { entityId: string }) {
    return this.send<SuccessReply<{ result?: CardPreference }>>('post', CONSTANTS.GET_PREFERENCE_API, {
      entityId,
    }).pipe(saidByData());
  }

  setPreference({ entityId, ecom, ...limitConfig }: CardPreferenceRequest) {
    return this.send<SuccessReply>('post', CONSTANTS.SET_PREFERENCE, { entityId, ecom, limitConfig });
  }

  checkAutoRechargeService(cardId: Id) {
    return this.get<SuccessReply<CardAutoRecharge>>(this.path('card-config', cardId));
  }

  /** The address names the configuration, not the card. */
  autoRechargeSetLimitService({ cardId, threshold, rechargeUpto, configId }: AutoRechargeRequest & { cardId: Id }) {
    const body = { threshold, rechargeUpto, cardId: [cardId] };
    return this.send<SuccessReply>('post', this.path('card-config', configId ?? ''), body);
  }

  /** Takes one card out of auto-recharge. */
  disableCardService({ cardId }: { cardId: Id }) {
    return this.deleteCardService([cardId]);
  }

  /** Moves money from the card back to the corporate account. */
  fundFunService({ kitNumber, fund }: { kitNumber: string; fund: number | string }) {
    return this.send<SuccessReply>('post', CONSTANTS.Prepaid_Fund + enc(kitNumber), { amount: fund });
  }

  /** Sends the code that `cardBlockService` asks for. */
  genOtpService(kitNumber: string) {
    return this.get<SuccessReply>(CONSTANTS.GEN_OTP_FOR_BLOCK_CARD + enc(kitNumber));
  }

  /** For good: a blocked card cannot be taken back into use. */
  cardBlockService(request: CardBlock) {
    return this.send<SuccessReply>('post', CONSTANTS.GEN_BLOCK_CARD, request);
  }
}
