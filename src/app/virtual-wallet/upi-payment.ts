import { DestroyRef, inject, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import type { Answer } from '../../services/core/request/answer';
import { openPayment, type OpenPayment } from '../../services/core/session/open-payment';
import { SETTINGS } from '../../services/settings';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { lateTeller, TEXTS } from '../../ui/money/payment-result';
import { onceSeen } from './once-seen';

/** How long the backend is given before it is asked again, and how long a final result stays. */
export const statusCheckInterval = 6000;
/** In minutes, rounded. */
const timeLimit = 3;

/**
 * "closed": no outcome in time. The payment may still arrive, so its id is kept and the user is not to pay again.
 * "signedOut": the session has ended meanwhile.
 */
type TxnStatus = 'initiated' | 'PENDING' | 'success' | 'failed' | 'closed' | 'signedOut';

/** This road leaves an ended session to its screens. */
export const isSignedOut = (answer: Answer<unknown>): boolean =>
  !answer.ok && answer.text === SETTINGS.SESSION_ALERT_MSG;

/**
 * What becomes of a payment at a UPI app. For a page's construction. `ended` runs some time after success or failure; who
 * leaves the page ends it all.
 */
export function upiPayment(ended: (paid: boolean) => unknown) {
  const commonService = inject(CommonService);
  const virtualWalletService = inject(VirtualWalletService);
  const tellLate = lateTeller();
  const txnStatus = signal<TxnStatus>('initiated');
  const followed = signal<OpenPayment | undefined>(undefined);
  const remarks = signal('');
  let callOff = (): void => undefined;
  /** Replies of an earlier one are dropped. */
  let attempt = 0;

  const stop = (): void => {
    attempt++;
    callOff();
  };
  inject(DestroyRef).onDestroy(stop);

  async function getStatus(handedOver: OpenPayment): Promise<void> {
    const run = attempt;
    const waits = commonService.patience();
    const { txn_id, begun } = handedOver;
    const answer = await commonService.request(virtualWalletService.getStatus(txn_id));
    const payment = answer.ok ? answer.reply.data : undefined;
    const paid = payment?.txnStatus === 'SUCCESS';
    const final = paid || payment?.txnStatus === 'FAILED';
    if (run !== attempt || !waits()) {
      if (final) tellLate(txn_id, paid ? TEXTS.success : TEXTS.failure);
      return;
    }
    if (final) {
      openPayment.settle(txn_id);
      remarks.set((paid && payment.parentWalletSuccessful === false && payment.remarks) || '');
      txnStatus.set(paid ? 'success' : 'failed');
      callOff = onceSeen(statusCheckInterval, () => waits() && ended(paid));
    } else if (isSignedOut(answer)) {
      txnStatus.set('signedOut');
      openPayment.tellAfterLogIn();
    } else if (Math.round((Date.now() - begun) / 60_000) >= timeLimit) {
      txnStatus.set('closed');
    } else {
      const timer = setTimeout(() => waits() && getStatus(handedOver), statusCheckInterval);
      callOff = () => clearTimeout(timer);
    }
  }

  return {
    txnStatus: txnStatus.asReadonly(),
    followed: followed.asReadonly(),
    /** Why the money has not reached the parent wallet. */
    remarks: remarks.asReadonly(),
    /** Asks until the outcome is known or the payment has had its time, then only once. */
    follow(payment: OpenPayment): void {
      stop();
      followed.set(payment);
      txnStatus.set('PENDING');
      void getStatus(payment);
    },
    /** Back to the beginning. A payment whose outcome is open stays known. */
    reset(): void {
      stop();
      txnStatus.set('initiated');
    },
  };
}
