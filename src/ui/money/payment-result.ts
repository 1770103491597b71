import { computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { CONSTANTS } from '../../services/constants';
import { routeData } from '../../services/core/page/hand-off';
import { openPayment, type OpenPayment, type ResultPage } from '../../services/core/session/open-payment';
import { onStale, Visits } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import { money } from '../../services/core/text/amounts';
import type { PaymentOutcome } from '../../services/wallet.service';
import type { Result } from '../page/result.component';

/**
 * "pending": being asked for. "unknown": nobody could tell, so the user must not pay again. "signedOut": nobody can be
 * asked, and the way on is to log in.
 */
type TxnState = 'pending' | 'success' | 'failure' | 'unknown' | 'signedOut';

interface Learned<Payment> {
  txnState: TxnState;
  payment?: OpenPayment;
  PGTransaction?: Payment;
}

interface Questions<Payment> {
  /** The page itself. In a browser the bank may bring payers of all kinds to the wallet's, which passes them on. */
  page: ResultPage;
  ask(txn_id: string): Promise<{
    outcome: PaymentOutcome;
    payment?: Payment;
    /** The bank itself says so: its "no" stays one, however early it comes. */
    sure?: boolean;
  }>;
  /** What the page says in its own way when the bank's answer came along. */
  texts?(answer: Payment, payment: OpenPayment): Result;
}

const STATES = { paid: 'success', failed: 'failure', unknown: 'unknown' } as const;

/** What a result page says of a payment. */
export const TEXTS: Record<TxnState, Result> = {
  success: {
    picture: 'success',
    heading: 'Transaction successful',
    text: 'Thank you for your payment. Your payment will be updated at your wallet.',
  },
  failure: { picture: 'failed', heading: 'Transaction failed', text: 'Payment failed. Please try again.' },
  pending: { heading: 'Transaction processing', text: 'Getting status for your payment.' },
  unknown: {
    picture: 'pending',
    heading: 'Transaction pending',
    text: 'Your bank has not confirmed this payment yet. Please do not pay again.',
  },
  signedOut: {
    picture: 'pending',
    heading: 'Please log in',
    text: 'Log in to see what became of your payment. Please do not pay again before that.',
  },
};

const NO_PAYMENT: Result = {
  picture: 'empty',
  heading: 'No payment to check',
  text: 'Your wallet shows which payments have arrived.',
};

/**
 * Tells an outcome that came after the user had left its page: else the next payment would begin with the question whether
 * to pay twice. Nothing where it has been told meanwhile. For a component's construction.
 */
export function lateTeller() {
  const commonService = inject(CommonService);
  const visits = inject(Visits);
  return (txn_id: string, { heading, text }: Result): void => {
    const payment = openPayment.all().find((open) => open.txn_id === txn_id);
    if (!payment) return;
    openPayment.settle(txn_id);
    visits.stale.next(); // a balance that was read before may lack it
    const { amount, vehicle } = payment;
    const lines = [text, vehicle && `Vehicle: ${vehicle}`, amount && `Amount: ${money(amount)}`];
    void commonService.simpleAlert(heading, lines.filter(Boolean).join('\n'));
  };
}

/** How a result page learns what became of the last payment at the bank's page. For the page's constructor. */
export function paymentResult<Payment = never>({ page, ask, texts }: Questions<Payment>) {
  const { left } = routeData<{ left: boolean }>();
  const learned = signal<Learned<Payment>>({ txnState: 'pending' });
  const nav = inject(NavController);
  const visits = inject(Visits);
  const tellLate = lateTeller();

  async function learn(payment: OpenPayment): Promise<Learned<Payment>> {
    const { txn_id, begun } = payment;
    const waits = visits.patience();
    const { outcome, payment: PGTransaction, sure } = await ask(txn_id);
    // Who left the bank's page early may have paid: for a while a "no" only means that the bank has not reported yet.
    const early = left && !sure && Date.now() < begun + 2 * CONSTANTS.API_TIMEOUT;
    if (outcome === 'failed' && early) return { txnState: 'unknown', payment };

    const told = { txnState: STATES[outcome], payment, PGTransaction };
    if (outcome === 'unknown') return told;
    if (waits()) {
      // It is not asked for again: a reload shows it as it is.
      openPayment.settle(txn_id);
      history.replaceState({ ...history.state, learned: told }, '');
    } else {
      const said = PGTransaction && texts?.(PGTransaction, payment);
      // Of a payment that was called off, the page itself says nothing final: it gives way.
      tellLate(txn_id, said && said.picture !== 'pending' ? said : TEXTS[told.txnState]);
    }
    return told;
  }

  /** Nobody can be asked then. */
  function isSignedOut(): boolean {
    if (sessionStore.get('authToken')) return false;
    openPayment.tellAfterLogIn();
    learned.set({ txnState: 'signedOut' });
    return true;
  }

  /** Whether asking again may tell more. */
  const open = computed(() => learned().txnState === 'unknown' && !!learned().payment);

  /** Gives false when there is no payment to tell of. */
  async function load(): Promise<boolean> {
    if (isSignedOut()) return true;
    // What was told here stays, though an earlier payment may still be open.
    const before = (history.state as { learned?: Learned<Payment> } | null)?.learned;
    const payment = before ? undefined : openPayment.get(page);
    if (payment && payment.result !== page) {
      await nav.navigateRoot(payment.result, { queryParamsHandling: 'preserve' });
      return true;
    }
    learned.set(before ?? { txnState: payment ? 'pending' : 'unknown', payment });
    if (payment) {
      const told = await learn(payment);
      if (!isSignedOut()) learned.set(told);
    }
    return !!(before ?? payment);
  }
  onStale(() => open() && load());

  return {
    load,
    open,
    /** The one that is told of. */
    payment: computed(() => learned().payment),
    /** The bank's own answer, where it came along. */
    answer: computed(() => learned().PGTransaction),
    signedOut: computed(() => learned().txnState === 'signedOut'),
    shown: computed((): Result => {
      const { txnState, payment, PGTransaction } = learned();
      if (txnState === 'pending' || txnState === 'signedOut') return TEXTS[txnState];
      if (!payment) return NO_PAYMENT;
      if (PGTransaction && texts) return texts(PGTransaction, payment);
      const { amount, txn_id, vehicle } = payment;
      return {
        ...TEXTS[txnState],
        amount,
        pairs: [
          ...(vehicle ? [{ label: 'Vehicle:', value: vehicle }] : []),
          { label: 'Your Transaction ID:', value: txn_id, copy: true },
        ],
      };
    }),
  };
}
