import { WrapTextPipe } from '../../pipes/wrap-text.pipe';
import { money } from '../../services/core/text/amounts';
import { dateText, momentText } from '../../services/core/text/date-text';
import { dateTimeText } from '../../services/core/text/dates';
import type { PgTxnRecord, WalletStatementRecord } from '../../services/records/wallet.records';

export type StatementLine = ReturnType<typeof statementLine>;
export type TopUpLine = ReturnType<typeof topUpLine>;

const texts = new WrapTextPipe();

// What the rows show is worked out once: hundreds of them are looked at again with every tap on the page.

export function statementLine(record: WalletStatementRecord) {
  const debit = record.txnType === 'DEBIT';
  return {
    record,
    type: debit ? 'DEBIT' : 'CREDIT',
    heading: debit ? record.vehicleNo : `NEFT${texts.transform(record.partnerRefNo, 20) ?? ''}`,
    note: record.narration,
    amount: money(record.txnAmount),
    date: momentText(record.txnDate),
  };
}

export function topUpLine(record: PgTxnRecord) {
  const day = dateText(record.Date, 'short');
  return {
    record,
    outcome: record.Status,
    type: 'NONE', // one without a status shows its amount all the same
    heading: record.TransactionID,
    note: record.Status,
    amount: record.Amount,
    date: day ? `${day} ${dateTimeText(record.Date).slice(11)}` : record.Date,
  };
}
