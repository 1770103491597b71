/*
 * Browser tests of how the app starts and what it does when its scripts or the network fail. Lost
 * scripts are staged by a route handler over the .js requests, which aborts or passes them on
 * according to a variable that the test changes between its steps. Where a later screen or dialog
 * is to be lost, the handler goes in after openAt and before the click, so that the app itself is
 * running. offeredAgain hides whether the page or the browser asks the question, and hands back
 * the answer for the test to give when it is ready.
 */
import type { Page } from '@playwright/test';
import { expect, openAt, test } from './fixtures.ts';

test('a new user begins on the landing screen', async ({ page }) => {
  // The wait begins before the visit, since the screen could be gone again by the time goto has
  // returned.
  await Promise.all([page.waitForURL('/landing-screen'), page.goto('/')]); // which is left after two seconds
});

test('the files of home are on their way before the client runs', async ({ page, signIn }) => {
  await signIn('customer');
  const asked = new Set<string>();
  await page.route('**/*.js', (route) => {
    asked.add(route.request().url());
    return route.abort(); // so that the client never runs
  });
  await page.goto('/');
  // The set holds each address once, so asking twice for one script does not count. With the
  // scripts aborted, at least eleven different files must have been asked for without any help
  // from the client's code.
  await expect.poll(() => asked.size).toBeGreaterThan(10);
});

/** Gives the answer "Try again". Early on, the question's own script may be among the lost ones: then the browser asks. */
function offeredAgain(page: Page): Promise<() => Promise<void>> {
  // Only the first resolve of a promise counts, so whichever question comes first gives the
  // answer. It comes as a function, so that awaiting it does not answer yet and the test can first
  // let scripts through again.
  return new Promise((resolve) => {
    page.once('dialog', (dialog) => resolve(() => dialog.accept()));
    const again = page.getByRole('button', { name: 'Try again' });
    // String only swallows the failure of this wait, which comes when the browser asked instead
    // and the button never appeared.
    void again.waitFor().then(() => resolve(() => again.click()), String);
  });
}

test('a screen whose script was lost on the way is fetched again, then at the user’s word', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/tabs/home');
  await expect(page.getByRole('heading', { name: 'Fleet' })).toBeVisible();
  let losses = 1;
  // With 1 the first request is aborted and the second sees 0 and passes. Infinity minus one is
  // still Infinity, so later on everything is lost until the test sets 0.
  await page.route('**/*.js', (route) => (losses-- > 0 ? route.abort() : route.continue()));
  await page.getByRole('link', { name: 'Notifications' }).click();
  await expect(page.getByRole('heading', { name: 'Notifications' })).toBeFocused(); // so that it is read out
  await expect(page).toHaveTitle(/^Notifications/);

  await page.getByRole('button', { name: 'Back' }).click();
  losses = Infinity;
  // Listening starts before the click, because Playwright dismisses a dialog that nobody listens
  // for.
  const asked = offeredAgain(page);
  await page.getByRole('link', { name: /^Good/ }).click();
  const tryAgain = await asked;
  losses = 0;
  await tryAgain();
  await expect(page).toHaveURL('/profile');
});

test('a screen whose script was lost does not open over the one that was chosen instead', async ({ page, signIn }) => {
  await signIn('customer');
  await page.clock.install();
  await openAt(page, '/tabs/home');
  await expect(page.getByRole('heading', { name: 'Fleet' })).toBeVisible();
  await page.waitForLoadState('networkidle'); // the script of messages comes after the first screen
  let script: string | undefined;
  let losses = 0;
  await page.route('**/*.js', (route) => {
    // The first script asked for after the tap is taken as the lost one. All others pass, so that
    // Profile can still open.
    script ??= route.request().url();
    if (route.request().url() !== script) return route.continue();
    losses++;
    return route.abort();
  });
  await page.getByRole('link', { name: 'Notifications' }).click();
  await expect.poll(() => losses).toBe(1);
  await page.getByRole('link', { name: /^Good/ }).click();
  await expect(page.getByRole('heading', { name: 'Profile' })).toBeVisible();
  const before = losses;
  // Five seconds of the page's timers run at once. A retry still waiting in one of them would ask
  // for the script again and raise the count.
  await page.clock.runFor(5000);
  expect(losses).toBe(before);
});

test('a dialog whose script was lost on the way says so, and opens at the user’s word', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/ticket/helpdesk-list');
  const filter = page.getByRole('button', { name: 'Filter' });
  await filter.waitFor();
  let offline = true;
  await page.route('**/*.js', (route) => (offline ? route.abort() : route.continue()));
  const asked = offeredAgain(page);
  await filter.click();
  const tryAgain = await asked;
  offline = false;
  await tryAgain();
  await expect(page.getByRole('dialog', { name: 'Filter' })).toBeVisible();
});

test('whoever pays without a network hears of it, however early', async ({ context, page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/wallet/recharge');
  const pay = page.getByRole('button', { name: 'Pay Now' });
  await expect(pay).toBeEnabled();
  await context.setOffline(true);
  const told = 'Please check your internet connection';
  // The browser itself tells where the script of messages is not there yet.
  const dialog = page.waitForEvent('dialog').then(async (shown) => {
    await shown.accept();
    return shown.message();
  });
  const toast = page.getByText(told).waitFor();
  await pay.click();
  // Either way of telling will do. The toast's branch gives the expected text itself, while the
  // dialog's message must equal it in full.
  expect(await Promise.race([dialog, toast.then(() => told)])).toBe(told);
});

test.describe('where data need not be saved', () => {
  test.use({ savesData: false });

  test('no tile at home waits for its screen’s script', async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, '/tabs/home');
    const tiles = page.locator('app-home .tile');
    await expect(tiles).toHaveCount(12);
    await page.waitForFunction(() => performance.getEntriesByName('screens loaded ahead').length > 0);
    await page.route('**/*.js', (route) => route.abort());
    // The names are read once, before the first tile is left, and each tile is then looked up anew
    // by its text.
    for (const name of await tiles.allInnerTexts()) {
      await tiles.filter({ hasText: name }).click();
      await page.getByRole('button', { name: 'Back', exact: true }).click();
      await expect(tiles, `back from ${name}`).toHaveCount(12);
    }
  });
});
