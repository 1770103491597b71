/*
 * Checks how `vehicleRecord` orders reads and saves when answers fail, come late or never come.
 * Each test opens a vehicle with a stubbed read, then steers the outcome through subjects that
 * answer only when told to. `save` resolves to undefined when all went well and to a message
 * otherwise, which is what the tests compare.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { Visits } from '../../services/core/page/page-life';
import type { SuccessReply } from '../../services/records/replies';
import { vehicleRecord } from './vehicle-record';

it('saves nothing without knowing what is there', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const there = of({ success: true, data: ['rc'] });
  const read = vi.fn(() => there);
  // `vehicleRecord` calls `inject` while it is being set up, so it has to be made in an injection
  // context.
  const record = TestBed.runInInjectionContext(() => vehicleRecord(read));
  await record.open(7, 'MH12AB4471');
  read.mockReturnValue(throwError(() => new Error('no network')));
  await record.load();

  const build = vi.fn(() => of({ success: true, data: null }));
  const save = () => record.save(build, { isThere: () => false });
  expect(await save()).toBe('Something went wrong. Please try again.');
  expect(build).not.toHaveBeenCalled();
  // With the read working again, the same `save` first reloads the record and only then builds its
  // request.
  read.mockReturnValue(there);
  expect(await save()).toBeUndefined();
  expect(build).toHaveBeenCalledOnce();
});

it('saves nothing beside documents that are no longer there, and does not show them', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const read = vi.fn((): Observable<SuccessReply<string>> => of({ success: true, data: 'old' }));
  const record = TestBed.runInInjectionContext(() => vehicleRecord(read));
  await record.open(7, 'MH12AB4471');
  // Runs inside `save`, so it sees the record at the moment the request is built: "old" after the
  // one read at opening, "new" once the failed and the late reads have followed.
  const build = vi.fn(() => {
    expect(record.value()?.data).toBe(read.mock.calls.length > 2 ? 'new' : 'old');
    return of({ success: true, data: null });
  });
  const save = () => record.save(build, { isThere: () => false, again: true });
  // Fails only the second read, the one that `again` causes after the first save has succeeded.
  read.mockReturnValueOnce(throwError(() => new Error('no network')));
  await save();
  const late = new Subject<SuccessReply<string>>();
  read.mockReturnValue(late);
  void record.load();
  expect(record.value()).toBeUndefined();
  const saved = save();
  await vi.waitFor(() => expect(read).toHaveBeenCalledTimes(4));
  // Set before the late answer, because the save reads once more when it is done and must not get
  // the pending subject again.
  read.mockReturnValue(of({ success: true, data: 'new' }));
  late.next({ success: true, data: 'new' });
  expect(await saved).toBeUndefined();
  expect(build).toHaveBeenCalledTimes(2);
});

it.each([
  ['carries its document along', 'both'],
  ['brings another in its place', 'second'],
])('lets a save without an answer give way to the next one, which %s', async (_, stored) => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  let there = '';
  const record = TestBed.runInInjectionContext(() => vehicleRecord(() => of({ success: true, data: there })));
  await record.open(7, 'MH12AB4471');
  const silent = new Subject<SuccessReply>();
  const saving = { isThere: (data?: string) => data === 'both', again: true };
  const first = record.save(() => silent, saving);
  // The first request must be subscribed by now, or finding it unobserved later would prove
  // nothing.
  await vi.waitFor(() => expect(silent.observed).toBe(true));
  TestBed.inject(Visits).moveOn();
  const next = new Subject<SuccessReply>();
  const second = record.save(() => next, saving);
  await vi.waitFor(() => expect(next.observed).toBe(true));
  expect(silent.observed, 'it would undo the next one').toBe(false);
  // Must change before the answer, since the read that follows it picks this up. With "second",
  // `isThere` is false, yet the first save still reports no problem: it goes by the success of the
  // one that replaced it.
  there = stored;
  next.next({ success: true, data: null });
  expect(await Promise.all([first, second])).toEqual([undefined, undefined]);
});

it('names the vehicle where nobody waits for its refusal any more', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const record = TestBed.runInInjectionContext(() => vehicleRecord(() => of({ success: true, data: '' })));
  await record.open(7, 'MH12AB4471');
  const late = new Subject<SuccessReply>();
  const saved = record.save(() => late, { isThere: () => false });
  await vi.waitFor(() => expect(late.observed).toBe(true));
  TestBed.inject(Visits).moveOn();
  // Vehicle 8 is open when the refusal for 7 arrives, so the message carries the plate noted when
  // the save was sent.
  await record.open(8, 'MH12AB4472');
  late.next({ success: false, data: null, message: 'No papers today' });
  expect(await saved).toBe('MH12AB4471: No papers today');
});
