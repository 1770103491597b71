import { Service } from '@angular/core';
import { ApiService, enc } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { report, type ReportReply, type ReportRequest } from './core/request/report-runner';
import { ledgerLines, shareMessage } from './core/text/share-text';
import type { Id } from './records/records';
import type { StatusReply, SuccessReply } from './records/replies';
import type { TxnType } from './records/wallet.records';

/** Without a type, entries of both. */
export interface LedgerQuery {
  startDate: string;
  endDate: string;
  txnType?: TxnType | '' | null;
}

export interface LedgerFileQuery {
  reportStartDate: string;
  reportEndDate: string;
  txnType?: TxnType | '' | null;
}

/** An entry of the virtual account's ledger. */
export interface VirtualLedgerRecord {
  txn_date: string;
  txn_type: string;
  txn_amount: number | string;
  udf4?: string;
  udf5?: string;
  partner_ref_no?: string;
  security_deposit?: number | string;
  opening_balance?: number | string;
  closing_balance?: number | string;
  wallet_txn_id?: string;
  narration?: string;
}

/** The address that a UPI app opens to pay, or a `message` why there is none. */
export interface UpiLink {
  qrString?: string;
  txnId?: string;
  message?: string;
}

export type UpiStatus = 'SUCCESS' | 'FAILED' | 'PENDING';

export interface UpiPayment {
  txnStatus: UpiStatus;
  /** False: the money reached the virtual account, not the parent wallet; `remarks` says so. */
  parentWalletSuccessful?: boolean;
  remarks?: string;
}

@Service()
@Guarded('virtual-wallet.service')
export class VirtualWalletService extends ApiService {
  /** Twenty rows from `offset` on. */
  getWalletList({ startDate, endDate, txnType, offset }: LedgerQuery & { offset: number }) {
    return this.http.post<ReportReply>(this.legacy('VIRTUAL_WALLET_LIST_API'), {
      ...partnerLedger(this.getLocalUserId(), startDate, endDate, txnType),
      row_count: CONSTANTS.ROW_COUNT,
      row_offset: offset,
    });
  }

  /** A self-onboarded customer's ledger: as much as the backend gives at once, then twenty rows from `offset` on. */
  getCustomerWalletList({ startDate, endDate, txnType, offset = 0 }: LedgerQuery & { offset?: number }) {
    return this.http.post<ReportReply>(CONSTANTS.GET_VIRTUAL_LIST, {
      ...customerLedger(this.getLocalUserId(), startDate, endDate, txnType),
      row_count: offset ? CONSTANTS.ROW_COUNT : undefined,
      row_offset: offset,
    });
  }

  getParentChildDetails(mobileNumber: string) {
    return this.send<StatusReply<{ currentBalance: number | null }>>(
      'get',
      `${this.legacy('VIRTUAL_WALLET_PARENTCHILD_API')}/${enc(mobileNumber)}`,
    );
  }

  getTransactionList(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.RUN_A_REPORT_API, request);
  }

  /** The ledger as a CSV text. */
  downloadReport({ reportStartDate, reportEndDate, txnType, userId }: LedgerFileQuery & { userId: Id }) {
    return this.commonService.fetchData<ReportReply>({
      offset: 0,
      method: 'post',
      api_url: CONSTANTS.VIRTUAL_ACCOUNT_REPORT_DOWNLOAD,
      param_data: { ...partnerLedger(userId, reportStartDate, reportEndDate, txnType), format: 'CSV' },
      mapcol: true,
    });
  }

  /** The same for a self-onboarded customer. */
  downloadReportVirtual({ reportStartDate, reportEndDate, txnType }: LedgerFileQuery) {
    return this.send<ReportReply>('post', CONSTANTS.GET_VIRTUAL_LIST, {
      ...customerLedger(this.getLocalUserId(), reportStartDate, reportEndDate, txnType),
      format: 'CSV',
    });
  }

  /** The ledger's PDF as base64 text, for `downloadPDF`. */
  downloadVPDF(request: ReportRequest) {
    return this.send<SuccessReply<string>>('post', CONSTANTS.DOWNLOAD_VIRTUAL_DATA, request);
  }

  /** Whether the customer has a parent wallet; only then can the account be topped up by UPI. */
  getVirtual() {
    return this.get<SuccessReply<{ data: boolean }>>(CONSTANTS.GET_VIRTUAl);
  }

  getUrl(amount: number | string) {
    return this.get<SuccessReply<UpiLink>>(CONSTANTS.GET_URL + enc(amount));
  }

  /** The status word stands in the reply's `message` too. */
  getStatus(txnId: string) {
    return this.get<SuccessReply<UpiPayment>>(CONSTANTS.GET_STATUS + enc(txnId));
  }

  shareMessageFormat(record: VirtualLedgerRecord) {
    return shareMessage(
      ledgerLines({
        date: record.txn_date,
        type: record.txn_type,
        amount: record.txn_amount,
        vrn: record.udf5,
        plaza: record.udf4,
        reference: record.partner_ref_no,
        deposit: record.security_deposit,
        opening: record.opening_balance,
        closing: record.closing_balance,
        id: record.wallet_txn_id,
        narration: record.narration,
      }),
    );
  }

  async copyFunction(record: VirtualLedgerRecord): Promise<void> {
    await this.commonService.copy(this.shareMessageFormat(record).message, 'Information Copied');
  }
}

const partnerLedger = (user_id: Id | undefined, from: string, to: string, type: LedgerQuery['txnType']) =>
  report({
    name: 'partnerledger',
    params: { user_id },
    filters: { inserted_on: [from, to], txn_type: type && [type] },
    sort: { inserted_on: 'desc' },
  });

const customerLedger = (mobile_number: string | undefined, from: string, to: string, type: LedgerQuery['txnType']) =>
  report({
    name: 'customer_virtual_account_ledger_report',
    params: { mobile_number },
    filters: { txn_datetime: [from, to], txn_type: [type || null] },
    sort: { 'ovat.txn_datetime': 'DESC' },
  });
