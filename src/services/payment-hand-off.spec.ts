/*
 * Exercises PaymentHandOff with the web view, the router and the dialogs replaced by mocks, on a
 * faked Android platform and a faked clock. A test starts a payment, catches the visit that the
 * service hands to the web view, and plays the bank by calling its `loaded` and `left` or by
 * moving the clock. What counts afterwards is where the user was routed, what he was told and
 * which payment is still open. Open payments outlive a single `pay`, so a second one in the same
 * test is asked about first unless the earlier one is settled or wiped.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { of, Subject, throwError } from 'rxjs';
import { environment } from '../environments/environment';
import { OutsidePage, type Visit } from '../platform/outside-page';
import { CONSTANTS } from './constants';
import { Feedback } from './core/page/feedback';
import { HandOff } from './core/page/hand-off';
import { openPayment } from './core/session/open-payment';
import { Visits } from './core/page/page-life';
import { type BankPayment, PaymentHandOff } from './payment-hand-off';
import { emptySession } from './core/session/session';
import { sessionStore } from './core/session/session-store';

/**
 * "+" and "=" in the request and the query in `pg_url` show whether the address is encoded. The
 * words "payment-response" stand only in that query, so they must not pass for the way back.
 */
const begun = {
  txn_id: 'PG1',
  merchant_id: 'M/1',
  pg_request_enc: 'a+b=',
  pg_url: 'https://pay.example/x?to=payment-response',
};
/**
 * Without a `result` it falls to the default page, "/payment-response", and so runs under the time
 * limit.
 */
const payment: BankPayment = { begin: () => of({ status: true, data: begun }), amount: 500, loader: false };
const tag: BankPayment = { ...payment, result: '/fastag-response' };
const home = environment.clientHost;

describe('PaymentHandOff on a phone', () => {
  const opened = vi.fn<(address: string) => void>();
  const close = vi.fn(async () => undefined);
  const routeToPage = vi.fn();
  const told: string[] = [];
  const answer = vi.fn<Feedback['answer']>();
  // The callbacks that the service gave to the last page opened; a test calls them in place of the
  // web view.
  let bank: Visit;
  let payments: PaymentHandOff;
  // Read when the service asks, not when it takes its `patience`, so a test can let the user leave
  // in the middle of a payment.
  let waits: boolean;

  beforeEach(() => {
    waits = true;
    vi.useFakeTimers();
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    for (const mock of [opened, close, routeToPage, answer]) mock.mockReset();
    told.length = 0;
    sessionStore.set('mobNo', '9000000001');
    // Resolves at once, as opening the page does not end the visit: only `loaded`, `left` or the
    // clock does.
    const open = async (address: string, visit: Visit): Promise<void> => {
      opened(address);
      bank = visit;
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: OutsidePage, useValue: { open, close } },
        { provide: HandOff, useValue: { routeToPage } },
        { provide: Router, useValue: { url: '/tabs/wallet/recharge' } },
        { provide: Visits, useValue: { patience: () => () => waits } },
        {
          provide: Feedback,
          useValue: { errorToast: async (text: string) => void told.push(text), endError: () => undefined, answer },
        },
      ],
    });
    // A new instance for each test, so its memory of payments already checked starts empty.
    payments = TestBed.inject(PaymentHandOff);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  // Lets pending promises run on without moving the clock towards the bank's time limit.
  const settled = () => vi.advanceTimersByTimeAsync(0);
  // `pay` is not awaited, for it resolves only after the visit to the bank has ended.
  async function goToBank(asked: BankPayment): Promise<void> {
    void payments.pay(asked);
    await settled();
  }
  // Routing follows in a promise after the visit's end, so the calls are read only once that has
  // run.
  const seen = async (): Promise<unknown[]> => {
    await settled();
    return routeToPage.mock.calls;
  };

  it('opens the page of the build with what the backend sent', async () => {
    await goToBank(payment);
    // "a+b=" has to arrive as "a%2Bb%3D": a bare "+" in a query may be read as a space. The
    // merchant's id goes in as it is, slash included.
    expect(opened).toHaveBeenCalledExactlyOnceWith(
      `${CONSTANTS.PG_KORDIN_PROD_URL}?appname=mapp&merchantId=M/1&reqData=a%2Bb%3D&pg_url=https%3A%2F%2Fpay.example%2Fx%3Fto%3Dpayment-response`,
    );
  });

  // Handed to the result page when the address is on a known host, so that the backend's answer
  // can be taken as final.
  const back = {};
  /** Nobody knows whose page that is: the bank may not have reported yet. */
  const early = { left: true };
  it.each<[string, object?, object?]>([
    [`${home}/payment-response`, back, back],
    [`${home}/landing-screen?from=bank`, back, back],
    [`${environment.backendHost}/fleetui/topupResponse.jsp`, back, back],
    ['https://returns.example/fleetui/topupResponse.jsp', early, early],
    [`https://returns.example/payment-response?${home}`, early, early],
    [`${home}@returns.example/payment-response`, early, early],
    ['https://pay.example/pgResponse?id=1', undefined, back],
    [`${home}/anything`, undefined, back],
    [`${CONSTANTS.PG_KORDIN_PROD_URL}?pg_url=https%3A%2F%2Fpay.example%2Fpayment-response`],
    ['https://bank.example/pay?next=/pgResponse'],
    [`${environment.backendHost}/pay?back=/payment-response`],
    ['about:blank'],
    [''],
  ])('takes %s for the way back: %o; from a recharge: %o', async (address, fromWallet, fromTag) => {
    for (const [asked, returned] of [[payment, fromWallet] as const, [tag, fromTag] as const]) {
      routeToPage.mockReset();
      close.mockReset();
      // The first round leaves its payment open, as no result page settles it here. Unless it is
      // wiped, the second round would stop at the question whether to pay again.
      localStorage.removeItem('openPayments');
      sessionStore.remove('pg_txn_id');
      await goToBank(asked);
      bank.loaded(address);
      expect(await seen()).toEqual(returned ? [[asked.result ?? '/payment-response', returned]] : []);
      expect(close).toHaveBeenCalledTimes(returned ? 1 : 0);
    }
  });

  // The endings are functions because `bank` is set only once the test runs. The bank gives up at
  // the second page with the password's address, so one such page alone changes nothing.
  it.each<[string, () => unknown, string[]]>([
    ['the payer closes the page', () => bank.left(), []],
    ['time runs out', () => vi.advanceTimersByTimeAsync(CONSTANTS.API_TIMEOUT), ['Payment time expires']],
    ['the bank gives up', () => [1, 2].forEach(() => bank.loaded('https://bank.example/TranVbyV')), []],
  ])('asks for the outcome once when %s', async (_, end, texts) => {
    await goToBank({ ...payment, givesUp: true });
    // One millisecond short of the limit the visit must still be going on.
    await vi.advanceTimersByTimeAsync(CONSTANTS.API_TIMEOUT - 1);
    expect(routeToPage).not.toHaveBeenCalled();
    await end();
    bank.left(); // closing it is reported too
    // The visit's promise takes the first ending only, and its timer is cleared with it, so
    // neither the second report nor twice the time may route again.
    await vi.advanceTimersByTimeAsync(2 * CONSTANTS.API_TIMEOUT);
    expect(await seen()).toEqual([['/payment-response', { left: true }]]);
    expect(told).toEqual(texts);
    // Stays open after the visit, as nobody knows yet whether the money went.
    expect(openPayment.get()).toMatchObject({ txn_id: 'PG1', amount: 500 });
  });

  it('gives the recharge of a tag all the time it takes', async () => {
    await goToBank(tag);
    // With the result page of a tag no timer is set at all, so even ten times the limit ends
    // nothing.
    await vi.advanceTimersByTimeAsync(10 * CONSTANTS.API_TIMEOUT);
    expect([await seen(), told]).toEqual([[], []]);
  });

  it("marks a group's payment for the way back through a browser, and only that", async () => {
    await goToBank({ ...payment, result: '/grp-payment-response', back: '/home/wallet' });
    expect([sessionStore.get('pg_txn_resp'), openPayment.get()?.back]).toEqual(['gr', '/home/wallet']);
    // The group's payment is still open, so the second one starts only after this "yes".
    answer.mockResolvedValue('yes');
    await goToBank(payment);
    // The mark is overwritten with the text "null", not removed.
    expect(sessionStore.get('pg_txn_resp')).toBe('null');
  });

  const refusal = new HttpErrorResponse({ status: 400, error: { success: false, message: 'Too little' } });
  // The third value is what `pay` gives back: the backend's own words, if it had some. Without
  // them the user still gets a message, but the caller gets `undefined`.
  it.each<[string, ReturnType<BankPayment['begin']>, string?]>([
    ['is refused', throwError(() => refusal), 'Too little'],
    ['gets lost', throwError(() => new HttpErrorResponse({ status: 0 }))],
    ['meets a broken server', throwError(() => new HttpErrorResponse({ status: 500 }))],
    ['comes back without a payment', of({ status: true, data: null })],
    ['comes back empty', of({})],
    ['is neither taken nor refused, but has words', of({ message: 'Limit reached' } as object), 'Limit reached'],
  ])('opens nothing when the beginning %s, and says so', async (_, reply, refused) => {
    expect(await payments.pay({ ...tag, back: '7', begin: () => reply })).toBe(refused);
    // A payment is kept only after a whole reply, so a failed beginning leaves nothing to ask
    // about later.
    expect([told.length, opened.mock.calls.length, openPayment.get()]).toEqual([1, 0, undefined]);
  });

  it('opens nothing for who has left the page before the payment began', async () => {
    const reply = new Subject<{ data: typeof begun }>();
    const paid = payments.pay({ ...payment, begin: () => reply });
    // Lets `pay` get past its first question and subscribe; a Subject drops what it emits before
    // that.
    await settled();
    waits = false;
    reply.next({ data: begun });
    await paid;
    expect([told.length, opened.mock.calls.length, openPayment.get()]).toEqual([0, 0, undefined]);
  });

  it('forgets a payment whose page never opened', async () => {
    vi.spyOn(TestBed.inject(OutsidePage), 'open').mockRejectedValue(new Error('no web view'));
    await payments.pay(payment);
    expect(told).toHaveLength(1);
    expect(routeToPage).not.toHaveBeenCalled();
    // Nobody can have paid on a page that did not open, so the next payment must not be held up by
    // a question.
    expect(openPayment.get()).toBeUndefined();
  });

  it('lets nobody pay again unawares while the last outcome is open, over a new sign-in too', async () => {
    openPayment.keep({ txn_id: 'PG1', amount: 500, result: '/fastag-response' });
    // The open payment outlasts the session but belongs to the mobile number that made it.
    emptySession();
    sessionStore.set('mobNo', '9000000002');
    expect(await payments.mayPay()).toBe(true); // somebody else's

    sessionStore.set('mobNo', '9000000001');
    answer.mockResolvedValueOnce(undefined); // he left the question
    expect(await payments.mayPay()).toBe(false);
    expect(routeToPage).not.toHaveBeenCalled();
    answer.mockResolvedValueOnce('no');
    await payments.pay(payment);
    expect(answer.mock.lastCall?.[0].message).toContain('₹500.00');
    expect(routeToPage).toHaveBeenCalledExactlyOnceWith('/fastag-response', { left: true });
    expect(opened).not.toHaveBeenCalled();

    answer.mockResolvedValueOnce('yes');
    await goToBank({ ...payment, begin: () => of({ data: { ...begun, txn_id: 'PG2' } }) });
    // PG1 was checked above, so this "no" turns to PG2. Once that is settled, PG1 is the only one
    // left and its turn comes again.
    answer.mockResolvedValue('no');
    await payments.mayPay();
    expect(answer.mock.lastCall?.[0].message).toContain('2 payments of ₹500.00 and ₹500.00 are not confirmed yet');
    openPayment.settle('PG2');
    expect(await payments.mayPay()).toBe(false);
    expect(routeToPage).toHaveBeenLastCalledWith('/fastag-response', { left: true });
    openPayment.settle('PG1');
    expect(await payments.mayPay()).toBe(true);
  });

  it('checks the payment for the same vehicle first, then the others, one by one', async () => {
    for (const [txn_id, vehicle] of [
      ['PG1', 'MH12AB1234'],
      ['PG2', 'MH12AB5678'],
      ['PG3', undefined],
      ['PG4', 'MH12AB9999'],
    ] as const)
      openPayment.keep({ txn_id, vehicle, result: '/fastag-response' });
    // Each "no" checks one payment and stops `pay` before anything begins.
    answer.mockResolvedValue('no');
    const checked: unknown[] = [];
    for (let time = 0; time < 5; time++) {
      await payments.pay({ ...tag, vehicle: 'MH12AB5678' });
      checked.push(openPayment.get()?.txn_id);
    }
    // PG2 has the same vehicle. The others follow from the newest to the oldest, and when none is
    // left unchecked the round starts again at PG2.
    expect(checked).toEqual(['PG2', 'PG4', 'PG3', 'PG1', 'PG2']);
  });

  it.each(['/payment-response', '/tabs/virtual-wallet/upi'] as const)(
    'warns of no payment that the bank must have settled by now: %s',
    async (result) => {
      openPayment.keep({ txn_id: 'PG1', result });
      // Six days on, the payment is still open; the two days added below make eight, and by then
      // it is dropped.
      vi.setSystemTime(Date.now() + 6 * 86_400_000);
      expect(openPayment.get()?.txn_id).toBe('PG1');
      vi.setSystemTime(Date.now() + 2 * 86_400_000);
      // `answer` has no reply prepared, so a question would have led to `false`.
      expect(await payments.mayPay()).toBe(true);
      expect(openPayment.get()).toBeUndefined();
    },
  );
});
