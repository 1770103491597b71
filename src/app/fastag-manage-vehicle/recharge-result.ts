/*
 * Turns the payment status of a FASTag recharge into an outcome for the program and a result page
 * for the user. Both weigh the bank's status against the network's, but each in its own way:
 * rechargeOutcome goes through rechargeState, while rechargeResult reads the two statuses
 * directly. A change to what counts as paid or failed therefore has to be made for both.
 */
import { cardSpace, money } from '../../services/core/text/amounts';
import type { Answer } from '../../services/core/request/answer';
import type { OpenPayment } from '../../services/core/session/open-payment';
import type { FastagPaymentStatus } from '../../services/records/fastag.records';
import type { SuccessReply } from '../../services/records/replies';
import type { PaymentOutcome } from '../../services/wallet.service';
import type { Result, Step } from '../../ui/page/result.component';
import { rechargeState } from './recharge-state';

interface Outcome {
  outcome: PaymentOutcome;
  payment?: FastagPaymentStatus;
  /**
   * Set along with a failed outcome alone; paid and unknown come without it.
   */
  sure?: boolean;
}

/** Only what both sides have said is final; whatever else comes back leaves the outcome open. */
export function rechargeOutcome(answer: Answer<SuccessReply<FastagPaymentStatus | null>>): Outcome {
  const payment = answer.ok ? answer.reply.data : null;
  // Covers a failed enquiry as well as a successful one without data.
  if (!payment) return { outcome: 'unknown' };
  const state = rechargeState(payment);
  // A payment cancelled at the bank is final. CANCELLED from the network after a paid SUCCESS is
  // not: the state is then cancelled, which falls through to unknown below.
  if (state === 'failed' || payment.pgTransactionStatus === 'CANCELLED') {
    return { outcome: 'failed', payment, sure: true };
  }
  return { outcome: state === 'success' ? 'paid' : 'unknown', payment };
}

const PAYMENT_FAILED = {
  heading: 'Payment failed',
  text: 'Your payment failed. If any money was deducted, it will be refunded within 5-7 business days',
};
const RECHARGE_FAILED = {
  heading: 'Recharge failed',
  text: 'FASTag recharge has failed at your bank. Please try again. Your money will be refunded within 5-7 business days',
};

export function rechargeResult(payment: FastagPaymentStatus, { vehicle }: Pick<OpenPayment, 'vehicle'> = {}): Result {
  const { pgTransactionStatus, bbpsTransactionStatus, transactionDate, transactionTime } = payment;
  // The payment's failure comes before the recharge's, and the first entry becomes the headline.
  const failures = [
    ...(pgTransactionStatus === 'FAILED' ? [PAYMENT_FAILED] : []),
    ...(bbpsTransactionStatus === 'FAILED' ? [RECHARGE_FAILED] : []),
  ];
  // A failed result names the card's holder, any other the card itself.
  const name = failures.length ? payment.cardHolderName : payment.cardName;
  const pairs = [
    ...(vehicle ? [{ label: 'Vehicle', value: vehicle, wide: true }] : []),
    { label: 'Date', value: transactionDate },
    { label: 'Time', value: transactionTime },
    { label: 'Amount', value: money(payment.amount, { zero: 'NA', unset: 'NA' }) },
    { label: 'Card Details', value: `${cardSpace(payment.cardNumber)?.trim() ?? ''}\n${name || 'NA'}`.trim() },
    { label: 'Transaction ID', value: payment.transactionId, copy: true },
  ];
  if (failures.length) {
    const [first, second] = failures;
    // FAILED from both gives the headline 'Payment failed' and one step, 'Recharge failed'. With
    // one failure second is undefined, and so are the steps.
    return { picture: 'failed', ...first, steps: second && [{ state: 'failed', ...second }], pairs };
  }

  const paid = pgTransactionStatus === 'SUCCESS';
  // A credit counts only on top of a received payment: PENDING at the bank with SUCCESS from the
  // network shows both steps as open.
  const credited = paid && bbpsTransactionStatus === 'SUCCESS';
  const steps: Step[] = [
    paid
      ? { state: 'done', heading: 'Payment successful', text: `${transactionDate || 'NA'} ${transactionTime || 'NA'}` }
      : {
          state: 'open',
          heading: 'Payment pending',
          text: 'We have not received the payment from your bank. We are constantly checking the status of your payment. Please do not make multiple payments till the final status is updated in the next couple of minutes',
        },
    credited
      ? {
          state: 'done',
          heading: 'Recharge successful',
          text: 'It could take up to 2 hours for the amount to reflect in your FASTag account',
        }
      : {
          state: 'open',
          heading: 'Recharge pending',
          text: 'We are waiting for a response from your FASTag bank. We will update the status as soon as possible',
        },
  ];
  // Whatever is neither failed nor credited ends up as pending, a missing or cancelled status
  // included, and asks the user not to pay twice.
  return credited
    ? { picture: 'success', heading: 'Successful', steps, pairs }
    : { picture: 'pending', heading: 'Pending', text: 'Please do not pay again.', steps, pairs };
}
