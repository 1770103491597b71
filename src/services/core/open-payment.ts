import { type Amount, money } from './amounts';
import type { Feedback } from './feedback';
import { sessionStore } from './session-store';

/** A payment that went to the bank's page. Until its outcome is known, paying again may be paying twice. */
export interface OpenPayment {
  txn_id: string;
  amount?: string;
  /** When the bank's page was opened, in milliseconds. */
  begun: number;
}

/** Pages that tell what became of payments other than the wallet's, and the marks that outlive the way to the bank. */
const RESULT_MARKS = { '/grp-payment-response': 'gr', '/fastag-response': 'fastag' } as const;

export type ResultPage = '/payment-response' | keyof typeof RESULT_MARKS;

/** The last one, kept until the backend has told its outcome, over restarts of the client. */
export const openPayment = {
  get(): OpenPayment | undefined {
    const txn_id = sessionStore.get('pg_txn_id');
    if (!txn_id || txn_id === 'null') return undefined;
    return { txn_id, amount: sessionStore.get('pg_txn_amount'), begun: Number(sessionStore.get('pg_txn_begun') ?? 0) };
  },
  keep(txn_id: string, amount: number | string, result: ResultPage = '/payment-response'): void {
    sessionStore.set('pg_txn_id', txn_id);
    sessionStore.set('pg_txn_amount', amount);
    sessionStore.set('pg_txn_begun', Date.now());
    sessionStore.set('pg_txn_resp', result === '/payment-response' ? null : RESULT_MARKS[result]);
  },
  /** The page that asks for its outcome. */
  resultPage(): ResultPage {
    const mark = sessionStore.get('pg_txn_resp');
    const pages = Object.keys(RESULT_MARKS) as (keyof typeof RESULT_MARKS)[];
    return pages.find((page) => RESULT_MARKS[page] === mark) ?? '/payment-response';
  },
  settle(): void {
    sessionStore.set('pg_txn_id', null);
    sessionStore.set('pg_txn_resp', null);
    sessionStore.remove('pg_txn_amount', 'pg_txn_begun');
  },
};

/** Whether the user wants to pay although the outcome of the last payment is open. */
export const payAgain = (feedback: Pick<Feedback, 'ask'>, amount?: Amount): Promise<boolean> =>
  feedback.ask({
    header: 'Pay again?',
    message: `Your last payment${amount ? ` of ${money(amount)}` : ''} is not confirmed yet. If you pay again, you may pay twice.`,
    yes: 'Pay again',
    no: 'Check status',
    danger: true,
  });
