/*
 * Checks that the newest of overlapping questions settles the value for all who wait, and that a
 * thrown fault leaves the old value in place.
 */
import { TestBed } from '@angular/core/testing';
import { fetched } from './fetched';

describe('fetched', () => {
  it('has the value for everybody who waits, whichever question brought it', async () => {
    const replies: ((value: number) => void)[] = [];
    // Each question leaves its resolver in `replies`, so the test chooses when each is answered.
    const ask = () =>
      new Promise<number>((resolve) => replies.push(resolve)).then((reply) => ({ ok: true, reply }) as const);
    const value = TestBed.runInInjectionContext(() => fetched<number>(ask));
    const first = value.load().then(() => value.value());
    const second = value.load().then(() => value.value());
    replies[0](1); // it comes too late to count
    // Lets the pending promise callbacks run first, so that the value is missing because the reply
    // was dropped, not because it is still on its way.
    await new Promise((done) => setTimeout(done));
    expect(value.value()).toBeUndefined();
    replies[1](2);
    expect(await Promise.all([first, second])).toEqual([2, 2]);

    // This third question is never answered: clear() itself ends the wait.
    const forgotten = value.load().then(() => value.value());
    value.clear();
    expect(await forgotten, 'nobody waits for what was given up').toBeUndefined();
  });

  it('takes a fault for a failure, and the value stays', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const ask = vi.fn().mockResolvedValueOnce({ ok: true, reply: 1 }).mockRejectedValue(new Error('unreadable'));
    const value = TestBed.runInInjectionContext(() => fetched<number>(ask));
    await value.load();
    await value.load();
    expect([value.value(), value.failure(), value.loading()]).toEqual([
      1,
      'Something went wrong. Please try again.',
      false,
    ]);
  });
});
