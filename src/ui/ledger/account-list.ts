import { computed, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { type Amount, rupees } from '../../services/core/text/amounts';
import { dateText } from '../../services/core/text/date-text';
import { daysAgo } from '../../services/core/text/dates';
import { reportRows, type ReportReply } from '../../services/core/request/report-runner';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { pickerNow } from '../forms/date-window';
import { pulledAnew } from '../lists/filtered-list';
import { pagedList } from '../lists/paged-list';
import type { TransactionLine } from '../money/transaction-row.component';
import type { Pair } from '../page/pairs.component';
import { type FilterRules, walletFilter } from './filter';

/** A line of a list, and what its tray tells. */
export interface AccountLine extends TransactionLine {
  /** For one that may change while its tray is open. */
  id?: string;
  details: Pair[];
}

/** The window in force, and the type or status chosen. Without a window both ends are empty. */
export interface ListQuery {
  from: string;
  to: string;
  kind: string;
}

interface Options<Row> {
  heading: string;
  /** Title of a line's details. */
  about: string;
  kinds: FilterRules['kinds'];
  placeholder: string;
  /** More of the filter's form. */
  rules?: Partial<FilterRules>;
  /** The window in force, on its chip. */
  windowText?: (query: ListQuery) => string;
  /** Where the filter leaves nothing. */
  noMatch?: string;
  /** The list covers so many days unless others are chosen; by default all. */
  days?: number;
  /** A page with fewer rows is the last one. */
  size?: number;
  /** Where it is not as simple as that: see `pagedList`. */
  last?: (rows: readonly unknown[], page: number) => boolean;
  ask: (query: ListQuery, offset: number, page: number) => Observable<ReportReply | LocalReply>;
  line: (row: Row) => AccountLine;
  csv: { name: string | (() => string); ask: (query: ListQuery) => Observable<ReportReply | LocalReply> };
  /** Some lists can only be read. */
  exportable?: () => boolean;
  pdf?: { name: string; ask: (query: ListQuery) => Observable<SuccessReply<string> | LocalReply> };
}

/** A list of an account, with its filter and its files. For a page's construction. */
export function accountList<Row>(options: Options<Row>) {
  const { heading, about, kinds, placeholder, rules, days = 0, ask, line, csv, pdf } = options;
  const { windowText = clockWindow, noMatch = 'No record found' } = options;
  const commonService = inject(CommonService);
  const filter = walletFilter(() => void list.restart());
  const query = (): ListQuery => {
    const { from, to, kind } = filter.applied();
    if (!from && !days) return { from, to, kind };
    return {
      // The backend keeps the clock's time and marks it as UTC.
      from: from ? `${from}:00Z` : `${daysAgo(days)}T00:00:01`,
      to: to ? `${to}:59Z` : `${pickerNow()}:59`,
      kind,
    };
  };
  const list = pagedList<ReportReply | LocalReply, Row, AccountLine>({
    ask: (page, offset) => ask(query(), offset, page),
    rows: reportRows<Row>,
    row: line,
    size: options.size,
    last: options.last,
  });
  const filtered = computed(() => {
    const { from, to, kind } = filter.applied();
    return !!(from || to || kind);
  });

  return {
    heading,
    about,
    list,
    filter,
    filtered,
    noMatch,
    exportable: options.exportable ?? (() => true),
    rules: { time: true, pull: true, ready: () => true, kinds, placeholder, ...rules } satisfies FilterRules,
    chips: computed(() => {
      const { from, to, kind } = filter.applied();
      return filter.chips([(from || to) && windowText(query()), 'from', 'to'], [kind, 'kind']);
    }),
    openFilter: () => filter.edit(days ? { from: `${daysAgo(days)}T00:00`, to: pickerNow() } : {}),
    apply: () => filter.apply(),
    /** Without a filter. */
    refresh: () => pulledAnew(filter, list),
    async downloadCsv(): Promise<void> {
      const reply = await commonService.attempt(csv.ask(query()));
      if (reply) await commonService.saveCsv(reply, typeof csv.name === 'string' ? csv.name : csv.name());
    },
    downloadPDF:
      pdf &&
      (async (): Promise<void> => {
        const reply = await commonService.attempt(pdf.ask(query()));
        if (reply) await commonService.downloadPDF(reply, pdf.name);
      }),
  };
}

export type AccountList = ReturnType<typeof accountList>;

/** The types of a ledger's entries. */
export const ENTRY_TYPES = [
  { value: 'CREDIT', text: 'Credit' },
  { value: 'DEBIT', text: 'Debit' },
];

/** A moment as the backend's clock showed it, marked as UTC or not at all. */
export function clockTime(moment?: string | number | null): string {
  const marked = typeof moment === 'string' ? moment.replace(/^([\d-]{10})[ T]([\d:.]+)$/, '$1T$2Z') : moment;
  return [dateText(marked, 'dateTime'), dateText(marked, 'timeInSec')].filter(Boolean).join(' ');
}

const clockWindow = ({ from, to }: ListQuery): string => `${clockTime(from)} To ${clockTime(to)}`;

/** A window's end as most reports want it. */
export const plainTime = (moment: string): string => moment.replace('T', ' ').replace('Z', '');

interface Entry {
  id: string;
  type: string;
  amount: Amount;
  at: string;
  narration?: string;
  opening: Amount;
  closing: Amount;
}

/** An entry of either ledger. */
export const ledgerLine = ({ id, type, amount, at, narration, opening, closing }: Entry): AccountLine => ({
  heading: id,
  type: type === 'DEBIT' ? 'DEBIT' : 'CREDIT',
  note: narration,
  amount: rupees(amount),
  date: clockTime(at),
  details: [
    { label: 'Opening Balance', value: rupees(opening) },
    { label: 'Closing Balance', value: rupees(closing) },
    { label: 'TXN ID', value: id, copy: true },
  ],
});
