import { perOwner } from './per-owner';
import { sessionStore } from './session-store';

/** The pages that tell what became of a payment, one for each kind. */
export type ResultPage =
  '/payment-response' | '/grp-payment-response' | '/fastag-response' | '/tabs/virtual-wallet/upi';

/** A payment that was handed to the bank or to a UPI app. Until its outcome is known, paying again may be paying twice. */
export interface OpenPayment {
  txn_id: string;
  amount?: number | string;
  /** When it was handed over, in milliseconds. */
  begun: number;
  result: ResultPage;
  /** Where its result leads back to, if not always to the same page. */
  back?: string;
  /** The number of the vehicle whose tag it recharges. */
  vehicle?: string;
}

/** Names the payment that this window has handed over or asks about; the browser keeps it for each window alone. */
const OWN = 'ownPayment';
/** Set while the user has to log in to learn what became of his payment. */
const UNTOLD = 'untoldPayment';

const payments = perOwner<OpenPayment>('openPayments');

/** Those that the bank must have settled by now go, together with what else names them. */
function forgetOld(): void {
  const recent = payments.recent().map(({ txn_id }) => txn_id);
  for (const { txn_id } of payments.all()) if (!recent.includes(txn_id)) openPayment.settle(txn_id);
}

/** The user's payments, each kept until somebody knows its outcome. */
export const openPayment = {
  /** The one of this window, or else the last one. `page`: the result page that asks. */
  get(page?: ResultPage): OpenPayment | undefined {
    const all = openPayment.all(page);
    const own = sessionStorage.getItem(OWN);
    return all.find(({ txn_id }) => txn_id === own) ?? all.at(-1);
  },

  all(page: ResultPage = '/payment-response'): readonly OpenPayment[] {
    forgetOld();
    const kept = payments.all();
    if (kept.length) return kept;
    // An id may also stand in the session by itself: it is for the page that was opened to tell of it.
    const txn_id = sessionStore.get('pg_txn_id');
    if (!txn_id || txn_id === 'null') return [];
    const result = sessionStore.get('pg_txn_resp') === 'gr' ? '/grp-payment-response' : page;
    return [{ txn_id, begun: 0, result }];
  },

  /** The one that this window asks about from now on. */
  turnTo(txn_id: string): void {
    sessionStorage.setItem(OWN, txn_id);
  },

  /** The session ended before its result could be told. */
  tellAfterLogIn(): void {
    sessionStorage.setItem(UNTOLD, 'true');
  },

  /** The one whose result the user had to log in for: he is led back to it once. */
  toldAfterLogIn(): OpenPayment | undefined {
    const untold = sessionStorage.getItem(UNTOLD);
    sessionStorage.removeItem(UNTOLD);
    return untold ? openPayment.get() : undefined;
  },

  keep(payment: Omit<OpenPayment, 'begun'>): void {
    payments.add(payment);
    const { txn_id, result } = payment;
    openPayment.turnTo(txn_id);
    if (result === '/tabs/virtual-wallet/upi') return sessionStore.set('upiTxnId', txn_id);
    sessionStore.set('pg_txn_id', txn_id);
    sessionStore.set('pg_txn_resp', result === '/grp-payment-response' ? 'gr' : null);
  },

  /** Its outcome is known, or nobody can have paid it. */
  settle(txn_id: string): void {
    payments.set(payments.all().filter((payment) => payment.txn_id !== txn_id));
    if (sessionStore.get('upiTxnId') === txn_id) sessionStore.remove('upiTxnId');
    if (sessionStore.get('pg_txn_id') !== txn_id) return;
    sessionStore.set('pg_txn_id', null);
    sessionStore.set('pg_txn_resp', null);
  },
};
