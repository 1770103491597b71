/*
 * Checks the field table and its validator: where the vehicle options come from, which amounts are
 * refused, and that two calls share no field object.
 */
import { fieldProblem, getTicketTags } from './ticket-fields';

describe('ticket fields', () => {
  it('offer the vehicles of the form that asked, and no other', () => {
    const vrn = [{ label: 'MH12AB1234', value: 'MH12AB1234' }];
    expect(getTicketTags({ vrn }).vrn.options).toEqual(vrn);
    expect(getTicketTags({ vrn: null }).vrn.options).toBeUndefined();
  });

  it.each(['.', '0', '0.00'])('take no "%s" for an amount', (amount) => {
    const { txnAmount, tolltxnid } = getTicketTags();
    expect(fieldProblem(txnAmount, amount)).toBe('Please enter valid amount.');
    // '0.5' has to pass first; then the bad amount is tried on tolltxnid, where it counts as plain
    // text.
    expect(fieldProblem(txnAmount, '0.5') ?? fieldProblem(tolltxnid, amount)).toBeUndefined();
  });

  it('are made anew for each form', () => {
    getTicketTags().email.label = 'changed';
    expect(getTicketTags().email).toMatchObject({ id: 'email', key: 'email', label: 'Email', description: 'Email' });
  });
});
