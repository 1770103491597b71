/*
 * Checks that the vehicle options come from the form that asks, and that a label changed on one
 * result does not show up in the next call.
 */
import { getTicketTags } from './ticket-fields';

describe('ticket fields', () => {
  it('offer the vehicles of the form that asked, and no other', () => {
    const vrn = [{ label: 'MH12AB1234', value: 'MH12AB1234' }];
    expect(getTicketTags({ vrn }).vrn.options).toEqual(vrn);
    expect(getTicketTags({ vrn: null }).vrn.options).toBeUndefined();
  });

  it('are made anew for each form', () => {
    getTicketTags().email.label = 'changed';
    expect(getTicketTags().email).toMatchObject({ id: 'email', key: 'email', label: 'Email', description: 'Email' });
  });
});
