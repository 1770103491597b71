import { sessionStore } from './session-store';

/** A payment that went to the bank's page. Until its outcome is known, paying again may be paying twice. */
export interface OpenPayment {
  txn_id: string;
  amount?: string;
  /** When the bank's page was opened, in milliseconds. */
  begun: number;
}

/** The last one, kept until the backend has told its outcome, over restarts of the client. */
export const openPayment = {
  get(): OpenPayment | undefined {
    const txn_id = sessionStore.get('pg_txn_id');
    if (!txn_id || txn_id === 'null') return undefined;
    return { txn_id, amount: sessionStore.get('pg_txn_amount'), begun: Number(sessionStore.get('pg_txn_begun') ?? 0) };
  },
  keep(txn_id: string, amount: number | string): void {
    sessionStore.set('pg_txn_id', txn_id);
    sessionStore.set('pg_txn_amount', amount);
    sessionStore.set('pg_txn_begun', Date.now());
  },
  settle(): void {
    sessionStore.set('pg_txn_id', null);
    sessionStore.set('pg_txn_resp', null);
    sessionStore.remove('pg_txn_amount', 'pg_txn_begun');
  },
};
