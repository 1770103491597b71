import { readdirSync } from 'node:fs';
import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { expect, failRequests, openAt, test, type User } from './fixtures.ts';
import type { Stop } from './tour/stop.ts';

// Every screen, as users meet it on a good day, on their first day and on a bad day.
const days = {
  'with its data': async () => undefined,
  'with nothing there': async (_page: Page, user?: User) => user?.steer({ empty: true }),
  'with every request failing': async (page: Page) => failRequests(page),
};

const folder = new URL('./tour/', import.meta.url);
for (const file of readdirSync(folder).sort()) {
  const { stops = [] } = (await import(new URL(file, folder).href)) as { stops?: Stop[] };
  test.describe(file.replace('.ts', ''), () => {
    for (const stop of stops) for (const day of Object.keys(days)) visit(stop, day as keyof typeof days);
  });
}

function visit({ screen, as, at, steps = [] }: Stop, day: keyof typeof days): void {
  test(`${screen} as ${as ?? 'anybody'} ${day}`, async ({ page, signIn }) => {
    const faults: string[] = [];
    page.on('pageerror', (error) => faults.push(String(error.stack)));
    page.on('console', (message) => {
      if (message.type() === 'error' && !message.text().startsWith('Failed to load resource'))
        faults.push(message.text());
    });
    const waiting = new Set<unknown>();
    page.on('request', (request) => waiting.add(request));
    page.on('requestfinished', (request) => waiting.delete(request));
    page.on('requestfailed', (request) => waiting.delete(request));

    await page.setViewportSize({ width: 320, height: 640 });
    const user = as && (await signIn(as));
    const open = [() => openAt(page, at), ...steps.map((step) => () => step(page))];
    for (const step of open.slice(0, -1)) await step();
    await days[day](page, user);
    await open.at(-1)?.();

    await expect(page.locator(`${screen}:not(.ion-page-invisible)`)).toBeVisible();
    await expect.poll(() => waiting.size, 'requests still under way').toBe(0);
    const loading = '.loader:not(.hide-loader), ion-loading, ion-skeleton-text';
    await expect.soft(page.locator(loading).filter({ visible: true }), 'still loading').toHaveCount(0);
    await expect.soft(wayOn(page), 'nothing to tap').toBeVisible();
    expect.soft(await sidewaysScrollers(page), 'scrolls sideways').toEqual([]);
    expect.soft(await barriers(page), 'hard to use for some').toEqual([]);
    expect.soft(faults).toEqual([]);
  });
}

const wayOn = (page: Page) =>
  page.getByRole('button', { disabled: false }).or(page.getByRole('link')).filter({ visible: true }).first();

/** Elements that can be moved sideways, in shadow trees too; the scrolling part of a page lies in one. */
const sidewaysScrollers = (page: Page) =>
  page.evaluate(() => {
    const found: string[] = [];
    const look = (root: ParentNode) => {
      for (const element of root.querySelectorAll<HTMLElement>('*')) {
        if (element.shadowRoot) look(element.shadowRoot);
        const scrolls =
          element === document.scrollingElement ||
          element.matches('.inner-scroll') ||
          /auto|scroll/.test(getComputedStyle(element).overflowX);
        if (scrolls && element.scrollWidth > element.clientWidth + 1) found.push(element.outerHTML.slice(0, 200));
      }
    };
    look(document);
    return found;
  });

async function barriers(page: Page): Promise<string[]> {
  const tags = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];
  const { violations } = await new AxeBuilder({ page }).withTags(tags).setLegacyMode().analyze();
  return violations.flatMap(({ id, help, nodes }) =>
    nodes.map(({ html, failureSummary }) => `${id}: ${help}\n${html}\n${failureSummary}`),
  );
}
