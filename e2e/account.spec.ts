/*
 * Plays through the life of an account in the browser: the first visit, avatar, profiles and roles
 * shared by two windows, sessions that end, legal pages, updates, and the back button and messages
 * of a phone. Most tests sign in through the `signIn` fixture, whose user can steer the backend's
 * replies to his own number. Where a phone is played, `asPhone` comes before the first page is
 * loaded, and the calls that the client makes to native plugins are read back from it.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

/**
 * The spread makes a plain object of the entries, which can be compared whole.
 */
const stored = (page: Page) => page.evaluate(() => ({ ...localStorage }));

test('a visitor of the web client reads what it is, and goes on to sign in', async ({ page, context }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/about-taleso');
  // Compared whole, so anything else that is stored before sign-in fails here.
  expect(await stored(page)).toEqual({ theme: 'default', platformDetail: 'web' });

  await page.getByRole('button', { name: 'Terms and Condition', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Terms & Conditions' })).toBeVisible();
  await expect(page.locator('h3')).toHaveCount(28);
  await expect(page.getByRole('link', { name: 'PPI Issuer - FAQ' })).toHaveAttribute('target', '_blank');
  await page.getByRole('button', { name: 'Back' }).click();

  // Set on the context, not the page: the policy opens in a window of its own, whose first request
  // a route of this page would not catch.
  await context.route(/ppi-issuer/, (route) =>
    route.fulfill({ contentType: 'text/html', body: 'Policy of the issuer' }),
  );
  // The wait begins before the click; otherwise the window could open before anybody listens.
  const [issuer] = await Promise.all([
    context.waitForEvent('page'),
    page.getByRole('button', { name: 'PPI Issuer Policy' }).click(),
  ]);
  await issuer.getByText('Policy of the issuer').waitFor();
  // The opened page must get no handle on the window of the client.
  expect(await issuer.evaluate(() => window.opener)).toBeNull();
  await issuer.close();

  await page.getByRole('button', { name: 'Next' }).click();
  const slide = page.getByRole('button', { name: 'Know each trip before it starts' });
  await slide.click();
  await expect(slide).toHaveAttribute('aria-current', 'true');
  await page.getByRole('button', { name: 'Get started' }).click();
  await expect(page).toHaveURL('/login');
});

test('the avatar shows at home too, and goes with the session', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await page.goto('/');
  const account = page.locator('app-home-header a').first();
  const avatar = account.locator('img');
  await account.click();
  await page.getByRole('button', { name: 'Change avatar' }).click();
  await page.getByRole('button', { name: 'Avatar 5' }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(avatar).toHaveAttribute('src', '../../assets/img/avatar/Flat/flat (5).png');
  // A right address alone would also pass with a broken picture; the natural width stays 0 until
  // the image has really loaded.
  await expect.poll(() => avatar.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);

  await account.click();
  // Done by keyboard this time: the dialog must take the focus itself, so that one Tab leads to
  // its first button.
  await page.getByRole('button', { name: 'Change avatar' }).press('Enter');
  await expect(page.getByRole('dialog')).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter'); // "No avatar"
  await page.getByRole('button', { name: 'Back' }).click();
  // Waits for the header first, since a page that is not drawn yet has no avatar either.
  await expect(account).toBeVisible();
  await expect(avatar).toHaveCount(0);

  await account.click();
  // The landing screen is left again by itself, so the wait for it has to start before the click.
  await Promise.all([page.waitForURL('/landing-screen'), page.getByRole('button', { name: 'Logout' }).click()]);
  // All entries are searched as one text, so the number is also found deep inside a stored value.
  // It is polled, as clearing may come after the change of page.
  await expect.poll(async () => JSON.stringify(await stored(page))).not.toContain(user.mobile);
});

/** The user is at home, and changes to a profile of his in another window: to the one whose number ends so. */
async function changeProfileBeside(page: Page, ending: number): Promise<{ other: Page; name: string }> {
  await page.goto('/');
  await page.locator('app-home-header').waitFor();
  // A page of the same context shares `localStorage` with the first, as two windows of one browser
  // do.
  const other = await page.context().newPage();
  await openAt(other, '/profile/profile-list');
  // An ending of 1 gives `^\d{9}1`: a button whose name begins with ten digits, the last of them
  // 1.
  const profile = other.getByRole('button', { name: new RegExp(`^\\d{9}${ending}`) });
  // Read before the click, after which the list may be gone.
  const name = await profile.locator('.who > *').last().innerText();
  await profile.click();
  return { other, name };
}

test('a window shows no account that another window has left', async ({ page, signIn }) => {
  await signIn('customer');
  const { other, name } = await changeProfileBeside(page, 1);
  const header = page.locator('app-home-header');
  // The first window was neither reloaded nor touched since the change, so it must have learned of
  // it from the other one.
  await expect(header, 'its money would be asked for here').toContainText(name);

  await page.bringToFront(); // browsers draw windows in the background now and then
  await header.locator('a').first().click();
  await page.getByRole('button', { name: 'Logout' }).click();
  // Signing out in one window takes the other along.
  await expect(other).toHaveURL('/about-taleso');
});

test('while one window asks for a role, the others stay signed in', async ({ page, signIn }) => {
  await signIn('customer');
  const { other, name } = await changeProfileBeside(page, 6); // it has two roles
  const header = page.locator('app-home-header');
  const role = other.getByRole('button', { name: 'Continue as Fleet Manager' });
  // From here on the other window has the question open and unanswered, while this one has to show
  // the new profile, before and after a reload.
  await role.waitFor();
  await expect(header).toContainText(name);
  await page.goto('/');
  await expect(header).toContainText(name);

  const sameQuestion = page.getByRole('button', { name: 'Continue as Customer' });
  // Now both windows ask the same question, and the answer is given in the other one only.
  await openAt(page, '/customer-type');
  await sameQuestion.waitFor();
  await role.click();
  await expect(header, 'the choice holds for both').toContainText(name);
  await other.goto('/');
  await expect(other.locator('app-home-header')).toContainText(name);

  await openAt(page, '/customer-type');
  await sameQuestion.waitFor();
  // Loading the home page with the question still open is no way round it: the user ends up signed
  // out.
  await page.goto('/');
  await expect(page, 'nobody gets by without a choice').toHaveURL('/about-taleso');
});

test('a session that ends leaves no dialog over the pages of somebody who is not signed in', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  // The 403 stands for a session that the backend no longer accepts.
  await user.steer({ match: 'lookup', status: 403 });
  // The refusal is held back until the filter dialog is open; else the page would be left before
  // there was a dialog to leave behind.
  const answer = await holdRequests(page, /lookup/);
  await openAt(page, '/tabs/ticket/helpdesk-list');
  await page.getByRole('button', { name: 'Filter' }).click();
  const filter = page.getByRole('dialog', { name: 'Filter' });
  await filter.waitFor();
  answer();
  await expect(page).toHaveURL('/about-taleso');
  await expect(filter).toHaveCount(0);
});

test('a legal page that failed can be asked for again, and runs no script', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Holds two ways to run a script, an event handler and a script element. Both would set the same
  // title, so one check covers them.
  const text = `<h3>Read me</h3><img src="x" onerror="document.title = 'run'"><script>document.title = 'run'</script>`;
  // Fails a single time. The rule further down then gives the second try its text.
  await user.steer({ match: 'content', times: 1, status: 500 });
  await openAt(page, '/profile');
  await page.getByText('Terms of Use').click();
  await expect(page.getByText('This page could not be loaded')).toBeVisible();
  await user.steer({ match: 'content', times: 1, body: { success: true, message: text } });
  await page.getByRole('button', { name: 'Try again' }).click();
  // The heading shows that the text was rendered as HTML; without this the check of the title
  // would also pass on an empty page.
  await expect(page.getByRole('heading', { name: 'Read me' })).toBeVisible();
  await expect(page).not.toHaveTitle('run');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/profile');
});

// For each platform: the field of the reply that carries its newest version, and a part of the
// store's address that must be opened.
for (const [platform, field, store] of [
  ['android', 'appversion', 'play.google'],
  ['ios', 'iosversion', 'apps.apple'],
] as const) {
  test(`an outdated app on ${platform} asks for its update, which can be put off`, async ({ page }) => {
    const phone = await asPhone(page, platform);
    await page.route('**/svclocator/globalinit', async (route) => {
      const response = await route.fetch();
      // The backend's real reply is kept but for two fields. `force` is the text "false", with
      // which the update can be put off.
      const reply = await response.json();
      await route.fulfill({ response, json: { ...reply, data: { ...reply.data, force: 'false', [field]: '1.10' } } });
    });
    await page.goto('/');
    await page.getByRole('button', { name: 'Skip' }).click();
    await expect(page).toHaveURL('/update-app');
    await page.getByRole('button', { name: 'Update Now' }).click();
    // The list of calls is empty until the client reaches the plugin, hence the `?.` and the
    // polling.
    await expect.poll(async () => (await phone.calls('AppLauncher.openUrl'))[0]?.options['url']).toContain(store);

    await page.getByRole('button', { name: 'Remind Me Later' }).click();
    await expect(page).toHaveURL('/login');
  });
}

test('a phone leaves the app on the second press of its back button', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await page.goto('/');
  await expect(page.locator('app-home-header')).toBeVisible();
  await phone.pressBack();
  await page.getByText('Press again to close the app').waitFor(); // gone too soon for an assertion's pace
  // Moves the page's clock on by eleven seconds without waiting for them. The first press has
  // lapsed by then, so the next one counts as a first press again and must not close the app.
  await page.clock.runFor(11_000);
  await phone.pressBack();
  expect(await phone.calls('App.exitApp')).toHaveLength(0);
  await phone.pressBack();
  await expect.poll(() => phone.calls('App.exitApp')).toHaveLength(1);
});

test('who looks at his roles and goes back keeps the one that he has', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('customerAndManager');
  await page.goto('/');
  await page.locator('app-home-header a').first().click();
  await page.getByText('Switch role').click();
  await page.getByRole('button', { name: 'Continue as Fleet Manager' }).waitFor();
  // Back is pressed twice: from the roles to the account, then from the account to the home page,
  // which must still be that of the role he had.
  await phone.pressBack();
  await page.getByText('Switch role').waitFor();
  await phone.pressBack();
  await expect(page.getByText('Your available wallet balance is')).toBeVisible();
});

test('a tapped message opens the notifications, also when it starts the app; signing out ends messages', async ({
  page,
  context,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await page.goto('/');
  // Tapped right after loading, without waiting for the home page: this is the message that starts
  // the app.
  await phone.tapMessage();
  await expect(page.locator('app-tab4 article').first()).toBeVisible();
  // The notifications are already open now, so the second tap shows only in a new request for the
  // list. The wait for it starts before the tap.
  const news = page.waitForRequest(/talesoapp\/notifications/);
  await phone.tapMessage();
  await news;
  await page.getByRole('button', { name: 'Back' }).click();
  await page.locator('app-home-header a').first().click();
  const logout = page.getByRole('button', { name: 'Logout' });
  await logout.waitFor();
  // Signing out offline makes one attempt to unregister at once. It has to be made again when the
  // connection is back, or the phone would go on getting messages of an account that was left.
  await context.setOffline(true);
  await logout.click();
  await expect.poll(() => phone.calls('PushNotifications.unregister')).toHaveLength(1);
  await context.setOffline(false);
  await expect.poll(() => phone.calls('PushNotifications.unregister'), 'the phone could not').toHaveLength(2);
});

test('an iPhone that kept a session after the app was removed begins without it', async ({ page, signIn }) => {
  await asPhone(page, 'ios', { justInstalled: true });
  // Puts a session in place, as if it had outlived the app; `justInstalled` is what has to make
  // the client drop it and start at the landing screen.
  await signIn('customer');
  await Promise.all([page.waitForURL('/landing-screen'), page.goto('/')]); // which is left after two seconds
});
