/*
 * Checks on a fake clock how long the rows stay covered, with a reload that ends only when the
 * test says so. The cover outlives a test, so it is taken away after each.
 */
import { covered, hideAllLoaders } from '../../services/core/loaders';
import { PATIENCE_MS } from '../../services/core/page/in-time';
import { readAnew } from './read-anew';

describe('readAnew', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => {
    vi.useRealTimers();
    hideAllLoaders();
  });

  it.each([
    ['for three seconds at most where they tell what was done', true],
    ['until they have been read where nobody knows what was done', false],
  ])('covers the rows %s', async (_, tell) => {
    let read = (): void => undefined;
    void readAnew({ reload: () => new Promise((done) => (read = done)) }, tell);
    await vi.advanceTimersByTimeAsync(PATIENCE_MS - 1);
    expect(covered()).toBe(true);
    await vi.advanceTimersByTimeAsync(1);
    expect(covered()).toBe(!tell);
    // For the row with `tell` the cover has already gone; the late end of the reload must not
    // bring it back.
    read();
    await vi.advanceTimersByTimeAsync(0);
    expect(covered()).toBe(false);
  });
});
