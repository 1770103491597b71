/*
 * Drives the client through transfers, withdrawals and auto-recharge rules with Playwright, and
 * checks what the user sees when an answer is lost, late or a failure. A test signs a user in,
 * opens a page, then steers a coming answer or holds matching requests until a release function is
 * called. Meanwhile it leaves the page, comes back or types. Steers and holds must be in place
 * before the request goes out, yet after page loads that would use them up. Expected balances
 * build on sums sent earlier in the same test, so steps cannot be reordered.
 */
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

// The same story runs for both kinds of owner; `account` is the page where the client lands after
// a transfer that was answered.
for (const { as, at, account } of [
  { as: 'customer', at: '/transfer-money', account: '/tabs/prepaid-cards-owner/wallet' },
  { as: 'pineOwner', at: '/pine-cards-owner/money-transfer', account: '/pine-cards-owner/owner-account' },
] as const)
  test(`money sent from ${at} without an answer is looked up before more is sent`, async ({ page, signIn }) => {
    const user = await signIn(as);
    const phone = await asPhone(page, 'android');
    await openAt(page, at);
    // Two cards of one holder: the second one was tapped.
    const card = page.locator('button[appCardRow]', { hasText: '₹830.00' });
    // Both cards carry this name, so only the balance tells the rows apart. That is why the
    // locators below change as money arrives.
    const name = await card.locator('.text strong').textContent();
    await expect(page.locator('button[appCardRow]', { hasText: name! })).toHaveCount(2);
    await card.click();

    // The request takes effect on the server, but its answer never comes back. With `times: 1` the
    // later transfer of 100 is answered as usual.
    await user.steer({ match: 'wallet/corporate/', times: 1, lost: true });
    const amount = page.getByLabel('Amount', { exact: true });
    const transfer = page.getByRole('button', { name: 'Transfer', exact: true });
    await amount.fill('250.50');
    await transfer.click();
    await page.getByRole('button', { name: 'Yes' }).click();
    await expect(page.getByText('it is not known whether the money has moved')).toBeVisible();
    await phone.pressBack(); // the card beneath stays open
    await page.getByRole('button', { name: 'OK' }).click();
    // 830.00 + 250.50 = 1,080.50: the card was read again, and the old balance stands beside the
    // new one so that the user can judge whether the money arrived.
    await expect(page.getByText('₹1,080.50')).toBeVisible();
    await expect(page.getByText('balance before was ₹830.00')).toBeVisible();
    await expect(transfer).toBeDisabled();

    // Nor is it forgotten by whoever goes to look at the account.
    await page.getByRole('button', { name: 'Back' }).click();
    await page.getByText('Select user').waitFor();
    await page.getByRole('button', { name: 'Back' }).click();
    await page.getByRole('button', { name: 'Transfer money' }).click();
    await page.locator('button[appCardRow]', { hasText: '₹1,080.50' }).click();
    await expect(page.getByText('balance before was ₹830.00')).toBeVisible();

    // The same sum written differently: 250.5 has to be recognized as the 250.50 sent before, so
    // the comparison must go by value and not by the typed text.
    await amount.fill('250.5');
    await transfer.click();
    await expect(page.getByText('If that has arrived, it moves twice.')).toBeVisible();
    await page.getByRole('button', { name: 'No', exact: true }).click();
    await amount.fill('100');
    await transfer.click();
    // The `$` limits the hold to the reading of the account's balance. The transfer's own address
    // goes on after `wallet/corporate/`, so it gets through, and the account page has to show that
    // it is loading.
    const release = await holdRequests(page, /wallet\/corporate$/);
    await page.getByRole('button', { name: 'Yes' }).click();
    await expect(page).toHaveURL(new RegExp(`${account}$`));
    await expect(page.locator('app-balance .amount')).toHaveAccessibleName('Loading');
    release();
    await expect(page.locator('app-balance .amount')).toHaveText('₹86,070.25');
    const sent = await user.requests('wallet/corporate/');
    // Just two requests went out: the 250.5 that was answered with No never left the client.
    expect(sent.map(({ body }) => (body as { amount: string }).amount)).toEqual(['250.50', '100']);

    // Neither another transfer to the card nor a restart tells what became of the first one.
    await openAt(page, at);
    // 1,080.50 + 100 = 1,180.50, yet the warning still names 830.00, the balance before the
    // transfer that had no answer.
    await page.locator('button[appCardRow]', { hasText: '₹1,180.50' }).click();
    await expect(page.getByText('balance before was ₹830.00')).toBeVisible();
  });

// The sending is held three times: the user comes back through the menu, then through the offered
// 'Go back', and at last by starting the client afresh. The warning has to show while the outcome
// is open and go once the answer is in.
test('money on its way is not sent twice unawares by who leaves, or restarts the client, before the answer', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  const card = page.locator('button[appCardRow]', { hasText: '₹830.00' });
  const warning = page.getByText('₹500 was sent');
  /** Gives what lets the money arrive. */
  const send = () =>
    holdRequests(page, /wallet\/corporate\/\d/, async () => {
      await page.getByLabel('Amount', { exact: true }).fill('500');
      await page.getByRole('button', { name: 'Transfer', exact: true }).click();
      await page.getByRole('button', { name: 'Yes' }).click();
    });
  await openAt(page, '/transfer-money');
  await card.click();
  const release = await send();
  // Whoever still waits on the card is not warned of their own transfer; the warning is for those
  // who come back to it.
  await expect(warning).toBeHidden();
  await phone.pressBackAtLast(); // closes the card
  await phone.pressBack();
  await page.getByRole('button', { name: 'Transfer money' }).click();
  // The row still reads 830.00, since the held request has not reached the server.
  await card.click();
  await expect(warning).toBeVisible();
  release();
  await expect(page.getByText('₹1,330.00')).toBeVisible();
  await expect(warning).toBeHidden();

  // Where the answer takes long, the client offers the way back to the list.
  const releaseSecond = await send();
  // Moves the page's clock on by ten seconds, so that the client's timers fire without a real
  // wait.
  await page.clock.runFor(10_000);
  await page.getByRole('button', { name: 'Go back' }).click();
  await page.locator('button[appCardRow]', { hasText: '₹1,330.00' }).click();
  await expect(warning).toBeVisible();
  // Typed before the late answer is let through. That answer brings 1,330.00 + 500 = 1,830.00 and
  // removes the warning, but must leave the 70 in the field.
  await page.getByLabel('Amount', { exact: true }).fill('70');
  releaseSecond();
  await expect(page.getByText('₹1,830.00')).toBeVisible();
  await expect(warning).toBeHidden();
  await expect(page.getByLabel('Amount', { exact: true })).toHaveValue('70');

  // The release function is dropped, so this transfer is still held when the client starts afresh.
  // The balance stays at 1,830.00, and the warning has to come from something that outlives the
  // page.
  await send();
  await openAt(page, '/transfer-money');
  await page.locator('button[appCardRow]', { hasText: '₹1,830.00' }).click();
  await expect(warning).toContainText('balance before was ₹1,830.00');
});

test('money taken back from a card without an answer is not taken twice unawares', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Loads the client afresh on both calls, so what the second one finds about the first withdrawal
  // has outlived the page.
  const open = async () => {
    await openAt(page, '/tabs/prepaid-cards-owner/cards');
    await page.locator('button[appCardRow]').first().click();
    await page.getByRole('button', { name: 'Advanced settings' }).click();
    await page.getByRole('button', { name: 'Withdraw funds' }).click();
  };
  await open();
  // A status of 500 does not tell whether the withdrawal was done, so the client must not take it
  // for a refusal and has to say so next to the server's own message.
  await user.steer({ match: 'transfer-to-corporate', times: 1, status: 500, body: { message: 'The issuer is busy' } });
  await page.getByLabel('Enter withdrawal amount').fill('50');
  await page.getByRole('button', { name: 'Withdraw', exact: true }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('The issuer is busy')).toContainText('it is not known whether the money has moved');
  await page.getByRole('button', { name: 'OK' }).click();
  await open();
  await expect(page.getByText('₹50 was withdrawn')).toBeVisible();
  await page.getByLabel('Enter withdrawal amount').fill('50');
  await page.getByRole('button', { name: 'Withdraw', exact: true }).click();
  await expect(page.getByText('it moves twice')).toBeVisible();
});

test('money that is taken back only after the user has left shows in the settings as they were opened since', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await page.locator('button[appCardRow]').first().click();
  // Goes by clicks alone, without loading the page anew, so the client that sent the request is
  // still running and can take its late answer.
  const open = async () => {
    await page.getByRole('button', { name: 'Advanced settings' }).click();
    await page.getByRole('button', { name: 'Withdraw funds' }).click();
  };
  await open();
  await page.getByLabel('Enter withdrawal amount').fill('50');
  await page.getByRole('button', { name: 'Withdraw', exact: true }).click();
  const yes = page.getByRole('button', { name: 'Yes' });
  const release = await holdRequests(page, /transfer-to-corporate/, () => yes.click());
  await page.goBack();
  await open();
  await expect(page.getByText('₹50 was withdrawn')).toBeVisible();
  // The withdrawal is still held, so this is the old balance. After the release it becomes
  // 12450.75 - 50 = 12400.75 while the settings stay open.
  await expect(page.getByText('Current balance ₹ 12450.75')).toBeVisible();
  release();
  await expect(page.getByText('Current balance ₹ 12400.75')).toBeVisible();
  await expect(page.getByText('₹50 was withdrawn')).toBeHidden();
});

test('an old balance does not pass for the present one when nothing can be read after a transfer', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/transfer-money');
  await page.locator('button[appCardRow]', { hasText: '₹830.00' }).click();
  await user.steer({ match: 'wallet/corporate/', times: 1, lost: true });
  // Steered after the page was opened, or the first loading of the list would use it up. The
  // transfer loses its answer and the reading after it fails, so the client knows neither outcome
  // nor balance.
  await user.steer({ match: 'cardListFlag=ALL', times: 1, status: 500 });
  await page.getByLabel('Amount', { exact: true }).fill('200');
  await page.getByRole('button', { name: 'Transfer', exact: true }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  // The 830.00 from before could be taken for proof that nothing has moved, so it has to vanish
  // here and from the list.
  await expect(page.getByText('Current balance')).toBeHidden();
  await expect(page.getByText('The cards could not be loaded')).toBeVisible();
  await expect(page.locator('button[appCardRow]')).toHaveCount(0);
  // Just one reading was made to fail, so this one gets through and shows 830.00 + 200 = 1,030.00:
  // the money had arrived.
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.locator('button[appCardRow]', { hasText: '₹1,030.00' })).toBeVisible();
});

test('an amount being typed stays when a transfer from before ends and no balance can be read', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  const phone = await asPhone(page, 'android');
  await openAt(page, '/transfer-money');
  const amount = page.getByLabel('Amount', { exact: true });
  await page.locator('button[appCardRow]', { hasText: '₹830.00' }).click();
  await amount.fill('200');
  await page.getByRole('button', { name: 'Transfer', exact: true }).click();
  const yes = page.getByRole('button', { name: 'Yes' });
  const release = await holdRequests(page, /wallet\/corporate\/\d/, () => yes.click());
  await phone.pressBackAtLast();
  await page.locator('button[appCardRow]', { hasText: '₹12,450.75' }).click();
  await amount.fill('70');
  // Has to be set before the release, because the cards are read again once the transfer has
  // ended. The 70 belongs to another card and must survive that failed reading.
  await user.steer({ match: 'cardListFlag=ALL', times: 1, status: 500 });
  release();
  await expect(page.getByText('Transaction successful')).toBeVisible();
  await expect(page.getByText('Not known').first()).toBeVisible();
  await expect(amount).toHaveValue('70');
});

test('cards are put under a rule, added to it and taken out again', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/auto-recharge-configuration-list');
  await page.getByRole('button', { name: 'New configuration' }).click();
  await page.getByLabel('Threshold limit').fill('900');
  await page.getByLabel('Recharge up to').fill('4000');
  await page.getByRole('checkbox').nth(1).check();
  await page.getByRole('button', { name: 'Enable auto-recharge' }).click();
  await page.getByRole('button', { name: 'Yes' }).waitFor();
  // `dispatchEvent` skips the checks of a normal click, which would wait while the question covers
  // the list. The count of 1 further down shows that this tap added no card.
  await page.locator('input[type=checkbox]').nth(2).dispatchEvent('click'); // a tap that slips past the question
  await page.getByRole('button', { name: 'Yes' }).click();

  // Success without data must not pass for a rule without cards: the client offers to try again,
  // and the next answer brings the one card.
  await user.steer({ match: 'auto-recharge/card-details', times: 1, body: { success: true, data: null } });
  await page.getByRole('button', { name: '₹ 4000' }).click();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Total cards assigned 1')).toBeVisible();
  await page.getByLabel('Recharge up to').fill('4500');
  // Set before saving, since the rule's cards are read again afterwards and the test looks at the
  // page in between.
  const release = await holdRequests(page, /card-details/);
  await page.getByRole('button', { name: 'Save Changes' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  // Before it was read again, nobody knows whether it is still there.
  await expect(page.getByRole('button', { name: 'Add Cards' })).toBeDisabled();
  release();
  await page.getByRole('button', { name: 'Add Cards' }).click();
  await page.getByRole('checkbox', { name: 'Select All' }).waitFor();
  await page.goBack(); // still the same rule
  await expect(page.getByText('Total cards assigned 1')).toBeVisible();
  await page.getByRole('button', { name: 'Add Cards' }).click();
  await page.getByRole('checkbox', { name: 'Select All' }).waitFor();
  await expect(page.getByLabel('Threshold limit')).toBeHidden();
  await page.getByRole('checkbox').nth(1).check();
  await page.getByRole('button', { name: 'Enable auto-recharge' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();

  await expect(page.getByText('Total cards assigned 2')).toBeVisible();
  await page.getByRole('checkbox').first().check();
  await page.getByRole('button', { name: 'Delete Cards' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Total cards assigned 1')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  // The `s` flag lets `.*` run across line breaks between amount and count. The count is 1 + 1 - 1
  // = 1.
  await expect(page.getByRole('button', { name: /₹ 4500.*1 Total cards/s })).toBeVisible();

  // What was handed over for the rule is gone: the next new one is new.
  await page.getByRole('button', { name: 'New configuration' }).click();
  await expect(page.getByLabel('Threshold limit')).toHaveValue('');
});

test('after a rule was deleted, none can be tapped before they are read again', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/auto-recharge-configuration-list');
  const rules = page.locator('app-recharge-configs .config');
  await expect(rules).toHaveCount(2);
  const upTo = (await rules.first().locator('strong').first().textContent())!;
  await rules.first().getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByRole('alertdialog')).toContainText(upTo);
  // Holds the reading of the list but not the deletion. Until it is through, no rule may show,
  // although one of the two is left, because an outdated entry could still be tapped.
  const release = await holdRequests(page, /auto-recharge\/config$/);
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('deleted successfully')).toBeVisible();
  await expect(rules).toHaveCount(0);
  release();
  await expect(rules).toHaveCount(1);
});

test('amounts that are saved only after the user has left show on the rule as it was opened since', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('pineOwner');
  await openAt(page, '/pine-cards-owner/pine-auto-recharge-configuration-list');
  const open = () => page.getByRole('button', { name: 'Recharge up to' }).first().click();
  await open();
  const upTo = page.getByLabel('Recharge up to');
  await upTo.fill('15000');
  await page.getByRole('button', { name: 'Save Changes' }).click();
  const yes = page.getByRole('button', { name: 'Yes' });
  const release = await holdRequests(page, /auto-recharge\/config\/\d/, () => yes.click());
  await phone.pressBackAtLast();
  await open();
  await expect(upTo).toHaveValue('10000');
  // Threshold and checkbox are touched after reopening, 'Recharge up to' is not. When the held
  // save ends, the untouched field has to go from 10000 to 15000 and the touched ones have to
  // stay.
  await page.getByLabel('Threshold limit').fill('700');
  await page.getByRole('checkbox').first().check();
  release();
  await expect(upTo).toHaveValue('15000');
  await expect(page.getByLabel('Threshold limit'), 'what was typed since stays').toHaveValue('700');
  await expect(page.getByRole('checkbox').first()).toBeChecked();
});

test('cards that are added while new amounts of the rule are on their way do not bring the old ones back', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/auto-recharge-configuration-list');
  const open = () => page.getByRole('button', { name: 'Recharge up to' }).first().click();
  const yes = page.getByRole('button', { name: 'Yes' });
  const upTo = page.getByLabel('Recharge up to');
  await open();
  await upTo.fill('15000');
  await page.getByRole('button', { name: 'Save Changes' }).click();
  const release = await holdRequests(page, /auto-recharge\/config\/\d/, () => yes.click());
  await phone.pressBackAtLast();
  await open();
  await page.getByRole('button', { name: 'Add Cards' }).click();
  await page.getByRole('checkbox', { name: 'Select All' }).waitFor();
  await page.getByRole('checkbox').last().check();
  await page.getByRole('button', { name: 'Enable auto-recharge' }).click();
  await yes.click();
  // Let go only after the added card was confirmed, so that saving and adding overlap. The rule
  // has to end up with both results.
  release();
  await expect(page.getByText('Total cards assigned 3')).toBeVisible();
  await expect(upTo).toHaveValue('15000');
});

test('a card that comes under a rule only after the user has left is not offered for another one', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/auto-recharge-configuration-list');
  const cards = page.locator('app-card-picker input[type=checkbox]');
  // Fills in a new rule up to the last step. Both calls pick the same card, the last one, because
  // the first rule is still held at the second call.
  const begin = async () => {
    await page.getByRole('button', { name: 'New configuration' }).click();
    await page.getByLabel('Threshold limit').fill('900');
    await page.getByLabel('Recharge up to').fill('4000');
    await page.getByRole('checkbox').last().check();
  };
  await begin();
  const count = await cards.count();
  await page.getByRole('button', { name: 'Enable auto-recharge' }).click();
  const yes = page.getByRole('button', { name: 'Yes' });
  const release = await holdRequests(page, /auto-recharge\/config\/$/, () => yes.click());
  await page.goBack();
  await begin();
  await expect(cards).toHaveCount(count);
  release();
  await expect(cards).toHaveCount(count - 1);
  // The picked card has just left the list, so nothing is chosen any more and the button is
  // disabled, while the typed 900 stays.
  await expect(page.getByRole('button', { name: 'Enable auto-recharge' })).toBeDisabled();
  await expect(page.getByLabel('Threshold limit')).toHaveValue('900');
});

test('money sent from another window without an answer is not sent again unawares', async ({
  page,
  signIn,
  context,
}) => {
  const user = await signIn('customer');
  // Pages of one context share their storage, like two windows of one browser, so what one client
  // notes down is within reach of the other.
  const other = await context.newPage();
  const send = async (from: typeof page) => {
    await from.getByLabel('Amount', { exact: true }).fill('500');
    await from.getByRole('button', { name: 'Transfer', exact: true }).click();
  };
  // Both windows are opened before anything is sent, so the first has to learn of the transfer
  // while it is open, not by loading.
  for (const one of [page, other]) {
    await openAt(one, '/transfer-money');
    await one.locator('button[appCardRow]').first().click();
  }
  await user.steer({ match: 'wallet/corporate/', times: 1, lost: true });
  await send(other);
  await other.getByRole('button', { name: 'Yes' }).click();
  await other.getByText('it is not known whether the money has moved').waitFor();
  await expect(page.getByText('₹500 was sent')).toBeVisible();
  await send(page);
  await expect(page.getByText('it moves twice')).toBeVisible();
});
