/*
 * Follows the home page through roles, accounts, slow or failing replies and visits that come back
 * to it, along with the notifications and the dispute figures reached from there. Most tests sign
 * in, steer or hold the replies they are about, and only then open the page, since home begins to
 * ask as it opens. Held requests make the time of waiting visible, and their release shows what a
 * late answer does. A role is switched by writing customerType to localStorage while another page
 * shows, so that home meets it on the way back.
 */
import { expect, holdRequests, openAt, replyTo, returnLater, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

// The visible text comes first because toBeHidden also passes for what is not there yet; without
// it, the two checks could pass on an empty page.
test('each role sees what its menu allows', async ({ page, signIn }) => {
  await signIn('salesAgent');
  await openAt(page, '/tabs/home');
  await expect(page.getByText('Approved customers', { exact: true })).toBeVisible();
  await expect(page.getByText('Your available wallet balance is')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Vehicles' })).toBeHidden();

  await page.getByRole('button', { name: 'Total count' }).click();
  await expect(page.getByRole('button', { name: 'Monthly count' })).toBeVisible();
});

test('who may do nothing yet is told so, and still gets to the account', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // A menu with a single entry and nothing beneath it stands for an account without services.
  const data = [{ name: 'MOBILE_APP', feature: null, childMenus: null }];
  await user.steer({ match: '/talesoapp/menu', body: { success: true, data } });
  await openAt(page, '/tabs/home');
  await expect(page.getByText('There are no services for your account yet.')).toBeVisible();
  await expect(page.getByRole('link', { name: 'Good' })).toBeVisible();
});

test('who waits long for the services can ask again, does so by coming back, and still gets a late answer', async ({
  page,
  signIn,
}) => {
  // Puts the timers of the page under the test's control, so 20 seconds of waiting pass at once.
  await page.clock.install();
  await signIn('customer');
  // Runs at each load, ahead of the page's own scripts. Without a stored menu, home has to ask for
  // the services and wait.
  await page.addInitScript(() => localStorage.removeItem('menuList'));
  let asked = 0;
  // Adds 1 for each menu request and 0 for others. It listens before the page opens, so the first
  // request is counted too.
  page.on('request', (request) => (asked += Number(request.url().includes('/talesoapp/menu'))));
  const comeBack = async () => {
    await page.getByRole('link', { name: 'Notifications' }).click();
    // The wait begins before the click, so a quick request is not missed.
    const entered = page.waitForRequest(/pgtopup\/check/);
    await page.getByRole('button', { name: 'Back' }).click();
    await entered; // the balance is asked for before the services
  };
  const release = await holdRequests(page, /talesoapp\/menu/, () => openAt(page, '/tabs/home'));
  await comeBack(); // too early
  const late = page.getByText('Your services could not be loaded');
  await page.clock.fastForward(20_000);
  await expect(late).toBeVisible();
  // Now that the message has shown, coming back asks again and the message must go while the new
  // request is held.
  await comeBack();
  await expect(late).toBeHidden();
  await page.clock.fastForward(20_000);
  await expect(late).toBeVisible();
  // Both waits have run out by now, yet the answer must still bring up the services.
  release();
  await expect(page.getByRole('heading', { name: 'Fleet' })).toBeVisible();
  await comeBack();
  await expect(page.getByRole('heading', { name: 'Fleet' })).toBeVisible();
  // The first visit asks once, and coming back after the first wait ran out asks a second time.
  // Coming back too early, or with the services already there, adds nothing.
  expect(asked).toBe(2);
});

test('a tile leads to its area, and back the home page is as it was', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/home');
  await expect(page.getByText('Your available wallet balance is')).toBeVisible();
  await page.getByRole('link', { name: 'Notifications' }).click();
  await page.getByRole('heading', { name: 'Notifications' }).click();
  await expect(page.getByRole('heading', { name: 'Fleet' })).toBeVisible();
  // A function, so that expect.poll reads the requests afresh at each try.
  const menus = () => user.requests('/talesoapp/menu');
  await expect.poll(menus).toHaveLength(2); // signing in, and the first visit
});

test('the home page of another account starts anew', async ({ page, signIn }) => {
  await signIn('customerAndManager');
  await openAt(page, '/tabs/home');
  await expect(page.getByText('Your available wallet balance is')).toBeVisible();
  // Moves the page down, so that finding Payments in view at the end shows that home began at its
  // top again and did not keep its place.
  await page.getByRole('heading', { name: 'Dispute' }).scrollIntoViewIfNeeded();
  // Bound to the new role, so a menu request for the old one does not satisfy it.
  const menu = page.waitForRequest(/\/talesoapp\/menu.*role=FLEET_MANAGER/);
  await page.getByRole('link', { name: 'Notifications' }).click();
  await page.evaluate(() => localStorage.setItem('customerType', 'FLEET_MANAGER'));
  await page.getByRole('button', { name: 'Back' }).click();
  await menu;
  await expect(page.getByRole('heading', { name: 'Payments' })).toBeInViewport();
});

test('home counts anew for whoever comes back to it, and for another role', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  await openAt(page, '/tabs/home');
  const total = page.locator('app-customer-counts dd').first();
  // The first figure must be in before a reply is steered, or the first visit itself could use
  // that reply.
  await expect(total).toHaveText(/\d/);
  // The two figures differ, so one left over from the first pass fails the second.
  for (const [role, totalCustomerCount] of [
    ['SALES_AGENT', 901],
    ['CHANNEL_PARTNER', 902],
  ] as const) {
    const body = { success: true, data: { totalCustomerCountData: { totalCustomerCount } } };
    await user.steer({ match: `dashboard?role=${role}`, body });
    await page.getByRole('link', { name: 'Notifications' }).click();
    // The function runs in the browser and cannot see the loop's variable, so the role is handed
    // over as an argument.
    await page.evaluate((role) => localStorage.setItem('customerType', role), role);
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(total).toHaveText(String(totalCustomerCount));
  }
});

test('a balance that could not be read is no amount, and can be asked for again', async ({ page, signIn }) => {
  await page.clock.install();
  const user = await signIn('customer');
  // Fails one reading only, so that Try again can bring an amount.
  await user.steer({ match: 'pgtopup/check', times: 1, status: 500 });
  await openAt(page, '/tabs/home');
  await expect(page.getByText('Your wallet balance could not be read.')).toBeVisible();
  // A failed reading must not show as an amount, not even as zero.
  await expect(page.getByText('₹')).toHaveCount(0);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText(/^₹/)).toBeVisible();

  // From then on the failure is past, also while the balance is read again.
  await holdRequests(page, /pgtopup\/check/, () => returnLater(page));
  // The new reading is still held here; the failure from before must not keep the user from adding
  // money.
  await page.getByRole('button', { name: 'Add Money' }).click();
  await expect(page.getByRole('heading', { name: 'Recharge Wallet' })).toBeVisible();
});

test('money is added before the balance is there, but not to a wallet that was refused since', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  const release = await holdRequests(page, /pgtopup\/check/);
  await openAt(page, '/tabs/home');
  const add = page.getByRole('button', { name: 'Add Money' });
  await add.click();
  await expect(page.getByRole('heading', { name: 'Recharge Wallet' })).toBeVisible();
  release();
  await page.getByRole('button', { name: 'Back' }).click();
  // Looks within app-home, so an amount on the recharge page cannot satisfy it.
  await expect(page.locator('app-home').getByText(/^₹/)).toBeVisible();

  await user.steer({ match: 'pgtopup/check', body: { status: false, message: 'This wallet is blocked', data: null } });
  await page.getByRole('link', { name: 'Notifications' }).click();
  // The refusal must have arrived before Add Money is clicked. While the balance is still being
  // read the button leads on to the recharge page, as the first half of this test shows.
  const refused = replyTo(page, /pgtopup\/check/);
  await page.getByRole('button', { name: 'Back' }).click();
  await refused;
  await add.click();
  await expect(page.getByText('This wallet is blocked')).toBeVisible();
  await expect(page).toHaveURL('/tabs/home');
});

test('notifications page to their end, by day', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/tab4');
  const items = page.locator('app-tab4 article');
  await expect(items.first()).toBeVisible();
  // The closing text may show only for a moment. This wait runs beside the scrolling and remembers
  // that it was there.
  let ended = false;
  void page
    .getByText('No records to load')
    .waitFor()
    .then(() => (ended = true));
  // Repeats as a whole until it no longer throws: each round scrolls to the item that is last by
  // then, which brings the next ones in.
  await expect(async () => {
    await items.last().scrollIntoViewIfNeeded();
    expect(ended).toBe(true);
  }).toPass();
  expect(await items.count()).toBeGreaterThan(10);
  const days = await page.locator('app-tab4 h2').allTextContents();
  // A day whose items arrive in two parts must still have one heading. Two equal headings would
  // give a length of 2 against a set of 1.
  expect(days.length).toBe(new Set(days).size);
  await page.getByRole('button', { name: 'Back to top' }).click();
  await expect(items.first()).toBeInViewport();
});

test('dispute figures and their file are of the month that shows', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Fixes the date only, timers go on. It makes March 2026 the last month that can be chosen.
  await page.clock.setFixedTime('2026-03-15');
  await openAt(page, '/tabs/home');
  await page.getByRole('button', { name: 'Dispute', exact: true }).click();
  const year = page.getByRole('combobox', { name: 'Year' });
  const month = page.getByRole('combobox', { name: 'Month' });
  await year.selectOption('2024');
  await month.selectOption('Dec');
  await year.selectOption('2026');
  // December was chosen in 2024. In 2026 it is still to come, so the choice falls back to March.
  await expect(month, 'no month to come').toHaveValue('-03');
  await expect(month.getByRole('option')).toHaveText(['Jan', 'Feb', 'Mar']);
  await year.selectOption('2024');
  await month.selectOption('Feb');
  await expect(page.getByText('Dispute Count').first()).toBeVisible();
  const file = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download the disputes of this month' }).click();
  expect((await file).suggestedFilename()).toBe('disputeList.csv');
  const asked = await user.requests('/dispute/');
  // The first request, made when the figures open, is left out. Exactly two may follow, the
  // figures and the file, so months passed on the way must not appear. February 2024 ends on the
  // 29th, which also tries the leap year.
  expect(asked.slice(1).map(({ body }) => body)).toEqual([
    expect.objectContaining({ fromDate: '2024-02-01 00:00:00', toDate: '2024-02-29 23:59:59' }),
    expect.objectContaining({ fromDate: '2024-02-01 00:00:00', toDate: '2024-02-29 23:59:59', format: 'csv' }),
  ]);
});

test('who stops waiting for a file at home has not begun to close the app', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/tabs/home');
  await page.getByRole('button', { name: 'Dispute', exact: true }).click();
  await expect(page.getByText('Dispute Count').first()).toBeVisible();
  // Held only after the figures have shown, so it is the file that keeps the user waiting.
  const release = await holdRequests(page, /\/dispute\//);
  await page.getByRole('button', { name: 'Download the disputes of this month' }).click();
  const ended = replyTo(page, /\/dispute\//);
  await page.getByRole('button', { name: 'Go back' }).click();
  await ended; // the network carries nothing in vain
  await phone.pressBack();
  await page.getByText('Press again to close the app').waitFor(); // gone too soon for an assertion's pace
  // One press only announces the closing. Had Go back counted as the first, this press would have
  // closed the app.
  expect(await phone.calls('App.exitApp')).toEqual([]);
  // The file's request is let go after the user gave up, and nothing may be opened for it.
  release();
  expect(await phone.calls('FileOpener.open'), 'he waits for it no longer').toEqual([]);
});

test('what a reply leaves out keeps nobody waiting', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // The reply succeeds but names no amount, which must read as not known.
  await user.steer({ match: 'pgtopup/check', body: { status: true, data: { customer_id: 'KC1' } } });
  await user.steer({
    match: 'dispute/analytics',
    body: { errorCode: '0000', humanMessage: 'Success', respData: null },
  });
  await openAt(page, '/tabs/home');
  await expect(page.getByText('Not known', { exact: true })).toBeVisible();

  // Held so that the time before the figures can be seen; otherwise the button might already be
  // enabled when it is checked.
  const release = await holdRequests(page, /dispute\/analytics/);
  await page.getByRole('button', { name: 'Dispute', exact: true }).click();
  const download = page.getByRole('button', { name: 'Download the disputes of this month' });
  await expect(download, 'only the figures tell how long the file is').toBeDisabled();
  release();
  await expect(page.getByText('No disputes in this month.')).toBeVisible();
  await expect(download).toBeEnabled();
});

test('a month whose disputes cannot be read is not one without disputes', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // The data is null as in the test above, where the code '0000' meant a month without disputes.
  // Only the code tells the two apart.
  const down = { errorCode: '0500', humanMessage: 'Service is down', respData: null };
  await user.steer({ match: 'dispute/analytics', times: 1, body: down });
  await openAt(page, '/tabs/home');
  await page.getByRole('button', { name: 'Dispute', exact: true }).click();
  await expect(page.getByText('The figures could not be loaded.')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Dispute Count').first()).toBeVisible();

  // Concerns the file alone: the figures have loaded, and the message of the reply itself must
  // show.
  await user.steer({ match: 'dispute/data', body: down });
  await page.getByRole('button', { name: 'Download the disputes of this month' }).click();
  await expect(page.getByText('Service is down')).toBeVisible();
});

test('home bears replies without data', async ({ page, signIn }) => {
  const faults: string[] = [];
  // Listens before the page opens, so errors of the first rendering are gathered too.
  page.on('console', (message) => message.text().startsWith('TypeError') && faults.push(message.text()));
  const user = await signIn('customer');
  // Names no address to match, and comes after signing in so that the sign-in is not affected.
  await user.steer({ body: { success: true, status: true, data: null } });
  await openAt(page, '/tabs/home');
  await expect(page.getByText('Total vehicle count')).toBeVisible();
  await expect(page.getByText('Something went wrong. Please try again.').first()).toBeVisible();
  // Checked last, once the texts above prove that the page went on after the empty replies.
  expect(faults).toEqual([]);
});
