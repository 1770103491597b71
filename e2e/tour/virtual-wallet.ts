/*
 * Lists the virtual wallet screens of a customer, most of them with an address of their own. The
 * account screen is reached by switching the segment, waiting for a row and opening it, in that
 * order.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();
/**
 * Keeps the loading of the rows out of the last step, from which on replies may be emptied or
 * failed.
 */
const loaded = (page: Page) => page.locator('button[appTransactionRow]').first().waitFor();
const openFirst = (page: Page) => page.locator('button[appTransactionRow]').first().click();
/**
 * Picked by its position, so a segment added behind it would be opened instead.
 */
const openTopUps = (page: Page) => page.locator('ion-segment-button').last().click();

const at = '/tabs/virtual-wallet';

export const stops: Stop[] = [
  { screen: 'app-virtual-wallet', as: 'customer', at },
  { screen: 'app-virtual-account', as: 'customer', at, steps: [openTopUps, loaded, openFirst] },
  { screen: 'app-account-details', as: 'customer', at, steps: [press('Account Details')] },
  { screen: 'app-non-viva-virtual-wallet', as: 'customer', at: '/tabs/customer-virtual-wallet' },
  { screen: 'app-upi', still: true, as: 'customer', at: '/tabs/virtual-wallet/upi' },
  { screen: 'app-response', as: 'customer', at: '/tabs/virtual-wallet/response-upi?txnId=UPI1' },
  { screen: 'app-dispute', as: 'customer', at: '/tabs/virtual-wallet/dispute' },
  { screen: 'app-recharge', as: 'customer', at: '/tabs/virtual-wallet/recharge' },
  { screen: 'app-filter', still: true, as: 'customer', at: '/tabs/virtual-wallet/filter' },
];
