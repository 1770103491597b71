/*
 * Describes three account lists to the shared accountList: how to ask for a page, how to turn a
 * row into a line, and which files are on offer. Requests start from a ListQuery with from, to and
 * kind, which is renamed to suit the endpoint, so a list's pages and its CSV go by the same
 * choice. No paging state is kept here; the offset comes in with each call. The exported functions
 * call inject and so have to run in an injection context, such as a page's field initialiser.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { type Amount, rupees } from '../../services/core/text/amounts';
import { report } from '../../services/core/request/report-runner';
import { sessionStore } from '../../services/core/session/session-store';
import { CONSTANTS } from '../../services/constants';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import type { TxnType } from '../../services/records/wallet.records';
import {
  accountList,
  clockTime,
  ENTRY_TYPES,
  ledgerLine,
  type ListQuery,
  plainTime,
} from '../../ui/ledger/account-list';
import { shortAfterFirst } from '../../ui/lists/paged-list';

/**
 * How far back the window reaches unless another is chosen: on 1 January 2027 it begins on 3 July
 * 2026.
 */
const DAYS = 182;
const CSV = 'virtual-account-report.csv';
const TYPES = { kinds: ENTRY_TYPES, placeholder: 'Select transaction type' };
/**
 * What the partner's and the customer's ledgers share; the top-ups take only the days.
 */
const LEDGER = { heading: 'Recent Transactions', about: 'Transaction Details', days: DAYS, ...TYPES };

/**
 * The keys are the backend's column names with underscores for spaces. The compiler cannot check
 * them against a reply, so a renamed column would show up only as an undefined value.
 */
interface PartnerEntry {
  Txn_Id: string;
  Txn_Type: string;
  Txn_Amount: Amount;
  Inserted_On: string;
  narration?: string;
  Opening_Balance: Amount;
  Closing_Balance: Amount;
}

/** The ledger of an account that belongs to a partner. */
export function partnerLedger() {
  const service = inject(VirtualWalletService);
  // A function, so that the id is read when a file is asked for and not when the list is made.
  const userId = () => sessionStore.getJson('userDetails')?.id;
  return accountList<PartnerEntry>({
    ...LEDGER,
    ask: (query, offset) => service.getWalletList({ ...windowOf(query), offset }),
    line: (row) =>
      ledgerLine({
        id: row.Txn_Id,
        type: row.Txn_Type,
        amount: row.Txn_Amount,
        at: row.Inserted_On,
        narration: row.narration,
        opening: row.Opening_Balance,
        closing: row.Closing_Balance,
      }),
    csv: {
      name: CSV,
      // This text has its column names in it.
      ask: (query) =>
        service
          .downloadReport({ ...fileWindowOf(query), userId: userId()! })
          .pipe(map((reply) => ({ ...reply, column_labels: '' }))),
    },
    pdf: {
      name: 'virtualData',
      // Uses the general report request, so the window goes in as a pair of times on inserted_on,
      // and the newest entries come first.
      ask: ({ from, to }) =>
        service.downloadVPDF(
          report({
            name: 'partnerledger',
            sort: { inserted_on: 'desc' },
            params: { user_id: userId() },
            filters: { inserted_on: [from, to] },
            format: 'PDF',
          }),
        ),
    },
  });
}

/**
 * Holds the same content as PartnerEntry, but with keys in small letters and the time under
 * txn_datetime.
 */
interface CustomerEntry {
  txn_id: string;
  txn_type: string;
  txn_amount: Amount;
  txn_datetime: string;
  narration?: string;
  opening_balance: Amount;
  closing_balance: Amount;
}

/** The ledger of a customer who onboarded without a partner. */
export function customerLedger() {
  const service = inject(VirtualWalletService);
  return accountList<CustomerEntry>({
    ...LEDGER,
    last: shortAfterFirst(), // how much comes at first is the backend's choice
    // This endpoint is given its times without the T: 2026-07-03T00:00:01 goes out as 2026-07-03
    // 00:00:01. The CSV below sends them as the query has them.
    ask: ({ from, to, kind }, offset) =>
      service.getCustomerWalletList({ ...windowOf({ from: plainTime(from), to: plainTime(to), kind }), offset }),
    line: (row) =>
      ledgerLine({
        id: row.txn_id,
        type: row.txn_type,
        amount: row.txn_amount,
        at: row.txn_datetime,
        narration: row.narration,
        opening: row.opening_balance,
        closing: row.closing_balance,
      }),
    csv: { name: CSV, ask: (query) => service.downloadReportVirtual(fileWindowOf(query)) },
  });
}

interface UpiTopUp {
  Txn_ID: string;
  Txn_Status?: string;
  Txn_Amount: Amount;
  Response_Date_Time?: string;
  Cust_ID?: string;
  Mobile_Number?: string;
  rrn?: string;
  Parent_Wallet_Recharge_Status?: string;
}

/**
 * Pages and file share one endpoint here: a page adds a row count and an offset to the query, the
 * file adds a format instead.
 */
export function upiTopUps() {
  const service = inject(VirtualWalletService);
  // The mobile number is read anew for each request. With no status chosen, kind is empty and the
  // filter becomes [null]; with FAILED chosen it is ['FAILED'].
  const query = ({ from, to, kind }: ListQuery) => ({
    name: 'pg_upi_transaction_report',
    params: { mobile_number: sessionStore.get('mobNo') },
    filterparams: { date_time: [from, to], txn_status: [kind || null] },
    sorting: { 'upi.created_on': 'DESC' },
  });
  return accountList<UpiTopUp>({
    heading: 'UPI Transactions',
    about: 'UPI Transaction Details',
    kinds: [
      { value: 'SUCCESS', text: 'Success' },
      { value: 'FAILED', text: 'Failed' },
      { value: 'PENDING', text: 'Pending' },
    ],
    placeholder: 'Select transaction status',
    days: DAYS,
    // The offset counts rows, not pages: after 20 rows the next page is asked for at 20.
    ask: (asked, row_offset) =>
      service.getTransactionList({ ...query(asked), row_count: CONSTANTS.ROW_COUNT, row_offset }),
    // The plus sign is kept for SUCCESS, so that a pending or failed top-up does not read as money
    // received. An empty status shows as a dash.
    line: (row) => ({
      id: row.Txn_ID,
      heading: row.Txn_ID,
      outcome: row.Txn_Status || '-',
      note: row.Txn_Status || '-',
      amount: (row.Txn_Status === 'SUCCESS' ? '+ ' : '') + rupees(row.Txn_Amount),
      date: clockTime(row.Response_Date_Time),
      details: [
        { label: 'Customer ID', value: row.Cust_ID },
        { label: 'Mobile Number', value: row.Mobile_Number },
        { label: 'TXN ID', value: row.Txn_ID, copy: true },
        { label: 'RRN', value: row.rrn, copy: true },
        { label: 'Transaction Status', value: row.Txn_Status },
        { label: 'Account Recharge Status', value: row.Parent_Wallet_Recharge_Status },
      ],
    }),
    csv: {
      name: 'virtual-account-upi-report.csv',
      ask: (asked) => service.getTransactionList({ ...query(asked), format: 'CSV' }),
    },
  });
}

/**
 * These two constants stand below their users, which works because they are called only when a
 * request is made, after the module has loaded. The cast is not checked at run time: it relies on
 * the kinds on offer being valid types.
 */
const windowOf = ({ from, to, kind }: ListQuery) => ({ startDate: from, endDate: to, txnType: kind as TxnType | '' });
const fileWindowOf = ({ from, to, kind }: ListQuery) => ({
  reportStartDate: from,
  reportEndDate: to,
  txnType: kind as TxnType | '',
});
