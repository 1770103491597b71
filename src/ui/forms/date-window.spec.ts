/*
 * Pins down the limits of a date window in two tables: when `windowProblem` refuses one, and how
 * `pulled` moves an end to make it fit.
 */
import { pulled, windowProblem } from './date-window';

describe('windowProblem', () => {
  const reversed = 'End Date should be greater than Start Date.';
  // From 1 February to 1 May 2024 is 29 + 31 + 30 = 90 days, which is just allowed; 2 May makes
  // 91.
  it.each([
    ['an open end', { from: '2024-07-09', to: '' }, {}, undefined],
    ['one day', { from: '2024-07-09', to: '2024-07-09' }, {}, undefined],
    ['one moment where that is refused', { from: '2024-07-09', to: '2024-07-09' }, { unequal: true }, reversed],
    ['the end first', { from: '2024-07-09T10:00', to: '2024-07-09T09:59' }, {}, reversed],
    ['the longest', { from: '2024-02-01', to: '2024-05-01' }, { days: 90 }, undefined],
    ['a day more', { from: '2024-02-01', to: '2024-05-02' }, { days: 90, tooLong: 'Too long' }, 'Too long'],
  ])('%s', (_, dates, rules, expected) => expect(windowProblem(dates, rules)).toBe(expected));
});

describe('pulled', () => {
  // The end that moved stays and the other follows: 1 May + 30 gives 31 May, 1 July - 30 gives 1
  // June. A reversed window collapses onto "from" whichever end moved. With times, an end past the
  // limit lands on midnight of the last day, while one exactly 30 days on, to the minute, is kept.
  it.each([
    ['from', { from: '2024-07-09', to: '2024-07-01' }, { from: '2024-07-09', to: '2024-07-09' }],
    ['from', { from: '2024-05-01', to: '2024-07-01' }, { from: '2024-05-01', to: '2024-05-31' }],
    ['to', { from: '2024-07-09', to: '2024-07-01' }, { from: '2024-07-09', to: '2024-07-09' }],
    ['to', { from: '2024-05-01', to: '2024-07-01' }, { from: '2024-06-01', to: '2024-07-01' }],
    [
      'from',
      { from: '2024-05-01T10:30', to: '2024-07-01T09:00' },
      { from: '2024-05-01T10:30', to: '2024-05-31T00:00' },
    ],
    [
      'from',
      { from: '2024-05-01T10:30', to: '2024-05-31T10:30' },
      { from: '2024-05-01T10:30', to: '2024-05-31T10:30' },
    ],
    ['from', { from: '2024-05-01', to: '2024-05-20' }, { from: '2024-05-01', to: '2024-05-20' }],
  ] as const)('keeps a window within 30 days after "%s" moved', (moved, dates, expected) =>
    expect(pulled(dates, moved, 30)).toEqual(expected),
  );
});
