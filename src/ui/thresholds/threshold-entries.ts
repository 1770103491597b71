/*
 * Turns a report, which comes as column names and bare rows, into entries for the list.
 * `thresholdRows` gives the cells their names, and `thresholdEntry` makes the texts for one such
 * row. It takes no null, though the rows may hold one, so callers have to sort those out in
 * between.
 */
import { money, plainMoney } from '../../services/core/text/amounts';
import { mapColData, type ReportReply } from '../../services/core/request/report-runner';
import type { TransactionLine } from '../money/transaction-row.component';

/** A row of the report. Its columns are named as here once the blanks are taken out. */
interface LedgerRow {
  Date?: string;
  TransactionType?: string;
  TransactionAmount?: number | string;
  OpeningBalance?: number | string | null;
  ClosingBalance?: number | string | null;
  Narration?: string;
}

export interface ThresholdEntry extends TransactionLine {
  opening: string;
  closing?: { text: string; sign: number };
}

/** The report's rows. */
export function thresholdRows({ columns = [], data }: ReportReply): (LedgerRow | null)[] {
  const names = columns.map((name) => name.replace(/\s/g, ''));
  return mapColData<LedgerRow>(names, data);
}

export function thresholdEntry(row: LedgerRow): ThresholdEntry {
  const none = row.TransactionAmount === 'NA';
  // `Number(null)` would be 0 and pass for a real balance, so a missing one is made NaN and gives
  // no closing line. An empty text does count as 0: it shows as `₹ 0` with sign 0, while -5 shows
  // as `₹ -5` with sign -1.
  const closing = Number(row.ClosingBalance ?? NaN);
  return {
    type: none ? 'NONE' : row.TransactionType,
    heading: row.TransactionType === 'DEBIT' ? 'Toll Debit' : 'Limit Upload',
    note: row.Narration || 'NA',
    amount: none ? '₹ 0' : money(row.TransactionAmount, { zero: '₹ 0.00' }),
    date: row.Date,
    opening: plainMoney(row.OpeningBalance),
    closing: Number.isNaN(closing) ? undefined : { text: `₹ ${row.ClosingBalance || 0}`, sign: Math.sign(closing) },
  };
}
