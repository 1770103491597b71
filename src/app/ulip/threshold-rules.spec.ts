/*
 * Tries limitsProblem on both sides of its bounds, with 500 as the smallest recharge. Rows with
 * undefined are limits that must pass.
 */
import { limitsProblem } from './threshold-rules';

const OUTSIDE = /^Minimum threshold amount should be greater than or equal to ₹10 and maximum/;
const REVERSED = 'Minimum threshold amount should be less than maximum amount';
const TOO_CLOSE = 'Difference between max and min threshold should be ₹500';

it.each([
  [5, 1000, OUTSIDE],
  [100, 300_000, OUTSIDE],
  [10, 200_000, undefined],
  [1000, 1000, REVERSED],
  [1000, 900, REVERSED],
  [1000, 1400, TOO_CLOSE],
  [1000, 1500, undefined],
  [1000.1, 1500.1, undefined], // not exact in binary
  [1000.1, 1500.09, TOO_CLOSE],
])('limits of %s and %s where 500 is the smallest recharge: %s', (min, max, problem) => {
  const found = limitsProblem({ min, max }, 500);
  // toMatch accepts a pattern as well as a part of the text, so OUTSIDE can leave the end of its
  // message open.
  if (problem) expect(found).toMatch(problem);
  else expect(found).toBeUndefined();
});
