import { onlyDigits } from './digits.directive';

it.each([
  ['98a2-0', 10, '9820'],
  ['+91 98200 00001', 10, '9820000001'],
  ['09820000001', 10, '9820000001'],
  ['919820', 10, '919820'],
  ['98200000012', 10, '9820000001'],
  ['+91982000000', 10, '91982000000'], // typed one by one: cut here, it would pass for a number
  ['Your code: 123456.', 6, '123456'],
  ['1234567', 6, '123456'],
])('keeps of "%s" in a field of %i digits: %s', (text, length, digits) =>
  expect(onlyDigits(text, length)).toBe(digits),
);
