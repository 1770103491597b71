/*
 * Lists the wallet screens of a customer. The details of a transaction and of a top-up both open
 * from the first row; what differs is whether the last segment was chosen before.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();
const openTopUps = (page: Page) => page.locator('ion-segment-button').last().click();
/**
 * Lets the rows arrive before the last step, which would otherwise act on a list that may come
 * back empty.
 */
const loaded = (page: Page) => page.locator('button[appTransactionRow]').first().waitFor();
const openFirst = (page: Page) => page.locator('button[appTransactionRow]').first().click();

const at = '/tabs/wallet';

export const stops: Stop[] = [
  { screen: 'app-wallet', as: 'customer', at },
  { screen: 'app-transaction-details', as: 'customer', at, steps: [loaded, openFirst] },
  { screen: 'app-top-up-details', as: 'customer', at, steps: [openTopUps, loaded, openFirst] },
  { screen: 'app-filter-form', as: 'customer', at, steps: [press('Filter')] },
  { screen: 'app-report-form', as: 'customer', at, steps: [loaded, press('Download Report')] },
  { screen: 'app-filter', still: true, as: 'customer', at: '/tabs/wallet/filter' },
];
