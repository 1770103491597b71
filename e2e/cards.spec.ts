/*
 * Checks that a card's pages show the state of that very card, also when an answer is lost, empty,
 * late or a failure. The helpers go from the list to a card and its settings and back, picking
 * rows by position because names repeat. Tests then steer or hold requests around a lock, block,
 * withdrawal or limit, and compare the card's face, its settings and the list. A change made in
 * one of these places has to turn up in the others.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

/** The owner's cards; the first two carry one name. */
const rows = (page: Page) => page.locator('button[appCardRow]');
/**
 * `exact` is needed because names are otherwise matched in part and in any case: 'Lock card' would
 * also find 'UnLock card', and 'Withdraw' would find 'Withdraw funds'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/**
 * `card` counts from 0, so 1 is the second of the two cards that share a name.
 */
async function openSettings(page: Page, card: number): Promise<void> {
  await rows(page).nth(card).click();
  await press(page, 'Advanced settings');
}

/**
 * Waits for the card's own page between the two steps; otherwise the second Back could hit the
 * button of the settings that are just closing.
 */
async function backToCards(page: Page): Promise<void> {
  await press(page, 'Back');
  await page.getByRole('button', { name: 'Advanced settings' }).waitFor();
  await press(page, 'Back');
  await expect(rows(page)).toHaveCount(9);
}

test('settings are those of the card that is open, not of the one before', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await openSettings(page, 0);
  await page.getByRole('button', { name: 'Online payments' }).click();
  await page.getByLabel('Daily value').fill('1,200.00');
  await press(page, 'Save');
  await expect(page.getByText('Limits updated successfully')).toBeVisible();
  await page.getByRole('button', { name: 'Withdraw funds' }).click();
  // Typed but not sent. 12000 fits the first card's 12,450.75 but not the 830 of the second, where
  // the field has to be empty again.
  await page.getByLabel('Enter withdrawal amount').fill('12000');
  await backToCards(page);

  await openSettings(page, 1);
  await page.getByRole('button', { name: 'Online payments' }).click();
  await expect(page.getByLabel('Daily value')).toHaveValue('50000');
  await page.getByRole('button', { name: 'Set auto-recharge' }).click();
  await expect(page.getByText('Auto-recharge is disabled.')).toBeVisible();
  await page.getByRole('button', { name: 'Withdraw funds' }).click();
  await expect(page.getByText('Current balance ₹ 830')).toBeVisible();
  await expect(page.getByLabel('Enter withdrawal amount')).toHaveValue('');

  await page.getByRole('button', { name: 'Block card' }).click();
  await press(page, 'Block');
  await expect(page.getByText('Your card balance of Rs. 830 will be transferred')).toBeVisible();
  await press(page, 'Yes');
  await page.getByLabel('Authorization code').fill('123456');
  await press(page, 'Block');
  // Both rows carry the same name, so the block has to be matched to the card itself; the first
  // row must keep its state and balance.
  await expect(rows(page).nth(1)).toContainText('Blocked');
  await expect(rows(page).nth(0)).not.toContainText('Blocked');
  await expect(rows(page).nth(0)).toContainText('₹12,450.75');
});

test('a withdrawal whose answer is lost is neither done nor refused: the card shows what became of it', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await rows(page).nth(1).click();
  const openWithdrawal = async () => {
    await press(page, 'Advanced settings');
    await page.getByRole('button', { name: 'Withdraw funds' }).click();
    await page.getByLabel('Enter withdrawal amount').fill('300');
  };
  await openWithdrawal();
  // The withdrawal is carried out and just its answer is lost, so the card, once read again, shows
  // 830 - 300 = 530.
  await user.steer({ match: 'transfer-to-corporate', times: 1, lost: true });
  await press(page, 'Withdraw');
  await press(page, 'Yes');
  await expect(page.getByText('it is not known whether the money has moved')).toBeVisible();
  await press(page, 'OK');
  await expect(page.locator('[appCardFace]')).toContainText('₹530');

  // Nor does the balance from before pass for the present one.
  await user.steer({ match: 'prepaid/card?kitNumber', times: 1, body: { success: true, data: null } });
  await openWithdrawal();
  await press(page, 'Withdraw');
  await press(page, 'Yes');
  await expect(page.locator('[appCardFace]')).toContainText('could not be read');
  await press(page, 'Try again');
  await expect(page.locator('[appCardFace]')).toContainText('₹230');
  await press(page, 'Back');
  await expect(rows(page).nth(1)).toContainText('₹230');
});

test('a card that is blocked after its settings were left shows it', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await openSettings(page, 1);
  await page.getByRole('button', { name: 'Block card' }).click();
  await press(page, 'Block');
  await press(page, 'Yes');
  await page.getByLabel('Authorization code').fill('123456');
  // Holds the request that completes the block, so that the user is back on the card, still at
  // ₹830, before it takes effect. The open page then has to change by itself.
  const release = await holdRequests(page, /verify-block/, () => press(page, 'Block'));
  await page.goBack();
  await expect(page.locator('[appCardFace]')).toContainText('₹830');
  release();
  await expect(page.getByText('Card Blocked', { exact: true })).toBeVisible();
  await expect(page.locator('[appCardFace]')).toContainText('₹0');
});

test('the full card number goes with the page that showed it', async ({ page, signIn }) => {
  await signIn('fleetManager');
  await openAt(page, '/home/cards');
  await press(page, 'View card details');
  await expect(page.frameLocator('iframe').getByText('Valid thru')).toBeVisible();
  await page.locator('ion-segment-button', { hasText: 'Expense account' }).click();
  await expect(page).toHaveURL(/wallet$/);
  await page.locator('ion-segment-button', { hasText: 'Cards' }).click();
  await expect(page.getByRole('button', { name: 'View card details' })).toBeVisible();
  // A count of 0 means that the frame is gone from the document. Checking that it is hidden would
  // not be enough, since a hidden frame could still contain the number.
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('a lock whose answer is lost is seen in the list all the same', async ({ page, signIn }) => {
  const user = await signIn('pineOwner');
  await openAt(page, '/pine-cards-owner/owner-card');
  // The lock is carried out although its answer is lost, so the list can show it only if the
  // client reads the cards again.
  await user.steer({ match: 'lockUnlock', times: 1, lost: true });
  await page
    .locator('app-card-swipe', { hasText: '₹830' })
    .getByRole('button', { name: /^Actions for/ })
    .click();
  await page.locator('app-card-swipe', { hasText: '₹830' }).getByText('Lock Card').click();
  await press(page, 'Yes');
  await expect(page.getByText('it is not known whether this was done')).toBeVisible();
  await press(page, 'OK');
  await expect(rows(page).nth(1)).toContainText('Locked');
  await rows(page).nth(1).click();
  await expect(page.locator('[appCardFace]')).toContainText('₹830');
});

test('a locked card shows it where it cannot be read again, and can be unlocked at once', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  const second = page.locator('app-card-swipe', { hasText: '₹830' });
  await second.getByRole('button', { name: /^Actions for/ }).click();
  // Two readings of cards fail after the lock, which leaves two 'Try again' buttons. The row then
  // has to take 'Locked' from the lock's own answer.
  await user.steer({ match: 'cardListFlag', times: 2, status: 500 });
  await second.getByText('Lock Card').click();
  await press(page, 'Yes');
  await expect(page.getByRole('button', { name: 'Try again' })).toHaveCount(2);
  await expect(rows(page).nth(1)).toContainText('Locked');

  await rows(page).first().click();
  await expect(page.locator('button[appTransactionRow]')).toHaveCount(10);
  // Never released: the transactions stay pending to the end of the test, and unlocking must not
  // wait for them. Set after the ten rows have arrived, as they could not load otherwise.
  await holdRequests(page, /reports\/run/);
  await user.steer({ match: 'prepaid/card?kitNumber', times: 1, status: 500 });
  await press(page, 'Lock card');
  await press(page, 'Yes');
  await expect(page.locator('[appCardFace]')).toContainText('could not be read');
  await expect(page.getByText('Card Locked', { exact: true })).toBeVisible();
  await press(page, 'UnLock card');
  await expect(page.getByText('Are you sure you want to unlock this card?')).toBeVisible();
});

test('a card that a broken server has locked all the same shows it before it can be locked again', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await rows(page).first().click();
  await expect(page.locator('button[appTransactionRow]')).toHaveCount(10);
  // `route.fetch` passes the request on, so the card really is locked, and the client is then told
  // 500 all the same. The made-up answer replaces the server's, headers included; without the CORS
  // header a page of another origin could not read its status or message.
  await page.route(/lockUnlock/, async (route) => {
    await route.fetch();
    const headers = { 'Access-Control-Allow-Origin': '*' };
    await route.fulfill({ status: 500, headers, json: { message: 'Please try again later.' } });
  });
  await holdRequests(page, /reports\/run/);
  // Keeps the card from being read again, so that the time between the failure and the true state
  // can be looked at. The button has to be busy then, or the user could try to lock a locked card.
  const release = await holdRequests(page, /prepaid\/card\?kitNumber/);
  await press(page, 'Lock card');
  await press(page, 'Yes');
  await expect(page.getByText('Please try again later.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Lock card' })).toHaveAttribute('aria-busy', 'true');
  release();
  await press(page, 'UnLock card');
  await expect(page.getByText('Are you sure you want to unlock this card?')).toBeVisible();
});

test('an empty answer neither locks a card, nor ends a rule, nor sets a limit, nor takes a consent', async ({
  page,
  signIn,
}) => {
  const unknown = async () => {
    await expect(page.getByText('it is not known whether this was done')).toBeVisible();
    await press(page, 'OK');
  };
  const user = await signIn('customer');
  // Three separate steers, one for each action the customer takes below. An empty object neither
  // confirms nor refuses, so the client has to call the outcome unknown and leave the shown state
  // as it was.
  for (const match of ['lockUnlock', 'auto-recharge/config/6', 'POST /talesoapp/prepaid/wallet '])
    await user.steer({ match, times: 1, body: {} });
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await rows(page).first().click();
  await press(page, 'Lock card');
  await press(page, 'Yes');
  await unknown();
  await expect(page.getByRole('button', { name: 'Lock card' })).toBeVisible();

  await openAt(page, '/auto-recharge-configuration-list');
  await page.getByRole('button', { name: 'Recharge up to' }).first().click();
  await press(page, 'Delete this configuration');
  await press(page, 'Yes');
  await unknown();
  await expect(page.getByText('Total cards assigned 2')).toBeVisible();

  await openAt(page, '/tabs/prepaid-cards-owner/groups');
  await press(page, 'Settings of the expense account');
  await page.getByLabel('Recharge up to').fill('7777');
  await press(page, 'Save');
  await unknown();
  // The 7777 was never confirmed, so the field has to go back to the limit that holds, 5000.
  await expect(page.getByLabel('Recharge up to')).toHaveValue('5000');

  await (await signIn('ownerWithoutConsent')).steer({ match: 'PUT', times: 1, body: {} });
  await openAt(page, '/tabs/intro-prepaid-cards');
  await page.getByRole('checkbox').click();
  await press(page, 'Continue');
  await unknown();
  await expect(page.getByRole('checkbox')).toBeVisible();
});

test('whoever opens the settings before the card itself was read finds its rule there, and its transactions later', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  // Set before the card is opened, so that the settings are entered without the card's data. The
  // threshold of 1000 can appear there only after the release.
  const release = await holdRequests(page, /prepaid\/card\?kitNumber/);
  await openSettings(page, 0);
  await page.getByRole('button', { name: 'Set auto-recharge' }).click();
  release();
  await expect(page.getByLabel('Threshold limit')).toHaveValue('1000');
  await press(page, 'Back');
  await expect(page.locator('button[appTransactionRow]')).toHaveCount(10);
});

// Both outcomes share every step up to the message; what differs is whether the held withdrawal
// succeeds or is turned down.
for (const outcome of ['comes late', 'is refused late'])
  test(`a withdrawal that ${outcome} leaves the limits alone that are being typed`, async ({ page, signIn }) => {
    const user = await signIn('customer');
    const phone = await asPhone(page, 'android');
    await openAt(page, '/tabs/prepaid-cards-owner/cards');
    await openSettings(page, 0);
    await page.getByRole('button', { name: 'Withdraw funds' }).click();
    await page.getByLabel('Enter withdrawal amount').fill('50');
    await press(page, 'Withdraw');
    // A status of 400 is a plain refusal, unlike a lost answer. It has to be steered before Yes is
    // pressed.
    if (outcome !== 'comes late')
      await user.steer({ match: 'transfer-to', status: 400, body: { success: false, message: 'On hold' } });
    const release = await holdRequests(page, /transfer-to-corporate/, () => press(page, 'Yes'));
    await phone.pressBackAtLast();
    // The user is still in the settings here and goes on to two other sections, whose typed values
    // the late answer must not overwrite.
    await page.getByRole('button', { name: 'Withdraw funds' }).click();
    await expect(page.getByText('₹50 was withdrawn')).toBeVisible();
    await page.getByRole('button', { name: 'Set auto-recharge' }).click();
    await page.getByLabel('Threshold limit').fill('700');
    await page.getByRole('button', { name: 'Online payments' }).click();
    await page.getByLabel('Daily value').fill('1200');
    release();
    // A late refusal names the card by its masked number, as the user may be busy with something
    // else by then.
    await expect(
      page.getByText(outcome === 'comes late' ? 'Money moved to your' : /\d{4}X+\d{4}: On hold/),
    ).toBeVisible();
    await expect(page.getByLabel('Daily value')).toHaveValue('1200');
    await page.getByRole('button', { name: 'Set auto-recharge' }).click();
    await expect(page.getByLabel('Threshold limit')).toHaveValue('700');
  });

test('a cardholder sees the number as the issuer writes it, and sets limits also while the card cannot be read', async ({
  page,
  signIn,
}) => {
  const user = await signIn('pineManager');
  // Just the first reading of the card fails. The limits have to load without it, and the number
  // shows after Back, once the card could be read.
  await user.steer({ match: 'GET /talesoapp/pinelab/card ', times: 1, status: 500 });
  await openAt(page, '/card-data/pine-cards-transaction');
  await page.getByText('The card could not be loaded').waitFor();
  await press(page, 'Advanced Settings');
  await page.getByRole('button', { name: 'Online payments' }).click();
  await expect(page.getByLabel('Daily value')).toHaveValue('50000');
  await press(page, 'Back');
  // The anchors demand that the text is nothing but the number: four digits, two masked groups and
  // four digits, with the hyphens kept.
  await expect(page.getByText(/^\d{4}-XXXX-XXXX-\d{4}$/)).toBeVisible();
});
