/*
 * Tests both halves of the statements: the body that `cardReports` sends for each kind, and the
 * texts that `transactionLine` and `transactionDetails` make of a row. Requests are caught by the
 * HTTP testing backend, while the formatting tests call plain functions and need no injector.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import {
  CARD_TRANSACTIONS,
  cardReports,
  transactionDetails,
  transactionLine,
  type TransactionQuery,
} from './transactions';

const window = { from: '2024-03-05 09:30:00', to: '2024-03-06 18:00:00' };
const filterparams = { txn_date: [window.from, window.to], txn_type: ['DEBIT'] };

// The first three rows go through the group service, the others, whose report names begin with
// "pinelab_", through the cards service. Their pages differ in size: page 2 starts at row 40 with
// 20 to a page, but at row 20 with 10. A download has a format in place of rows and an offset, and
// `counted` adds `page` and `count` to the newest lines of `pineCorporate`.
it.each<[keyof typeof CARD_TRANSACTIONS, Omit<TransactionQuery, 'userId'>, object]>([
  ['corporate', { recent: true }, { filterparams: {}, row_count: 10, row_offset: 0 }],
  ['ownerExpense', { page: 2 }, { filterparams: {}, row_count: 20, row_offset: 40 }],
  ['allCards', { ...window, type: 'DEBIT', download: true }, { filterparams, format: 'CSV' }],
  ['pineCard', { recent: true }, { filterparams: {}, row_count: 10, row_offset: 0 }],
  ['pineCorporate', { recent: true }, { filterparams: {}, row_count: 10, row_offset: 0, page: 0, count: true }],
  ['pineCard', { page: 2 }, { row_count: 10, row_offset: 20 }],
  ['pineCorporate', { ...window, type: 'DEBIT', page: 1 }, { filterparams, row_count: 10, row_offset: 10 }],
  ['pineCorporate', { download: true }, { format: 'CSV' }],
])('asks for the statement "%s" with %o', (name, query, sent) => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  const kind = CARD_TRANSACTIONS[name];
  const ask = TestBed.runInInjectionContext(cardReports);
  // Nothing is sent until someone subscribes.
  ask(kind, { userId: 7, ...query }).subscribe();
  const { body } = TestBed.inject(HttpTestingController).expectOne(() => true).request;
  // Compared as JSON, which drops undefined keys: for recent rows, a filter with neither window
  // nor type becomes `{}`.
  expect(JSON.parse(JSON.stringify(body))).toEqual({
    name: kind.report,
    params: { user_id: 7 },
    sorting: { [kind.sort]: 'DESC' },
    ...sent,
  });
});

/**
 * Turns the pairs into a record by label, so a test can name the ones it means whatever their
 * order.
 */
const values = (...asked: Parameters<typeof transactionDetails>) =>
  Object.fromEntries(transactionDetails(...asked).map(({ label, value }) => [label, value]));

// "05/03/2024" would pass for the third of May if the month were read first. A balance of 0 is
// still an amount and is shown.
it('shows no card where there is none, and a day of the month first', () => {
  const row = { txn_type: 'CREDIT', txn_date: '05/03/2024', closing_balance: 0 };
  const shown = values(row, CARD_TRANSACTIONS.ownerExpense);
  expect(shown).toMatchObject({ Date: '05 Mar 2024', Balance: '₹0' });
  expect(shown['Card Details']).toBeUndefined();
});

// Only the cardholder's kind has `free`, which hides a fee when `!Number(fee)` holds: for 0, but
// also for "-" and undefined, as both give NaN.
it.each([
  ['-', '-', undefined],
  [undefined, '', undefined],
  [0, '₹0', undefined],
  [18, '₹18.00', '₹18.00'],
])('a fee of %o reads "%s" to the owner, and "%s" to a cardholder', (mdr_amount, owner, holder) => {
  expect(values({ mdr_amount }, CARD_TRANSACTIONS.ownerExpense)['Mdr Amount']).toBe(owner);
  expect(values({ mdr_amount }, CARD_TRANSACTIONS.employeeExpense)['Mdr Amount']).toBe(holder);
});

it('leaves amounts as the issuer gives them', () => {
  const row = { txn_type: 'DEBIT', amount: '1234.5', closing_balance: 20 };
  // `plain` is set as well, so that one kind covers both functions: `details` rules the tray,
  // `plain` the line.
  const kind = { ...CARD_TRANSACTIONS.pineCard, details: 'issuer', plain: true } as const;
  // A debit gets its minus in the tray even here, and the balance stays the number 20. The line
  // leaves the sign out.
  expect(values(row, kind)).toMatchObject({ Amount: '-1234.5', Balance: 20 });
  expect(transactionLine(row, kind)).toMatchObject({ amount: '1234.5', unsigned: true });
});
