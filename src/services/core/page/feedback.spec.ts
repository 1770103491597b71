/*
 * Tests Feedback against a stubbed ToastController, so that created, presented and dismissed
 * toasts can be counted without any UI. The cases cover repeated messages, the withdrawal of an
 * error before a new try, and a refused clipboard.
 */
import { TestBed } from '@angular/core/testing';
import { ToastController } from '@ionic/angular/toast-controller';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { Feedback } from './feedback';

describe('Feedback', () => {
  afterEach(() => vi.useRealTimers());

  it('says what several requests report together once, and an equal text that comes later in place of the first', async () => {
    // Just the clock is faked, because the repeat check compares Date.now() values; promises and
    // timers go on as usual.
    vi.useFakeTimers({ toFake: ['Date'] });
    const dismiss = vi.fn();
    const present = vi.fn();
    const create = vi.fn(async () => ({ present, dismiss }));
    TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
    const feedback = TestBed.inject(Feedback);

    // The first call notes its message before it awaits anything, so the other two find an equal
    // text 0 ms old and return.
    await Promise.all([1, 2, 3].map(() => feedback.simpleToast('You are offline')));
    expect(present).toHaveBeenCalledTimes(1);
    expect(dismiss).not.toHaveBeenCalled();

    // 1500 ms is past the 1000 ms within which an equal text is dropped.
    vi.advanceTimersByTime(1500);
    await feedback.simpleToast('You are offline');
    expect(dismiss).toHaveBeenCalledTimes(1);
    expect(present).toHaveBeenCalledTimes(2);

    await feedback.simpleToast('Saved');
    expect(present).toHaveBeenCalledTimes(3);
  });

  it('takes away what it said of an earlier try, and leaves what was good news', async () => {
    // One dismiss spy for each message tells which toast was taken away.
    const toasts = { 'Too much': vi.fn(), Saved: vi.fn() };
    const create = vi.fn(async ({ message }: { message: keyof typeof toasts }) => ({
      present: async () => undefined,
      dismiss: toasts[message],
    }));
    TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
    const feedback = TestBed.inject(Feedback);
    await feedback.errorToast('Too much');
    await feedback.simpleToast('Saved');
    feedback.endError();
    // endError returns before the toast is dismissed, so the test has to wait for it.
    await vi.waitFor(() => expect(toasts['Too much']).toHaveBeenCalledTimes(1));
    expect(toasts.Saved).not.toHaveBeenCalled();

    // Tried again at once, with the same outcome: it is said again.
    await feedback.errorToast('Too much');
    feedback.endError();
    await feedback.errorToast('Too much');
    // Two toasts from before and two from here. Had endError not forgotten the last message, the
    // final one would be dropped as a repeat and the count would be 3.
    expect(create).toHaveBeenCalledTimes(4);
  });

  it('says so where the browser forbids to copy', async () => {
    const create = vi.fn(async () => ({ present: vi.fn() }));
    TestBed.configureTestingModule({ providers: [{ provide: ToastController, useValue: { create } }] });
    // Rejects once; the second round of the loop then finds a clipboard that works.
    const writeText = vi.fn().mockRejectedValueOnce(new Error('Write permission denied'));
    vi.stubGlobal('navigator', { ...navigator, clipboard: { writeText } });
    for (const message of ['This could not be copied.', 'Copied']) {
      await TestBed.inject(Feedback).copy('PG1', 'Copied');
      expect(create).toHaveBeenLastCalledWith(expect.objectContaining({ message }));
    }
    vi.unstubAllGlobals();
  });
});
