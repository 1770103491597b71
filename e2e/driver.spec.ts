/*
 * Covers the page of a driver: the vehicle, its ledger with filter and export, and the wallet
 * balance. These parts come from separate requests, so the tests fail, hold or steer them one by
 * one and check that each part is shown or reported on its own. The ledger is read through its
 * rows and their dates, which serve as the measure for the filter and for the exported file.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, failRequests, holdRequests, openAt, replyTo, test } from './fixtures.ts';

const rows = (page: Page) => page.locator('[appTransactionRow]');
/**
 * Reads what is there at this moment without waiting, so a caller first waits for a row or polls.
 */
const dates = (page: Page) => rows(page).locator('.date').allTextContents();

/** As the field for a date and a time takes it, on the clock of India. */
const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000 + 5.5 * 3_600_000).toISOString().slice(0, 16);

async function exported(page: Page): Promise<string[]> {
  // Left without await until the click is done. Waiting here would block the click that starts the
  // download, and listening after it could miss the event.
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  const file = await download;
  expect(file.suggestedFilename()).toBe('vehicle_threshold_report.csv');
  // Without the trim, a line break at the end of the file would count as one more, empty line.
  return (await readFile(await file.path(), 'utf8')).trimEnd().split('\n');
}

test('a driver filters the ledger and exports what it shows', async ({ page, signIn }) => {
  await signIn('driver');
  await page.goto('/');
  await expect(page).toHaveURL('/driver-profile');
  await expect(rows(page).first()).toBeVisible();
  const all = await dates(page);

  await page.getByRole('button', { name: 'Filter' }).click();
  await expect(page.getByLabel('To')).toBeDisabled();
  // The start lies 5 days back and the end 30, so the range runs backwards and must be refused.
  // The same two values are then swapped to give a valid one.
  await page.getByLabel('From').fill(daysAgo(5));
  await page.getByLabel('To').fill(daysAgo(30));
  await expect(page.getByText('End Date should be greater than Start Date.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Apply' })).toBeDisabled();
  await page.getByLabel('From').fill(daysAgo(30));
  await page.getByLabel('To').fill(daysAgo(5));
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect.poll(async () => (await dates(page)).length).toBeLessThan(all.length);
  // An empty list would also be shorter than the full one, so at least one row has to remain.
  await expect(rows(page).first()).toBeVisible();
  const some = await dates(page);

  // What is being chosen but not applied is no part of the file.
  await page.getByRole('button', { name: 'Filter', exact: true }).click();
  await page.getByLabel('From').fill(daysAgo(6));
  const [head, ...lines] = await exported(page);
  expect(head).toContain('Date,Transaction Type,Transaction Amount');
  // Both sides are sorted, so the order of the lines in the file does not matter, only that they
  // carry the same dates as the filtered rows.
  expect(lines.map((line) => line.split(',')[0]).sort()).toEqual(some.toSorted());

  await page.getByRole('button', { name: 'Remove filter' }).click();
  await expect.poll(() => dates(page)).toEqual(all);
  // One line more than there are rows, for the head.
  expect(await exported(page)).toHaveLength(all.length + 1);
});

test('a driver without a vehicle reads why, and sees the vehicle once there is one', async ({ page, signIn }) => {
  const user = await signIn('driver');
  const reasons = ['No vehicle is assigned to you yet.', 'Your vehicle is in the workshop.'];
  const replies = [{ data: { message: reasons[0] } }, { data: null, message: reasons[1] }];
  // Each reply serves one request, once with the reason inside data and once beside it. Coming
  // back from the profile makes the page ask again, so the second visit meets the second reason,
  // and the third gets the real vehicle.
  for (const reply of replies)
    await user.steer({ match: 'get-vehicle-number', times: 1, body: { success: false, ...reply } });
  await openAt(page, '/driver-profile');
  for (const name of reasons) {
    await expect(page.getByRole('heading', { name })).toBeVisible();
    await expect(page.getByText('Transactions')).toBeHidden();
    await page.getByRole('link', { name: 'Good' }).click();
    await expect(page).toHaveURL('/profile');
    await page.getByRole('button', { name: 'Back' }).click();
  }
  await expect(rows(page).first()).toBeVisible();
});

test('a driver sees the vehicle, and not that there is none, while nobody says whether the balance may be shown', async ({
  page,
  signIn,
}) => {
  await signIn('driver');
  // The release function is not kept, so this request stays unanswered to the end of the test.
  await holdRequests(page, /show-wallet-balance/);
  await openAt(page, '/driver-profile');
  const none = page.getByText('No vehicle is assigned');
  // Waits for whichever of the two shows up first. The count below does not wait, so it catches
  // the wrong message even if rows would replace it a moment later.
  await expect(rows(page).or(none).first()).toBeVisible();
  expect(await none.count()).toBe(0);
});

test('a driver sees the wallet balance, however late the vehicle comes', async ({ page, signIn }) => {
  await page.clock.install();
  await signIn('driver');
  const balance = await holdRequests(page, /show-wallet-balance/);
  const vehicle = await holdRequests(page, /get-vehicle-number/);
  await openAt(page, '/driver-profile');
  await expect(page.getByRole('link', { name: 'Good' })).toBeVisible();
  await page.clock.fastForward(4000);
  // The wait for the reply is set up before the request is let go. The vehicle follows only once
  // the balance has been read, which fixes the order the test is about.
  const read = replyTo(page, /show-wallet-balance/);
  balance();
  await read;
  vehicle();
  await expect(rows(page).first()).toBeVisible();
  await expect(page.getByText('Your corporate available wallet balance is')).toBeVisible();
});

test('a vehicle without a tag still shows its ledger', async ({ page, signIn }) => {
  const user = await signIn('driver');
  await user.steer({ match: 'vehicles/tag', body: { status: true, data: null } });
  await openAt(page, '/driver-profile');
  await expect(rows(page).first()).toBeVisible();
  // Exact matching keeps out longer texts that merely contain these two letters.
  await expect(page.getByText('NA', { exact: true })).toHaveCount(2);
});

test('a driver whose requests fail can ask again', async ({ page, signIn }) => {
  await signIn('driver');
  await failRequests(page);
  await openAt(page, '/driver-profile');
  await expect(page.getByText('Your vehicle could not be loaded')).toBeVisible();

  await page.unrouteAll();
  // The vehicle now loads while the balance and the ledger still fail, so each of them has to
  // report its own problem beside a visible vehicle.
  await failRequests(page, 'fleet/wallet-balance');
  await failRequests(page, 'reports/run');
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('The transactions could not be loaded')).toBeVisible();
  await expect(page.getByText('Threshold Limit')).toBeVisible();
  await expect(page.getByText('Your wallet balance could not be read.')).toBeVisible();

  await page.unrouteAll();
  await page.locator('app-list-frame').getByRole('button', { name: 'Try again' }).click();
  await expect(rows(page).first()).toBeVisible();
});

test('a driver is told when nobody could say whether the vehicle is still the same', async ({ page, signIn }) => {
  const user = await signIn('driver');
  await user.steer({ match: 'vehicles/tag', times: 1, status: 500 });
  await openAt(page, '/driver-profile');
  const problem = page.getByText('Some of these details could not be read.');
  await expect(problem).toBeVisible();
  // The first load knew the vehicle but not its tag. On this second one even the vehicle is not
  // confirmed, yet its number stays on screen with the notice, until a third load succeeds in
  // full.
  await user.steer({ match: 'get-vehicle-number', times: 1, status: 500 });
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText(/^VC\d+ - /)).toBeVisible();
  await expect(problem).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(problem).toBeHidden();
});

test('a ledger opened without its vehicle leads to the vehicles', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/vehicle/transaction-details');
  await expect(page).toHaveURL('/tabs/vehicle');
});
