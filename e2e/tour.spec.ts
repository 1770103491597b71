import { readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Page } from '@playwright/test';
import type * as Axe from 'axe-core';
import { expect, failRequests, openAt, test, type User } from './fixtures.ts';
import type { Stop } from './tour/stop.ts';

/** Every screen, as users meet it on a good day, on their first day and on a bad day. */
const days: Record<string, (page: Page, user?: User) => Promise<void>> = {
  'with its data': async () => undefined,
  'with nothing there': async (_page, user) => user?.steer({ empty: true }),
  'with every request failing': async (page) => failRequests(page),
};

const folder = new URL('./tour/', import.meta.url);
for (const file of readdirSync(folder).sort()) {
  const { stops = [] } = (await import(new URL(file, folder).href)) as { stops?: Stop[] };
  test.describe(file.replace('.ts', ''), () => stops.forEach(visit));
}

function visit({ screen, as, at, steps = [] }: Stop): void {
  test(`${screen} as ${as ?? 'anybody'}`, async ({ page, signIn }, info) => {
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(String(error.stack)));
    page.on('console', (message) => {
      const text = message.text();
      if (message.type() === 'error' && !text.startsWith('Failed to load resource')) faults.push(text);
    });
    const underWay = new Set<unknown>();
    let changed = 0;
    const count = (change: (request: unknown) => unknown) => (request: unknown) => {
      change(request);
      changed = Date.now();
    };
    page.on(
      'request',
      count((request) => underWay.add(request)),
    );
    page.on(
      'requestfinished',
      count((request) => underWay.delete(request)),
    );
    page.on(
      'requestfailed',
      count((request) => underWay.delete(request)),
    );
    /** A screen shows, or the bank's page, and nothing has been asked for a moment. */
    const settled = async () => {
      await page.locator('ion-router-outlet > .ion-page, button').filter({ visible: true }).first().waitFor();
      await expect.poll(() => underWay.size === 0 && Date.now() - changed > 200, { intervals: [50] }).toBe(true);
    };
    // The narrowest phone; and tall, since what is scrolled out of sight is not checked for contrast.
    await page.setViewportSize({ width: 320, height: 2400 });

    for (const [day, dawn] of Object.entries(days)) {
      const known = info.errors.length;
      faults.length = 0;
      const user = as && (await signIn(as));
      const way = [() => openAt(page, at), ...steps.map((step) => () => step(page))];
      for (const step of way.slice(0, -1)) {
        await step();
        await settled();
      }
      await dawn(page, user);
      await way.at(-1)?.();

      await expect(page.locator(screen), `${day}: not there`).toBeVisible();
      await expect.poll(() => underWay.size, `${day}: requests without an end`).toBe(0);
      await expect.soft(loading(page), `${day}: still loading`).toHaveCount(0);
      await expect.soft(wayOn(page), `${day}: no button or link to go on`).toBeVisible();
      expect.soft(await sidewaysScrollers(page), `${day}: scrolls sideways`).toEqual([]);
      expect.soft(await barriers(page), `${day}: shuts some users out`).toEqual([]);
      expect.soft(faults, `${day}: uncaught errors`).toEqual([]);
      if (info.errors.length > known)
        await info.attach(day, { body: await page.screenshot(), contentType: 'image/png' });
    }
  });
}

const loading = (page: Page) =>
  page
    .locator('.loader:not(.hide-loader), ion-loading, app-skeleton-rows, app-skeleton-fields')
    .filter({ visible: true });

const wayOn = (page: Page) =>
  page.getByRole('button', { disabled: false }).or(page.getByRole('link')).filter({ visible: true }).first();

/** Elements that can be moved sideways, in shadow trees too: the scrolling part of a page lies in one. */
const sidewaysScrollers = (page: Page) =>
  page.evaluate(() => {
    const found: string[] = [];
    const look = (root: ParentNode) => {
      for (const element of root.querySelectorAll<HTMLElement>('*')) {
        if (element.shadowRoot) look(element.shadowRoot);
        const { overflowX, scrollSnapType } = getComputedStyle(element);
        const scrolls =
          element === document.scrollingElement ||
          element.matches('.inner-scroll') ||
          (/auto|scroll/.test(overflowX) && !scrollSnapType.startsWith('x')); // slides are meant to be swiped
        if (scrolls && element.scrollWidth > element.clientWidth + 1) found.push(element.outerHTML.slice(0, 200));
      }
    };
    look(document);
    return found;
  });

const axeScript = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What WCAG 2.2 AA forbids. */
async function barriers(page: Page): Promise<string[]> {
  await page.evaluate(axeScript);
  return page.evaluate(async () => {
    const { axe } = window as unknown as { axe: typeof Axe };
    const { violations } = await axe.run(document, {
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
      resultTypes: ['violations'],
    });
    return violations.flatMap(({ id, nodes }) =>
      nodes.map(({ html, failureSummary }) => `${id}: ${failureSummary}\n${html}`),
    );
  });
}
