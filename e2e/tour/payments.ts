/*
 * Lists the tour's stops for paying and for the screens that tell the outcome. Two of them go
 * through a real top-up at the test bank; the others are opened by address.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();
const payNow = press('Pay Now');
const pay = press('Pay');

/** As if the payment had been made for an expense group. */
async function payForGroup(page: Page): Promise<void> {
  // Runs in each page loaded from now on, before the page's own scripts, so the client already
  // finds the changed return address when it comes back. A second run changes nothing, since
  // "/grp-payment-response" does not contain "/payment-response".
  await page.addInitScript(() => {
    const open = localStorage.getItem('openPayments');
    if (open) localStorage.setItem('openPayments', open.replace('/payment-response', '/grp-payment-response'));
  });
  // Must come last: the script only affects pages loaded after it was added.
  await pay(page);
}

export const stops: Stop[] = [
  { screen: 'app-recharge', as: 'customer', at: '/tabs/wallet/recharge' },
  { screen: 'app-payment-response', as: 'customer', at: '/tabs/wallet/recharge', steps: [payNow, pay] },
  { screen: 'app-payment-response', at: '/payment-response' },
  { screen: 'app-grp-payment-resp', as: 'customer', at: '/tabs/wallet/recharge', steps: [payNow, payForGroup] },
  { screen: 'app-bbps-response', as: 'customer', at: '/bbps-response?bbpsTxnId=BB1&orderId=OR1&mID=M1' },
  { screen: 'app-success', still: true, as: 'customer', at: '/success' },
];
