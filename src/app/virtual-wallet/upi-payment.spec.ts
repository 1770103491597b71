/*
 * Runs upiPayment against a mocked getStatus and a fake clock, to pin down when it asks, when it
 * stops and what becomes of the kept payment. A test sets the replies, begin follows the payment
 * that was kept beforehand, and seconds moves the clock. Besides the signals, the tests look at
 * the number of requests, at openPayment and at the calls of ended.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { openPayment } from '../../services/core/session/open-payment';
import { sessionStore } from '../../services/core/session/session-store';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { upiPayment } from './upi-payment';

const told = (txnStatus: string, more: object = {}) => of({ success: true, data: { txnStatus, ...more } });

const keep = (txn_id: string) => openPayment.keep({ txn_id, result: '/tabs/virtual-wallet/upi' });

describe('upiPayment', () => {
  const getStatus = vi.fn<(id: string) => Observable<unknown>>();
  const ended = vi.fn();
  const simpleAlert = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    getStatus.mockReset();
    ended.mockReset();
    simpleAlert.mockReset();
    sessionStore.set('mobNo', '9000000001');
    keep('U1');
    // The one route is there to be gone to, since leaving the page has to end the asking.
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: 'elsewhere', children: [] }]),
        { provide: VirtualWalletService, useValue: { getStatus } },
      ],
    });
    // Only the alert is replaced; requests and patience run as they do in the real service.
    Object.assign(TestBed.inject(CommonService), { simpleAlert });
  });
  afterEach(() => vi.useRealTimers());

  // Reads the payment back from openPayment, so keep has to have run before.
  function begin() {
    const payment = TestBed.runInInjectionContext(() => upiPayment(ended));
    payment.follow(openPayment.get()!);
    return payment;
  }
  // The async variant also lets promises run between timers; without that a reply would not get as
  // far as setting the next timer. With 0 it lets just the first reply through.
  const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);

  it.each<[string, Observable<unknown>]>([
    ['is still open', told('PENDING')],
    ['is a word nobody knows', told('DEEMED')],
    ['is refused', of({ success: false, message: 'Busy' })],
    ['gets lost', throwError(() => new Error('offline'))],
  ])('goes on asking while the answer %s, for 150 seconds, and keeps the payment', async (_, answer) => {
    getStatus.mockReturnValue(answer);
    const payment = begin();
    await seconds(149);
    // Asked at 0, 6, 12 and so on up to 144 seconds, which makes 25 requests.
    expect([payment.txnStatus(), getStatus.mock.calls.length]).toEqual(['PENDING', 25]);
    await seconds(2);
    // The 26th request goes out at 150 seconds. That is 2.5 minutes, rounded to 3, so the limit is
    // reached and its open answer closes the payment.
    expect([payment.txnStatus(), openPayment.get()?.txn_id]).toEqual(['closed', 'U1']);
    await seconds(60);
    expect([payment.txnStatus(), getStatus.mock.calls.length]).toEqual(['closed', 26]);
    expect(ended).not.toHaveBeenCalled();

    // Following the closed payment again asks at once, and the time that has passed does not stand
    // in the way of a final answer.
    getStatus.mockReturnValue(told('SUCCESS'));
    payment.follow(payment.followed()!);
    await seconds(0);
    expect([payment.txnStatus(), openPayment.get()?.txn_id]).toEqual(['success', undefined]);
  });

  // Remarks come through only for SUCCESS with parentWalletSuccessful exactly false; a flag that
  // is absent or true, or a FAILED payment, leaves them empty.
  it.each([
    ['SUCCESS', {}, 'success', ''],
    ['SUCCESS', { parentWalletSuccessful: false, remarks: 'Arrives tomorrow' }, 'success', 'Arrives tomorrow'],
    ['SUCCESS', { parentWalletSuccessful: true, remarks: 'Arrives tomorrow' }, 'success', ''],
    ['FAILED', { parentWalletSuccessful: false, remarks: 'Declined' }, 'failed', ''],
  ])('%s with %j ends it', async (word, more, status, remarks) => {
    getStatus.mockReturnValueOnce(told('PENDING')).mockReturnValue(told(word, more));
    const payment = begin();
    // The second request, at 6 seconds, brings the outcome. ended follows 6 seconds later, at 12:
    // not yet at 7, but by 13.
    await seconds(7);
    expect([payment.txnStatus(), payment.remarks(), openPayment.get()?.txn_id]).toEqual([status, remarks, undefined]);
    expect(ended).not.toHaveBeenCalled();
    await seconds(6);
    expect(ended).toHaveBeenCalledExactlyOnceWith(word === 'SUCCESS');
    expect(getStatus).toHaveBeenCalledTimes(2);
  });

  it('asks once more before it gives up, as a phone stops the clock while the UPI app is open', async () => {
    getStatus.mockReturnValueOnce(told('PENDING')).mockReturnValue(told('SUCCESS'));
    const payment = begin();
    await seconds(0);
    // Moves the clock without running any timer. The next request then finds 176 seconds gone,
    // which rounds to 3 minutes, yet its SUCCESS counts because the outcome is looked at before
    // the limit.
    vi.setSystemTime(Date.now() + 170_000);
    await seconds(6);
    expect(payment.txnStatus()).toBe('success');
  });

  it('leaves its result on show until the user has come back from the UPI app to see it', async () => {
    // While the document is hidden no countdown starts, so even 60 seconds do not bring on ended.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    getStatus.mockReturnValue(told('SUCCESS'));
    const payment = begin();
    await seconds(60);
    expect([payment.txnStatus(), ended.mock.calls.length]).toEqual(['success', 0]);
    hidden.mockRestore();
    // Coming into sight starts the full 6 seconds: still waiting at 5, done by 7.
    document.dispatchEvent(new Event('visibilitychange'));
    await seconds(5);
    expect(ended).not.toHaveBeenCalled();
    await seconds(2);
    expect(ended).toHaveBeenCalledExactlyOnceWith(true);
  });

  it('asks nothing more for who has gone to another page, and keeps the payment', async () => {
    getStatus.mockReturnValue(told('PENDING'));
    const payment = begin();
    await seconds(1);
    // The timer set for 6 seconds still fires but finds the user gone, so the SUCCESS now on offer
    // is not fetched.
    await TestBed.inject(Router).navigateByUrl('/elsewhere');
    getStatus.mockReturnValue(told('SUCCESS'));
    await seconds(60);
    expect([payment.txnStatus(), getStatus.mock.calls.length, openPayment.get()?.txn_id]).toEqual(['PENDING', 1, 'U1']);
  });

  it('asks no more once the session has ended', async () => {
    sessionStore.set('authToken', 'Bearer 1');
    getStatus.mockReturnValue(throwError(() => new HttpErrorResponse({ status: 403 })));
    const payment = begin();
    await seconds(60);
    // An ended session sets no further timer, hence the single request; the payment is left to be
    // told of after the next log-in.
    expect([payment.txnStatus(), getStatus.mock.calls.length]).toEqual(['signedOut', 1]);
    expect(openPayment.toldAfterLogIn()?.txn_id).toBe('U1');
  });

  it('tells what comes late of an earlier payment, and goes on with the present one', async () => {
    const late = new Subject<unknown>();
    // The first request stays open until the test answers it, while later ones are answered at
    // once.
    getStatus.mockReturnValueOnce(late).mockReturnValue(told('PENDING'));
    const payment = begin();
    // Raises the attempt number, so the reply for U1 counts as outdated. Being final, it still
    // brings up an alert and U1 is no longer kept, but the signals go on showing U2.
    payment.reset();
    keep('U2');
    payment.follow(openPayment.get()!);
    late.next({ success: true, data: { txnStatus: 'FAILED' } });
    await seconds(7);
    expect([payment.txnStatus(), openPayment.all().map(({ txn_id }) => txn_id)]).toEqual(['PENDING', ['U2']]);
    expect(simpleAlert).toHaveBeenCalledExactlyOnceWith('Transaction failed', 'Payment failed. Please try again.');
    expect(getStatus.mock.calls).toEqual([['U1'], ['U2'], ['U2']]);

    // Also clears the timer that would have asked for U2 once more at 12 seconds, so the count
    // stays at 3.
    payment.reset();
    await seconds(60);
    expect(getStatus).toHaveBeenCalledTimes(3);
  });
});
