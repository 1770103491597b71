import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { CardsDataService } from '../../../services/cards-data.service';
import { type Amount, cardSpace, rupees } from '../../../services/core/text/amounts';
import { dateText } from '../../../services/core/text/date-text';
import { convertDate } from '../../../services/core/text/dates';
import { report, type ReportReply } from '../../../services/core/request/report-runner';
import { PrepaidCardGroupService } from '../../../services/prepaid-card-group.service';
import type { CardReportName, PineReportName } from '../../../services/records/prepaid.records';
import type { Id } from '../../../services/records/records';
import type { LocalReply } from '../../../services/records/replies';
import type { TransactionLine } from '../../money/transaction-row.component';
import type { Pair } from '../../page/pairs.component';

/** A line of a statement, under the names of its report's columns. Which there are depends on the report. */
export interface CardTransaction {
  txn_type?: string;
  txn_description?: string;
  amount?: Amount;
  /** Day, month and year. */
  txn_date?: string;
  txn_time?: string;
  closing_balance?: Amount;
  txn_ref_no?: string;
  ext_txn_id?: string;
  taleso_txn_id?: string;
  txn_status?: string;
  card_no?: string;
  cardholder_name?: string;
  vehicleNumber?: string;
  mdr_amount?: Amount;
}

/** A statement of cards or of the accounts behind them. */
export interface TransactionKind {
  readonly report: CardReportName | PineReportName;
  /** The column that tells the newest rows. */
  readonly sort: string;
  /** Name of its file. */
  readonly file: string;
  /** What stands below the description, by the way the money went. */
  readonly notes: Partial<Record<string, 'cardholder_name' | 'vehicleNumber'>>;
  /** Which details a tapped line shows. */
  readonly details: 'account' | 'expense' | 'card' | 'issuer';
  /** Its lines tell the time of day too. */
  readonly timed?: boolean;
  /** Its newest lines are asked for with their number. */
  readonly counted?: boolean;
  /** Its lines show amounts as the report gives them, without a sign. */
  readonly plain?: boolean;
  /** A fee of 0 is none. */
  readonly free?: boolean;
}

/** What the page of a whole statement is opened with. */
export interface StatementHandoff {
  readonly kind: TransactionKind;
  readonly userId: Id;
  /** The page that opens it, for the way back. */
  readonly from: string;
}

const holder = 'cardholder_name';
const expense = { sort: 'owt.created_on', file: 'expense_account_transaction_report', details: 'expense' } as const;
const card = { sort: 'pctd.created_on', file: 'prepaid_card_transaction_report', details: 'card' } as const;

export const CARD_TRANSACTIONS = {
  corporate: {
    report: 'm2p_corporate_wallet_transaction',
    sort: 'mcwt.created_on',
    file: 'corporate_wallet_transaction_report',
    notes: { DEBIT: holder },
    details: 'account',
  },
  ownerExpense: {
    ...expense,
    report: 'expense_wallet_transactions_corporate',
    notes: { CREDIT: holder, DEBIT: 'vehicleNumber' },
  },
  employeeExpense: {
    ...expense,
    report: 'expense_wallet_transactions_employee',
    notes: { CREDIT: holder },
    free: true,
  },
  card: { ...card, report: 'personal_prepaid_card_transaction', notes: {} },
  /** Of all cards of the company; for its file only. */
  allCards: { ...card, report: 'prepaid_txns_under_corporate', notes: {} },
  pineCorporate: {
    report: 'pinelab_corporate_wallet_transaction',
    sort: 'mcwt.txn_date',
    file: 'pinelab_corporate_wallet_transaction',
    notes: { DEBIT: holder },
    details: 'account',
    timed: true,
    counted: true,
  },
  pineCard: {
    report: 'pinelab_personal_prepaid_card_transaction',
    sort: 'plpctd.txn_date',
    file: 'pinelab_personal_prepaid_card_transaction',
    notes: {},
    details: 'card',
  },
} as const satisfies Record<string, TransactionKind>;

export interface TransactionQuery {
  readonly userId: Id;
  /** From 0. */
  readonly page?: number;
  /** The first ten rows, as a page of its own shows them. */
  readonly recent?: boolean;
  /** Both or none. */
  readonly from?: string;
  readonly to?: string;
  readonly type?: 'CREDIT' | 'DEBIT' | '';
  /** The whole result as a CSV text, for `saveCsv`. */
  readonly download?: boolean;
}

export type AskTransactions = (kind: TransactionKind, query: TransactionQuery) => Observable<ReportReply | LocalReply>;

const isPine = (name: TransactionKind['report']): name is PineReportName => name.startsWith('pinelab_');

/** Asks for any statement of cards. For a page's construction. */
export function cardReports(): AskTransactions {
  const groupService = inject(PrepaidCardGroupService);
  const cardsService = inject(CardsDataService);
  return ({ report: name, sort, counted }, { userId, page = 0, recent, from, to, type, download }) => {
    if (!isPine(name)) {
      // The service writes into the record that it gets, so each request has its own.
      const window = { startDate: from, endDate: to, txnType: type };
      return groupService.getTransactionService({
        name,
        userId,
        sortName: sort,
        ...window,
        page,
        count: recent,
        download,
      });
    }
    const filters = { txn_date: from && to ? [from, to] : undefined, txn_type: type ? [type] : undefined };
    const filtered = recent || Object.values(filters).some(Boolean);
    const request = report({
      name,
      params: { user_id: userId },
      filters: filtered ? filters : undefined,
      sort: { [sort]: 'DESC' },
      ...(download ? { format: 'CSV' } : { page, rows: 10 }),
    });
    return cardsService.cardTransactions(recent && counted ? { ...request, page, count: true } : request);
  };
}

/** "05 Mar 2024", of the day that a report names. */
export const dayText = (text?: string): string => (dateText(convertDate(text), 'date') ?? '').replace(/^\d /, '0$&');

/** A line as a list shows it. */
export const transactionLine = (row: CardTransaction, { notes, timed, plain }: TransactionKind): TransactionLine => {
  const note = notes[row.txn_type ?? ''];
  return {
    card: true,
    type: row.txn_type,
    heading: row.txn_description,
    note: note && row[note],
    unsigned: plain,
    amount: plain ? (row.amount ?? '') : rupees(row.amount),
    date: timed ? `${dayText(row.txn_date)} ${row.txn_time ?? ''}` : dayText(row.txn_date),
  };
};

/** What the tray tells of a line. */
export function transactionDetails(row: CardTransaction, { details, free }: TransactionKind): Pair[] {
  const issuer = details === 'issuer';
  const date = { label: 'Date', value: dayText(row.txn_date) };
  const time = { label: 'Time', value: row.txn_time };
  // Which way it went is not known of every type.
  const sign = { DEBIT: '-', CREDIT: '' }[row.txn_type ?? ''];
  const amount = sign === undefined ? undefined : sign + (issuer ? (row.amount ?? '') : rupees(row.amount));
  const balance = { label: 'Balance', value: rupees(row.closing_balance), hue: 'var(--green)' };
  if (issuer) {
    const hue = { SUCCESS: 'var(--green)', FAILED: 'var(--red)' }[row.txn_status ?? ''];
    return [
      { label: 'Amount', value: amount },
      { label: 'Balance', value: row.closing_balance },
      { label: 'Transaction Date', value: date.value },
      { label: 'Transaction Time', value: row.txn_time },
      { label: 'External Transaction Id', value: row.ext_txn_id, copy: true },
      { label: 'Transaction Description', value: row.txn_description, wide: true },
      { label: 'Transaction Status', value: row.txn_status, hue },
      { label: 'Transaction Reference Number', value: row.txn_ref_no, copy: true },
    ];
  }
  if (details === 'card') {
    return [
      { label: 'Transaction ID', value: row.txn_ref_no, copy: true },
      { label: 'Amount', value: amount },
      date,
      { label: 'Status', value: row.txn_status },
      balance,
      time,
    ];
  }
  const expenses = details === 'expense';
  const fee = free && !Number(row.mdr_amount) ? undefined : rupees(row.mdr_amount);
  return [
    { label: 'Transaction ID', value: expenses ? row.taleso_txn_id : row.txn_ref_no, copy: true },
    { label: 'Card Details', value: cardSpace(row.card_no) },
    date,
    expenses ? { label: 'Mdr Amount', value: fee } : { label: 'Cardholder Name', value: row.cardholder_name },
    balance,
    time,
  ];
}
