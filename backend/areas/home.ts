import { perFleet } from '../fleet.ts';
import { successReply } from '../replies.ts';
import { route } from '../router.ts';
import { vehiclesOf } from './vehicles.ts';
import { balanceOf } from './wallet.ts';

/** Customers brought in by an agent or a partner; all others have none. */
const onboardingCounts = perFleet('onboarding counts', ({ persona }, random) => {
  const sells = !persona.empty && persona.roles.some((role) => role === 'SALES_AGENT' || role === 'CHANNEL_PARTNER');
  const most = (count: number) => (sells ? random.int(Math.ceil(count / 2), count) : 0);
  const period = (size: number) => {
    const [approved, partial, initiated, rejected] = [most(size), most(size / 4), most(size / 5), most(size / 10)];
    return {
      totalCustomerCount: approved + partial + initiated + rejected,
      approvedCustomerCount: approved,
      partialCustomerCount: partial,
      initiatedCustomerCount: initiated,
      rejectedCustomerCount: rejected,
    };
  };
  return {
    totalCustomerCountData: period(900),
    yearlyCustomerCountData: period(400),
    quaterlyCustomerCountData: period(100),
    monthlyCustomerCountData: period(40),
    todaysOnboardedCustomerCount: most(4),
    salesAgentCount: persona.roles.includes('CHANNEL_PARTNER') ? most(24) : 0,
  };
});

route('GET', '/talesoapp/customer-onboarding/dashboard', ({ fleet }) => successReply(onboardingCounts(fleet)));

route('GET', '/talesoapp/fleet/get-vehicle-number/:userId', ({ fleet }) => {
  const [own] = vehiclesOf(fleet);
  if (own) return successReply({ vehicleNumber: own.vrn });
  const message = 'No vehicle is assigned to you yet. Please contact your fleet manager.';
  return { success: false, data: { vehicleNumber: null, message }, message };
});

route('GET', '/talesoapp/fleet/show-wallet-balance', () => successReply(true));

route('GET', '/talesoapp/fleet/wallet-balance', ({ fleet }) => successReply({ balance: balanceOf(fleet) }));
