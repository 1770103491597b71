/*
 * Runs paymentResult inside an injection context with the route, alert, navigation and visits
 * mocked, while openPayment, sessionStore and the browser's history are the real ones. Those three
 * carry state from one test to the next, so each test starts from the session and the one kept
 * payment that beforeEach puts back. A test sets the answer of ask, calls load() and then compares
 * what the page shows with what openPayment still holds.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { openPayment } from '../../services/core/session/open-payment';
import { Visits } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import type { PaymentOutcome } from '../../services/wallet.service';
import { paymentResult } from './payment-result';

const MINUTE = 60_000;

describe('paymentResult', () => {
  const ask = vi.fn<(id: string) => Promise<{ outcome: PaymentOutcome; payment?: string; sure?: boolean }>>();

  const navigateRoot = vi.fn();
  const simpleAlert = vi.fn();
  const stale = new Subject<void>();
  // What the function from patience() returns. learn() takes that function before it asks and
  // calls it after the answer, so a test that sets this to false in between plays a user who has
  // left.
  let waits: boolean;

  // The data stands in for the route's query parameter, from which paymentResult learns of left.
  // The text of the bank's answer becomes the heading, so a test can tell it from the standard
  // texts.
  function open(data: object = {}) {
    const route = { snapshot: { queryParams: { data: JSON.stringify(data) } } };
    TestBed.configureTestingModule({
      providers: [
        { provide: ActivatedRoute, useValue: route },
        { provide: CommonService, useValue: { simpleAlert } },
        { provide: NavController, useValue: { navigateRoot } },
        { provide: Visits, useValue: { patience: () => () => waits, stale } },
      ],
    });
    return TestBed.runInInjectionContext(() =>
      paymentResult<string>({ page: '/payment-response', ask, texts: (heading) => ({ heading }) }),
    );
  }

  beforeEach(() => {
    waits = true;
    // load() prefers an outcome found in history.state to asking, so one left by an earlier test
    // would be shown in place of this test's.
    history.replaceState(null, '');
    sessionStore.set('authToken', 'Bearer 1');
    sessionStore.set('mobNo', '9000000001');
    openPayment.keep({ txn_id: 'PG1', amount: 500, result: '/payment-response' });
    ask.mockReset();
    simpleAlert.mockReset();
  });
  afterEach(() => vi.useRealTimers());

  // Only a "failed" for who left early depends on the time: after 1 minute it counts as unknown,
  // after 11 it is believed. The rows hold as long as twice API_TIMEOUT lies between the two.
  it.each<[string, object, number, PaymentOutcome, string]>([
    ['the bank sent back', {}, 1, 'paid', 'Transaction successful'],
    ['the bank sent back', {}, 1, 'failed', 'Transaction failed'],
    ['the bank sent back', {}, 1, 'unknown', 'Transaction pending'],
    ['who left early', { left: true }, 1, 'paid', 'Transaction successful'],
    ['who left early', { left: true }, 1, 'failed', 'Transaction pending'],
    ['who left early', { left: true }, 11, 'failed', 'Transaction failed'],
  ])('payer %s (%j), %i minutes after the start, "%s": %s', async (_, data, minutes, outcome, heading) => {
    // The payment was kept under the real clock, so moving Date alone ages it. Timers stay real.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + minutes * MINUTE });
    ask.mockResolvedValue({ outcome });
    const result = open(data);
    await result.load();
    expect(result.shown().heading).toBe(heading);
    expect(result.open()).toBe(heading === 'Transaction pending');
    // A final outcome settles the payment; a pending one must stay kept, or it could not be asked
    // for again.
    expect(openPayment.get()?.txn_id).toBe(result.open() ? 'PG1' : undefined);
  });

  it("takes the bank's own word, however early, and shows it while the outcome is open", async () => {
    const result = open({ left: true });
    ask.mockResolvedValue({ outcome: 'unknown', payment: 'Half way' });
    await result.load();
    expect([result.shown().heading, result.open(), openPayment.get()?.txn_id]).toEqual(['Half way', true, 'PG1']);
    // Still early and left, as above, but sure lifts the delay, so this "failed" is final at once.
    ask.mockResolvedValue({ outcome: 'failed', payment: 'Declined', sure: true });
    await result.load();
    expect([result.shown().heading, result.open(), openPayment.get()]).toEqual(['Declined', false, undefined]);
  });

  // The values after the second are the arguments expected by simpleAlert. "Recharged" has no text
  // of its own, so its message is the amount alone. "unknown" has none, as learn() returns before
  // it tells anything.
  it.each<[PaymentOutcome, object?, ...unknown[]]>([
    ['paid', {}, 'Transaction successful', expect.stringMatching(/^Thank you.*\nAmount: ₹500.00$/)],
    ['paid', { payment: 'Recharged' }, 'Recharged', 'Amount: ₹500.00'],
    ['unknown'],
  ])(
    'tells "%s" to who has left by then, once, and calls the payment open no longer: %j',
    async (outcome, more, ...told) => {
      ask.mockResolvedValue({ outcome, ...more });
      const result = open();
      // Both calls find the payment open and ask. The first to finish settles it, so the second no
      // longer finds it and stays silent: hence one alert and one stale signal.
      const asked = [result.load(), result.load()];
      const readAgain = vi.fn();
      stale.subscribe(readAgain);
      waits = false;
      await Promise.all(asked);
      expect(simpleAlert.mock.calls).toEqual(told.length ? [told] : []);
      expect(readAgain).toHaveBeenCalledTimes(told.length ? 1 : 0);
      expect(openPayment.get()?.txn_id).toBe(told.length ? undefined : 'PG1');
      // An outcome told by alert is not written to the history; only one shown on the page is.
      expect(history.state).toBeNull();
    },
  );

  it('leads back who has to log in first, also where the session ends while the bank is asked', async () => {
    const result = open();
    ask.mockImplementation(async () => {
      sessionStore.remove('authToken');
      return { outcome: 'unknown' };
    });
    // In the first round the token goes while ask runs, and the check after the answer notices it.
    // In the second it is missing from the start, so load() returns before asking, which is why
    // ask is called once in all.
    for (const _time of ['it ends', 'it has ended']) {
      await result.load();
      expect(result.signedOut()).toBe(true);
      sessionStore.set('authToken', 'Bearer 2');
      expect(openPayment.toldAfterLogIn()?.txn_id).toBe('PG1');
      expect(openPayment.toldAfterLogIn(), 'again').toBeUndefined();
      sessionStore.remove('authToken');
    }
    expect(ask).toHaveBeenCalledOnce();
  });

  it('goes on telling of a payment though an earlier one of another kind is open', async () => {
    openPayment.settle('PG1');
    for (const [txn_id, result] of [
      ['FT1', '/fastag-response'],
      ['PG2', '/payment-response'],
    ] as const)
      openPayment.keep({ txn_id, result });
    ask.mockResolvedValue({ outcome: 'paid' });
    const result = open();
    // The first visit asks for PG2, settles it and writes the outcome to history.state. The second
    // reads it from there, so it neither asks again nor moves on to FT1, which is still open.
    for (const _visit of ['from the bank', 'after a reload']) {
      await result.load();
      expect(result.shown().heading).toBe('Transaction successful');
    }
    expect([ask.mock.calls, navigateRoot.mock.calls]).toEqual([[['PG2']], []]);

    history.replaceState(null, ''); // the page is opened anew, to learn of the other one
    await result.load();
    expect(navigateRoot).toHaveBeenCalledExactlyOnceWith('/fastag-response', expect.anything());
  });

  it('asks nothing for who is not signed in or has no payment', async () => {
    sessionStore.remove('authToken');
    const result = open();
    await result.load();
    expect([result.signedOut(), result.open()]).toEqual([true, false]);
    sessionStore.set('authToken', 'Bearer 1');
    openPayment.settle('PG1');
    expect(await result.load()).toBe(false);
    // Without a payment the state is "unknown" too, but open() also requires a payment, so nothing
    // invites asking again.
    expect([result.signedOut(), result.open()]).toEqual([false, false]);
    expect(ask).not.toHaveBeenCalled();
  });
});
