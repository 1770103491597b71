import type { Page } from '@playwright/test';
import { expect, openAt, test } from './fixtures.ts';

async function pick(page: Page, field: string, typed: string, option: string): Promise<void> {
  await page.getByRole('textbox', { name: field, exact: true }).pressSequentially(typed);
  await page.getByRole('button', { name: option }).first().click();
}

const go = (page: Page, screen: string) => page.locator(`${screen} ion-footer ion-button`).click();
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 16);

test('a trip is planned with the tolls of its route', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/trip-management');
  await page.getByRole('button', { name: 'New trip' }).click();
  await pick(page, 'From', 'mum', 'Mumbai, Maharashtra, India');
  await pick(page, 'To', 'kol', 'Kolhapur, Maharashtra, India');
  await page.getByLabel('Start trip').fill(inDays(2));
  await page.getByLabel('End trip').fill(inDays(3));
  await go(page, 'app-new-trip');

  await page.getByRole('textbox', { name: 'Select VRN' }).pressSequentially('MH1');
  await page.locator('app-new-trip-vrn li button:not(.faded)').first().click();
  await page.locator('app-new-trip-vrn').getByRole('button', { name: 'Close' }).click();
  await user.steer({ match: 'estimate-trip', times: 1, status: 500 });
  await go(page, 'app-new-trip-vrn');

  await page.getByRole('button', { name: 'Try again' }).click();
  const cost = page.locator('app-new-trip-map .cost strong');
  await expect(cost).toHaveText(/₹ [1-9]/);
  const amount = Number((await cost.textContent())?.replace(/\D/g, ''));
  await go(page, 'app-new-trip-map');

  await page.getByRole('textbox', { name: 'Trip name' }).fill('Festival run');
  await go(page, 'app-new-trip-save');
  await page.locator('ion-segment-button', { hasText: 'Pending' }).click();
  await expect(page.locator('.trip', { hasText: 'Festival run' })).toContainText(`₹ ${amount}`);
});
