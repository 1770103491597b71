/*
 * Checks how card limits are read, edited and saved, above all which value wins when typed text, a
 * save and a late reply meet. Each test builds `cardLimits` inside an injection context, because
 * it injects its service, and uses fake reads and writes in place of the backend.
 */
import { TestBed } from '@angular/core/testing';
import { provideHttpClient } from '@angular/common/http';
import { of, Subject } from 'rxjs';
import { cardLimits } from './card-limits';

it('saves whole numbers, and nothing while the limits in force are not known', async () => {
  const read = vi.fn().mockReturnValueOnce(of({ success: false, message: 'Busy' }));
  const write = vi.fn(() => of({ success: true, data: null }));
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const limits = TestBed.runInInjectionContext(() =>
    cardLimits({
      fields: [{ name: 'value', label: 'Value', unit: 'INR', problem: 'Whole numbers only' }],
      read,
      limitsOf: (value: string) => ({ value }),
      write,
    }),
  );
  await limits.load();
  limits.edit('value', '100');
  // The edit counts as a touch, but with no limits read there is nothing to lay it over, so saving
  // stays off.
  expect(limits.ready()).toBe(false);

  read.mockReturnValue(of({ success: true, data: '0.00' }));
  await limits.load();
  // The 100 typed before is still kept and now covers the 0.00 just read, so the form is ready
  // without another edit.
  expect([limits.ready(), limits.problem('value')]).toEqual([true, undefined]);
  limits.edit('value', '');
  expect([limits.ready(), limits.problem('value')]).toEqual([false, 'Whole numbers only']);
  limits.edit('value', '250');
  await limits.save();
  expect(write).toHaveBeenCalledExactlyOnceWith({ value: '250' });
  // A finished save clears the touch, and the form waits for the next edit.
  expect(limits.ready()).toBe(false);
});

it('reads the limits in force again around what is typed', async () => {
  const read = vi.fn(() => of({ success: true, data: { day: '10', month: '100' } }));
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const limits = TestBed.runInInjectionContext(() =>
    cardLimits({ fields: [], read, limitsOf: (known) => known, write: () => of({ success: true, data: null }) }),
  );
  await limits.load();
  limits.edit('day', '25');
  read.mockReturnValue(of({ success: true, data: { day: '20', month: '200' } }));
  await limits.load();
  // Typed text is kept apart from what was read: the day stays at 25 while the untouched month
  // moves from 100 to 200.
  expect(limits.limits()).toEqual({ day: '25', month: '200' });
});

it('does not take a reply without limits for limits that can be saved as they are', async () => {
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const limits = TestBed.runInInjectionContext(() =>
    cardLimits({
      fields: [],
      read: () => of({ success: true, data: null }),
      // With no fields to fail and `atOnce` set, these empty limits would be ready to save; the
      // missing data has to make the reading a failure first.
      limitsOf: () => ({}),
      write: () => of({ success: true, data: null }),
      atOnce: true,
    }),
  );
  await limits.load();
  expect([limits.ready(), limits.failure()]).toEqual([false, expect.any(String)]);
});

it('keeps the limits just saved where a reading from before ends after them', async () => {
  // One entry for each reading, so that the test can answer them in its own order.
  const replies: Subject<{ success: boolean; data: { day: string } }>[] = [];
  const read = () => (replies.push(new Subject()), replies.at(-1)!);
  const tell = (at: number, day: string) => {
    replies[at].next({ success: true, data: { day } });
    // Waits for a timer, which lets the promise steps behind the reply run before the next check.
    return new Promise((done) => setTimeout(done));
  };
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  const limits = TestBed.runInInjectionContext(() =>
    cardLimits({ fields: [], read, limitsOf: (known) => known, write: () => of({ success: true, data: null }) }),
  );
  void limits.load();
  await tell(0, '10');
  void limits.load();
  limits.edit('day', '25');
  await limits.save();
  // This reading began before the save and still tells 10; it must not replace the 25 just saved.
  await tell(1, '10');
  expect(limits.limits()).toEqual({ day: '25' });
  // The third reading exists because `save` found the second still under way and asked again. Its
  // 30 shows since the typed 25 was dropped once it had been saved.
  await tell(2, '30');
  expect(limits.limits(), 'as they are by now').toEqual({ day: '30' });
});
