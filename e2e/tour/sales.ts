/*
 * Describes, as plain data, the screens that a sales agent and a channel partner get to see. The
 * helpers take a button name and give back a function of the page, so nothing is clicked while the
 * list is built; a step acts once it is called with a page. Steps depend on their order: the
 * vehicle list has to be open before a card in it can be, and the card before its buttons can be
 * pressed.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

/**
 * `exact` keeps 'Vehicles' from matching 'Pending Vehicles' too, and `first` avoids the error
 * Playwright raises when several buttons match.
 */
const there = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).first().waitFor();
const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).first().click();
/**
 * The wait is a step of its own because replies may be emptied or failed from the last step on.
 * Where this pair ends the steps, the page before it has loaded normally by the time of the click.
 */
const toVehicles = [there('Vehicles'), press('Vehicles')];
const openVehicle = (page: Page) => page.locator('app-vehicle-card .head').first().click();
/** How both of them see it. */
const forBoth = (stop: Stop): Stop[] => [
  { ...stop, as: 'salesAgent' },
  { ...stop, as: 'channelPartner' },
];

/**
 * Each forBoth spreads into two entries that differ in `as` alone, so a screen may occur twice
 * here.
 */
export const stops: Stop[] = [
  { screen: 'app-customer-onboarding', still: true, as: 'salesAgent', at: '/customer-onboarding' },
  {
    screen: 'app-customer-onboarding .panel', // of a customer who is there already
    still: true,
    as: 'salesAgent',
    at: '/customer-info',
    steps: [there('Edit'), press('Edit')],
  },
  ...forBoth({ screen: 'app-customer-info', at: '/customer-info' }),
  ...forBoth({ screen: 'app-customer-info-list', at: '/approved-customers' }),
  ...forBoth({
    screen: 'app-customer-details',
    at: '/customer-info',
    steps: [there('Details'), press('Details')],
  }),
  {
    screen: 'app-customer-filter',
    as: 'channelPartner',
    at: '/customer-info',
    steps: [there('Filter'), press('Filter')],
  },
  { screen: 'app-sales-info', as: 'channelPartner', at: '/sales-info' },
  ...forBoth({ screen: 'app-vehicle-management', at: '/customer-info', steps: toVehicles }),
  ...forBoth({ screen: 'app-issuer-vehicle-list', at: '/approved-customers', steps: toVehicles }),
  ...forBoth({
    screen: 'app-pending-vehicle-list',
    at: '/approved-customers',
    steps: [there('Pending Vehicles'), press('Pending Vehicles')],
  }),
  {
    screen: 'app-document-names',
    as: 'salesAgent',
    at: '/approved-customers',
    steps: [...toVehicles, openVehicle, press('View Docs')],
  },
  {
    screen: 'app-vehicle-papers app-tray:not([hidden])',
    as: 'salesAgent',
    at: '/customer-info',
    steps: [...toVehicles, openVehicle, press('Upload')],
  },
  {
    screen: 'app-sales-add-vehicle',
    as: 'salesAgent',
    at: '/customer-info',
    steps: [...toVehicles, openVehicle, press('Edit')],
  },
  {
    screen: 'app-issuer-add-vehicle',
    as: 'salesAgent',
    at: '/approved-customers',
    steps: [...toVehicles, there('Add vehicle'), press('Add vehicle')],
  },
];
