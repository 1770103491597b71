/*
 * Lists the toll tag and challan screens as stops that start from one of three list addresses.
 * Most of the deeper screens open a vehicle card first and then press a button in it, so those two
 * steps cannot change places.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

/**
 * Without `first`, this click fails if two buttons bear the name, so one card at most may show it.
 */
const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();
const openFirst = (page: Page) => page.locator('app-vehicle-card .head').first().click();
/**
 * The pattern fixes only the beginning of the name, so a button whose name goes on after 'Vehicle
 * Setup' is found too.
 */
const setUpFirst = (page: Page) =>
  page
    .getByRole('button', { name: /^Vehicle Setup/ })
    .first()
    .click();
/**
 * `exact` matters here: 'View' would otherwise match 'View Challan' as well.
 */
const readFirst = (page: Page) => page.getByRole('button', { name: 'View', exact: true }).first().click();

const tolls = '/fastag-toll-list';
const newTags = '/fastag-auto-rechage-list';
const fines = '/ulip-challan-vehicle-list';

export const stops: Stop[] = [
  { screen: 'app-fastag-toll-list', as: 'customer', at: tolls },
  { screen: 'app-recharge-limits', as: 'customer', at: tolls, steps: [openFirst, press('Update Threshold')] },
  { screen: 'app-issuing-bank', as: 'customer', at: tolls, steps: [openFirst, press('Change Fastag Bank')] },
  { screen: 'app-fastag-transaction-list', as: 'customer', at: tolls, steps: [openFirst, press('Transaction')] },
  { screen: 'app-fastag-auto-rechage-list', as: 'customer', at: newTags },
  {
    screen: 'app-fastag-auto-rechage-list app-recharge-limits',
    as: 'customer',
    at: newTags,
    steps: [setUpFirst, press('Select Fastag')],
  },
  { screen: 'app-ulip-challan-vehicle-list', as: 'fleetManager', at: fines },
  { screen: 'app-ulip-challan-list', as: 'fleetManager', at: fines, steps: [openFirst, press('View Challan')] },
  {
    screen: 'app-ulip-challan-list .tray',
    as: 'customer',
    at: fines,
    steps: [openFirst, press('View Challan'), readFirst],
  },
];
