/*
 * Lists the tour's stops for FASTag vehicles, from the list to the answer after a paid recharge.
 * Later stops reuse the steps of earlier ones, so a change to toRecharge touches several screens.
 */
import type { Page } from '@playwright/test';
import type { Stop } from './stop.ts';

/**
 * Has to be exact: "Pay" would otherwise fit "Proceed to pay" too.
 */
const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();
/**
 * A step that only waits, so that the list is there before openFirst taps its first row.
 */
const listed = (page: Page) => page.locator('app-list-frame a').first().waitFor();
const openFirst = (page: Page) => page.locator('app-list-frame a').first().click();
const rechargeable = (page: Page) => page.getByRole('button', { name: 'Recharge', exact: true }).waitFor();
const choose500 = press('₹500');
/** Some issuers take a fixed amount only. */
const changeIssuer = async (page: Page): Promise<void> => {
  // Opens the picker, chooses another issuer and confirms; the ₹500 button is pressed only after
  // that.
  await page.getByRole('button', { name: 'FasTag Issuer' }).click();
  await page.locator('app-picker').getByText('Narmada Bank').click();
  await page.getByRole('button', { name: 'Yes' }).click();
};

const at = '/fastag-vehicle-li';
const toRecharge = [listed, openFirst, rechargeable, press('Recharge')];

export const stops: Stop[] = [
  { screen: 'app-fastag-vehicle-list', as: 'customer', at },
  { screen: 'app-fastag-add-vehicle', as: 'customer', at: '/fastag-add-vehicle' },
  { screen: 'app-fastag-vehicle-details', as: 'customer', at, steps: [listed, openFirst] },
  { screen: 'app-fastag-recharge', as: 'customer', at, steps: toRecharge },
  {
    screen: 'app-fastag-response',
    as: 'customer',
    at,
    steps: [...toRecharge, changeIssuer, choose500, press('Proceed to pay'), press('Pay')],
  },
];
