/*
 * Checks reading, comparing and writing dates in a fixed time zone, so that the results do not
 * depend on the machine. Expected dates are built from local parts, which shows a slip into UTC as
 * a wrong day or hour. Only the test that counts days back from now replaces the clock.
 */
import { convertDate, dateTimeText, dateValidation, getDisplayDtTm, daysAgo, type DateValue } from './dates';

// Ahead of UTC, where a day begins before the UTC day does.
vi.stubEnv('TZ', 'Asia/Kolkata');
afterAll(() => vi.unstubAllEnvs());

describe('dates', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    [0, '2024-07-09'],
    [30, '2024-06-09'],
    [365, '2023-07-10'],
  ])('are local: %d days before 02:00 on 9 July', (days, text) => {
    // 02:00 in India is 20:30 UTC on the day before, so a day taken from UTC would come out one
    // too early. Only Date is faked; timers stay real. The 365 days end on 10 July 2023 because 29
    // February 2024 lies between.
    vi.useFakeTimers({ now: new Date(2024, 6, 9, 2, 0), toFake: ['Date'] });
    expect(daysAgo(days)).toBe(text);
  });

  it.each<[DateValue, string]>([
    ['2024-07-09', '2024-07-09 00:00:00'],
    ['2024-07-09T19:05', '2024-07-09 19:05:00'],
    ['2024-07-09 19:05:07', '2024-07-09 19:05:07'],
    [new Date(2024, 6, 9, 1, 2, 3), '2024-07-09 01:02:03'],
  ])('go to reports in one form: %s', (value, text) => {
    expect(dateTimeText(value)).toBe(text);
  });

  it.each<[DateValue | undefined, DateValue | undefined, boolean | undefined]>([
    ['2024-07-10', '2024-07-09', true],
    ['2024-07-09T10:00', '2024-07-09T10:00', false],
    // The day begins at local midnight, so an end at 02:00 lies after it.
    ['2024-07-09', '2024-07-09T02:00', false],
    ['2024-07-09', undefined, undefined],
  ])('from %s to %s is a wrong window: %s', (start, end, wrong) => {
    // Equal moments are no wrong window, since the start has to lie strictly after the end.
    expect(dateValidation(start, end)).toBe(wrong);
  });

  it('are read day first', () => {
    expect(convertDate('09/07/2024')).toEqual(new Date(2024, 6, 9));
    expect(convertDate('')).toBeUndefined();
  });

  it.each<[DateValue, string]>([
    [new Date(2024, 8, 3, 4, 7), '3 Sept 2024, 4:07'],
    ['2025-01-01 00:00:00', '1 Jan 2025, 0:00'],
    ['none', ''],
  ])('are shared in words: %s', (value, text) => {
    // "none" gives an invalid date whose month is NaN, so no month name is found and the text
    // stays empty.
    expect(getDisplayDtTm(value)).toBe(text);
  });
});
