import { expect, test } from './fixtures.ts';
import { guide } from './guide.ts';
import { stops } from './tour/prepaid-cards.ts';

/** As a backend writes it that could neither do what was asked nor say no. */
const REPLY = { success: null, data: null, message: 'Issuer is closed' };

/** What these ask for is told only to whoever opens it. */
const LATER = ['app-intro-prepaid-cards', 'app-advance-setting', 'app-pine-advance-setting'];

for (const [at, stop] of stops.entries())
  test(`${stop.screen} (${at}) takes an unclear answer neither for a yes nor for "there is nothing"`, async ({
    page,
    signIn,
  }) => {
    const { lead, settled } = guide(page);
    const user = await signIn(stop.as!);
    let known = 0;
    await lead(stop, async () => {
      known = (await user.requests()).length;
      await user.steer({ body: REPLY });
    });
    await settled();
    const asked = (await user.requests()).length > known;
    if (asked && !LATER.includes(stop.screen)) await expect(page.getByText(REPLY.message).first()).toBeVisible();
    await expect(page.getByText(/\bNo \w+ (found|yet|available)|successful|Enable auto-recharge to/i)).toHaveCount(0);
  });
