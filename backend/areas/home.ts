/*
 * Answers the home page with onboarding counts, the user's vehicle number and the wallet balance.
 * It stores nothing itself: each figure is worked out per request from the customer book, the
 * vehicles or the wallet of the fleet.
 */
import { successReply } from '../replies.ts';
import { route } from '../router.ts';
import { midnight } from '../time.ts';
import { bookOf, type Customer, type CustomerStatus } from './customers.ts';
import { vehiclesOf } from './vehicles.ts';
import { balanceOf } from './wallet.ts';

/** The customers taken on in the last days, by how far they have come. */
const countsOf = (customers: readonly Customer[], days: number) => {
  // The limit comes from midnight(days) and is inclusive, so a customer created exactly then still
  // counts. The total and the counts by status all use this one filtered list.
  const recent = customers.filter(({ created }) => created >= midnight(days));
  const count = (status: CustomerStatus) => recent.filter((one) => one.status === status).length;
  return {
    totalCustomerCount: recent.length,
    approvedCustomerCount: count('APPROVED'),
    partialCustomerCount: count('PARTIAL'),
    initiatedCustomerCount: count('INITIATED'),
    rejectedCustomerCount: count('REJECTED'),
  };
};

route('GET', '/talesoapp/customer-onboarding/dashboard', ({ fleet }) => {
  const { agents, customers } = bookOf(fleet);
  // The 36500 days, about a century, stand in for "ever", so one function serves the total as well
  // as the shorter spans. Today's figure uses 0 days and keeps only the total.
  return successReply({
    totalCustomerCountData: countsOf(customers, 36500),
    yearlyCustomerCountData: countsOf(customers, 365),
    quaterlyCustomerCountData: countsOf(customers, 91),
    monthlyCustomerCountData: countsOf(customers, 30),
    todaysOnboardedCustomerCount: countsOf(customers, 0).totalCustomerCount,
    salesAgentCount: fleet.persona.roles.includes('CHANNEL_PARTNER') ? agents.length : 0,
  });
});

route('GET', '/talesoapp/fleet/get-vehicle-number/:userId', ({ fleet }) => {
  // Only the first vehicle is taken. With an empty list own is undefined, and the reply below
  // reports failure with a null number instead of throwing.
  const [own] = vehiclesOf(fleet);
  if (own) return successReply({ vehicleNumber: own.vrn });
  const message = 'No vehicle is assigned to you yet. Please contact your fleet manager.';
  return { success: false, data: { vehicleNumber: null, message }, message };
});

route('GET', '/talesoapp/fleet/show-wallet-balance', () => successReply(true));

route('GET', '/talesoapp/fleet/wallet-balance', ({ fleet }) => successReply({ balance: balanceOf(fleet) }));
