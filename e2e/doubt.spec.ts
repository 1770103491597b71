import { backendOrigin } from './addresses.ts';
import { expect, returnLater, test } from './fixtures.ts';
import { guide, tour } from './guide.ts';
import type { Stop } from './tour/stop.ts';

/** Neither yes nor no, as backends say it whose services are down. */
const UNSURE = { success: null, status: null, data: null, message: 'Issuer is closed' };

/** What screens say of lists that are empty, and of what was done. */
const CLAIMS = /\bno [\w ]*\b(found|available|assigned|yet|records?|disputes)\b|there are no|hurray|successful/gi;

/** What it tells was certain before the doubt begins. */
const CERTAIN = 'app-dispute-success';

for (const [area, stops] of await tour())
  test.describe(area, () => stops.filter(({ as, screen }) => as && screen !== CERTAIN).forEach(doubt));

function doubt(stop: Stop): void {
  test(`${stop.screen} as ${stop.as} takes no doubt for an answer, and asks again later`, async ({ page, signIn }) => {
    await page.clock.install();
    let unsure = false;
    const asked: string[] = [];
    await page.route(
      (url) => url.origin === backendOrigin,
      async (route) => {
        if (route.request().isNavigationRequest()) return route.fallback(); // the bank's page
        asked.push(route.request().url());
        if (!unsure) return route.fallback();
        await route.fulfill({ headers: { 'Access-Control-Allow-Origin': '*' }, json: UNSURE });
      },
    );
    const { lead, settled } = guide(page);
    await signIn(stop.as!);
    await lead(stop, async () => void (unsure = true));
    await settled();
    expect((await page.locator('ion-app').innerText()).match(CLAIMS) ?? []).toEqual([]);

    unsure = false;
    asked.length = 0;
    await returnLater(page);
    if (!stop.still) await expect.poll(() => asked, 'asks again').not.toEqual([]);
  });
}
