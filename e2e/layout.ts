import type { Page } from '@playwright/test';

/** Elements that can be moved sideways, in shadow trees too: the scrolling part of a page lies in one. */
export const sidewaysScrollers = (page: Page): Promise<string[]> =>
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

/** The size of text that a user chose in the browser or the phone: 16 is the usual one. */
export async function setTextSize(page: Page, size: number): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Page.setFontSizes', { fontSizes: { standard: size } });
  await page.waitForFunction((text) => getComputedStyle(document.documentElement).fontSize === text, `${size}px`);
}

/** Texts that are cut or run off the side, and amounts and vehicle numbers that break in two. */
export const brokenTexts = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const found: string[] = [];
    const whole = /₹ ?[\d,.]+|\b[A-Z]{2}\d{2}[A-Z]{1,3}\d{4}\b/g;
    const around = (element: Element): Element | null =>
      element.assignedSlot ?? element.parentElement ?? (element.getRootNode() as ShadowRoot).host ?? null;

    /** What becomes of a text with these boxes. */
    const fate = (boxes: DOMRect[], parent: Element): string | undefined => {
      let cut: string | undefined;
      for (let element: Element | null = parent; element; element = around(element)) {
        const { display, overflowX, overflowY, clipPath, scrollSnapType } = getComputedStyle(element);
        if (clipPath !== 'none' || scrollSnapType.startsWith('x')) return undefined; // for screen readers alone; slides
        if (cut || display === 'contents' || display === 'inline') continue;
        const { left, right, top, bottom } = element.getBoundingClientRect();
        const beside = boxes.some((box) => box.left < left - 1 || box.right > right + 1);
        const beyond = boxes.some((box) => box.top < top - box.height / 5 || box.bottom > bottom + box.height / 5);
        if ((beside && overflowX !== 'visible') || (beyond && /hidden|clip/.test(overflowY)))
          cut = `cut by ${element.localName}.${element.className}`;
        if (/auto|scroll/.test(overflowY)) break; // what is out of sight can be scrolled to
      }
      return cut ?? (boxes.some(({ left, right }) => left < -1 || right > innerWidth + 1) ? 'off the side' : undefined);
    };

    const look = (root: Node) => {
      const nodes = document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
      for (let node = nodes.nextNode(); node; node = nodes.nextNode()) {
        if (node instanceof Element && node.shadowRoot) look(node.shadowRoot);
        const parent = node.parentElement;
        if (!(node instanceof Text) || !node.data.trim() || !parent) continue;
        if (!parent.checkVisibility({ contentVisibilityAuto: true, opacityProperty: true, visibilityProperty: true }))
          continue;
        const range = document.createRange();
        const boxes = (from = 0, length = node.length) => {
          range.setStart(node, from);
          range.setEnd(node, from + length);
          return [...range.getClientRects()].filter(({ width }) => width > 1);
        };
        const fault = fate(boxes(), parent);
        if (fault) found.push(`"${node.data.trim()}" is ${fault}`);
        for (const { 0: number, index } of node.data.matchAll(whole)) {
          if (new Set(boxes(index, number.length).map(({ top }) => top)).size > 1) found.push(`"${number}" breaks`);
        }
      }
    };
    look(document.body);
    return found;
  });
