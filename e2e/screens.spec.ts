/*
 * A single test walks through three screens of the app, photographs each and sets the pictures
 * side by side on a blank page. That page is captured as one WebP picture, which must stay below
 * 90,000 bytes before it is written to disk.
 */
import { writeFile } from 'node:fs/promises';
import { expect, test } from './fixtures.ts';
import { guide, loading } from './guide.ts';
import { stops as home } from './tour/home.ts';
import { stops as payments } from './tour/payments.ts';
import { stops as vehicles } from './tour/vehicles.ts';

const shown = ['app-home', 'app-tab3', 'app-payment-response'];
/**
 * The order in shown decides the order in the picture, whichever tour a stop comes from.
 */
const stops = shown.map((name) => [...home, ...vehicles, ...payments].find(({ screen }) => screen === name)!);

/** With `-u`, it replaces the one that the README shows. */
test('three screens of a phone make a picture that loads quickly', async ({ page, signIn }, info) => {
  const { lead, settled } = guide(page);
  const pictures: string[] = [];
  await signIn('customer');
  for (const stop of stops) {
    await lead(stop);
    await expect(page.locator(stop.screen)).toBeVisible();
    await settled();
    // A loader or a toast would be frozen into the picture, so both must be gone first.
    await expect(loading(page).or(page.locator('ion-toast'))).toHaveCount(0);
    await page.evaluate(() => document.fonts.ready);
    pictures.push((await page.screenshot()).toString('base64'));
  }

  // Three pictures of 392 pixels and two gaps of 24 make 1,224 pixels.
  await page.setViewportSize({ width: 3 * 392 + 2 * 24, height: 846 });
  await page.setContent(`
    <style>
      body { display: flex; gap: 24px; margin: 0 }
      img { border: 1px solid #6b7488; border-radius: 28px }
    </style>
    ${pictures.map((data) => `<img src="data:image/png;base64,${data}" />`).join('')}`);
  const browser = await page.context().newCDPSession(page);
  const color = { r: 0, g: 0, b: 0, a: 0 }; // the README may be read on black
  await browser.send('Emulation.setDefaultBackgroundColorOverride', { color });
  const { data } = await browser.send('Page.captureScreenshot', { format: 'webp', quality: 80 });
  const picture = Buffer.from(data, 'base64');
  expect(picture.length).toBeLessThan(90_000);
  // The README's picture is overwritten only when snapshots are being updated; any other run
  // writes to the test's own output folder.
  const renewed = ['all', 'changed'].includes(info.config.updateSnapshots);
  await writeFile(renewed ? 'e2e/screens.webp' : info.outputPath('screens.webp'), picture);
});
