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

/** By mobile number: on a device that several people use, each meets only his own. Older versions kept one for each. */
export type OpenPayments = Partial<Record<string, OpenPayment | readonly OpenPayment[]>>;

/** By then banks have settled a payment or sent the money back: who has paid again since is not warned for ever. */
const SETTLED_BY_ITSELF = 7 * 86_400_000;

/** Names the payment that this window handed over last; others may be at the bank in other windows. The browser keeps it for each alone. */
const OWN = 'ownPayment';

/** The user's payments, each kept until somebody knows its outcome, over restarts and new sign-ins. */
export const openPayment = {
  /** The one of this window, or else the last one. */
  get(): OpenPayment | undefined {
    const all = openPayment.all();
    const own = sessionStorage.getItem(OWN);
    return all.find(({ txn_id }) => txn_id === own) ?? all.at(-1);
  },

  /** The newest comes last. */
  all(): readonly OpenPayment[] {
    const kept = [stored()[sessionStore.get('mobNo') ?? ''] ?? []].flat();
    if (kept.length) return kept;
    // An id may also stand in the session by itself.
    const txn_id = sessionStore.get('pg_txn_id');
    if (!txn_id || txn_id === 'null') return [];
    const result = sessionStore.get('pg_txn_resp') === 'gr' ? '/grp-payment-response' : '/payment-response';
    return [{ txn_id, begun: 0, result }];
  },

  keep(payment: Omit<OpenPayment, 'begun'>): void {
    const now = Date.now();
    const before = openPayment.all().filter(({ begun }) => now - begun < SETTLED_BY_ITSELF);
    store([...before, { ...payment, begun: now }]);
    const { txn_id, result } = payment;
    sessionStorage.setItem(OWN, txn_id);
    if (result === '/tabs/virtual-wallet/upi') return sessionStore.set('upiTxnId', txn_id);
    sessionStore.set('pg_txn_id', txn_id);
    sessionStore.set('pg_txn_resp', result === '/grp-payment-response' ? 'gr' : null);
  },

  /** Its outcome is known, or nobody can have paid it. */
  settle(txn_id: string): void {
    store(openPayment.all().filter((payment) => payment.txn_id !== txn_id));
    if (sessionStore.get('upiTxnId') === txn_id) sessionStore.remove('upiTxnId');
    if (sessionStore.get('pg_txn_id') !== txn_id) return;
    sessionStore.set('pg_txn_id', null);
    sessionStore.set('pg_txn_resp', null);
  },
};

function stored(): OpenPayments {
  try {
    return sessionStore.getJson('openPayments') ?? {};
  } catch {
    return {}; // outliving every session, a damaged text would forbid all payments for good
  }
}

function store(payments: readonly OpenPayment[]): void {
  const owner = sessionStore.get('mobNo');
  if (!owner) return;
  const { [owner]: _before, ...others } = stored();
  const all = payments.length ? { ...others, [owner]: payments } : others;
  if (Object.keys(all).length) sessionStore.setJson('openPayments', all);
  else sessionStore.remove('openPayments');
}
