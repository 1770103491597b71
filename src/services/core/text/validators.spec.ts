/*
 * Runs the validators against texts that they must accept or reject. The table is keyed by the
 * exports of the module, so type checking demands cases for a new validator, and its entries
 * become one test group each.
 */
import * as validators from './validators';

const CASES: Record<keyof typeof validators, { accepted: string[]; rejected: string[] }> = {
  numericOnly: { accepted: ['', '0123'], rejected: ['12a', '-1', '1.5', '1\n'] },
  alphaNumeric: { accepted: ['Ravi Kumar 2'], rejected: ['', ' Ravi', 'Ravi.'] },
  alphaNumericAnd: { accepted: ['', ' Ravi 2'], rejected: ['A & B'] },
  validateAddress: { accepted: ['12, M.G. Road - 4_B'], rejected: ['', ' 12', '12/4', 'Flat #2'] },
  emailOnly: { accepted: ['a+b_c.d-e@mail.co.in'], rejected: ['', 'Ravi@mail.in', 'ravi@', 'a b@mail.in', 'a@b@c.in'] },
  validateIFSCCode: {
    accepted: ['BTKB0001234', 'SNDL0A1B2C3'],
    rejected: ['BTKB1001234', 'btkb0001234', 'BTKB000123'],
  },
  validatePANNo: { accepted: ['ABCDE1234F'], rejected: ['ABCDE123F', 'ABCDE12345F', 'abcde1234f'] },
  validateGSTNo: { accepted: ['27ABCDE1234F1Z5'], rejected: ['27ABCDE1234F1X5', '27ABCDE1234F0Z5', '27ABCDE1234F1Z'] },
  specialCharacters: { accepted: ['', 'Pune to Delhi 2'], rejected: ['Pune @ night', 'a\\b', '‘', '“', '&'] },
  onlySpecialCharacters: { accepted: ['', 'A & B', 'a@'], rejected: ['@', '&%'] },
};

describe.each(Object.entries(CASES))('%s', (name, { accepted, rejected }) => {
  // Object.entries gives its keys as plain strings, so the name has to be narrowed before it can
  // index the module.
  const validator = validators[name as keyof typeof validators];

  // False means accepted, because a validator answers true for a value that is to be rejected.
  it.each(accepted)('accepts "%s"', (text) => expect(validator(text)).toBe(false));
  it.each(rejected)('rejects "%s"', (text) => expect(validator(text)).toBe(true));
});
