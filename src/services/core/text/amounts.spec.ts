/*
 * Pins down how amounts turn into text: tables of inputs and expected results run against the
 * formatters, followed by single tests for card numbers and whole rupees. The formatters keep no
 * state, so no case has to prepare or clean up anything. Beside ordinary amounts the tables hold
 * zeros, missing values and text that is no number, because these take branches of their own.
 */
import {
  cardSpace,
  currencyFormatter,
  decimalAmount,
  getDecimalNo,
  money,
  moneyParts,
  plainMoney,
  type Amount,
} from './amounts';

describe('money', () => {
  it.each<[Amount, string]>([
    [1234.5, '₹1,234.50'],
    ['1234567', '₹1,234,567.00'],
    [-12.5, '-₹12.50'],
    [0.1 + 0.2, '₹0.30'],
    [-0.001, '₹0.00'],
    [0, 'none'],
    ['0.00', 'none'],
    ['NA', 'NA'],
    [undefined, '?'],
    ['', '?'],
  ])('shows %s as %s', (value, text) => {
    // Both texts differ from the defaults, so a zero and a missing amount can be told apart.
    // -0.001 is not equal to zero and rounds to no paise only later, so it gives ₹0.00 without a
    // sign instead of "none".
    expect(money(value, { zero: 'none', unset: '?' })).toBe(text);
  });

  it.each<[Amount, string, string]>([
    [48250.75, '₹48,250', '.75'],
    [0, '₹0', '.00'],
    ['NA', 'NA', ''],
  ])('comes apart for a large amount: %s', (value, rupees, paise) => {
    expect(moneyParts(value)).toEqual({ rupees, paise });
  });

  it.each<[Amount, string | undefined]>([
    [0, undefined],
    [null, undefined],
    ['0', '₹0'],
    ['0.00', '₹0.00'],
    [1234.5, '₹1,234.50'],
  ])('leaves zero to the screen: %s', (value, text) => {
    // The number 0 is falsy and gives nothing, while the text "0.00" is truthy and comes back with
    // the decimals it had.
    expect(getDecimalNo(value)).toBe(text);
  });

  it.each<[Amount, string]>([
    [1500.5, '₹\u00a01500.5'],
    [0, '₹\u00a00'],
    [null, '–'],
    ['', '–'],
  ])('as given, %s is %s: what is not told is no zero', (value, text) => {
    expect(plainMoney(value)).toBe(text);
  });
});

it.each<[Amount, Amount]>([
  ['12.345', '12.34'],
  ['12.3456789', '12.34'],
  ['1,250.999', '1250.99'],
  [12.345, '12.34'],
  ['.123', '.12'],
  ['.5', '.5'],
  ['12.34', '12.34'],
  ['1,250', '1,250'],
  [12, 12],
  [undefined, undefined],
])('a typed or pasted amount has at most two decimals: %s', (typed, kept) => {
  // Decimals are cut, not rounded. Commas go only when something is cut: "1,250.999" becomes
  // "1250.99", but "1,250" is returned untouched.
  expect(decimalAmount(typed)).toBe(kept);
});

it('groups card numbers and keeps their mask', () => {
  // Two blanks stand before the fifth group, and they remain at the end when a number has only 16
  // signs.
  expect(cardSpace('6071XXXXXXXX1234')).toBe('6071 XXXX XXXX 1234  ');
  expect(cardSpace('6071 XXXX XXXX 1234')).toBe('6071 XXXX XXXX 1234  ');
  expect(cardSpace('6071-XXXX-XXXX-1234')).toBe('6071 XXXX XXXX 1234  ');
  expect(cardSpace('12345678901234567890')).toBe('1234 5678 9012 3456  7890');
  expect(cardSpace('')).toBeUndefined();
});

it('shares whole rupees, never rounded up', () => {
  expect(currencyFormatter(1234.99, 'INR')).toBe('₹ 1234');
  expect(currencyFormatter('-12.5', 'INR')).toBe('₹ -12');
});
