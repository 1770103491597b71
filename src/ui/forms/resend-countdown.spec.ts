/*
 * Plays the countdown on fake timers, which move `Date.now()` along with the intervals. It runs in
 * an injection context because it injects a `DestroyRef`.
 */
import { TestBed } from '@angular/core/testing';
import { resendCountdown } from './resend-countdown';

describe('resendCountdown', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('shows 120 to 61, then 59 to 1, and ends after 119 seconds', () => {
    const countdown = TestBed.runInInjectionContext(resendCountdown);
    countdown.start();
    const shown = [countdown.left()];
    for (let second = 1; second <= 119; second++) {
      vi.advanceTimersByTime(1000);
      shown.push(countdown.left());
    }
    // 120 down to 0 are 121 numbers; without 60 they match the first reading and the 119 ticks.
    const numbers = Array.from({ length: 121 }, (_, index) => 120 - index);
    expect(shown).toEqual(numbers.filter((number) => number !== 60));
  });

  it('has counted on while the phone held the timers back', () => {
    const countdown = TestBed.runInInjectionContext(resendCountdown);
    countdown.start();
    // Moves the clock without firing a timer. The next tick finds 101 seconds gone: 119 - 101 =
    // 18.
    vi.setSystemTime(Date.now() + 100_000);
    vi.advanceTimersByTime(1000);
    expect(countdown.left()).toBe(18);
  });

  it('begins anew with each start', () => {
    const countdown = TestBed.runInInjectionContext(resendCountdown);
    countdown.start();
    vi.advanceTimersByTime(119_000);
    countdown.start();
    vi.advanceTimersByTime(2000);
    expect(countdown.left()).toBe(118);
  });
});
