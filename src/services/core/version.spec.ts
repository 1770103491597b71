/*
 * Checks the comparison in both directions: parts count as numbers, a part that is lacking counts
 * as 0, and a missing or empty version is not newer.
 */
import { isNewer } from './version';

describe('isNewer', () => {
  it.each([
    ['1.2', '1.1', true],
    ['1.10', '1.9', true],
    ['1.9', '1.10', false],
    ['1.1.1', '1.1', true],
    ['1.1', '1.1.1', false],
    ['1.1.0', '1.1', false],
    ['1.1', '1.1', false],
    ['2', '1.9', true],
    [undefined, '1.1', false],
    ['1.1', undefined, false],
    ['', '1.1', false],
  ])('%s against %s: %s', (version, other, newer) => {
    expect(isNewer(version, other)).toBe(newer);
  });
});
