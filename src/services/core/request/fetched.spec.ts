import { TestBed } from '@angular/core/testing';
import { fetched } from './fetched';

describe('fetched', () => {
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
