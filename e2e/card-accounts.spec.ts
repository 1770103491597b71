/*
 * Plays through expense accounts and card statements in the browser: recharging at the bank and
 * coming back, limits, groups, enabling an account, and the filter of a statement. The tests read
 * balances from the page and steer or hold single replies of the backend, to reach states that
 * pass too quickly or seldom occur. `holdRequests` gives back a function that lets the held
 * requests go; where a test never calls it, the reply stays out to the end.
 */
import type { Page } from '@playwright/test';
import { backendOrigin } from './addresses.ts';
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

const balance = async (page: Page) => {
  const amount = page.locator('app-balance .amount');
  // Waits for the amount to be there; a number read earlier would be that of a page still loading.
  await expect(amount).toContainText('₹');
  // Drops all but digits and the point: "₹12,500.50" becomes 12500.5.
  return Number((await amount.innerText()).replace(/[^\d.]/g, ''));
};

/** From the account that is shown, to recharge it with ₹1500. */
async function goToBank(page: Page): Promise<void> {
  const recharge = page.getByRole('button', { name: 'Recharge', exact: true });
  // Two buttons have this name, one on the account and one beneath the amount. The locator is
  // resolved anew at each click, so it finds the one that is on show.
  await recharge.click();
  await page.getByLabel('Amount', { exact: true }).fill('1500');
  await recharge.click();
}

// A customer and a fleet manager keep this account at different addresses; the bank has to lead
// each of them back to his own.
for (const { as, at } of [
  { as: 'customer', at: '/tabs/prepaid-cards-owner/groups' },
  { as: 'fleetManager', at: '/home/wallet' },
] as const)
  test(`the expense account at ${at} is recharged at the bank, which leads back to it`, async ({ page, signIn }) => {
    await signIn(as);
    await openAt(page, at);
    const before = await balance(page);
    const pay = async (button: string) => {
      await goToBank(page);
      await page.getByRole('button', { name: button, exact: true }).click();
    };
    // The failed payment comes first, so that the later sum also proves that it added nothing.
    await pay('Fail');
    await page.getByRole('button', { name: 'Okay' }).click();
    // The `$` makes sure that nothing is left behind the path, such as a query from the bank.
    await expect(page).toHaveURL(new RegExp(`${at}$`));
    expect(await balance(page)).toBe(before);

    await pay('Pay');
    await expect(page.getByText('Recharge successful!')).toBeVisible();
    await page.getByRole('button', { name: 'Okay' }).click();
    await expect(page).toHaveURL(new RegExp(`${at}$`));
    // Polled, because the page may show the old balance until the new one is read.
    await expect.poll(() => balance(page)).toBe(before + 1500);
  });

test('the phone leads on from the account that a recharge came back to, though no page lies beneath it', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('fleetManager');
  await openAt(page, '/home/wallet');
  await balance(page);
  await goToBank(page);
  // On a phone the bank opens in a browser of its own, so the test cannot press its buttons and
  // plays its return by loading the address that it ends at.
  await expect.poll(() => phone.calls('InAppBrowser.openInWebView')).toHaveLength(1);
  await phone.loadOutside(`${backendOrigin}/topupResponse`);
  await page.getByRole('button', { name: 'Okay' }).click();
  await expect(page).toHaveURL('/home/wallet');
  // The number is not used: reading it waits until the account is drawn, so that the back button
  // is pressed on a finished page.
  await balance(page);
  await phone.pressBack();
  // The account was opened directly and has no page beneath it, so back must lead home instead of
  // nowhere.
  await expect(page).toHaveURL('/tabs/home');
});

test('who waits long for the outcome of a recharge gets a way on, and may ask for it later', async ({
  page,
  signIn,
}) => {
  const at = '/tabs/prepaid-cards-owner/groups';
  await signIn('customer');
  await openAt(page, at);
  await goToBank(page);
  // Held before the payment is made, and never let go, so the client goes on waiting for the
  // outcome.
  await holdRequests(page, /pgtopup\/end/);
  await page.getByRole('button', { name: 'Pay', exact: true }).click();
  await expect(page.getByText('Getting status for your payment.')).toBeVisible();
  await page.getByRole('button', { name: 'Back to Wallet' }).click();
  await expect(page).toHaveURL(at);

  // The route added last is asked first, so new requests pass while the older route stays in
  // place.
  await page.route(/pgtopup\/end/, (route) => route.continue()); // what was asked before still waits
  await goToBank(page);
  // Asks for the outcome of the recharge without pressing "Pay" a second time.
  await page.getByRole('button', { name: 'Check status' }).click();
  await expect(page.getByText('Recharge successful!')).toBeVisible();
});

test('the expense account does not wait long for the word that it may be seen', async ({ page, signIn }) => {
  await signIn('customer');
  // This reply never comes, so the account has to become usable without it.
  await holdRequests(page, /isGroupAssigned/);
  await openAt(page, '/tabs/prepaid-cards-owner/groups');
  await expect(page.getByRole('button', { name: 'Recharge', exact: true })).toBeEnabled();
});

test('a statement has one filter: in its list, its further pages and its file', async ({ page, signIn }) => {
  const user = await signIn('fleetManager');
  await openAt(page, '/home/cards');
  await page.getByRole('button', { name: 'View all' }).click();
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('button', { name: 'Transaction Type' }).click();
  await page.getByRole('button', { name: 'Debit', exact: true }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByRole('button', { name: 'Remove filter DEBIT' })).toBeVisible();

  // Another choice that was not applied changes nothing.
  await page.getByRole('button', { name: 'Filter', exact: true }).click();
  // Picks the opposite type and closes the dialog without applying it. If the choice leaked into
  // the list or the file, the requests checked below would hold CREDIT.
  await page.getByRole('button', { name: 'Transaction Type' }).click();
  await page.getByRole('button', { name: 'Credit', exact: true }).click();
  await page.getByRole('dialog', { name: 'Filter' }).getByRole('button', { name: 'Close' }).click();
  const rows = page.locator('button[appTransactionRow]');
  // Each round scrolls to the last row, which makes the list load more, until there are over 20
  // rows.
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded();
    expect(await rows.count()).toBeGreaterThan(20);
  }).toPass();
  // Waited for from before the click, as the download can start at once.
  const file = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download CSV' }).click();
  expect((await file).suggestedFilename()).toBe('prepaid_card_transaction_report.csv');

  const reports = (await user.requests()).map(({ body }) => body as { filterparams?: object; row_count?: number });
  // Leaves out the short lists of ten rows, and the first request of the whole statement, which
  // was sent before the filter was set. What remains are the filtered list, its further pages and
  // the file.
  const whole = reports.filter((report) => report?.filterparams && report.row_count !== 10).slice(1);
  // Without this the loop below would pass on an empty list.
  expect(whole.length).toBeGreaterThan(2);
  for (const { filterparams } of whole) expect(filterparams).toEqual({ txn_type: ['DEBIT'] });

  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/\/home\/cards$/);
});

test('pulling for new transactions ends the filter, and keeps the old rows until the new ones are there', async ({
  page,
  signIn,
}) => {
  await signIn('fleetManager');
  await openAt(page, '/home/cards');
  await page.getByRole('button', { name: 'View all' }).click();
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('button', { name: 'Transaction Type' }).click();
  await page.getByRole('button', { name: 'Credit', exact: true }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  const rows = page.locator('button[appTransactionRow]');
  const debits = page.locator('button.debit[appTransactionRow]');
  // Also waits for the filtered rows, so that the count of debits is not taken from an empty page.
  await expect(rows.first().locator('.note'), 'who carries the card').not.toBeEmpty();
  await expect(debits).toHaveCount(0);

  // Sends the refresher's own event in place of a pulling gesture.
  const pull = () => page.locator('ion-refresher').dispatchEvent('ionRefresh');
  // `pull` is handed over as the step that sends the request. While that is held, the filter must
  // be gone already and the old rows still be there.
  const release = await holdRequests(page, /reports\/run/, pull);
  await expect(page.getByRole('button', { name: 'Remove filter CREDIT' })).toBeHidden();
  await expect(rows.first()).toBeVisible();
  release();
  // Debits can appear only if the new request went out without the CREDIT filter.
  await expect(debits.first()).toBeVisible();
});

test('limits of the expense account are read, changed and kept', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/groups');
  const open = () => page.getByRole('button', { name: 'Settings of the expense account' }).click();
  await open();
  const upTo = page.getByLabel('Recharge up to');
  const save = page.getByRole('button', { name: 'Save' });
  await expect(upTo).toHaveValue('5000');
  // Nothing has been changed yet, so there is nothing to save.
  await expect(save).toBeDisabled();
  // An amount that is too high keeps the button off, so this one never reaches the backend.
  await upTo.fill('200001');
  await expect(save).toBeDisabled();
  await upTo.fill('7000');
  await save.click();
  await expect(page).toHaveURL(/\/groups$/);
  // Opened anew, so the value has to come from what was saved and not from the field just filled.
  await open();
  await expect(upTo).toHaveValue('7000');
});

test('a limit of a group that is refused is told with what is wrong about it', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/o-group-details/41');
  await page.getByRole('button', { name: 'Settings of this group' }).click();
  await page.getByLabel('Threshold limit').fill('300000');
  await page.getByRole('button', { name: 'Save' }).click();
  // The general sentence is followed by the detail that the backend gives; `\s+` also accepts a
  // line break between them.
  await expect(page.getByText(/Please check the amounts\.\s+At most/)).toBeVisible();
  // What was typed stays, so that it can be corrected.
  await expect(page.getByLabel('Threshold limit')).toHaveValue('300000');
});

test('the pages that a group opens lead back to it, however it was opened', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/o-group-details/41');
  await expect(page.locator('app-avatar')).toHaveText('PC'); // Pune City Runs, as in the list of groups
  const recharge = page.getByRole('button', { name: 'Recharge', exact: true });
  const settings = page.getByRole('button', { name: 'Settings of this group' });
  // Recharge is opened twice, the second time after the settings, so that a way back remembered
  // from another page would show.
  for (const [open, there] of [
    [recharge, 'Enter recharge amount'],
    [settings, 'Group account threshold'],
    [recharge, 'Enter recharge amount'],
  ] as const) {
    await open.click();
    await page.getByText(there).waitFor();
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(page.getByText('Group account balance')).toBeVisible();
  }

  // After a payment the balance from before must not stand there.
  await recharge.click();
  await page.getByText('Enter recharge amount').waitFor();
  // Set while the recharge page is open, so that it hits the reading of the group on the way back.
  await user.steer({ match: 'group-details', times: 1, status: 500 });
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Your balance could not be read.')).toBeVisible();
  // No amount at all may stand beside the message, not even the one read earlier.
  await expect(page.locator('app-balance .amount')).toHaveCount(0);
});

for (const leaves of [false, true])
  test(`an expense account that is not there yet can be enabled${leaves ? ', and shows to who has left before it is there' : ''}`, async ({
    page,
    signIn,
  }) => {
    const user = await signIn('customer');
    // Who leaves and comes back makes the client check once more, so the answer "no account" has
    // to hold for two checks.
    const times = leaves ? 2 : 1;
    await user.steer({ match: 'check-taleso-wallet', times, body: { success: true, data: false } });
    const none = { success: false, statusCode: 'PRE121', message: 'You have no expense account yet.' };
    await user.steer({ match: 'GET /talesoapp/prepaid/wallet ', times: 1, status: 400, body: none });
    await openAt(page, '/tabs/prepaid-cards-owner/groups');
    const enable = page.getByRole('button', { name: 'Enable auto-recharge' });
    await enable.click();
    // Two fields share this label: the first belongs to the recharge above, the last to the other
    // limit.
    await page.getByLabel('Threshold limit').first().fill('500');
    await page.getByLabel('Recharge up to').fill('5000');
    await page.getByLabel('Threshold limit').last().fill('2000');
    // Keeps the saving under way, so that the page can be left before the account exists.
    const release = await holdRequests(page, /prepaid\/wallet$/, () =>
      page.getByRole('button', { name: 'Save' }).click(),
    );
    if (leaves) {
      await page.goBack();
      await enable.waitFor();
    }
    // The check is held before the saving is let go. Otherwise it could be answered at once, and
    // the state in between would never be seen.
    const releaseCheck = await holdRequests(page, /check-taleso-wallet/);
    release();
    await expect(page.locator('app-o-groups app-skeleton-rows').first()).toBeVisible(); // there may be one by now
    releaseCheck();
    await expect(page.getByText('FASTag expense account balance')).toBeVisible();
  });

test("the whole statement of an employee's card leads back to the cards", async ({ page, signIn }) => {
  await signIn('pineOwner');
  await openAt(page, '/pine-cards-owner/owner-card');
  await page.locator('button[appCardRow]').first().click();
  await page.getByRole('button', { name: 'View all' }).click();
  // The statement has an address of its own, so the way back has to pass over the single card and
  // end at the list of cards.
  await expect(page).toHaveURL(/pine-all-transaction$/);
  await expect(page.locator('button[appTransactionRow]').first()).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/owner-card$/);
  await expect(page.locator('button[appCardRow]').first()).toBeVisible();
});
