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
}

/** By mobile number: on a device that several people use, each meets only his own. */
export type OpenPayments = Partial<Record<string, OpenPayment>>;

/** The user's last one. It is kept until somebody knows its outcome, over restarts and new sign-ins. */
export const openPayment = {
  get(): OpenPayment | undefined {
    const owner = sessionStore.get('mobNo');
    const kept = owner && all()[owner];
    if (kept) return kept;
    // An id may also stand in the session by itself.
    const txn_id = sessionStore.get('pg_txn_id');
    if (!txn_id || txn_id === 'null') return undefined;
    const result = sessionStore.get('pg_txn_resp') === 'gr' ? '/grp-payment-response' : '/payment-response';
    return { txn_id, begun: 0, result };
  },

  keep(payment: Omit<OpenPayment, 'begun'>): void {
    const owner = sessionStore.get('mobNo');
    if (owner) sessionStore.setJson('openPayments', { ...all(), [owner]: { ...payment, begun: Date.now() } });
    const { txn_id, result } = payment;
    if (result === '/tabs/virtual-wallet/upi') return sessionStore.set('upiTxnId', txn_id);
    sessionStore.set('pg_txn_id', txn_id);
    sessionStore.set('pg_txn_resp', result === '/grp-payment-response' ? 'gr' : null);
  },

  /** Its outcome is known, or nobody can have paid it. A later one stays. */
  settle(txn_id: string): void {
    if (openPayment.get()?.txn_id !== txn_id) return;
    const { [sessionStore.get('mobNo') ?? '']: _settled, ...others } = all();
    if (Object.keys(others).length) sessionStore.setJson('openPayments', others);
    else sessionStore.remove('openPayments');
    sessionStore.remove('upiTxnId');
    sessionStore.set('pg_txn_id', null);
    sessionStore.set('pg_txn_resp', null);
  },
};

function all(): OpenPayments {
  try {
    return sessionStore.getJson('openPayments') ?? {};
  } catch {
    return {}; // outliving every session, a damaged text would forbid all payments for good
  }
}
