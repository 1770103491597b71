/*
 * Checks which amount payable lets through for a bill and an entry, in one table of cases. Both
 * sides of each bound are tried, with numbers and strings mixed, as either may come in.
 */
import type { FastagBillDetails } from '../../services/records/fastag.records';
import { payable } from './payable';

/**
 * Leaves 500 rupees of room under the 200,000 a tag may hold, so 500 passes and 500.01 does not.
 */
const open = { partialPay: 'Y', availableBalance: 199_500 };
const least = { partialPay: 'Y', partialPayAmount: 'GREATEROREQUAL', netAmount: '500' };
const most = { partialPay: 'Y', partialPayAmount: 'LESSOREQUAL', netAmount: 500 };
const fixed = { partialPay: 'N', netAmount: 750 };

describe('payable', () => {
  it.each<[Partial<FastagBillDetails>, number | string, string | undefined]>([
    [fixed, '', '750.00'],
    [fixed, '20', '750.00'],
    [{ ...fixed, netAmount: null }, '20', undefined],
    [least, '499.99', undefined],
    [least, 500, '500.00'],
    [most, '500.01', undefined],
    [most, '500', '500.00'],
    [most, '0', undefined],
    [most, '', undefined],
    [most, '.', undefined],
    [open, '500', '500.00'],
    [open, '500.01', undefined],
    [{ ...open, availableBalance: 150_000.1 }, '49999.9', '49999.90'],
    [{ ...open, availableBalance: 'NA' }, '200000', '200000.00'],
    [{ ...open, availableBalance: null }, '200000.01', undefined],
    [{ partialPay: 'X', netAmount: 5 }, '5', undefined],
  ])('%j with %j entered: %s', (bill, entered, amount) => {
    expect(payable(bill as FastagBillDetails, entered)).toBe(amount);
  });
});
