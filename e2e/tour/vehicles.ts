/*
 * Lists the vehicle screens of a customer and a fleet manager. The deeper ones share one address
 * and are told apart by the button pressed once the first card is open.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

/**
 * Used where opening the card is the last step: the cards have to be there before replies may be
 * emptied or failed.
 */
const loaded = (page: Page) => page.locator('app-vehicle-card').first().waitFor();
const openFirst = (page: Page) => page.locator('app-vehicle-card .head').first().click();
const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();

const at = '/tabs/vehicle';

export const stops: Stop[] = [
  { screen: 'app-tab3', as: 'customer', at },
  { screen: 'app-vehicle-card app-pairs', as: 'customer', at, steps: [loaded, openFirst] },
  { screen: 'app-threshold-form .tray', as: 'customer', at, steps: [openFirst, press('Low Balance')] },
  { screen: 'app-vehicle-attachment', as: 'customer', at, steps: [openFirst, press('Upload')] },
  { screen: 'app-transaction-details', as: 'customer', at, steps: [openFirst, press('Transaction Details')] },
  { screen: 'app-add-vehicle', as: 'customer', at: '/tabs/vehicle/add-vehicle' },
  { screen: 'app-bulk-threshold', still: true, as: 'customer', at: '/tabs/vehicle/bulk-threshold' },
  { screen: 'app-fleet-manager', as: 'fleetManager', at: '/tabs/fleet-manager-vehicle' },
];
