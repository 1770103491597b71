/*
 * Checks that empty and zero members of a fine end as undefined, that its offences become one
 * text, and that the vehicle asked about fills in.
 */
import { challanDetails } from './challan-texts';

it('tells nothing of a fine where the register knows nothing', () => {
  const record = {
    challan_no: 'MH1',
    received_amount: 0,
    remark: '',
    offence_details: ['Over-speeding', 'No seat belt'],
  };
  const known = challanDetails(record, 'MH12AB4471').filter(({ value }) => value !== undefined);
  expect(known.map(({ label, value }) => [label, value])).toEqual([
    ['Challan No', 'MH1'],
    ['Offence Details', 'Over-speeding, No seat belt'],
    ['Vehicle No', 'MH12AB4471'],
  ]);
});
