/*
 * Lists the customer's trip screens, from the overview to the steps of the trip wizard. Screens
 * without an address of their own are reached by clicks from a list of trips.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

const at = '/trip-management';
const openFirst = async (page: Page) => page.locator('.trip').first().click();
const edit = (page: Page) => page.getByRole('button', { name: 'Edit Trip' }).click();
const next = (page: Page) => page.getByRole('button', { name: 'Next', exact: true }).click();

/**
 * For the wizard, `before` is the index of the screen name: 'app-new-trip-vrn' (0) presses Next
 * once after Edit Trip, 'app-new-trip-save' (2) three times. The names must therefore stay in
 * wizard order.
 */
export const stops: Stop[] = [
  { screen: 'app-trip-cost', as: 'customer', at },
  {
    screen: 'app-trip-report',
    as: 'customer',
    at,
    steps: [(page) => page.getByRole('button', { name: 'Download', exact: true }).click()],
  },
  { screen: 'app-new-trip', still: true, as: 'customer', at: `${at}/new-trip` },
  {
    screen: 'app-view-details',
    as: 'customer',
    at,
    steps: [(page) => page.locator('.trip').first().waitFor(), openFirst],
  },
  {
    screen: 'app-clone-trip',
    still: true,
    as: 'customer',
    at,
    steps: [openFirst, (page) => page.getByRole('button', { name: 'Clone Trip' }).click()],
  },
  // The later steps of the wizard have something to show for a trip that is changed.
  ...['app-new-trip-vrn', 'app-new-trip-map', 'app-new-trip-save'].map((screen, before): Stop => ({
    screen,
    still: screen !== 'app-new-trip-map',
    as: 'customer',
    at: `${at}/pending-trips`,
    steps: [openFirst, edit, ...Array.from({ length: before + 1 }, () => next)],
  })),
];
