/*
 * Checks what happens if the status reply comes after the user has gone to another page: a final
 * outcome brings up an alert and settles the kept payment, an open one does neither. The reply is
 * a Subject, so the test can send it after the navigation.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { openPayment } from '../../services/core/session/open-payment';
import { sessionStore } from '../../services/core/session/session-store';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { ResponsePage } from './response.page';

it.each([
  ['SUCCESS', 'Transaction successful'],
  ['FAILED', 'Transaction failed'],
  ['PENDING', undefined],
])('who has left the page is told "%s": %s', async (message, told) => {
  const status = new Subject<unknown>();
  const simpleAlert = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'response-upi', component: ResponsePage },
        { path: 'elsewhere', children: [] },
      ]),
      { provide: VirtualWalletService, useValue: { getStatus: () => status } },
    ],
  });
  Object.assign(TestBed.inject(CommonService), { simpleAlert });
  sessionStore.set('mobNo', '9000000001');
  // Kept under the id that the page will read from its address, so that the last expectation can
  // tell whether it was settled.
  openPayment.keep({ txn_id: 'U1', result: '/tabs/virtual-wallet/upi' });
  const harness = await RouterTestingHarness.create('/response-upi?txnId=U1');
  await harness.navigateByUrl('/elsewhere');
  status.next({ success: true, message });
  // Lets the promises behind the request run out before the alert is looked at.
  await new Promise((done) => setTimeout(done));
  expect(simpleAlert.mock.calls.map(([heading]) => heading)).toEqual(told ? [told] : []);
  expect(openPayment.get()?.txn_id).toBe(told ? undefined : 'U1');
});
