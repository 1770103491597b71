import { expect, test } from './fixtures.ts';

test('a new user begins on the landing screen', async ({ page }) => {
  await page.goto('/');
  await expect(page.locator('app-landing-screen')).toBeVisible();
  await expect(page).toHaveURL('/landing-screen');
});
