/*
 * Browser tests of toll tags and fines: limits, automatic recharge, its switch, and the PDF of a
 * fine. Several hold back a request with holdRequests, go on to another vehicle or screen, and
 * only then release it, so that a late answer meets a state it was not asked for. The user that
 * signIn gives serves both to steer replies beforehand and to read afterwards what was sent.
 * Plates and numbers are read from the screen first and looked for again later.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, replyTo, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

/**
 * The name must match in full, since "View" would otherwise also find "View Challan".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Looked up anew at each use, so it also fits a list that has been opened again.
 */
const cards = (page: Page) => page.locator('app-vehicle-card');

test("limits of one vehicle that come late are not saved as another's", async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/fastag-toll-list');
  const [first, second] = [cards(page).nth(0), cards(page).nth(1)];
  const [late, plate] = [await first.locator('.plate').innerText(), await second.locator('.plate').innerText()];
  // The plate is part of the pattern, so only the first vehicle's limits are held and the second's
  // come through.
  const limits = new RegExp(`threshold-data.vehicleId=OB${late}`);
  const release = await holdRequests(page, limits);
  const read = replyTo(page, limits);

  await first.locator('.head').click();
  await first.getByRole('button', { name: 'Update Threshold' }).click();
  await expect(page.getByText('Define threshold limit of your vehicle')).toContainText(late);
  await button(page, 'Close').click();
  await second.locator('.head').click();
  await second.getByRole('button', { name: 'Update Threshold' }).click();
  // Both values are typed before the release, so the late limits of the first vehicle have
  // something to overwrite.
  await page.getByLabel('Minimum Threshold').fill('1000');
  await page.getByLabel('Maximum Threshold').fill('7000.50');
  release();
  // Saving before the late reply has arrived would pass without testing anything.
  await read;
  // The card has a button of the same name, hence the search within the form.
  await page.locator('app-recharge-limits').getByRole('button', { name: 'Update Threshold' }).click();

  await expect(page.getByText('Threshold set successfully')).toBeVisible();
  const [saved, ...more] = await user.requests('setup-threshold');
  // Exactly one save may have been sent, and none for the first vehicle.
  expect(more).toEqual([]);
  expect(saved.body).toMatchObject({ vehicleId: `OB${plate}`, minThreshold: 1000, maxThreshold: 7000.5 });
});

test('limits that are saved only after the user has turned back show in the form that he opened since', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/fastag-toll-list');
  const first = cards(page).first();
  // Taps only the button. The head is tapped once, before the first call, and the second call
  // counts on the card still being unfolded.
  const open = () => first.getByRole('button', { name: 'Update Threshold' }).click();
  const [least, most] = [page.getByLabel('Minimum Threshold'), page.getByLabel('Maximum Threshold')];
  await first.locator('.head').click();
  await open();
  await least.fill('1111');
  await most.fill('9999');
  const save = page.locator('app-recharge-limits').getByRole('button', { name: 'Update Threshold' });
  // The click is passed along, so that the save is already on its way, and held, when the user
  // turns back.
  const release = await holdRequests(page, /setup-threshold/, () => save.click());
  await phone.pressBackAtLast();
  await open();
  // The form fills itself when it opens. Typing before that could be overwritten by the values
  // that are still being read.
  await expect(most).not.toHaveValue('');
  await most.fill('8888');
  release();
  // The second form was never given 1111, so it can only come from the first save. The other field
  // was typed in since and must not fall back to 9999.
  await expect(least).toHaveValue('1111');
  await expect(most, 'what was typed stays').toHaveValue('8888');
});

test('a tag is set up to recharge itself: its bank first, then its limits', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/fastag-toll-list');
  await expect(page.getByText('Total 27 vehicles are configured for auto recharge')).toBeVisible();
  await page.getByRole('link', { name: 'Start Configuration' }).click();
  const listed = page.locator('app-fastag-auto-rechage-list app-vehicle-card');
  // Read now, because this card is expected to leave the list.
  const plate = await listed.first().locator('.plate').innerText();
  await listed.first().getByRole('button').click();
  await page.getByRole('button', { name: 'Fastag account' }).click();
  await page.locator('app-picker').getByText('Deccan Payments Bank').click();
  await button(page, 'Select Fastag').click();
  await expect(page.getByText('The minimum recharge amount for Deccan Payments Bank should be ₹1000')).toBeVisible();
  await page.getByLabel('Minimum Threshold').fill('500');
  // 1499 − 500 is 999, one short of the difference asked for, while 1500 further on meets it
  // exactly.
  await page.getByLabel('Maximum Threshold').fill('1499');
  await button(page, 'Setup Threshold').click();
  await expect(page.getByText('Difference between max and min threshold should be ₹1000')).toBeVisible();
  await page.getByLabel('Maximum Threshold').fill('1500');
  // The answer is lost, and the list tells that the change arrived.
  await user.steer({ match: 'setup-threshold', lost: true });
  await button(page, 'Setup Threshold').click();
  await expect(page.getByRole('alertdialog')).toContainText('it is not known whether this was done');
  await button(page, 'OK').click();
  await expect(listed.filter({ hasText: plate })).toHaveCount(0);

  await button(page, 'Back').click();
  await expect(page.getByText('Total 28 vehicles are configured for auto recharge')).toBeVisible();
  // The first request already carries 1500, which shows that the refused 1499 was never sent. The
  // limits go out as numbers, and the minimum recharge is the one named for the chosen bank.
  expect((await user.requests('setup-threshold'))[0].body).toEqual({
    vehicleId: `OB${plate}`,
    minThreshold: 500,
    maxThreshold: 1500,
    minimumRechargeAmount: 1000,
    masterVehicleFlag: true,
    billerIinNumber: '608103',
  });
});

test('a switch that comes through after the user has left shows in the list that was opened since', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await page.goto('/');
  const open = () => button(page, 'Toll Transactions').click();
  await open();
  const first = cards(page).first();
  await first.locator('.head').click();
  await button(page, 'Disable Autorecharge').click();
  const release = await holdRequests(page, /update-vehicle-status/, () => button(page, 'Yes').click());
  await phone.pressBackAtLast();
  await expect(page).toHaveURL('/tabs/home');
  await open();
  // Has to be seen before the release. Otherwise SUSPENDED might simply have been read with the
  // new list, and not have reached a list that was already open.
  await expect(first).toContainText('ACTIVE');
  release();
  await expect(first).toContainText('SUSPENDED');
});

test('a fine is found, read and saved as a PDF', async ({ page, signIn }) => {
  await signIn('fleetManager');
  await openAt(page, '/ulip-challan-vehicle-list');
  const plate = await cards(page).first().locator('.plate').innerText();
  // Eight characters are only the beginning of a plate and may fit several vehicles, so the card
  // is picked by the whole plate afterwards.
  await page.getByLabel('Search by Vehicle Number').fill(plate.slice(0, 8));
  await button(page, 'Search').click();
  await expect(button(page, `Remove filter ${plate.slice(0, 8)}`)).toBeVisible();
  await cards(page).filter({ hasText: plate }).locator('.head').click();
  await button(page, 'View Challan').click();
  const screen = page.locator('app-ulip-challan-list');
  await screen.locator('ion-segment-button', { hasText: 'Disposed' }).click();
  // Waiting for all three also makes sure that the chosen segment is shown before the first one is
  // opened.
  await expect(button(page, 'View')).toHaveCount(3);
  await button(page, 'View').first().click();
  // The number comes from the list behind the dialog, so that dialog and PDF are both held against
  // what the list says.
  const number = (await screen.locator('app-list-frame h2').first().textContent())!;
  await expect(page.getByRole('dialog', { name: 'Challan Details' })).toContainText(number);
  await button(page, 'Close').click();

  // The wait starts together with the click, since the download may begin before the click has
  // returned.
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Download').first().click()]);
  expect(download.suggestedFilename()).toBe('eChallan.pdf');
  // Latin-1 turns each byte into one character, so a binary file can be searched as text. The
  // number and plate are found only while the PDF keeps its text uncompressed.
  const file = await readFile(await download.path(), 'latin1');
  expect(file).toMatch(/^%PDF-/);
  expect(file).toContain(`challan_no: ${number}`);
  expect(file).toContain(`vehicle_no: ${plate}`);
});

test('of a vehicle that the register says nothing about, no fine is known, and no praise is due', async ({
  page,
  signIn,
}) => {
  const user = await signIn('fleetManager');
  await user.steer({ match: 'get-challan', body: { success: true, data: null } });
  await openAt(page, '/ulip-challan-vehicle-list');
  await cards(page).first().locator('.head').click();
  await button(page, 'View Challan').click();
  await expect(page.getByText('The challans could not be looked up')).toBeVisible();
  // A count of zero also holds on a screen that is still empty, so this check is worth something
  // only after the message above has appeared.
  await expect(page.getByText('Hurray!')).toHaveCount(0);
});
