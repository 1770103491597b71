/*
 * Turns each stop of the tour into a test that opens its screen on three kinds of day and checks
 * it for errors, layout, headings and accessibility. The guide leads to the screen, with the day's
 * replies arranged on the way; the checks then run on the finished page. They are mostly soft, so
 * one run lists many faults at once. All days share one page, so window size, text size and the
 * list of faults have to be put back between them. A separate test compares the stops with the
 * route tables.
 */
import { globSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import type { Page } from '@playwright/test';
import type * as Axe from 'axe-core';
import { expect, failRequests, test, type User } from './fixtures.ts';
import { guide, loading, tour } from './guide.ts';
import { brokenTexts, setTextSize, sidewaysScrollers } from './layout.ts';
import { watchMoves } from './still.ts';
import type { Stop } from './tour/stop.ts';

/** Every screen, as users meet it on a good day, on their first day and on a bad day. */
const days: Record<string, (page: Page, user?: User) => Promise<void>> = {
  'with its data': async () => undefined,
  'with nothing there': async (_page, user) => user?.steer({ empty: true }),
  'with every request failing': async (page) => failRequests(page),
};

/** On some days replies are slow, and come in the worst order: whether the latest is the first. */
const orders: Record<string, boolean> = { 'with its data': true, 'with nothing there': false };

/**
 * Awaited at the top level because tests must be declared while the file loads.
 */
const areas = await tour();
for (const [area, stops] of areas) test.describe(area, () => stops.forEach(visit));

test('the tour leaves no page out', () => {
  // A stop may name a part of a page: "app-about-taleso .article" is split at the space, so it
  // counts for app-about-taleso too.
  const visited = areas.flatMap(([, stops]) => stops.flatMap(({ screen }) => screen.split(' ')));
  // Reads the route tables as text and follows their imports, whether import('…') or import {
  // …Page } from '…', to the page's source, which holds the selector. Paths are relative to the
  // table.
  const pages = globSync('src/**/*.{route,routes}.ts').flatMap((table) =>
    [...readFileSync(table, 'utf8').matchAll(/import(?:\(| { [^}]*page } from)\s*'(.+?)'/gi)].flatMap(([, path]) => {
      const source = readFileSync(join(dirname(table), `${path}.ts`), 'utf8');
      const frame = /<ion-router-outlet|<app-tab-shell/.test(source); // it shows pages, and is none
      return frame ? [] : [...source.matchAll(/selector: '(.+)'/g)].map(([, selector]) => selector);
    }),
  );
  // If the pattern no longer fitted the tables, the list would be empty and the next check would
  // pass without comparing anything.
  expect(pages.length).toBeGreaterThan(0);
  expect(pages.filter((page) => !visited.includes(page))).toEqual([]);
});

function visit(stop: Stop): void {
  const { screen, as } = stop;
  test(`${screen} as ${as ?? 'anybody'}`, async ({ page, signIn }, info) => {
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(String(error.stack)));
    page.on('console', (message) => {
      const text = message.text();
      // The browser logs a failed request as an error too, and one of the days makes requests fail
      // on purpose.
      if (message.type() === 'error' && !text.startsWith('Failed to load resource')) faults.push(text);
    });
    const { lead, underWay } = guide(page);
    // The narrowest phone; and tall, since what is scrolled out of sight is not checked for contrast.
    await page.setViewportSize({ width: 320, height: 2400 });

    for (const [day, dawn] of Object.entries(days)) {
      // Errors add up over the days, so this count tells whether the present day brought new ones
      // and needs a screenshot.
      const known = info.errors.length;
      // Emptied in place, as the two listeners above write into this very array.
      faults.length = 0;
      const user = as && (await signIn(as));
      let moves = async (): Promise<string[]> => [];
      await lead(stop, async () => {
        await dawn(page, user);
        // Asks whether the day is listed, not for its value: "with nothing there" is listed with
        // false and has to be watched as well.
        if (day in orders) moves = await watchMoves(page, orders[day]);
      });

      // Not soft, unlike most checks below: without the screen they would judge some other page.
      await expect(page.locator(screen), `${day}: not there`).toBeVisible();
      expect.soft(await moves(), `${day}: moves under the finger`).toEqual([]);
      // With requests still under way, what follows would judge a half-filled screen.
      await expect.poll(() => underWay.size, `${day}: requests without an end`).toBe(0);
      if (day === 'with its data')
        expect.soft(await page.locator('ion-toast[color=danger]').count(), `${day}: tells of an error`).toBe(0);
      await expect.soft(loading(page), `${day}: still loading`).toHaveCount(0);
      await expect.soft(wayOn(page), `${day}: no button or link to go on`).toBeVisible();
      expect.soft(await sidewaysScrollers(page), `${day}: scrolls sideways`).toEqual([]);
      expect.soft(await barriers(page), `${day}: shuts some users out`).toEqual([]);
      // A low window makes content scroll that fitted into 2400, and only then can this one rule
      // find anything.
      await page.setViewportSize({ width: 320, height: 480 });
      expect
        .soft(await barriers(page, ['scrollable-region-focusable']), `${day}: cannot be scrolled by keys`)
        .toEqual([]);
      await page.setViewportSize({ width: 320, height: 2400 });
      expect.soft(await disorder(page), `${day}: headings out of order`).toEqual([]);
      // Twice the usual 16, which is set again at the end for the next day.
      await setTextSize(page, 32);
      expect.soft(await sidewaysScrollers(page), `${day}: scrolls sideways in large text`).toEqual([]);
      expect.soft(await brokenTexts(page), `${day}: broken in large text`).toEqual([]);
      expect.soft(faults, `${day}: uncaught errors`).toEqual([]);
      if (info.errors.length > known)
        await info.attach(day, { body: await page.screenshot(), contentType: 'image/png' });
      await setTextSize(page, 16);
    }
  });
}

const wayOn = (page: Page) =>
  page.getByRole('button', { disabled: false }).or(page.getByRole('link')).filter({ visible: true }).first();

/** Headings as screen readers list them, where there is not one for the screen, or a level is left out. */
const disorder = (page: Page) =>
  page.evaluate(() => {
    const told = (element: Element) => element.checkVisibility() && !element.closest('[aria-hidden="true"]');
    const headings = [...document.querySelectorAll('h1, h2, h3, h4, h5, h6, [role="heading"]')].filter(told);
    // aria-level goes before the tag, and h3 gives 3. An element with the role alone and no level
    // gives NaN, which fails the comparison below and so gets reported.
    const levels = headings.map(({ ariaLevel, localName }) => Number(ariaLevel ?? localName.slice(1)));
    const first = document.querySelector('ion-modal') ? levels[0] : 1; // what lies below a dialog is not read out
    // A level may go down by any number but up by one only: 1, 2, 3, 2 is in order, while 1, 3 is
    // not.
    const inOrder = levels.every((level, at) => level <= (at ? levels[at - 1] + 1 : first));
    const single = levels.indexOf(first) === levels.lastIndexOf(first);
    return inOrder && single && levels.length
      ? []
      : headings.map(({ textContent }, at) => `${levels[at]} ${textContent}`);
  });

const axeScript = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What WCAG 2.2 AA forbids, and a second header, footer or main part. */
async function barriers(page: Page, only?: string[]): Promise<string[]> {
  // Brought into the page only if it is not there yet: a stop calls this several times, and a
  // newly loaded page has lost it.
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axeScript);
  return page.evaluate(async (only) => {
    const { axe } = window as unknown as { axe: typeof Axe };
    const { violations } = await axe.run(document, {
      runOnly: only ?? ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
      rules: Object.fromEntries(
        [
          'no-duplicate-banner',
          'no-duplicate-contentinfo',
          'no-duplicate-main',
          'banner-is-top-level',
          'contentinfo-is-top-level',
          'main-is-top-level',
        ].map((rule) => [`landmark-${rule}`, { enabled: true }]),
      ),
      resultTypes: ['violations'],
    });
    // One entry for each element at fault, with its markup, so an empty list means that nothing
    // was found.
    return violations.flatMap(({ id, nodes }) =>
      nodes.map(({ html, failureSummary }) => `${id}: ${failureSummary}\n${html}`),
    );
  }, only);
}
