import { SETTINGS } from '../../settings';
import { currencyFormatter, type Amount } from './amounts';
import { getDisplayDtTm } from './dates';

/** The frame around every record that the client shares. */
export const shareText = (lines: readonly string[]): string =>
  [SETTINGS.SHARE_TOP_HEADER, ...lines, '', SETTINGS.SHARE_FOOTER_NOTE].map((line) => `${line}\n`).join('');

/** What the phone's share sheet is given. */
export const shareMessage = (lines: readonly string[]) => ({
  message: shareText(lines),
  subject: null,
  file: null,
  url: null,
});

/** Label and value; a value that the record lacks leaves the label alone. */
export const line = (label: string, value: unknown): string => `${label}${value ?? ''}`;
export const amountLine = (label: string, amount: Amount, after = ''): string =>
  line(label, Number.isNaN(parseFloat(String(amount))) ? '' : `${currencyFormatter(amount, 'INR')}${after}`);
export const dateLine = (label: string, date: string | undefined): string => line(label, date && getDisplayDtTm(date));

/** One entry of a money ledger, whatever that ledger calls its columns. */
interface LedgerEntry {
  date?: string;
  type?: string;
  amount: Amount;
  vrn?: string;
  plaza?: string;
  reference?: string;
  deposit: Amount;
  opening: Amount;
  closing: Amount;
  id?: string;
  narration?: string;
}

export function ledgerLines(entry: LedgerEntry): string[] {
  const debit = entry.type === 'DEBIT';
  return [
    dateLine('Transaction Date:', entry.date),
    amountLine('Transaction Amount:', entry.amount, debit ? ' Dr' : ' Cr'),
    ...(debit ? [line('VRN: ', entry.vrn), line('Toll Plaza: ', entry.plaza)] : [line('Ref ID: ', entry.reference)]),
    amountLine('Security Deposit:', entry.deposit),
    amountLine('Opening Balance:', entry.opening),
    amountLine('Closing Balance:', entry.closing),
    line('Transaction ID: ', entry.id),
    line('Narration: ', entry.narration),
  ];
}
