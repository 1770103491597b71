import { readdirSync } from 'node:fs';
import { expect, type Page } from '@playwright/test';
import { openAt } from './fixtures.ts';
import type { Stop } from './tour/stop.ts';

/** The stops of the tour, by area. */
export async function tour(): Promise<[area: string, stops: Stop[]][]> {
  const folder = new URL('./tour/', import.meta.url);
  const files = readdirSync(folder).sort();
  const areas = await Promise.all(
    files.map((file) => import(new URL(file, folder).href) as Promise<{ stops?: Stop[] }>),
  );
  return areas.map(({ stops = [] }, at) => [files[at].replace('.ts', ''), stops]);
}

interface Guide {
  /** Requests without an answer yet. */
  readonly underWay: ReadonlySet<unknown>;
  /** A screen shows, or the bank's page, and nothing has been asked for a moment. */
  settled(): Promise<void>;
  /** Goes all the way; `beforeLast` is called ahead of the step that opens the screen. */
  lead(stop: Stop, beforeLast?: () => Promise<void>): Promise<void>;
}

/** Leads to the screens of the tour, and lets each page on the way come to rest. */
export function guide(page: Page): Guide {
  const underWay = new Set<unknown>();
  let changed = 0;
  const count = (change: (request: unknown) => unknown) => (request: unknown) => {
    change(request);
    changed = Date.now();
  };
  const begin = count((request) => underWay.add(request));
  const end = count((request) => underWay.delete(request));
  page.on('request', begin).on('requestfinished', end).on('requestfailed', end);

  const settled = async (): Promise<void> => {
    changed = Date.now(); // what the last step sets off may begin a moment later
    await page.locator('ion-router-outlet > .ion-page, button').filter({ visible: true }).first().waitFor();
    await expect.poll(() => underWay.size === 0 && Date.now() - changed > 200, { intervals: [50] }).toBe(true);
  };
  return {
    underWay,
    settled,
    async lead({ at, steps = [] }, beforeLast) {
      const way = [() => openAt(page, at), ...steps.map((step) => () => step(page))];
      for (const step of way.slice(0, -1)) {
        await step();
        await settled();
      }
      await beforeLast?.();
      await way.at(-1)?.();
    },
  };
}

export const loading = (page: Page) =>
  page
    .locator('.loader:not(.hide-loader), ion-loading, app-skeleton-rows, app-skeleton-fields')
    .filter({ visible: true });
