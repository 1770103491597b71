import type { Page } from '@playwright/test';
import { backendOrigin } from './addresses.ts';

declare global {
  interface Window {
    /** Replies that the page has not seen yet. */
    held: number;
    moved: string[];
  }
}

/** Runs in the page: hands over the replies one by one, and looks each time whether what takes a tap stays in its place. */
function watch({ backend, latestFirst }: { backend: string; latestFirst: boolean }): void {
  const takesTaps = `a[href], button, ion-button, ion-segment-button, ion-toggle, ion-checkbox, ion-input, ion-textarea,
    ion-select, input`;
  const taps = (element: Element) => !element.matches(':disabled, .button-disabled, [inert] *');
  const hit = (x: number, y: number) => document.elementFromPoint(x, y)?.closest(takesTaps) ?? undefined;
  const middle = (element: Element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return [x + width / 2, y + height / 2] as const;
  };
  const name = (element: Element) =>
    (element.textContent.trim() || element.outerHTML).replaceAll(/\s+/g, ' ').slice(0, 60);
  const targets = () =>
    [...document.querySelectorAll(takesTaps)]
      .filter((element) => taps(element) && hit(...middle(element)) === element)
      .map((element) => ({ element, place: middle(element), was: name(element) }));

  const pictures = async (count: number) => {
    while (count--) await new Promise(requestAnimationFrame);
  };
  const movesAfter = async (change?: () => void): Promise<string[]> => {
    const before = targets();
    change?.();
    await pictures(3);
    await document.fonts.ready; // what has just come in may need one, and wraps in another way with it
    return before.flatMap(({ element, place, was }) => {
      const now = hit(...place);
      const by = middle(element).map((at, side) => Math.round(at - place[side]));
      return [
        ...(element.checkVisibility() && by.some((way) => Math.abs(way) > 12) ? [`"${was}" by ${by}`] : []),
        ...(now && now !== element && taps(now) && name(now) !== was ? [`"${name(now)}" where "${was}" was`] : []),
      ];
    });
  };
  /** The user's own tap may still open a tray; once that has the focus, it has also scrolled to what was tapped. */
  const opening = () => {
    const trays = [...document.querySelectorAll('.tray')].filter((tray) => tray.checkVisibility());
    return trays.length > 0 && !trays.some((tray) => tray.contains(document.activeElement));
  };
  const held: (() => void)[] = [];
  let handing = false;
  const handOver = async (): Promise<void> => {
    if (handing) return;
    handing = true;
    for (let tries = 0; tries < 50 && (opening() || (await movesAfter()).length); tries++) await pictures(1);
    while (held.length) window.moved.push(...(await movesAfter(latestFirst ? held.pop() : held.shift())));
    handing = false;
  };

  const ask = window.fetch;
  window.held = 0;
  window.moved = [];
  window.fetch = async (input, init) => {
    const reply = ask(input, init);
    if (!(input instanceof Request ? input.url : String(input)).startsWith(backend)) return reply;
    window.held++;
    try {
      await reply;
      await new Promise<void>((done) => {
        held.push(done);
        void handOver();
      });
    } finally {
      void pictures(4).then(() => window.held--);
    }
    return reply;
  };

  const unshielded = new CSSStyleSheet();
  unshielded.replaceSync('.shield { display: none }'); // it is gone before a slow reply comes
  document.adoptedStyleSheets.push(unshielded);
}

/**
 * From now on replies reach the page one by one. What this gives waits for the last of them, and tells what has moved under
 * the finger meanwhile.
 */
export async function watchMoves(page: Page, latestFirst: boolean): Promise<() => Promise<string[]>> {
  const how = { backend: backendOrigin, latestFirst };
  const script = await page.addInitScript(watch, how);
  await page.evaluate(watch, how);
  return async () => {
    await page.waitForFunction(() => !window.held);
    await script.dispose();
    return page.evaluate(() => window.moved);
  };
}
