import { DestroyRef, inject, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session-store';
import { VirtualWalletService } from '../../services/virtual-wallet.service';

/** How long the backend is given before it is asked again, and how long a final result stays. */
export const STEP = 6000;
/** In minutes, rounded. */
const TIME_LIMIT = 3;

/** "closed": no outcome in time. The payment may still arrive, so its id is kept and the user is not to pay again. */
type TxnStatus = 'initiated' | 'PENDING' | 'success' | 'failed' | 'closed';

/** The last payment that went to a UPI app, until its outcome is known; over restarts of the client. */
export const openUpiPayment = {
  get: (): string | undefined => sessionStore.get('upiTxnId'),
  keep: (txnId: string): void => sessionStore.set('upiTxnId', txnId),
  settle(txnId: string): void {
    if (openUpiPayment.get() === txnId) sessionStore.remove('upiTxnId');
  },
};

/** What becomes of a payment at a UPI app. For a page's construction; `ended` runs some time after success or failure. */
export function upiPayment(ended: (paid: boolean) => unknown) {
  const commonService = inject(CommonService);
  const virtualWalletService = inject(VirtualWalletService);
  const txnStatus = signal<TxnStatus>('initiated');
  const txnId = signal('');
  const remarks = signal('');
  let timer: ReturnType<typeof setTimeout>;
  /** Replies and timers of an earlier one are dropped. */
  let attempt = 0;

  const later = (work: () => unknown): unknown => (timer = setTimeout(work, STEP));
  const stop = (): void => {
    attempt++;
    clearTimeout(timer);
  };
  inject(DestroyRef).onDestroy(stop);

  async function getStatus(id: string, startTime: number): Promise<void> {
    const run = attempt;
    const answer = await commonService.request(virtualWalletService.getStatus(id));
    if (run !== attempt) return;
    const payment = answer.ok ? answer.reply.data : undefined;
    if (payment?.txnStatus === 'SUCCESS' || payment?.txnStatus === 'FAILED') {
      const paid = payment.txnStatus === 'SUCCESS';
      openUpiPayment.settle(id);
      remarks.set((paid && payment.parentWalletSuccessful === false && payment.remarks) || '');
      txnStatus.set(paid ? 'success' : 'failed');
      later(() => ended(paid));
    } else if (Math.round((Date.now() - startTime) / 60_000) >= TIME_LIMIT) {
      txnStatus.set('closed');
    } else {
      later(() => getStatus(id, startTime));
    }
  }

  return {
    txnStatus: txnStatus.asReadonly(),
    txnId: txnId.asReadonly(),
    /** Why the money has not reached the parent wallet. */
    remarks: remarks.asReadonly(),
    /** Asks until the outcome is known. Without the time at which the payment began, only once. */
    follow(id: string, startTime = 0): void {
      stop();
      txnId.set(id);
      txnStatus.set('PENDING');
      void getStatus(id, startTime);
    },
    /** Back to the beginning. A payment whose outcome is open stays known. */
    reset(): void {
      stop();
      txnStatus.set('initiated');
    },
  };
}
