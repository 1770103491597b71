/*
 * Tests when a part of a page may appear, given a test of whether the content above it is known
 * and a signal for the question being asked. Fake timers drive the wait, and a hand-made stream of
 * NavigationEnd events stands in for visits to the page. The results are read as pairs of `shown`
 * and `late`.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { inTime } from './in-time';

describe('inTime', () => {
  const known = signal(false);
  const account = signal('one');
  let enter: () => void;
  let below: ReturnType<typeof inTime>;
  const state = (): unknown => {
    // Lets pending effects run, so that the signals read next reflect the latest change.
    TestBed.tick();
    return [below.shown(), below.late()];
  };

  beforeEach(() => {
    vi.useFakeTimers();
    known.set(false);
    account.set('one');
    const events = new Subject<unknown>();
    enter = () => events.next(new NavigationEnd(1, '/home', '/home'));
    // A stub with `events` and `url` is enough here; no real navigation takes place.
    TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: { events, url: '/home' } }] });
    below = TestBed.runInInjectionContext(() => inTime(() => known(), account));
    enter();
  });

  afterEach(() => vi.useRealTimers());

  it('shows with what stands above it, and stays while that is read again', () => {
    expect(state()).toEqual([false, false]);
    known.set(true);
    expect(state()).toEqual([true, false]);
    known.set(false);
    expect(state(), 'the place above is kept').toEqual([true, true]);
    // Another account is another question: the place held for the old answer is dropped, and
    // waiting starts over.
    account.set('another');
    expect(state()).toEqual([false, false]);
  });

  it('waits for three seconds at most; what comes later gets its place with the next visit', () => {
    expect(state()).toEqual([false, false]);
    vi.advanceTimersByTime(2999);
    expect(state()).toEqual([false, false]);
    vi.advanceTimersByTime(1);
    expect(state()).toEqual([true, true]);
    enter();
    expect(state(), 'it is still missing').toEqual([true, true]);
    // An answer that comes after the wait ran out changes nothing during this visit, so `late`
    // holds until the next enter.
    known.set(true);
    expect(state()).toEqual([true, true]);
    enter();
    expect(state()).toEqual([true, false]);
  });

  it('has missed nothing of another question that is answered already', () => {
    expect(state()).toEqual([false, false]);
    vi.advanceTimersByTime(3000);
    expect(state()).toEqual([true, true]);
    known.set(true);
    // The lateness belonged to the first account. For the new one the answer is there at once, so
    // nothing counts as late, even without a new visit.
    account.set('another');
    expect(state()).toEqual([true, false]);
  });
});
