/*
 * Runs `onStale` in a bare component with the real `Visits` behind it, while the router, the
 * clock, `document.hidden` and `navigator.onLine` are faked. One long scenario hides and shows the
 * document again and again. Whether `work` runs then depends on the time away, the network, the
 * path shown and whether the component still lives, so the counts build on each other.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { onStale } from './page-life';

describe('onStale', () => {
  const work = vi.fn();

  @Component({ template: '' })
  class Page {
    constructor() {
      // It calls `inject()`, so it has to run while the component is being constructed.
      onStale(work);
    }
  }

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('runs for who finds the page again after a long time, and only while it is shown', () => {
    vi.useFakeTimers();
    const events = new Subject<unknown>();
    const router = { events, url: '/tabs/wallet' };
    TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: router }] });
    const hidden = vi.spyOn(document, 'hidden', 'get');
    const away = (minutes: number): void => {
      // Hiding notes the moment; showing measures from it, so the clock moves only in between.
      for (const gone of [true, false]) {
        hidden.mockReturnValue(gone);
        document.dispatchEvent(new Event('visibilitychange'));
        vi.advanceTimersByTime(gone ? minutes * 60_000 : 0);
      }
    };
    const page = TestBed.createComponent(Page);
    events.next(new NavigationEnd(1, router.url, router.url));

    // Four minutes are 240 000 ms, below the 300 000 of `LONG_AWAY`.
    away(4);
    expect(work).not.toHaveBeenCalled();
    // A return without a network keeps the noted moment, so the `online` event alone can still
    // report the whole day.
    const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    away(24 * 60);
    expect(work, 'without a network').not.toHaveBeenCalled();
    online.mockReturnValue(true);
    window.dispatchEvent(new Event('online'));
    expect(work).toHaveBeenCalledOnce();
    away(24 * 60);
    expect(work).toHaveBeenCalledTimes(2);
    // The page took its own path from `router.url` when it was made; under another path the signal
    // arrives but is dropped.
    router.url = '/tabs/wallet/recharge';
    away(24 * 60);
    // With its own path back, only the destroyed subscription can keep the work from running.
    router.url = '/tabs/wallet';
    page.destroy();
    away(24 * 60);
    expect(work).toHaveBeenCalledTimes(2);
  });
});
