/*
 * Pins down four text pipes with tables of examples, calling transform on plain instances without
 * Angular's test bed. The time zone is fixed for all tests here and restored afterwards, so the
 * results do not depend on the machine.
 */
import { FormatDatePipe } from './format-date.pipe';
import { FormatLabelPipe } from './format-label.pipe';
import { GetInitialsPipe } from './get-initials.pipe';
import { WrapTextPipe } from './wrap-text.pipe';

// Ahead of UTC, where a day begins before the UTC day does.
vi.stubEnv('TZ', 'Asia/Kolkata');
afterAll(() => vi.unstubAllEnvs());

type Form = Parameters<FormatDatePipe['transform']>[1];

// Months count from 0 in new Date, so 8 is September. Converted to this zone, 23:30:07Z on 31 July
// would fall on 1 August; the expected '31 Jul 2024' rules that out.
it.each<[string | number | Date | undefined, Form, string | undefined]>([
  [new Date(2024, 8, 9, 9, 5, 7), 'short', '9 Sep 2024'],
  [new Date(2024, 8, 9, 9, 5, 7), 'date', '9 Sep 2024'],
  [new Date(2024, 8, 9, 9, 5, 7), 'time', '9:05'],
  [new Date(2024, 8, 9, 9, 5, 7), 'timeSec', '9:05:07'],
  ['2024-09-09 00:05:00', 'short', '9 Sep 2024'],
  // Wall-clock times marked as UTC show as they stand, in any zone.
  ['2024-07-31T23:30:07Z', 'dateTime', '31 Jul 2024'],
  ['2024-07-31T09:05:07Z', 'timeInSec', '09:05:07'],
  ['2024-07-31T12:30:00Z', 'shortTime', '12:30 PM'],
  ['2024-07-31T00:15:00Z', 'shortTime', '12:15 AM'],
  ['2024-07-31T23:05:00Z', 'shortTime', '11:05 PM'],
  // A day without a time is that day in every form.
  ['2024-07-31', 'short', '31 Jul 2024'],
  ['2024-07-31', 'dateTime', '31 Jul 2024'],
  ['soon', 'timeInSec', undefined],
  [undefined, 'short', undefined],
])('formatDate shows %s as "%s": %s', (value, form, text) => {
  expect(new FormatDatePipe().transform(value, form)).toBe(text);
});

// With a limit of 20, a text of 20 characters stays whole, while one of 22 keeps its first 19,
// followed by a space and three dots.
it.each([
  ['12345678901234567890', '12345678901234567890'],
  ['1234567890123456789012', '1234567890123456789 ...'],
  ['', undefined],
])('wrapText shortens only what is too long: %s', (text, short) => {
  expect(new WrapTextPipe().transform(text, 20)).toBe(short);
});

it.each([
  ['ravi kumar singh', 'RK'],
  ['Ravi', 'R'],
  [undefined, undefined],
])('getInitials of %s are %s', (name, letters) => {
  expect(new GetInitialsPipe().transform(name)).toBe(letters);
});

// A key without a field of its own comes back unchanged, even 'constructor', which plain objects
// inherit.
it.each([
  ['paymode', 'Payment Mode'],
  ['Toll plaza', 'Toll plaza'],
  ['constructor', 'constructor'],
])('formatLabel shows %s as %s', (key, label) => {
  expect(new FormatLabelPipe().transform(key)).toBe(label);
});
