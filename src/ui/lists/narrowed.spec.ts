import { contains } from './narrowed';

describe('contains', () => {
  const ticket = { id: 7042, subject: 'Tag not read', reason: null, vehicle: { vrn: 'MH12AB4471' } };
  it.each([
    ['', true],
    ['704', true],
    ['TAG NOT ', true],
    ['ab44', true],
    ['null', false],
    ['subject', false],
    ['T7042', false],
  ])('finds "%s": %s', (text, found) => expect(contains(ticket, text)).toBe(found));
});
