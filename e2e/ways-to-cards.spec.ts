/*
 * Browser journeys that check which card screen a user is led to, and how he gets out of it again.
 * Each signs in a persona, enters by an address or by the tile on the home screen, and judges the
 * address and the words that appear. Where a case needs a certain answer, steer sets it before the
 * page asks; where it needs a late one, holdRequests keeps the request back until the function
 * that it returns is called. Windows and replies are awaited by promises made before the step that
 * causes them, because an event that has already passed is not seen again.
 */
import {
  expect,
  holdRequests,
  openAt,
  openWindowsAsSafari,
  type Persona,
  replyTo,
  returnLater,
  test,
} from './fixtures.ts';
import { asPhone } from './phone.ts';

test('the cards tile leads each user to the cards that he has', async ({ page, signIn }) => {
  // Each row holds the persona, the end of the address where he must arrive, and a text to find
  // there. An empty text leaves it at the address. Rows that end at /card-data itself are those of
  // users who are not led on.
  const ways: [Persona, string, string][] = [
    ['customer', '/tabs/prepaid-cards-owner/wallet', 'Prepaid Cards'],
    ['fleetManager', '/home/cards', 'Prepaid Cards'],
    ['pineOwner', '/pine-cards-owner/owner-account', ''],
    ['pineManager', '/card-data/pine-cards-transaction', ''],
    ['ownerOfBoth', '/card-data', 'Owner Pine Labs'],
    ['ownerWithoutConsent', '/tabs/intro-prepaid-cards', 'A card for every driver'],
    ['ownerWithCallCutOff', '/tabs/prepaid-kyc', 'Your video call was cut off. Please start it again.'],
    ['managerWithKycRejected', '/tabs/prepaid-kyc', 'Your video KYC was rejected'],
    ['pineManagerWithKycPending', '/card-data/pine-kyc', 'On completing your KYC'],
    ['pineManagerWithoutCard', '/card-data', 'Your card will be issued soon.'],
    ['newCustomer', '/card-data', 'No cards found.'],
  ];
  // The limit covers all eleven sign-ins, which run one after another in a single test.
  test.setTimeout(120_000);
  for (const [persona, address, text] of ways) {
    await signIn(persona);
    await openAt(page, '/card-data');
    // The pattern is tied to the end only, so the origin need not be named, yet /card-data does
    // not pass for /card-data/pine-kyc. The persona is the message that tells which row failed.
    await expect(page, persona).toHaveURL(new RegExp(`${address}$`));
    if (text) await expect(page.getByText(text).first(), persona).toBeVisible();
  }
});

test('a consent leads to the check that the card needs, and its status is the present one', async ({
  page,
  signIn,
  context,
}) => {
  await signIn('ownerWithoutConsent');
  await openAt(page, '/card-data');
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Continue' }).click();
  // The call opens as a page of its own in the same context. Waiting starts before the click, or a
  // quick window could be missed.
  const call = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Proceed for Video KYC' }).click();
  await (await call).getByRole('button', { name: 'CALL_COMPLETED' }).click();
  await expect(page.getByText('Please finish the KYC process and revisit')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  // Coming in again by the tile must show the status after the call, not the one from which the
  // consent began.
  await page.getByRole('button', { name: 'Prepaid Card', exact: true }).click();
  await expect(page.getByText('Your video call is being checked.')).toBeVisible();
});

test('who finds the page again long after the video call sees what became of it', async ({ page, signIn, context }) => {
  // The clock is installed before the first page loads, so that the client's dates and timers
  // already run on it when time is moved on.
  await page.clock.install();
  await signIn('ownerWithCallCutOff');
  await openAt(page, '/tabs/prepaid-kyc');
  const call = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Proceed for Video KYC' }).click();
  await (await call).getByRole('button', { name: 'CALL_COMPLETED' }).click();
  await expect(page.getByText('Please finish the KYC process and revisit')).toBeVisible();
  await returnLater(page);
  await expect(page.getByText('Your video call is being checked.')).toBeVisible();
});

test('a consent leads everybody but a cardholder on as the cards tile would', async ({ page, signIn, context }) => {
  const user = await signIn('ownerWithoutConsent');
  // With false as the answer, the consent is expected to end at the owner's cards and not at the
  // video call.
  await user.steer({ match: 'redirect-to-vkyc', body: { success: true, data: false } });
  // An init script runs before the page's own scripts, so the client finds this customer type in
  // the storage when it starts.
  await context.addInitScript(() => localStorage.setItem('customerType', 'SALES_AGENT'));
  await openAt(page, '/tabs/intro-prepaid-cards');
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL(/\/tabs\/prepaid-cards-owner\//);
});

test('a KYC status that the client does not know leads nowhere, and is told in the words that come with it', async ({
  page,
  signIn,
}) => {
  const user = await signIn('ownerWithCallCutOff');
  // The same object is the reply and the source of the expected words, so the two cannot drift
  // apart.
  const data = { kycStatus: 'ON_HOLD', message: 'Your KYC is on hold.' };
  await user.steer({ match: 'check-kyc-status', body: { success: true, data } });
  await openAt(page, '/card-data');
  await expect(page.getByText(data.message)).toBeVisible();
  // The placeholders must be gone too: a message above rows that load for ever would not do.
  await expect(page.locator('app-skeleton-rows')).toHaveCount(0);
  await expect(page).toHaveURL(/\/card-data$/);
});

test('terms whose address is still on its way open in Safari too, and so does the video call', async ({
  page,
  signIn,
}) => {
  await signIn('ownerWithoutConsent');
  await openWindowsAsSafari(page);
  // The request for the consent stays open while the button is tapped, so the address of the terms
  // comes only after the tap. Safari opens windows only straight from a tap, which is why a second
  // button, Open, has to be pressed.
  const release = await holdRequests(page, /consent\/get-consent/, () => openAt(page, '/card-data'));
  await page.getByRole('button', { name: 'Privacy Policy' }).click();
  release();
  const terms = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Open' }).click();
  await terms;

  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Proceed for Video KYC' }).click();
  const call = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Open' }).click();
  await call;
  await expect(page.getByText('Please finish the KYC process and revisit')).toBeVisible();
});

test('who has left opens no cards, and who comes back from his only card is not sent to it again', async ({
  page,
  signIn,
}) => {
  await signIn('pineManagerWithKycPending');
  await openWindowsAsSafari(page);
  const cards = /get-wallet-provider-detail/;
  const release = await holdRequests(page, cards, () => openAt(page, '/card-data'));
  // Listening starts before the release, and the reply is awaited before the address is judged.
  // Otherwise the last check could pass simply because the answer had not arrived yet.
  const late = replyTo(page, cards);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Good ')).toBeVisible();
  release();
  await late;
  await expect(page).toHaveURL(/\/tabs\/home$/);

  await page.getByRole('button', { name: 'Prepaid Card', exact: true }).click();
  await page.getByRole('checkbox').click();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Proceed For KYC' }).click();
  await page.getByRole('button', { name: 'Open' }).click();
  const check = await opened;
  await expect(page.getByText('Please finish the KYC process.')).toBeVisible();
  // The opened window tries to replace the topmost page of its opener. The void keeps evaluate
  // from handing back the assigned value, so a rejection comes from the assignment itself.
  const leadAway = check.evaluate(() => void (window.opener.top.location = 'about:blank'));
  await expect(leadAway, 'it cannot put another page in place of the client').rejects.toThrow(/permission/);
  const closed = check.waitForEvent('close');
  // The cards are asked for again on the way back, and this answer is kept open while the user
  // leaves and enters once more. After the release the new visit must still lead to the KYC, and
  // Back from there must end at home.
  const releaseSecond = await holdRequests(page, cards);
  await page.getByRole('button', { name: 'Back' }).click();
  await closed;
  await expect(page.getByText('Full KYC')).toBeHidden();
  await page.getByRole('button', { name: 'Back' }).click(); // on a slow network, without waiting to be led home
  await page.getByRole('button', { name: 'Prepaid Card', exact: true }).click();
  releaseSecond();
  await expect(page.getByText('On completing your KYC')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/\/tabs\/home$/);
});

test('the issuer’s page can be copied from, but puts no other page in place of the client', async ({
  page,
  context,
  signIn,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await signIn('fleetManager');
  await openAt(page, '/home/cards');
  await page.getByRole('button', { name: 'View card details' }).click();
  const opened = await page.getByTitle('Card details').elementHandle();
  const frame = (await opened!.contentFrame())!;
  // Browsers refuse the clipboard to a document without focus, so a click inside the frame comes
  // before the write.
  await frame.getByText('Valid thru').click();
  await frame.evaluate(() => navigator.clipboard.writeText('4000'));
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('4000');
  const leadAway = frame.evaluate(() => void (window.top!.location = 'about:blank'));
  await expect(leadAway).rejects.toThrow(/permission/);
});

// The const assertion keeps the personas as literal types, which signIn needs. The second word is
// a button that shows that the cards are there before the back button is pressed.
for (const [persona, first] of [
  ['fleetManager', 'View card details'],
  ['pineOwner', 'Load money'],
] as const)
  test(`the phone's back button leads ${persona} out of the cards`, async ({ page, signIn }) => {
    await signIn(persona);
    const phone = await asPhone(page, 'android');
    await page.goto('/');
    await page.getByRole('button', { name: 'Prepaid Card', exact: true }).click();
    await page.getByRole('button', { name: first }).waitFor();
    await phone.pressBack();
    await expect(page.getByText('Good ')).toBeVisible();
    await expect(page).toHaveURL(/\/tabs\/home$/);
  });

test('the phone’s back button leads home from cards beneath which no page lies, as after a payment', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  const phone = await asPhone(page, 'android');
  // Opened by its address, the group has no page of the client beneath it. The first press must
  // therefore lead to the expense account and the second to home, without a history to go back
  // through.
  await openAt(page, '/o-group-details/41');
  await page.getByText('Group account balance').waitFor();
  await phone.pressBack();
  await page.getByText('FASTag expense account balance').waitFor();
  await phone.pressBack();
  await expect(page.getByText('Good ')).toBeVisible();
  await expect(page).toHaveURL(/\/tabs\/home$/);
});
