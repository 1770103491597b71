/*
 * Fetches the company's Pine Labs cards and their funding account, moves money to a card and runs
 * the statements. Plain reads go through `get`; transfers, balances and statements are posted with
 * `send`. Nothing is kept here: each call hands its reply to the caller, and the auto-recharge
 * calls are inherited.
 */
import { Service } from '@angular/core';
import { enc } from './api.service';
import { AutoRechargeService } from './auto-recharge.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidByData } from './core/request/answer';
import type { ReportReply, ReportRequest } from './core/request/report-runner';
import type { CorporateWallet, PineLabsCard } from './records/prepaid.records';
import type { SuccessReply } from './records/replies';

@Service()
@Guarded('pine-cards-owner.service')
export class PineCardsOwnerService extends AutoRechargeService<PineLabsCard> {
  /**
   * The inherited auto-recharge requests for these cards go to "/talesoapp/pinelab/auto-recharge".
   */
  protected readonly provider = 'pinelab';

  /** The account that funds the company's cards. */
  getOwnerCardDetails() {
    return this.get<SuccessReply<CorporateWallet>>(CONSTANTS.OWNER_CARD_DETAILS);
  }

  ownerCardTransactions(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.OWNER_CARD_TRANSACTIONS, request);
  }

  /** Every active card, to send money to. */
  getOwnerCardListService() {
    return this.get<SuccessReply<PineLabsCard[]>>(CONSTANTS.OWNER_CARDS);
  }

  /**
   * The amount goes out as given: "250.50" for card R1 stays text in the body, while R1 becomes
   * the end of the path.
   */
  transferMoneyService(referenceNumber: string, amount: number | string) {
    return this.send<SuccessReply>('post', CONSTANTS.CARD_TRANSFER_MONEY + enc(referenceNumber), { amount });
  }

  /** What the card holds now, as its platform says. */
  cardBalanceAfterTransfer(cardRefNo: string) {
    // The number is sent twice, encoded in the query and plain in the body: "R&1" needs "R%261" in
    // the address, where a bare "&" would end the parameter.
    return this.send<SuccessReply<{ availableAmount: number; monthlyReloadableAmount: number }>>(
      'post',
      CONSTANTS.CARD_BALANCE_TRANSFER_MONEY + enc(cardRefNo),
      { cardRefNo },
    );
  }

  getCardsList(flag: 'EMPLOYEES') {
    return this.get<SuccessReply<PineLabsCard[]>>(CONSTANTS.GET_PINELAB_MANAGER + enc(flag));
  }

  /** The owner's own cards. */
  getMyCards(flag: 'CORPORATE_CUSTOMER') {
    return this.get<SuccessReply<PineLabsCard[]>>(CONSTANTS.GET_PINELAB_OWN_CARD + enc(flag)).pipe(saidByData());
  }

  cardTransactions(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.CARD_TRANSACTIONS, request);
  }

  checkKYCStatus() {
    return this.get<SuccessReply<{ kycStatus: string }>>(CONSTANTS.CHECK_KYC_STATUS);
  }
}
