/*
 * Reads the prepaid expense account and its groups, saves their thresholds, begins recharges and
 * runs the transaction report. Ids are encoded into the path and paging into the query, while
 * changes are posted as small bodies built here. A recharge is only begun: the reply holds what
 * the bank's page needs. The report's method writes to the record it is given, so callers share
 * that state with it.
 */
import { Service } from '@angular/core';
import { enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { dateTimeText } from './core/text/dates';
import { Guarded } from './core/faults';
import { report, type ReportReply } from './core/request/report-runner';
import { CsvReportService } from './csv-report.service';
import type {
  ExpenseGroup,
  ExpenseWalletSummary,
  GroupTransaction,
  RechargeKind,
  TxnReportQuery,
  WalletThresholds,
} from './records/prepaid.records';
import type { Id } from './records/records';
import type { SuccessReply } from './records/replies';
import type { PgBeginData } from './records/wallet.records';

/** Under which name the backend takes the id of what is recharged. */
const RECHARGE_ID: Readonly<Record<RechargeKind, 'walletId' | 'groupId'>> = {
  'expense-account': 'walletId',
  'non-assign-group': 'walletId',
  'main-group': 'walletId',
  group: 'groupId',
  'assign-group': 'groupId',
};

@Service()
@Guarded('prepaid-card-group.service')
export class PrepaidCardGroupService extends CsvReportService {
  /** Whether there is an expense account. */
  checkWalletExistService() {
    return this.get<SuccessReply<boolean>>(CONSTANTS.CHECK_WALLET_EXIST);
  }

  getPrepaidWalletDetails(page: number, size = 10) {
    return this.get<SuccessReply<ExpenseWalletSummary>>(`${CONSTANTS.GET_PREPAID_WALLET}?${query({ page, size })}`);
  }

  getGroupDetailsById(groupId: Id) {
    return this.get<SuccessReply<ExpenseGroup>>(CONSTANTS.GET_GROUP_BY_ID + enc(groupId));
  }

  /**
   * Pages of ten; `totalRecord` in the reply tells how many entries there are in all.
   */
  getTransactionByGroupId(groupId: Id, page: number) {
    return this.get<SuccessReply<{ transactionDetailsList: GroupTransaction[]; pageData: { totalRecord: number } }>>(
      `${CONSTANTS.GET_GROUP_TRANSACTION}${enc(groupId)}?${query({ page, size: 10 })}`,
    );
  }

  getGroupThreshold() {
    return this.get<SuccessReply<WalletThresholds>>(CONSTANTS.GET_GROUP_THRESHOLD);
  }

  getSaveThreshold({ groupThreshholdLimit, rechargeLimit, threshholdLimit }: Partial<WalletThresholds>) {
    // Picks just these three fields, so anything else in the caller's record is not sent.
    const body = { groupThreshholdLimit, rechargeLimit, threshholdLimit };
    return this.send<SuccessReply>('post', CONSTANTS.GET_SAVE_THRESHOLD, body);
  }

  getCustomGroupThreshold(groupId: Id) {
    return this.get<SuccessReply<{ amount: number }>>(CONSTANTS.GET_CUSTOM_GROUP_THRESHOLD + enc(groupId));
  }

  getSaveCustomThreshold({ amount }: { amount: number | string }, groupId: Id) {
    return this.send<SuccessReply>('post', CONSTANTS.GET_SAVE_CUSTOME_GROUP_THRESHOLD + enc(groupId), { amount });
  }

  /** `walletId`: of the expense account, or of the group. */
  beginRecharge({ txnAmount, walletId }: { txnAmount: number | string; walletId: Id }, kind: RechargeKind) {
    // An unknown kind would send the id under the name "undefined". `hasOwn` also turns down names
    // that every object inherits, such as "toString".
    if (!Object.hasOwn(RECHARGE_ID, kind)) throw new Error(`nothing to recharge: ${kind}`);
    // For the kind "group" and the id 5 the body holds `groupId: 5`; for "main-group" it would be
    // `walletId: 5`.
    const body = { txnAmount, [RECHARGE_ID[kind]]: walletId };
    return this.send<SuccessReply<PgBeginData>>('post', CONSTANTS.BEGIN_RECHARGE, body);
  }

  /** The caller's record keeps the window in the form in which it was sent. One without an end ends now. */
  getTransactionService(asked: TxnReportQuery) {
    // Since the end is written back, a later page asked with the same record covers the same
    // window, though time has passed. Without a start, no dates are filtered at all, even if an
    // end is given.
    if (asked.startDate) {
      asked.startDate = dateTimeText(asked.startDate);
      asked.endDate = dateTimeText(asked.endDate || new Date());
    }
    // A download asks for CSV without page or rows. Otherwise the page defaults to 0, and `count`
    // only chooses between 10 rows and 20; its value is not sent.
    const { name, userId, sortName, startDate, endDate, txnType, page = 0, count, download } = asked;
    return this.send<ReportReply>(
      'post',
      CONSTANTS.Prepaid_DOWNLOAD_REPORT,
      report({
        name,
        params: { user_id: userId },
        filters: { txn_date: startDate && [startDate, endDate], txn_type: txnType && [txnType] },
        sort: { [sortName]: 'DESC' },
        ...(download ? { format: 'CSV' } : { page, rows: count ? 10 : 20 }),
      }),
    );
  }
}
