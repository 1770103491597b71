/*
 * Checks what the recharge page sends if its bill is read again between the tap on the button and
 * the start of the payment. The mocked hand-off does the reading in between: it swaps the reply,
 * declares the page stale and only then calls `begin`. Each case names the second reply and the
 * requests expected after it.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { firstValueFrom, NEVER, type Observable, of } from 'rxjs';
import { Visits } from '../../services/core/page/page-life';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import { type BankPayment, PaymentHandOff } from '../../services/payment-hand-off';
import type { FastagBillDetails } from '../../services/records/fastag.records';
import { FastagRechargePage } from './fastag-recharge.page';

/**
 * No amount is typed in these cases: the bill's 500 is what the page pays, sent as '500.00'.
 */
const bill = { vehicleId: 7, billerId: 'A', partialPay: 'N', netAmount: 500, validationid: 'old' };
const billOf = (changed: Partial<FastagBillDetails>) => of({ success: true, data: { ...bill, ...changed } });

// An empty array is a strict expectation here, as arrays are compared with their length: a single
// request would fail the case.
it.each<[string, Observable<unknown>, object[]]>([
  [
    'sends the newest bill',
    billOf({ validationid: 'new' }),
    [{ billerId: 'A', amount: '500.00', validationId: 'new' }],
  ],
  ['sends nothing to another bank', billOf({ billerId: 'B' }), []],
  ['sends no other amount', billOf({ netAmount: 900 }), []],
  ['sends nothing while the bill is unknown', NEVER, []],
])('%s where that is read again while the payer is asked whether to pay again', async (_case, readAgain, sent) => {
  const getFasTagRechargeDetailsService = vi.fn((): Observable<unknown> => billOf({}));
  const makePaymentApiService = vi.fn((_payment: object) => of({ success: true, data: null }));
  const service = {
    getFasTagRechargeDetailsService,
    makePaymentApiService,
    getFasTagProvidersListService: () => NEVER,
    presentId: (id: number) => id,
  };
  // A timer runs after the promise callbacks already waiting, so their work is done by then.
  const settled = () => new Promise((done) => setTimeout(done));
  const pay = async ({ begin }: BankPayment) => {
    getFasTagRechargeDetailsService.mockReturnValue(readAgain);
    TestBed.inject(Visits).stale.next();
    await settled();
    // `begin` returns an observable, and subscribing to it is what a real hand-off would have to
    // do as well.
    await firstValueFrom(begin());
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'recharge/:id', component: FastagRechargePage }]),
      { provide: FastagVehicleServiceService, useValue: service },
      { provide: PaymentHandOff, useValue: { pay } },
    ],
  });
  const { fixture, routeNativeElement: page } = await RouterTestingHarness.create('/recharge/7');
  await settled();
  await fixture.whenStable();
  // The mocked `pay` waits for one timer itself, hence the two waits after the click.
  page!.querySelector<HTMLElement>('ion-footer ion-button')!.click();
  await settled();
  await settled();
  expect(makePaymentApiService.mock.calls.flat()).toMatchObject(sent);
});
