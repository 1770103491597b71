/*
 * Follows a payment from the address that is opened at the bank, over the ways its page can end,
 * to the result page that is shown. `OutsidePage` is replaced by a stub that hands its callbacks
 * to the test, which so plays the bank, and fake timers stand for the payer's time. The record of
 * the open payment is the real one: `pay` keeps it, and `mayPay` reads it before the next payment.
 * Since `pay` settles only when the visit ends, most cases start it without awaiting it.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { environment } from '../../environments/environment';
import { OutsidePage, type Visit } from '../../platform/outside-page';
import { CONSTANTS } from '../constants';
import { Feedback } from './feedback';
import { HandOff } from './hand-off';
import { openPayment } from './open-payment';
import { type BankPayment, PaymentHandOff } from './payment-hand-off';
import { sessionStore } from './session-store';

/**
 * The `+`, `=` and `?` show whether values are encoded, and `payment-response` within `pg_url`
 * must not pass for a return.
 */
const begun: BankPayment = {
  txn_id: 'PG1',
  merchant_id: 'M/1',
  pg_request_enc: 'a+b=',
  pg_url: 'https://pay.example/x?to=payment-response',
  amount: 500,
};
const home = environment.clientHost;

describe('PaymentHandOff on a phone', () => {
  const opened = vi.fn<(address: string) => void>();
  const close = vi.fn(async () => undefined);
  const routeToPage = vi.fn();
  const told: string[] = [];
  const ask = vi.fn<Feedback['ask']>();
  let bank: Visit;
  let payments: PaymentHandOff;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    for (const mock of [opened, close, routeToPage, ask]) mock.mockClear();
    told.length = 0;
    localStorage.clear();
    // Resolving ends nothing, because `visit` listens only for a rejection; the end comes through
    // `loaded`, `left` or the timer.
    const open = async (address: string, visit: Visit): Promise<void> => {
      opened(address);
      bank = visit;
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: OutsidePage, useValue: { open, close } },
        { provide: HandOff, useValue: { routeToPage } },
        { provide: Feedback, useValue: { errorToast: async (text: string) => void told.push(text), ask } },
      ],
    });
    payments = TestBed.inject(PaymentHandOff);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  // Advancing by nothing still lets waiting promise callbacks run, so `pay` gets past its `await`
  // and routes.
  const seen = async (): Promise<unknown[]> => {
    await vi.advanceTimersByTimeAsync(0);
    return routeToPage.mock.calls;
  };

  it('opens the page of the build with what the backend sent', () => {
    void payments.pay(begun);
    // `a+b=` becomes `a%2Bb%3D`, while the merchant's id goes in as it is, slash included.
    expect(opened).toHaveBeenCalledExactlyOnceWith(
      `${CONSTANTS.PG_KORDIN_PROD_URL}?appname=mapp&merchantId=M/1&reqData=a%2Bb%3D&pg_url=https%3A%2F%2Fpay.example%2Fx%3Fto%3Dpayment-response`,
    );
  });

  // Origin and path must both fit. The bank's own page counts among the origins, so only its path
  // keeps the fourth row out. In the row with `@`, what stands before that sign is user
  // information, and the host is the one after it.
  it.each([
    [`${home}/payment-response`, true],
    [`${home}/landing-screen?from=bank`, true],
    [`${environment.backendHost}/fleetui/topupResponse.jsp`, true],
    [`${CONSTANTS.PG_KORDIN_PROD_URL}?pg_url=https%3A%2F%2Fpay.example%2Fpayment-response`, false],
    [`${environment.backendHost}/pay?back=/payment-response`, false],
    [`${home}.evil.example/payment-response`, false],
    [`https://evil.example/payment-response?${home}`, false],
    [`${home}@evil.example/payment-response`, false],
    ['about:blank', false],
    ['', false],
  ])('takes %s for the way back: %s', async (address, returned) => {
    void payments.pay(begun);
    bank.loaded(address);
    expect(await seen()).toEqual(returned ? [['/payment-response', {}]] : []);
    expect(close).toHaveBeenCalledTimes(returned ? 1 : 0);
  });

  // Each row gives a way to end and the toasts it brings. The bank's give-up page must load twice,
  // since the first showing only raises the count to 1.
  it.each<[string, () => unknown, string[]]>([
    ['the payer closes the page', () => bank.left(), []],
    ['time runs out', () => vi.advanceTimersByTimeAsync(CONSTANTS.API_TIMEOUT), ['Payment time expires']],
    ['the bank gives up', () => [1, 2].forEach(() => bank.loaded('https://bank.example/TranVbyV')), []],
  ])('asks for the outcome once when %s', async (_, end, texts) => {
    void payments.pay({ ...begun, givenUpAt: 'TranVbyV' });
    // One millisecond before the limit nothing may have happened; the row for the timeout then
    // crosses it.
    await vi.advanceTimersByTimeAsync(CONSTANTS.API_TIMEOUT - 1);
    expect(routeToPage).not.toHaveBeenCalled();
    await end();
    // The promise has settled by now, so a late `left` or a timer changes nothing.
    bank.left(); // closing it is reported too
    await vi.advanceTimersByTimeAsync(2 * CONSTANTS.API_TIMEOUT);
    // Closing, giving up and running late all lead to the same page with `left`; only the timeout
    // adds a text.
    expect(await seen()).toEqual([['/payment-response', { left: true }]]);
    expect(told).toEqual(texts);
    // The payment stays open, as its outcome is still unknown, and the amount is read back as
    // text.
    expect(openPayment.get()).toMatchObject({ txn_id: 'PG1', amount: '500' });
  });

  it("marks a group's payment for the way back through a browser, and only that", () => {
    void payments.pay({ ...begun, result: '/grp-payment-response', back: '/home/wallet' });
    expect([sessionStore.get('pg_txn_resp'), sessionStore.get('pg_txn_redirect')]).toEqual(['gr', '/home/wallet']);
    void payments.pay(begun);
    // The mark is overwritten with the word `null`, so an ordinary payment does not inherit the
    // group's.
    expect(sessionStore.get('pg_txn_resp')).toBe('null');
  });

  it("follows a tag's recharge to its end on whichever host, and to its own result page", async () => {
    void payments.pay({ ...begun, result: '/fastag-response', doneAt: 'pgResponse', appname: 'mapp' });
    // The word stands only in the query here; the path is `/pay`, so the visit goes on.
    bank.loaded('https://bank.example/pay?next=/pgResponse');
    expect(await seen()).toEqual([]);
    bank.loaded('https://network.example/pgResponse?id=1');
    expect(await seen()).toEqual([['/fastag-response', {}]]);
    expect(openPayment.resultPage()).toBe('/fastag-response');

    // Coming back does not settle the payment, so `mayPay` still asks, and a refusal leads to the
    // result page kept with it.
    ask.mockResolvedValueOnce(false);
    await payments.mayPay();
    expect(routeToPage).toHaveBeenLastCalledWith('/fastag-response', { left: true });
  });

  it('forgets a payment whose page never opened', async () => {
    // The service holds this same object, so the spy reaches it. The rejection settles the record
    // and returns before any routing, leaving just the toast.
    vi.spyOn(TestBed.inject(OutsidePage), 'open').mockRejectedValue(new Error('no web view'));
    await payments.pay(begun);
    expect(told).toHaveLength(1);
    expect(routeToPage).not.toHaveBeenCalled();
    expect(openPayment.get()).toBeUndefined();
  });

  it('lets nobody pay again unawares while the last outcome is open', async () => {
    expect(await payments.mayPay()).toBe(true);
    // Kept directly, without a visit: `mayPay` looks only at the record.
    openPayment.keep('PG1', 500);
    ask.mockResolvedValueOnce(false);
    expect(await payments.mayPay()).toBe(false);
    expect(routeToPage).toHaveBeenCalledWith('/payment-response', { left: true });
    ask.mockResolvedValueOnce(true);
    expect(await payments.mayPay()).toBe(true);
    openPayment.settle();
    expect(await payments.mayPay()).toBe(true);
    // Four calls but two questions: the first and the last found no open payment.
    expect(ask).toHaveBeenCalledTimes(2);
  });
});
