/*
 * Checks how the two statuses of a recharge, the bank's and the network's, become an outcome and a
 * result page. One table feeds each pair to both functions, so that the outcome and the headings
 * cannot drift apart. The other tests cover answers without a payment and a payer who cancelled.
 */
import type { FastagPaymentStatus } from '../../services/records/fastag.records';
import { rechargeOutcome, rechargeResult } from './recharge-result';

/**
 * The card's name and its holder's name differ on purpose, so a test can tell which of them was
 * shown.
 */
const told = (pgTransactionStatus?: string, bbpsTransactionStatus?: string): FastagPaymentStatus => ({
  pgTransactionStatus,
  bbpsTransactionStatus,
  amount: 1234.5,
  cardNumber: '1234567890123456',
  cardName: 'Debit Card',
  cardHolderName: 'R SHARMA',
});

describe('the result of a recharge', () => {
  it.each<[string | undefined, string | undefined, string, string[]]>([
    ['SUCCESS', 'SUCCESS', 'paid', ['Successful', 'Payment successful', 'Recharge successful']],
    ['SUCCESS', 'PENDING', 'unknown', ['Pending', 'Payment successful', 'Recharge pending']],
    ['SUCCESS', 'CANCELLED', 'unknown', ['Pending', 'Payment successful', 'Recharge pending']],
    ['SUCCESS', 'FAILED', 'failed', ['Recharge failed']],
    ['FAILED', 'FAILED', 'failed', ['Payment failed', 'Recharge failed']],
    ['FAILED', undefined, 'failed', ['Payment failed']],
    ['PENDING', 'FAILED', 'failed', ['Recharge failed']],
    ['PENDING', 'SUCCESS', 'unknown', ['Pending', 'Payment pending', 'Recharge pending']],
    [undefined, undefined, 'unknown', ['Pending', 'Payment pending', 'Recharge pending']],
  ])('paid %s, credited %s: %s', (bank, network, outcome, headings) => {
    const payment = told(bank, network);
    expect(rechargeOutcome({ ok: true, reply: { success: true, data: payment } }).outcome).toBe(outcome);
    const { heading, steps = [], pairs } = rechargeResult(payment);
    // The page's own heading comes first, then those of its steps. A single failure has no steps,
    // hence the empty default.
    expect([heading, ...steps.map((step) => step.heading)]).toEqual(headings);
    const card = outcome === 'failed' ? 'R SHARMA' : 'Debit Card';
    expect(pairs?.find(({ label }) => label === 'Card Details')?.value).toBe(`1234 5678 9012 3456\n${card}`);
    expect(pairs?.find(({ label }) => label === 'Amount')?.value).toBe('₹1,234.50');
  });

  it('is open while nobody could tell it, whatever the server says', () => {
    // A refused enquiry says nothing about the money, so the outcome must stay unknown and not
    // turn into failed.
    const refusal = { ok: false, text: 'No such payment', fate: 'refused' } as const;
    expect(rechargeOutcome(refusal)).toEqual({ outcome: 'unknown' });
    expect(rechargeOutcome({ ok: true, reply: { success: true, data: null } })).toEqual({ outcome: 'unknown' });
  });

  it('is final when the payer turned back', () => {
    // The network's status is left undefined: the bank's CANCELLED alone has to settle it.
    const answer = { ok: true, reply: { success: true, data: told('CANCELLED') } } as const;
    expect(rechargeOutcome(answer)).toMatchObject({ outcome: 'failed', sure: true });
  });
});
