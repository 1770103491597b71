/*
 * Checks the layout in a desktop window by measuring where parts stand, not by comparing pictures.
 * Most measurements go through centre, the horizontal middle of a part. Values that settle only
 * after the page has moved are polled, while a place that must not change is taken once before the
 * click and once after the dialog has the focus.
 */
import type { Locator } from '@playwright/test';
import { expect, failRequests, openAt, test } from './fixtures.ts';

// The middle of this window is at 640, the number that the tests below expect of centred parts.
test.use({ viewport: { width: 1280, height: 800 }, hasTouch: false });

/**
 * A part that starts at 440 and is 400 wide gives 640. Rounding hides fractions of a pixel, and
 * the part must be on the page, since a hidden one has no box.
 */
const centre = async (part: Locator): Promise<number> => {
  const box = (await part.boundingBox())!;
  return Math.round(box.x + box.width / 2);
};

test('the way back is at one place, whatever a screen shows', async ({ page, signIn }) => {
  await signIn('customer');
  // A set keeps equal numbers once, so four screens with the button at one place leave a single
  // entry.
  const places = new Set<number>();
  for (const at of ['/tabs/wallet', '/tabs/vehicle/add-vehicle', '/tabs/wallet/recharge', '/tabs/fleet-management']) {
    await openAt(page, at);
    places.add(await centre(page.getByRole('button', { name: 'Back', exact: true })));
  }
  expect([...places]).toHaveLength(1);
});

for (const [at, band] of [
  ['/trip-management/new-trip', 'ion-progress-bar'],
  ['/tabs/potential-dispute', 'ion-segment-button'],
  ['/tabs/prepaid-cards-owner/wallet', 'ion-segment-button'],
]) {
  test(`what stands over the column at ${at} is as wide as the column`, async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, at);
    // Takes the left edge of the first part and the right edge of the last. Three buttons of 130
    // side by side from 440 give 440 and 830, and a single bar is both first and last.
    const edges = async (parts: Locator) => {
      const [first, last] = [await parts.first().boundingBox(), await parts.last().boundingBox()];
      return [first!.x, last!.x + last!.width].map(Math.round);
    };
    await expect.poll(() => edges(page.locator(band))).toEqual(await edges(page.locator('.page')));
  });
}

test('an account that is refused is told in the middle, and stands beside its transactions once it is there', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await failRequests(page);
  await openAt(page, '/tabs/prepaid-cards-owner/groups');
  const refused = page.getByRole('heading', { name: 'The expense account could not be loaded' });
  // The heading alone has to be in the middle, as no transactions stand beside it yet.
  await expect.poll(() => centre(refused)).toBe(640);

  // The failing routes must go before the second try, or that would be refused as well.
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Try again' }).click();
  const transactions = page.getByRole('heading', { name: 'Recent transactions' });
  await expect(transactions).toBeVisible();
  const balance = page.getByText('FASTag expense account balance');
  // A positive difference means that the balance stands to the right of the transactions.
  await expect.poll(async () => (await centre(balance)) - (await centre(transactions))).toBeGreaterThan(0);
});

for (const [as, at] of [
  ['salesAgent', '/customer-info'],
  ['customer', '/tabs/fleet-management/user'],
] as const) {
  test(`the list at ${at} stands in the middle, and makes room for its tray`, async ({ page, signIn }) => {
    await signIn(as);
    await openAt(page, at);
    const list = page.locator('app-list-frame');
    await expect(page.getByRole('searchbox')).toBeVisible();
    await expect.poll(() => centre(list)).toBe(640);

    await page.getByRole('button', { name: 'Filter' }).click();
    const tray = page.getByRole('dialog', { name: /^Filter/ });
    // The space between the right edge of the list and the left edge of the tray: a list from 300
    // to 700 and a tray from 720 give 20. Zero or less would mean that they touch or overlap.
    const gap = async () => {
      const [rows, form] = [await list.boundingBox(), await tray.boundingBox()];
      return form!.x - (rows!.x + rows!.width);
    };
    await expect.poll(gap).toBeGreaterThan(0);
    await tray.getByRole('button', { name: 'Close' }).click();
    await expect.poll(() => centre(list)).toBe(640);
  });
}

test('disputes stay where they are while the days of their report are chosen', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/potential-dispute');
  await page.getByRole('button', { name: 'Dispute Status' }).click();
  const opener = page.getByRole('button', { name: 'Download' }).first();
  // Measured before the click. The wait for the focus then makes sure that the dialog is open when
  // the button is measured again.
  const before = await centre(opener);
  await opener.click();
  await expect(page.getByRole('dialog', { name: 'Download Report' })).toBeFocused();
  expect(await centre(opener)).toBe(before);
});

test('without transactions there is nothing beside the button that adds money', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // The empty list has to be set before the page opens and asks for it.
  await user.steer({ match: 'wallet-statement-report', body: { errorCode: '0000', respData: [] } });
  await openAt(page, '/tabs/wallet');
  const panel = await centre(page.locator('.wallet'));
  await expect.poll(() => centre(page.getByRole('button', { name: 'Add Money' }))).toBe(panel);
});

test('what a click opens in the side column of a low window is in sight, and the row stays in its place', async ({
  page,
  signIn,
}) => {
  await page.setViewportSize({ width: 1366, height: 650 });
  await signIn('customer');
  for (const at of ['/tabs/prepaid-cards-owner/wallet', '/tabs/prepaid-cards-owner/cards']) {
    await openAt(page, at);
    // On the screen of cards, transactions appear only after a card is chosen.
    if (at.endsWith('cards')) await page.locator('button[appCardRow]').first().click();
    const row = page.locator('button[appTransactionRow]').first();
    await expect(row).toBeVisible();
    const place = await row.boundingBox();
    await row.click();
    const details = page.getByRole('dialog', { name: 'Transaction details' });
    await expect(details).toBeFocused();
    // The ratio leaves a hundredth for fractions of a pixel at the edges.
    await expect(details).toBeInViewport({ ratio: 0.99 });
    // The whole box is compared, so neither scrolling nor a change of width passes.
    expect(await row.boundingBox()).toEqual(place);
  }
});
