/*
 * Drives the vehicle pages in a browser as a customer, a fleet manager or a driver, and checks
 * what is shown as well as which requests went out. A test signs in before it opens a page; the
 * object that `signIn` gives then steers single replies and lists the requests made so far. Slow
 * answers are acted out with `holdRequests`, which gives a function that lets the held request go,
 * so the steps before that call happen while the app still waits. `fillIn` and `saveLimit` bring
 * the page to such a point, and the tests go on from there. Where a phone is wanted, `asPhone`
 * comes before the first page is opened.
 */
import { readFile, writeFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, replyTo, returnLater, tapTwice, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

/**
 * Exact, because a loose name is matched in part and without regard to case: 'Filter' would also
 * find 'Remove filter Active', and Playwright refuses to click when two elements fit.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * A locator is looked up anew at each use, so `cards(page).first()` means whichever card is first
 * at that moment. A test that changes the list has to remember a vehicle by its plate instead.
 */
const cards = (page: Page) => page.locator('app-vehicle-card');

/**
 * Both names are matched in part, so other words in the button's name do no harm. The option is
 * looked for within the picker, as the same words may stand on the form behind it.
 */
async function choose(page: Page, field: string, option: string): Promise<void> {
  await tapTwice(page.getByRole('button', { name: field })); // the second tap chooses nothing
  await page.locator('app-picker').getByRole('button', { name: option }).click();
}

/** Fills in a new vehicle, up to the details that are to be confirmed. */
async function fillIn(page: Page): Promise<void> {
  await choose(page, 'Select Type', 'Vehicle number');
  // Typed with small letters, a space and a hyphen on purpose: the tests later look for
  // MH12AB4471, both on the card and in the address of the upload.
  await page.getByLabel('Vehicle number').fill('mh 12-ab 4471');
  await choose(page, 'Vehicle class', 'Truck 2 Axle');
  await choose(page, 'Vehicle Document Type', 'Vehicle side picture');
  const file = { name: 'side.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('x') };
  await page.locator('input[type=file]').setInputFiles(file);
  await button(page, 'Next').click();
  // Whoever calls this goes straight on to 'Confirm Details', so it ends once the owner's details
  // are on the screen.
  await expect(page.getByText('Sahyadri Motors')).toBeVisible();
}

test('a filter that is opened and closed again leaves the list where it was', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/vehicle');
  const card = cards(page).nth(9);
  await card.scrollIntoViewIfNeeded();
  // A bounding box is measured from the edge of the viewport, so a list that scrolls by a single
  // pixel gives another `y` and fails the comparisons below.
  const place = await card.boundingBox();
  const { x, y } = (await button(page, 'Filter').boundingBox())!;
  await page.mouse.click(x + 20, y + 20); // Playwright's own click may scroll first
  // Focus in the dialog shows that it has opened; measured earlier, the card could not yet have
  // been moved by it.
  await expect(page.getByRole('dialog', { name: 'Filter' })).toBeFocused();
  expect(await card.boundingBox()).toEqual(place);
  await button(page, 'Close').click();
  // A browser may scroll to an element that is given focus, so the place is measured once more
  // after the focus has gone back to the button.
  await expect(button(page, 'Filter')).toBeFocused();
  expect(await card.boundingBox()).toEqual(place);
});

test('a count at home leads to its vehicles, and an active one is suspended', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/home');
  await page.getByRole('button', { name: /Active/ }).click();
  await expect(button(page, 'Remove filter Active')).toBeVisible();
  // Kept for later, since the suspended vehicle need not be the first card once the filter is
  // gone.
  const plate = await cards(page).first().locator('.plate').innerText();
  await cards(page).first().locator('.head').click();
  await button(page, 'Suspend').click();
  await expect(page.getByText('This will change state to Suspend')).toBeVisible();
  await button(page, 'Yes!').click();

  await expect(cards(page).filter({ hasText: plate })).toContainText('Suspend');
  // With the filter still on, a vehicle that is no longer active would not belong in the list. It
  // goes with the change, so the user sees the card in its new state.
  await expect(button(page, 'Remove filter Active')).toHaveCount(0);
  expect(await user.requests('/vehicles/suspend/')).toHaveLength(1);

  await button(page, 'Back').click();
  await page.locator('.count').filter({ hasText: 'HotList' }).click();
  // Given an array, `toHaveText` wants exactly as many chips as it has entries, so a filter left
  // over from before would fail here as well.
  await expect(page.locator('app-chips button')).toHaveText(['HotList']);
});

test('coming back from a ledger far down the list, the user finds the place again, with new figures', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/vehicle');
  // Cards are loaded as the list is scrolled, so the block is repeated until there are more than
  // 20. Index 20 is the 21st card, which needs at least 21 of them.
  await expect(async () => {
    await cards(page).last().scrollIntoViewIfNeeded();
    expect(await cards(page).count()).toBeGreaterThan(20);
  }).toPass();
  const card = cards(page).nth(20);
  await card.locator('.head').click();
  await card.getByRole('button', { name: 'Transaction Details' }).click();
  await expect(page.getByRole('heading', { name: 'Transactions', exact: true })).toBeVisible();
  const data = { vehicleNumber: await page.locator('.plate').innerText(), thresholdLimit: 900, balance: 77 };
  // Steered before the way back, so that the reading done on return gets these figures. The 77 can
  // come from nowhere but this reply, which is what shows that the card was read anew.
  await user.steer({ match: 'get-low-balance', body: { success: true, data } });
  await button(page, 'Back').click();
  // Says two things at once: the card is open, as its pairs are there, and the list stands where
  // it was left, as they are in view without scrolling.
  await expect(card.locator('app-pairs')).toBeInViewport();
  await expect(card).toContainText('77 INR');
});

test('a vehicle is added once, though its document has to be sent twice', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Fails one upload; the next one goes through. The vehicle itself is accepted at the first
  // attempt.
  await user.steer({ match: '/docs/upload/', times: 1, status: 500 });
  await openAt(page, '/tabs/vehicle');
  await page.getByLabel('Add vehicle').click();
  // A document is asked for before its type is chosen, and the page has to name what is missing.
  await button(page, 'Document * Select document').click();
  await expect(page.getByText('Please select document type')).toBeVisible();

  await fillIn(page);
  await button(page, 'Confirm Details').click();
  await expect(page.getByText('The vehicle was added, but its document did not arrive.')).toBeVisible();

  await expect(page.getByText('MH12AB4471 is in your fleet, so far without its document.')).toBeVisible();
  await expect(page.getByLabel('Vehicle number'), 'what would no longer go along is closed').toHaveCount(0);
  // The same two buttons as before, but this round has just the document left to send. The counts
  // below tell the difference: one request for the vehicle, two for the upload.
  await button(page, 'Next').click();
  await button(page, 'Confirm Details').click();
  await expect(cards(page).first()).toContainText('MH12AB4471');
  // Splits the requests into the first and the rest. An empty rest rules out a second vehicle, and
  // without a first one the comparison of its body would fail.
  const [added, ...more] = await user.requests('/fleet/add-vehicle');
  expect(more).toEqual([]);
  expect(added.body).toMatchObject({ vehicleClass: '10', vehicleCommercial: 'T' });
  // What follows '/upload/' is the plate and the kind of document. The attempt that was answered
  // with 500 is in the list too, so both attempts must have gone to MH12AB4471/BACKPIC.
  expect((await user.requests('/docs/upload/')).map(({ url }) => url.split('/upload/')[1])).toEqual(
    Array(2).fill('MH12AB4471/BACKPIC'),
  );
});

test('a vehicle that is added after its page was left gets its document, and takes nobody away', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  await openAt(page, '/tabs/vehicle');
  await page.getByLabel('Add vehicle').click();
  await fillIn(page);
  // The tap is handed over, so that the request it causes is caught. From here until `release()`
  // the vehicle is on its way, and the user walks back through form and list to the home page.
  const release = await holdRequests(page, /fleet\/add-vehicle/, () => button(page, 'Confirm Details').click());
  await phone.pressBackAtLast(); // to the form
  await phone.pressBack();
  await cards(page).first().waitFor();
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/tabs/home');
  // The wait begins before the request is let go; begun afterwards, it could miss a quick reply
  // and hang.
  const stored = page.waitForResponse(/docs\/upload/);
  release();
  await stored;
  // The toast shows that the page has dealt with the end of the upload. Checked before that, the
  // address would say nothing about whether the user is taken elsewhere. Being in the document is
  // enough, it need not be visible yet.
  await page.locator('ion-toast').waitFor({ state: 'attached' });
  await expect(page).toHaveURL('/tabs/home');
  expect(await user.requests('/docs/upload/')).toHaveLength(1);
});

test('who looks at the form again while the vehicle is added finds it closed, and the way to the list', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  await openAt(page, '/tabs/vehicle/add-vehicle');
  await fillIn(page);
  const release = await holdRequests(page, /fleet\/add-vehicle/, () => button(page, 'Confirm Details').click());
  await phone.pressBackAtLast();
  release();
  // The form does not open again for a vehicle that has gone out meanwhile; 'Next' leads to the
  // list instead of sending it a second time, as the counts at the end confirm.
  await expect(page.getByText('This vehicle has been sent.')).toBeVisible();
  await button(page, 'Next').click();
  await expect(cards(page).first()).toContainText('MH12AB4471');
  for (const sent of ['/fleet/add-vehicle', '/docs/upload/']) expect(await user.requests(sent)).toHaveLength(1);
});

test('limits go out as a file and come back changed', async ({ page, signIn }, info) => {
  await signIn('fleetManager');
  await openAt(page, '/tabs/fleet-manager-vehicle');
  await cards(page).first().locator('.head').click();
  await expect(button(page, 'Suspend')).toBeVisible();
  await page.getByRole('link', { name: 'Bulk Low Balance Threshold' }).click();
  // The download is awaited before the tap takes effect, since the event is lost on whoever starts
  // to listen too late.
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Download Vehicle List').click()]);
  expect(download.suggestedFilename()).toBe('Bulk_Low_Balance_Threshold.csv');
  const text = await readFile(await download.path(), 'utf8');

  const send = page.locator('app-bulk-threshold input[type=file]');
  // Content and MIME type are those of a good file; the ending of the name alone gets it turned
  // down.
  await send.setInputFiles({ name: 'fleet.list.xlsx', mimeType: 'text/csv', buffer: Buffer.from(text) });
  await expect(page.getByText('Please upload csv')).toBeVisible();
  await expect(button(page, 'Submit')).toBeDisabled();
  // A file on disk is needed here, because it has to change after it was chosen, which a buffer
  // cannot. The capital letters check that the ending counts in either case.
  const file = info.outputPath('LIMITS.CSV');
  await writeFile(file, text);
  await send.setInputFiles(file);
  // Replaces the number at the end of each line, so that ',500' becomes ',4321'; a heading that
  // ends in no number stays. A browser refuses to read a file that changed since it was chosen,
  // and so this step both prepares the new limits and brings about the message below.
  await writeFile(file, text.replace(/,\d+$/gm, ',4321'));
  await button(page, 'Submit').click();
  await expect(page.getByText('LIMITS.CSV can no longer be read')).toBeVisible();
  await expect(button(page, 'Submit')).toBeDisabled();
  // Choosing the file again gives the browser its present state, which can be read.
  await send.setInputFiles(file);
  await button(page, 'Submit').click();
  await expect(page.getByRole('heading', { name: 'Uploaded successfully' })).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Bulk low balance threshold' })).toBeVisible();

  await button(page, 'Back').click();
  // Asks for a head that is closed, so that the tap opens the card and does not shut it.
  await cards(page).first().locator('.head[aria-expanded=false]').click();
  await expect(cards(page).first()).toContainText('4321 INR');
});

// Role, page, and a part of the address by which the page's requests are counted. `as const` keeps
// the roles as literal types instead of plain strings.
for (const [as, at, figures] of [
  ['customer', '/tabs/vehicle', 'tagStatus=ALL&page=0'],
  ['customer', '/fastag-toll-list', 'customer-virtual-account'],
  ['driver', '/driver-profile', 'get-low-balance'],
] as const) {
  test(`${at} is read again by who finds it after a long time`, async ({ page, signIn }) => {
    const user = await signIn(as);
    // Installed before the page is opened, so that the page's own dates and timers run by the
    // clock that the test controls.
    await page.clock.install();
    await openAt(page, at);
    await expect(page.locator('.plate').first()).toBeVisible();
    const read = async () => (await user.requests(figures)).length;
    // The first reading has to be in before it is counted; otherwise it could come after `before`
    // was taken and pass for the one on return.
    await expect.poll(read).toBeGreaterThan(0);
    const before = await read();
    await returnLater(page);
    await expect.poll(read).toBeGreaterThan(before);
  });
}

test('a fleet manager who comes back after a long time finds the vehicle open, and its tag', async ({
  page,
  signIn,
}) => {
  await signIn('fleetManager');
  await page.clock.install();
  await openAt(page, '/tabs/fleet-manager-vehicle');
  await cards(page).first().locator('.head').click();
  await expect(button(page, 'Suspend')).toBeVisible();
  // The list has to be answered again before the check. 'Suspend' was visible all along, and
  // looking at once would find the card as it was before the new list came in.
  await Promise.all([replyTo(page, /vehicles-list/), returnLater(page)]);
  await expect(button(page, 'Suspend')).toBeVisible();
});

/** Sets a limit for the first active vehicle; it is on its way until the function that this gives is called. */
async function saveLimit(page: Page): Promise<() => void> {
  // The page is left with its request on the way, so the caller decides what the user does
  // meanwhile and when the answer may come.
  await openAt(page, '/tabs/vehicle');
  await cards(page).filter({ hasText: 'Active' }).first().locator('.head').click();
  await button(page, 'Low Balance').click();
  await page.getByLabel('Enter balance').fill('1234');
  return holdRequests(page, /add-low-balance/, () => button(page, 'Set Limit').click());
}

test('a limit that is saved late leaves the next one open, though it is of the same vehicle', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  const release = await saveLimit(page);
  await phone.pressBackAtLast();
  await button(page, 'Low Balance').click();
  // The same vehicle, but another window and another amount: 1234 is still on its way while 4321
  // is typed.
  await page.getByLabel('Enter balance').fill('4321');
  release();
  // Waited for first, since the field is in danger just when the earlier limit is reported. It
  // must still hold 4321 then, neither closed nor emptied.
  await expect(page.getByText('Low balance limit set successfully')).toBeVisible();
  await expect(page.getByLabel('Enter balance')).toHaveValue('4321');
});

test('the phone leads back to the list from a limit that takes long, and then home', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  const release = await saveLimit(page);
  await phone.pressBack(); // too early
  await expect(page.getByLabel('Please wait')).toBeVisible();
  await phone.pressBackAtLast();
  await expect(page.getByLabel('Enter balance')).toBeHidden();
  await expect(page.getByLabel('Please wait')).toBeHidden();
  // Leaving the wait uses up that press: the user is still at the list, and it takes another one
  // to get home.
  await expect(page).toHaveURL('/tabs/vehicle');
  await phone.pressBack();
  await expect(page).toHaveURL('/tabs/home');
  release();
});
