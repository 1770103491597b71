/*
 * Builds the wallet's requests to the backend and reads what some of their answers mean for a
 * payment or a dispute. The service methods put a body or a query together and hand it to the
 * `send`, `get` or `getFile` that they inherit; the class keeps no state of its own between calls.
 * A top-up starts with `beginPayment` and is asked about by its transaction id, after which a
 * function outside the class turns the settled answer into one of three words. Other methods turn
 * ledger and payment records into text to share or copy.
 */
import { Service } from '@angular/core';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { type Answer, saidBy } from './core/request/answer';
import { Guarded } from './core/faults';
import type { ReportReply, ReportRequest } from './core/request/report-runner';
import { amountLine, dateLine, ledgerLines, line, shareMessage } from './core/text/share-text';
import type { Id } from './records/records';
import { isCoded, type RespDataReply, type StatusReply, type SuccessReply } from './records/replies';
import type {
  GroupPayment,
  PdfStatementQuery,
  PgBeginData,
  PgTxnRecord,
  StatementQuery,
  WalletBalance,
  WalletStatementRecord,
} from './records/wallet.records';

@Service()
@Guarded('wallet.service')
export class WalletService extends ApiService {
  checkBalance({ mode }: { mode: string }) {
    const body = { customer_id: this.getLocalUserId(), amount: '0', mode };
    return this.send<StatusReply<WalletBalance>>('post', this.legacy('WALLET_TOPUP_BAL_ENQ'), body);
  }

  /** `appname`: the platform of the device. */
  beginPayment({ amount, mode, appname }: { amount: number | string; mode: string; appname?: string }) {
    // Whatever is not exactly 'web' goes out as 'mapp', a missing `appname` included: 'web' gives
    // 'mweb', 'ios' gives 'mapp'. The amount is passed on as it comes, number or text.
    const body = {
      customer_id: this.getLocalUserId(),
      amount,
      mode,
      appname: appname === 'web' ? 'mweb' : 'mapp',
    };
    return this.send<StatusReply<PgBeginData>>('post', this.legacy('WALLET_TOPUP_BEGIN'), body);
  }

  /** Read the answer with `paymentOutcome`. */
  getTransactionStatus({ txn_id }: { txn_id: string }) {
    return this.send<StatusReply>('post', this.legacy('PG_TRANSACTION_END'), { txn_id });
  }

  /** Read the answer with `groupPaymentOutcome`. */
  getGrpTransactionStatus({ txn_id }: { txn_id: string }) {
    // The address is joined from the global base here, not through `legacy`, and the reply has
    // another shape than that of `getTransactionStatus`: `pg_response` is JSON text within `data`.
    // So the two replies need different readers.
    const url = CONSTANTS.GLOBAL_URL + CONSTANTS.PG_TRANSACTION_END;
    return this.send<SuccessReply<{ pg_response: string }>>('post', url, { txn_id });
  }

  getPGTransaction(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.PG_TRANSACTION_REPORT, request);
  }

  /**
   * The format decides the type of `respData`: 'VIEW' gives a list of records, 'DOWNLOAD' a text.
   * An empty vehicle number or type becomes undefined before `query` sees it, so '' and a missing
   * filter count as the same. `isOnLoad` is true as long as the statement carries no error.
   */
  getAll<Format extends 'VIEW' | 'DOWNLOAD'>(statement: StatementQuery<Format>) {
    return this.get<RespDataReply<Format extends 'VIEW' ? WalletStatementRecord[] : string>>(
      CONSTANTS.GET_ALL +
        query({
          page: statement.pageNo,
          size: 10,
          fromDate: statement.fromDate,
          toDate: statement.toDate,
          reportFormat: statement.reportFormat,
          vehicleNo: statement.vrn || undefined,
          txnType: statement.txnType || undefined,
          isOnLoad: !statement.error,
        }),
    ).pipe(saidBy((reply) => isCoded(reply)));
  }

  /** The reply's `respData` refers to the PDF: an address, and for `shareIosPdfService` a name. */
  sharePDFService({ fromDate, toDate, vrnNo, platform }: PdfStatementQuery) {
    return this.get<RespDataReply<string>>(
      CONSTANTS.DOWNLOAD_PDF_API + query({ fromDate, toDate, vehicleNo: vrnNo || undefined, deviceType: platform }),
    ).pipe(saidBy((reply) => isCoded(reply)));
  }

  /**
   * Makes the very same request as `sharePDFService`: the devices are told apart by the `platform`
   * in the statement, not by the method that is called.
   */
  sharePDFIosService(statement: PdfStatementQuery) {
    return this.sharePDFService(statement);
  }

  /** The PDF itself, at the end of the events of its transfer. */
  shareIosPdfService(reference: string) {
    return this.getFile(CONSTANTS.DOWNLOAD_PDF_API_IOS + enc(reference));
  }

  downloadConsolidationService(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.DOWNLOAD_CONSOLIDATED_API, request);
  }

  /** Asks by the record's `partnerRefNo`. Read the answer with `disputeState`. */
  checkDisputeStatus(reference: string) {
    return this.send<StatusReply>('get', this.legacy('WALLET_DISPUTE_STATUS') + enc(reference));
  }

  /** The receipt as base64 text, for `downloadPDF`. */
  downloadTransactionReceipt(recordId: Id) {
    return this.get<SuccessReply<string>>(CONSTANTS.DOWNLOAD_TRANSACTION_RECEIPT + enc(recordId));
  }

  /**
   * Maps the record's fields to the names that `ledgerLines` takes. Sharing and copying both read
   * `message` from this result, so the two texts cannot drift apart.
   */
  shareMessageFormat(record: WalletStatementRecord) {
    return shareMessage(
      ledgerLines({
        date: record.txnDate,
        type: record.txnType,
        amount: record.txnAmount,
        vrn: record.vehicleNo,
        plaza: record.tollPlazaName,
        reference: record.partnerRefNo,
        deposit: record.securityDeposit,
        opening: record.openingBalance,
        closing: record.closingBalance,
        id: record.walletTxnId,
        narration: record.narration,
      }),
    );
  }

  shareMessageFormatT(record: PgTxnRecord) {
    return shareMessage([
      dateLine('Transaction Date:', record.Date),
      amountLine('Transaction Amount:', record.Amount),
      line('Ref ID: ', record.PGReferenceID),
      line('Bank Ref ID: ', record.BankReferenceID),
      dateLine('Response Date:', record.ResponseDate),
      line('Transaction ID: ', record.TransactionID),
      line('Status ', record.Status),
    ]);
  }

  async shareFunction(record: WalletStatementRecord): Promise<void> {
    await this.commonService.share(this.shareMessageFormat(record).message);
  }

  async shareFunctionT(record: PgTxnRecord): Promise<void> {
    await this.commonService.share(this.shareMessageFormatT(record).message);
  }

  async copyFunction(record: WalletStatementRecord): Promise<void> {
    await this.commonService.copy(this.shareMessageFormat(record).message, 'Information Copied');
  }
}

/** "unknown": keep the payment's id and ask again; the user must not be led to pay twice. */
export type PaymentOutcome = 'paid' | 'failed' | 'unknown';

/**
 * Doubt ends as 'unknown', never as 'failed'. A reply with `status` true is 'paid' and a refusal
 * is 'failed'; a reply with another status, or a request that ended in any other way than by a
 * refusal, leaves the question open.
 */
export function paymentOutcome(answer: Answer<StatusReply>): PaymentOutcome {
  if (answer.ok) return answer.reply.status === true ? 'paid' : 'unknown';
  return answer.fate === 'refused' ? 'failed' : 'unknown';
}

/** The bank's answer comes along where there is one. */
export function groupPaymentOutcome(answer: Answer<SuccessReply<{ pg_response: string }>>): {
  outcome: PaymentOutcome;
  payment?: GroupPayment;
} {
  if (!answer.ok) return { outcome: answer.fate === 'refused' ? 'failed' : 'unknown' };
  try {
    // Stays inside the `try`: `data` may be missing, and the text may be no JSON or just null.
    // Each of these throws here or on the next line and ends as 'unknown' instead of breaking the
    // caller.
    const payment = JSON.parse(answer.reply.data.pg_response) as GroupPayment;
    if (!payment.trans_status) return { outcome: 'unknown' };
    // The comparison is exact: 'Ok' is paid, any other text that is not empty is failed. In both
    // cases the parsed answer goes along.
    return { outcome: payment.trans_status === 'Ok' ? 'paid' : 'failed', payment };
  } catch {
    return { outcome: 'unknown' };
  }
}

export type DisputeState = 'none' | 'raised' | 'unknown';

/**
 * Reads the other way round than a payment: `status` true means that there is no dispute, and a
 * refusal means that one was raised. A reply with `status` false is 'unknown', not 'raised'.
 */
export function disputeState(answer: Answer<StatusReply>): DisputeState {
  if (answer.ok) return answer.reply.status === true ? 'none' : 'unknown';
  return answer.fate === 'refused' ? 'raised' : 'unknown';
}
