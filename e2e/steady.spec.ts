/*
 * Browser tests that the screen keeps still while replies come in late, and that a reply without
 * data ends the waiting. The first group delays the replies and adds up the layout shifts, which
 * watchMoves collects in window.moves inside the page. The second holds back one slow request and
 * compares the place of a target before and after its release. In both, the watching or holding
 * has to be set up before openAt, or the first replies would slip by.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, type Persona, replyTo, test } from './fixtures.ts';

/** How much of the screen moved by itself, and what it was. */
function watchMoves(): void {
  const moves: { by: number; what: string }[] = [];
  Object.assign(window, { moves });
  // The function runs in the page and can share nothing with the test but what it puts on window.
  // With buffered, shifts from before the observer started are reported too, and a node that has
  // since been removed leaves its text out.
  new PerformanceObserver((list) => {
    for (const { value, sources } of list.getEntries() as (PerformanceEntry & {
      value: number;
      sources: { node?: Element }[];
    })[])
      moves.push({ by: value, what: sources.map(({ node }) => node?.textContent?.trim().slice(0, 40)).join(', ') });
  }).observe({ type: 'layout-shift', buffered: true });
}

interface Screen {
  as: Persona;
  at: string;
  /** What is there at last. */
  shows: string;
  /**
   * Runs after openAt, for a screen that shows its text only after a further tap.
   */
  step?: (page: Page) => Promise<void>;
}

const screens: Screen[] = [
  { as: 'customer', at: '/tabs/home', shows: 'Dispute' },
  { as: 'fleetManager', at: '/tabs/home', shows: 'Helpdesk' },
  { as: 'channelPartner', at: '/tabs/home', shows: 'Sales Representatives' },
  { as: 'driver', at: '/driver-profile', shows: 'Active' },
  {
    as: 'customer',
    at: '/tabs/potential-dispute',
    shows: 'Dispute Amount',
    step: (page) => page.locator('ion-segment-button', { hasText: 'Potential Dispute' }).click(),
  },
];

for (const { as, at, shows, step } of screens) {
  test(`nothing jumps while replies come in at ${at} as ${as}`, async ({ page, signIn }) => {
    await page.setViewportSize({ width: 360, height: 780 });
    await page.addInitScript(watchMoves);
    await signIn(as);
    let asked = 0;
    let open = 0;
    await page.route(/talesoapp|talesoauth|fleetapi/, async (route) => {
      open++;
      // The waits go from 150 ms for the first request up to 1050 ms for the seventh, and the
      // eighth starts again at 150. The time of the fetch itself comes on top.
      const wait = 150 * (1 + (asked++ % 7));
      const response = await route.fetch();
      await new Promise((done) => setTimeout(done, wait)); // each in a picture of its own
      await route.fulfill({ response });
      open--;
    });
    await openAt(page, at);
    await step?.(page);
    await expect(page.getByText(shows, { exact: true }).first()).toBeVisible();
    // The count falls only after a reply has been handed over, so zero means that none is on its
    // way.
    await expect.poll(() => open).toBe(0);
    const moves = await page.evaluate(async () => {
      // Three frames give the last reply time to be drawn, and its shift time to be reported,
      // before the list is read.
      for (let picture = 0; picture < 3; picture++) await new Promise(requestAnimationFrame);
      return (window as unknown as { moves: { by: number; what: string }[] }).moves;
    });
    const sum = moves.reduce((all, { by }) => all + by, 0);
    // A shift scores the share of the screen touched times the share of the way moved. Half the
    // screen going down by 39 of 780 pixels gives 0.55 × 0.05 = 0.0275, which fails already.
    expect(sum, JSON.stringify(moves)).toBeLessThan(0.01);
  });
}

/** What can be used already, below something that is still being read. */
const below: { as: Persona; at: string; slow: RegExp; shows: string; fills?: string }[] = [
  { as: 'customer', at: '/tabs/home', slow: /vehicles\/summary/, shows: 'h2 > button:text("Helpdesk")' },
  {
    as: 'customer',
    at: '/tabs/prepaid-cards-owner/cards',
    slow: /cardListFlag=CORPORATE_CUSTOMER/,
    shows: 'button[appCardRow]',
  },
  { as: 'driver', at: '/driver-profile', slow: /show-wallet-balance/, shows: '.plate' },
  {
    as: 'busyCustomer',
    at: '/tabs/ticket/dispute-list',
    slow: /tickets\/topics/,
    shows: 'app-record-card:nth-child(5)',
    fills: 'app-record-card:nth-child(5) strong',
  },
];

for (const { as, at, slow, shows, fills } of below) {
  test(`what can be used at ${at} as ${as} waits no longer than three seconds, and then stays in its place`, async ({
    page,
    signIn,
  }) => {
    await page.setViewportSize({ width: 320, height: 780 });
    await signIn(as);
    const release = await holdRequests(page, slow);
    await openAt(page, at);
    const target = page.locator(shows).first();
    await expect(target).toBeVisible();
    await target.scrollIntoViewIfNeeded(); // out of sight it may move
    const place = await target.boundingBox();
    // Waiting for the reply begins before the release, or a quick one could be missed.
    const read = replyTo(page, slow);
    release();
    await read;
    // A reply that has arrived may not be drawn yet. Where the late text lands in the target
    // itself, comparing before it is there would prove nothing.
    if (fills) await expect(page.locator(fills)).not.toBeEmpty();
    // The boxes must be equal in place and size, so even a move by one pixel fails.
    expect(await target.boundingBox()).toEqual(place);
  });
}

test('late vehicle counts take all the place that they need where nobody sees what they move', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  const data = Array.from({ length: 13 }, (_, at) => ({ status: `Status ${at}`, count: 1 }));
  await user.steer({ match: 'vehicles/summary', body: { status: true, data } });
  const release = await holdRequests(page, /vehicles\/summary/);
  await openAt(page, '/tabs/home');
  const helpdesk = page.getByRole('heading', { name: 'Helpdesk' });
  // The heading must be seen while the counts are still held, otherwise they would not be late.
  await expect(helpdesk).toBeVisible();
  release();
  const last = page.getByRole('button', { name: 'Status 12' });
  await expect(last).toBeVisible();
  const [above, below] = [await last.boundingBox(), await helpdesk.boundingBox()];
  // The lower edge of the last count has to lie above the heading, so the thirteen buttons neither
  // overlap it nor are cut short. Both were awaited as visible, so neither box is null.
  expect(above!.y + above!.height).toBeLessThan(below!.y);
});

for (const [at, says] of [
  ['/tabs/prepaid-cards-owner/wallet', 'Your balance could not be read.'],
  ...['view-details', 'clone-trip', 'edit-trip'].map((screen) => [
    `/trip-management/${screen}?data=%7B%22id%22:7021%7D`,
    'This trip could not be loaded',
  ]),
  ['/tabs/fleet-management/edit-participant/301', 'This user could not be loaded'],
]) {
  test(`a reply without data keeps nobody waiting at ${at}`, async ({ page, signIn }) => {
    const user = await signIn('customer');
    // The reply claims success and yet brings null, so a screen that looks only at the success
    // flag would find nothing to show.
    await user.steer({ match: '/talesoapp/', body: { success: true, data: null } });
    await openAt(page, at);
    await expect(page.getByText(says)).toBeVisible();
  });
}
