/*
 * Checks the rules for the two amounts of a recharge: which of them is blamed, in which words, and
 * when they count as valid or changed. Each test makes a fresh object, then types by setting its
 * signals or loads saved amounts with `show`.
 */
import { rechargeAmounts } from './recharge-amounts';

/**
 * Both ends are allowed: 500 and 150000 pass below, 499 and 150001 do not.
 */
const M2P = { min: 500, max: 150_000 };

it.each([
  ['499', '5000', M2P, 'threshold'],
  ['500', '5000', M2P, ''],
  ['150000', '200000', M2P, ''],
  ['150001', '200000', M2P, 'threshold'],
  ['0', '1', undefined, ''],
  ['5000', '200001', M2P, 'rechargeUpto'],
  ['5000', '05000', M2P, 'rechargeUpto'], // the same amount, written differently
  ['900', '1000', M2P, ''], // as texts the other way round
  ['', '5000', undefined, 'threshold'],
  ['500', '', M2P, 'rechargeUpto'],
])('threshold "%s", recharge up to "%s": wrong is "%4$s"', (threshold, rechargeUpto, range, wrong) => {
  const amounts = rechargeAmounts(range, 'create');
  // Untouched fields are undefined, which shows no problem yet but is not valid either.
  expect([amounts.thresholdErr(), amounts.rechargeErr(), amounts.valid()]).toEqual([undefined, undefined, false]);
  amounts.threshold.set(threshold);
  amounts.rechargeUpto.set(rechargeUpto);
  expect(amounts.valid()).toBe(!wrong);
  // At most one field is blamed. With an empty threshold and 5000 above it, the comparison is 5000
  // <= NaN, which is false, so the second field stays without a problem.
  expect([!!amounts.thresholdErr(), !!amounts.rechargeErr()]).toEqual([
    wrong === 'threshold',
    wrong === 'rechargeUpto',
  ]);
});

it('names the range where the amount is out of it, and the form only where that is wrong', () => {
  const amounts = rechargeAmounts(M2P, 'create');
  amounts.threshold.set('5000');
  amounts.rechargeUpto.set('5000');
  // Equal amounts are out of range too, as the check is 5000 <= 5000.
  expect(amounts.rechargeErr()).toMatch(/^RechargeUpto limit should be greater/);
  // 6000.5 lies between 5000 and 200000, so it gets past the range check and fails just for its
  // fraction.
  amounts.rechargeUpto.set('6000.5');
  expect(amounts.rechargeErr()).toBe('This value should be whole number');
});

it.each([
  [undefined, 'create', /whole number/],
  [M2P, 'create', /greater than threshold/],
  [M2P, 'edit', /greater than threshold/],
  [M2P, 'card', /whole number/],
] as const)('tells of an emptied amount, with thresholds in %o and the words to %s: %s', (range, wording, problem) => {
  const amounts = rechargeAmounts(range, wording);
  amounts.threshold.set('5000');
  amounts.rechargeUpto.set('');
  expect(amounts.rechargeErr()).toMatch(problem);
  amounts.threshold.set('');
  // An emptied threshold counts as NaN and not as 0; otherwise 0 <= 0 would put the blame on this
  // amount.
  amounts.rechargeUpto.set('0');
  expect(amounts.rechargeErr()).toBeUndefined();
});

it('tells what is saved from what is new', () => {
  const amounts = rechargeAmounts(M2P, 'edit');
  amounts.show({ threshold: 1000, rechargeUpto: 5000 });
  expect([amounts.valid(), amounts.changed()]).toEqual([true, false]);
  amounts.threshold.set('1500');
  expect(amounts.changed()).toBe(true);
});

it.each([
  [{ threshold: '1000.00', rechargeUpto: '5000.0' }, ['1000', '5000'], true],
  [{ threshold: '1000.50', rechargeUpto: '5000' }, ['1000.50', '5000'], false],
  [{ threshold: null, rechargeUpto: 5000 }, [undefined, '5000'], false],
])('takes saved amounts as they come: %o', (saved, shown, valid) => {
  const amounts = rechargeAmounts(M2P, 'edit');
  amounts.show(saved as Parameters<typeof amounts.show>[0]);
  // Zero paise are cut off, so "1000.00" becomes "1000", while "1000.50" stays as it is and fails
  // as no whole number. A null becomes undefined, like a field nobody has typed in.
  expect([amounts.threshold(), amounts.rechargeUpto()]).toEqual(shown);
  // Even amounts that are not valid count as unchanged, because the fields are compared with the
  // saved texts after the same trimming.
  expect([amounts.valid(), amounts.changed()]).toEqual([valid, false]);
});
