/*
 * Turns a fleet into the flat user record that the client reads, and serves that record on one GET
 * route.
 */
import type { Fleet } from '../fleet.ts';
import { successReply } from '../replies.ts';
import { route } from '../router.ts';

/**
 * Role ids are places in the list, counted from 1, and the first role doubles as the user type. A
 * rejected persona repeats its customer id in rejectionDetails; otherwise that id and the remarks
 * are null.
 */
export const userRecord = (fleet: Fleet) => ({
  id: fleet.id,
  customerId: fleet.customerId,
  userName: fleet.userName,
  mobileNo: fleet.mobile,
  emailId: fleet.email,
  userType: fleet.persona.roles[0],
  corporateName: fleet.corporateName,
  channelPartnerName: fleet.persona.roles.includes('SALES_AGENT') ? 'Highway Tag Services' : null,
  roleList: fleet.persona.roles.map((roleName, at) => ({ id: at + 1, roleName })),
  rejectionDetails: fleet.persona.rejected
    ? {
        rejectedCustomer: true,
        customerBasicId: fleet.customerId,
        rejectionRemarks: 'The PAN card picture is not readable',
      }
    : { rejectedCustomer: false, customerBasicId: null, rejectionRemarks: null },
  message: fleet.persona.empty ? null : 'Your KYC is due for renewal. Please update your documents.',
  accountDetail: { accountNumber: `KORD${fleet.mobile}`, ifscCode: 'KORD0000104', accountName: fleet.corporateName },
});

route('GET', '/talesoapp/user-details', ({ fleet }) => successReply(userRecord(fleet)));
