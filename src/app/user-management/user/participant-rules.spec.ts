/*
 * Pins down how a licence number is formatted while it is typed, when the advice on it appears,
 * and which message each wrong entry gets.
 */
import { formatDLNumber, licenceAdvice, problemsOf } from './participant-rules';

// In the second row the blank was kept but the fifth character deleted: four characters remain
// where there were five, so the fourth goes too and 'MH1' is left.
it.each([
  ['mh123', '', 'MH12 3'],
  ['MH12 ', 'MH12 3', 'MH1'],
  ['MH123', 'MH12 3', 'MH12 3'],
  ['mh-12-2011-0012345', '', 'MH12 20110012345'],
])('turns the licence number %j, typed over %j, into %j', (text, before, shown) => {
  expect(formatDLNumber(text, before)).toBe(shown);
});

it('finds no fault with a licence number that was pasted in small letters', () => {
  expect(licenceAdvice(formatDLNumber('mh1220110012345'))).toBe(false);
  expect(licenceAdvice('MH12 2011')).toContain('valid Driving License Number');
});

it.each([
  [{ userName: '  ' }, 'Please enter full name.'],
  [{ userName: 'Asha 2' }, 'Full Name should only contain letters.'],
  [{ mobileNo: '987654321' }, 'Please enter 10 digit mobile number.'],
  [{ emailId: '' }, 'Please enter email address.'],
  [{ emailId: 'Asha@example.in' }, 'Please enter valid email address.'],
  [{ dob: '' }, 'Please enter Date of Birth.'],
])('refuses %o', (wrong, message) => {
  const entries = { userName: 'Asha Verma', mobileNo: '9876543210', emailId: 'asha@example.in' };
  const licence = { dlNumber: 'MH12 20110012345', dob: '1990-02-28' };
  const problems = Object.values(problemsOf({ ...entries, ...licence, ...wrong }, true));
  expect(problems.filter(Boolean)).toEqual([message]);
});
