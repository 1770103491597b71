/*
 * Drives the list of other-bank vehicles as a signed-in customer: adding a vehicle, its documents,
 * and the search by number. Each test signs in before it opens the list; those that look at or
 * change the server's side keep the user that signIn returns, for its requests and steer. The
 * helpers pick and choose work the controls that recur, upload slots and modal pickers. Where a
 * request is held back with holdRequests, the test goes on in the client meanwhile, so the order
 * of its steps is the very thing under test.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

/**
 * The path is relative, so the tests must run from the project's root. The uploads here all send
 * these bytes and differ only by name.
 */
const picture = readFileSync('public/assets/img/avatar/no-symbol.png');

/** Chooses a file for the document with this label. */
async function pick(screen: Locator, label: string, name: string): Promise<void> {
  const slot = screen.locator('app-upload-slot', { hasText: label });
  // Returns once the input has the file, not once it is saved, so callers wait for the name or
  // hold the request.
  await slot.locator('input[type=file]').setInputFiles({ name, mimeType: 'image/png', buffer: picture });
}

async function choose(page: Page, field: RegExp, option: RegExp): Promise<void> {
  await page.getByRole('button', { name: field }).click();
  // Looked for inside the modal alone, so that a button of the page beneath with a like name is
  // not taken.
  await page.locator('ion-modal').getByRole('button', { name: option }).click();
}

test('a vehicle of another bank is added with its pictures, and stands in the list', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/fastag-vehicle-list');
  const another = await page.locator('app-vehicle-card .plate').first().innerText();
  // The list is filtered to a different plate before the form opens, so the new vehicle can stand
  // in it at the end only if that filter no longer applies.
  await page.getByLabel('Search by Vehicle Number').fill(another);
  await page.getByRole('button', { name: 'Search' }).click();
  await expect(page.getByRole('button', { name: `Remove filter ${another}` })).toBeVisible();
  await page.getByRole('link', { name: 'Add vehicle' }).click();
  const form = page.locator('app-non-viva-add-vehicle');
  await choose(page, /Select Type/, /Vehicle number/);
  await form.getByLabel('Vehicle number').fill('MH12AB4471');
  await choose(page, /Vehicle class/, /Truck 2/);
  // Both show the same short name; each keeps its own id.
  await pick(form, 'Vehicle Front Picture', 'IMG_20240315_101112.png');
  await pick(form, 'Vehicle Side Picture', 'IMG_20240315_104455.png');
  // Fifteen characters and the ending are shown: IMG_20240315_101112.png and
  // IMG_20240315_104455.png both become IMG_20240315_10.png.
  await expect(form.getByText('IMG_20240315_10.png')).toHaveCount(2);
  // With equal names only the slot tells the files apart; the side picture must survive this.
  await form.locator('app-upload-slot', { hasText: 'Front' }).getByRole('button', { name: 'Delete' }).click();
  await form.getByRole('button', { name: 'Next' }).click();
  await form.getByRole('button', { name: 'Confirm Details' }).click();

  await expect(page).toHaveURL('/fastag-vehicle-list');
  await expect(page.locator('app-non-viva-vehicle-list')).toContainText('MH12AB4471');
  // The array has one entry, so a second request would fail the test too. The side picture goes
  // out as vehicleBackDocId, the deleted front one as null.
  expect((await user.requests('fleet/add-vehicle')).map(({ body }) => body)).toEqual([
    expect.objectContaining({
      vehicleNumber: 'MH12AB4471',
      vehicleClass: '10',
      rcDocId: null,
      vehicleFrontDocId: null,
      vehicleBackDocId: expect.any(String),
      vehicleOtherDocId: null,
    }),
  ]);
});

test("a vehicle's documents are added, seen and deleted one by one", async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/fastag-vehicle-list');
  const screen = page.locator('app-non-viva-vehicle-list');
  await screen.locator('.plate').nth(1).click();
  await screen.getByRole('button', { name: 'Vehicle Docs' }).click();
  await pick(screen, 'Vehicle Front Picture', 'front.png');
  await expect(screen.getByText('front.png')).toBeVisible();
  // Set only after front.png is visible: it refuses one save, which must be that of the side
  // picture. The second try then goes through.
  await user.steer({ match: 'save-vehicle-documents', status: 400, times: 1 });
  await pick(screen, 'Vehicle Side Picture', 'side.png');
  await expect(screen.getByText('The service is not available right now')).toBeVisible();
  await expect(screen.getByText('side.png')).toBeHidden();
  await pick(screen, 'Vehicle Side Picture', 'side.png');
  await expect(screen.getByText('side.png')).toBeVisible();
  await expect(screen.getByText('front.png'), 'the other one stays').toBeVisible();

  const front = screen.locator('app-upload-slot', { hasText: 'Front' });
  await front.getByRole('button', { name: 'Delete' }).click();
  await expect(front).toContainText('Select document');
  await screen.getByRole('button', { name: 'View' }).click();
  await expect(screen.getByRole('img', { name: 'side.png' })).toBeVisible();
  // Waited for before the click, as the popup could open before a later wait begins.
  const opened = page.waitForEvent('popup');
  await screen.getByRole('button', { name: 'Download' }).click();
  expect(await (await opened).evaluate(() => window.opener), 'it cannot reach the client').toBeNull();
});

test('who goes back during a slow save loses no document, and another vehicle gets none', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Comes before openAt, since the clock and the native side must be in place when the client
  // loads.
  const phone = await asPhone(page, 'android');
  await openAt(page, '/fastag-vehicle-list');
  const screen = page.locator('app-non-viva-vehicle-list');
  const open = async (at: number) => {
    const card = screen.locator('app-vehicle-card').nth(at);
    // isVisible answers at once, without waiting. A card may still be unfolded from an earlier
    // visit, and then its plate is left alone.
    if (!(await card.getByRole('button', { name: 'Vehicle Docs' }).isVisible())) await card.locator('.plate').click();
    await card.getByRole('button', { name: 'Vehicle Docs' }).click();
  };
  const save = /save-vehicle-documents/;
  await open(0);
  const answer = await holdRequests(page, save, () => pick(screen, 'Vehicle Front Picture', 'front.png'));
  // Winds the clock on by ten seconds and waits for "Go back", since the loader of the held save
  // ignores the button until then.
  await phone.pressBackAtLast();
  await open(1);
  // The second vehicle's slots must be there before the answer comes, or a file that lands in the
  // wrong place would go unnoticed.
  await expect(screen.locator('app-upload-slot').first()).toBeVisible();
  answer();
  await page.unroute(save);
  // toBeHidden passes at once while nothing has arrived, so the save is waited for first.
  await expect.poll(async () => (await user.requests(save)).length).toBe(1);
  await expect(screen.getByText('front.png')).toBeHidden();

  await phone.pressBack();
  await open(0);
  await expect(screen.getByText('front.png')).toBeVisible();
  const second = await holdRequests(page, save, () => pick(screen, 'Vehicle Side Picture', 'side.png'));
  await phone.pressBackAtLast();
  // Takes the hold off new saves while side.png still waits; otherwise the save of rc.png would be
  // held too.
  await page.unroute(save);
  await open(0);
  await expect(screen.getByText('front.png')).toBeVisible(); // a field from before it was read again would lose the file
  await pick(screen, 'Registration Certificate', 'rc.png'); // the other one has no answer yet
  await expect(screen.getByText('rc.png')).toBeVisible();
  second();
  for (const name of ['front.png', 'side.png']) await expect(screen.getByText(name)).toBeVisible();
});

test("a vehicle's documents open again, though the answer to the first time is not there yet", async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/fastag-vehicle-list');
  await page.locator('app-vehicle-card .head').first().click();
  const open = page.getByRole('button', { name: 'Vehicle Docs' });
  const answer = await holdRequests(page, /get-vehicle-documents/, () => open.click());
  await page.getByRole('button', { name: 'Close' }).click();
  await open.click();
  // The dialog itself must appear while the first answer is still held; its content is expected
  // only after the release.
  await expect(page.getByRole('dialog', { name: 'Documents' })).toBeVisible();
  answer();
  await expect(page.getByText('Registration Certificate')).toBeVisible();
});

test('a document without an address is not available, and an entry without a name is none', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/fastag-vehicle-list');
  const vehicleRcDoc = { docId: 7, docUrl: null, orginalName: 'rc.pdf' };
  const vehicleFrontDoc = { docId: null, docUrl: null, orginalName: null };
  const data = { vehicleId: 1, vehicleRcDoc, vehicleFrontDoc };
  await user.steer({ match: 'get-vehicle-documents', body: { success: true, data } });
  await page.locator('app-vehicle-card .head').first().click();
  await page.getByRole('button', { name: 'Vehicle Docs' }).click();
  // Only the entry with a name counts: vehicleRcDoc gives one Delete button, vehicleFrontDoc with
  // its nulls gives none.
  await expect(page.getByRole('button', { name: 'Delete' })).toHaveCount(1);
  await page.getByRole('button', { name: 'View' }).click();
  await expect(page.getByText('This document is not available.')).toBeVisible();
  await expect(page.getByText('rc.pdf')).toBeVisible();
});

test('a search for an other-bank vehicle asks for four characters, and can be taken back', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/fastag-vehicle-list');
  const screen = page.locator('app-non-viva-vehicle-list');
  const box = screen.getByRole('searchbox');
  // Three characters are one too few and bring the hint; ZZ99 has four and becomes a filter, even
  // though it finds nothing.
  await box.fill('MH0');
  await box.press('Enter');
  await expect(screen.getByText('Enter first 4 characters of vehicle number, Eg: MH02.')).toBeVisible();
  await box.fill('ZZ99');
  await box.press('Enter');
  await expect(screen.getByRole('button', { name: 'Remove filter ZZ99' })).toBeVisible();
  // The longer name picks the button that carries the empty list's text, not the one named after
  // ZZ99.
  await screen.getByRole('button', { name: 'Remove filter No record found' }).click();
  await expect(screen.locator('.plate').first()).toBeVisible();
  await expect(box).toHaveValue('');
});
