/*
 * Lists the tour's stops for groups, users and vehicles of a fleet. Most start at one of three
 * lists and tap their way on, since the screen behind needs something chosen first; only the edit
 * form is opened by its own address.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

const at = '/tabs/fleet-management';
/**
 * Names match in part, and the first hit is taken, as several rows may fit: /DRIVER/ finds any row
 * with that word in its name.
 */
const press = (name: string | RegExp) => (page: Page) => page.getByRole('button', { name }).first().click();
/** The next step's list may come back empty, so what it taps has to be there before. */
const there = (name: string | RegExp) => (page: Page) => page.getByRole('button', { name }).first().waitFor();

/**
 * Where a step taps a listed row or a button that depends on loaded data, there() mostly stands
 * before press() with the same pattern; the two have to be changed together.
 */
export const stops: Stop[] = [
  { screen: 'app-groups', as: 'customer', at },
  { screen: 'app-user', as: 'customer', at: `${at}/user` },
  { screen: 'app-vehicle', as: 'customer', at: `${at}/vehicle` },
  { screen: 'app-group-details', as: 'customer', at, steps: [there(/pune/i), press(/pune/i)] },
  { screen: 'app-add-group', as: 'customer', at, steps: [press('Add group')] },
  { screen: 'app-add-user', as: 'customer', at, steps: [press(/pune/i), press('Add Vehicle')] },
  { screen: 'app-move-user', as: 'customer', at, steps: [press(/pune/i), there(/^Move/), press(/^Move/)] },
  { screen: 'app-add-participant', as: 'customer', at: `${at}/user`, steps: [press('Add user')] },
  { screen: 'app-user-details', as: 'customer', at: `${at}/user`, steps: [there(/DRIVER/), press(/DRIVER/)] },
  { screen: 'app-edit-participant', as: 'customer', at: `${at}/edit-participant/301` },
  {
    screen: 'app-manager-details',
    as: 'customer',
    at: `${at}/user`,
    steps: [there(/FLEET MANAGER/), press(/FLEET MANAGER/)],
  },
  {
    screen: 'app-vehicle-details',
    as: 'customer',
    at: `${at}/vehicle`,
    steps: [there(/Vehilce Class/), press(/Vehilce Class/)],
  },
];
