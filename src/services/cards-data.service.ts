/*
 * Turns each question about a user's cards into one request on a fixed address from `CONSTANTS`.
 * Reads go through `get` and leave a failure to the caller; the transaction report and the change
 * of limits go through `send`, whose result may also be a `LocalReply`, so callers tell the two
 * apart before they read it.
 */
import { Service } from '@angular/core';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import type { ReportReply, ReportRequest } from './core/request/report-runner';
import { CsvReportService } from './csv-report.service';
import type {
  CardOnlineLimits,
  CardPlatformAvailability,
  PineCard,
  VideoKycLink,
  WalletProviderDetail,
} from './records/prepaid.records';
import type { SuccessReply } from './records/replies';

/** Which card platforms a user is on, and the cardholder's own Pine Labs card. */
@Service()
@Guarded('cards-data.service')
export class CardsDataService extends CsvReportService {
  corporateCardTypeList() {
    return this.get<SuccessReply<CardPlatformAvailability>>(CONSTANTS.CORPORATE_CARD_DATA);
  }

  employeeCardTypeList() {
    return this.get<SuccessReply<WalletProviderDetail>>(CONSTANTS.EMPLOYEE_CARD_DATA);
  }

  /** Nothing but a `message` where there is no video call to make. */
  vKYCList() {
    return this.get<SuccessReply<VideoKycLink | null>>(CONSTANTS.V_KYC_DATA);
  }

  cardDetails() {
    return this.get<SuccessReply<PineCard>>(CONSTANTS.CARD_DETAILS);
  }

  /**
   * The address is the common one for reports, shared with `OWNER_CARD_TRANSACTIONS`, so the
   * request itself has to say which report is meant.
   */
  cardTransactions(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.CARD_TRANSACTIONS, request);
  }

  getAdvanceSettingData() {
    return this.get<SuccessReply<CardOnlineLimits>>(CONSTANTS.GET_ADVANCE_SETTING_DATA);
  }

  /**
   * Sends the record as given, in the shape that `getAdvanceSettingData` reads; nothing is merged
   * in here.
   */
  postAdvanceSettingData(limits: CardOnlineLimits) {
    return this.send<SuccessReply<{ responseMessage: string }>>('post', CONSTANTS.POST_ADVANCE_SETTING_DATA, limits);
  }
}
