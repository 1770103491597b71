import type { FastagPaymentStatus } from '../../services/records/fastag.records';
import type { PaymentState } from '../../ui/money/transaction-row.component';

/** A recharge is paid at the bank and then credited by the bill-payment network; either may go wrong. */
export function rechargeState({ pgTransactionStatus, bbpsTransactionStatus }: FastagPaymentStatus): PaymentState {
  const states = [pgTransactionStatus, bbpsTransactionStatus];
  if (states.includes('FAILED')) return 'failed';
  if (states.includes('CANCELLED')) return 'cancelled';
  return states.every((state) => state === 'SUCCESS') ? 'success' : 'pending';
}
