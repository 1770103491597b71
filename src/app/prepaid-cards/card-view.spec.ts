/*
 * Checks when the address of the card view is given out and when it is withdrawn. The services are
 * stubs, the clock is faked, and a real router with a catch-all route supplies the navigation.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import { PrepaidCardsCardService } from '../../services/prepaid-cards-card.service';
import { cardView } from './card-view';

describe('the issuer’s view of a card', () => {
  const attempt = vi.fn();
  const errorToast = vi.fn();
  let view: ReturnType<typeof cardView>;

  beforeEach(() => {
    // Must come before the view is opened, or its timeout would run on the real clock.
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: '**', children: [] }]),
        { provide: CommonService, useValue: { attempt, errorToast } },
        { provide: PrepaidCardsCardService, useValue: { getCardWidget: vi.fn() } },
      ],
    });
    // cardView injects its services as it is called, so it needs an injection context.
    view = TestBed.runInInjectionContext(cardView);
  });
  afterEach(() => vi.useRealTimers());

  it('closes two minutes after it was opened last, and with its page', async () => {
    attempt.mockResolvedValue({ success: true, message: 'https://issuer.example/card' });
    await view.open('11');
    vi.advanceTimersByTime(100_000);
    await view.open('11');
    // Now 219 seconds after the first opening but 119 after the second: a timer left over from the
    // first would have closed the view already.
    vi.advanceTimersByTime(119_000);
    expect(view.address()).toBe('https://issuer.example/card');
    vi.advanceTimersByTime(1000);
    expect(view.address()).toBe('');

    await view.open('11');
    await TestBed.inject(Router).navigateByUrl('/home/wallet');
    expect(view.address()).toBe('');
  });

  it('opens no page that others could read', async () => {
    attempt.mockResolvedValue({ success: true, message: 'http://issuer.example/card' });
    await view.open('11');
    expect([view.address(), errorToast.mock.calls.length]).toEqual(['', 1]);
  });
});
