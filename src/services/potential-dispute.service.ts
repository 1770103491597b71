/*
 * Lists tolls that may have been debited twice and lets the user raise them as disputes or declare
 * a debit right. It also fetches the figures and the export of disputes for a window of time.
 * Reading the suspected debits passes their transaction ids on to the shared DisputedTolls, so the
 * list does more than fetch. `passData` carries the outcome of a raise from one screen to the next
 * and is emptied when the session ends.
 */
import { inject, Service, signal } from '@angular/core';
import { defer, tap } from 'rxjs';
import { ApiService } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidBy, saidByAnswer } from './core/request/answer';
import { onSessionEnd } from './core/session/session';
import { DisputedTolls } from './disputed-tolls';
import type { Id } from './records/records';
import { isCoded, type StatusReply } from './records/replies';

/** A toll that the backend suspects was debited twice. */
export interface DoubleDebitItem {
  id: Id;
  vehicleNo: string;
  disputeType: string;
  tollPlazaName: string;
  tollPlazaId?: Id;
  plazeReaderId?: Id;
  tollPlazaType?: string;
  laneDirection?: string;
  amount: Id;
  time: string;
  transactionId: Id;
  actualTransactionId?: Id;
  doubleDebitTransactionId?: Id;
  actualTxnReaderTime?: string;
  /** Minutes between both debits. */
  minDiff?: Id;
  fullPartialIndicator: string;
  errorCode: Id;
}

/**
 * What the backend takes for each debit raised; built by `raiseOf` alone, so that one and many
 * differ only in `reasonCode`.
 */
interface DoubleDebitRaise {
  acqTxnId: Id;
  fullPartialIndicator: string;
  txnAmount: Id;
  remark: string;
  reasonCode: string;
}

type Raised = { tollTxnId?: string } | null;

/** What was raised last, for the screen that confirms it. */
export interface RaiseOutcome {
  tollTxnId?: string;
  dispute?: 'Dispute' | 'Bulk Dispute';
}

/** Disputes of one status within the window asked for; the amount in rupees. */
export interface DisputeAnalyticsRow {
  disputeStatus: string;
  disputeCount?: number;
  txnAmount?: number;
}

/** Dates as "YYYY-MM-DD HH:mm:ss". */
export interface DisputeWindow {
  customerMobileNumber: string | undefined;
  fromDate: string;
  toDate: string;
}

export interface DisputeExport extends DisputeWindow {
  format: 'csv';
  page: number;
  size: number;
}

@Service()
@Guarded('potential-dispute.service')
export class PotentialDisputeService extends ApiService {
  /**
   * The methods here do not fill it: whoever raises a dispute sets it for the screen that follows.
   */
  readonly passData = signal<RaiseOutcome>({});
  private readonly tolls = inject(DisputedTolls);

  constructor() {
    super();
    // The next user to sign in must not see what the last one raised.
    onSessionEnd(() => this.passData.set({}));
  }

  /** What it still offers is not disputed. */
  getPotentialDisputeList() {
    // `defer` makes each subscription call `asked()` anew, right before its own request, and use
    // the `learn` it got for its own reply. Without it, a repeated subscription would share one
    // `learn` from the time the method was called. A reply without a list teaches nothing, and
    // empty entries are skipped.
    return defer(() => {
      const learn = this.tolls.asked();
      return this.send<StatusReply<DoubleDebitItem[] | null>>('get', this.legacy('POTENTIAL_DISPUTE_API')).pipe(
        tap(({ data }) => Array.isArray(data) && data.forEach((item) => item && learn(item.transactionId, true))),
      );
    });
  }

  raiseSingleDoubleDebit(item: DoubleDebitItem) {
    // The code "07" is sent as "D07".
    const body = raiseOf(item, `D${item.errorCode}`);
    return this.send<StatusReply<Raised>>('post', this.legacy('RAISE_SINGLE_DOUBLEDISPUTE'), body);
  }

  /** Here the reason's code goes without its "D". */
  raiseBulkDoubleDebit(items: readonly DoubleDebitItem[]) {
    // One body per debit, in the order given; an empty list would still be posted, as "[]".
    const body = items.map((item) => raiseOf(item, String(item.errorCode)));
    return this.send<StatusReply<Raised>>('post', this.legacy('RAISE_BULK_DOUBLEDISPUTE'), body);
  }

  /** The user says that this debit was right. */
  invalidDoubleDebit(body: { remark: string; txnId: Id }) {
    return this.send<StatusReply>('post', this.legacy('INVALID_DOUBLE_DISPUTE'), body).pipe(saidByAnswer());
  }

  getDDCount() {
    return this.send<StatusReply<{ dispute_count?: Id; amt_count?: Id; credited_amt?: Id } | null>>(
      'get',
      this.legacy('GET_DD_COUNT'),
    );
  }

  getDisputeList(body: DisputeWindow) {
    // With `respData` present, even as an empty list, the code is not looked at. Without it "0" or
    // "00" counts as success, while "07" or a missing code does not.
    return this.send<{ errorCode?: string; respData?: DisputeAnalyticsRow[] | null }>(
      'post',
      CONSTANTS.GET_DISPUTE_LIST,
      body,
    ).pipe(
      // Without figures, only the code for a success says that there are none.
      saidBy(({ errorCode, respData }) => !!respData || /^0+$/.test(errorCode ?? '')),
    );
  }

  downLoadDisputeList(body: DisputeExport) {
    return this.send<{ respData?: string; column_labels?: string; data?: string }>(
      'post',
      CONSTANTS.DOWNLOAD_DISPUTE_LIST,
      body,
    ).pipe(saidBy((reply) => isCoded(reply)));
  }
}

/**
 * A debit of 150 with transaction T1 becomes `acqTxnId` "T1" and `txnAmount` 150. The remark is
 * the same for every debit, and the caller decides on the form of the reason's code.
 */
const raiseOf = (item: DoubleDebitItem, reasonCode: string): DoubleDebitRaise => ({
  acqTxnId: item.transactionId,
  fullPartialIndicator: item.fullPartialIndicator,
  txnAmount: item.amount,
  remark: 'NA',
  reasonCode,
});
