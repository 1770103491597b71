import type { Page } from '@playwright/test';
import type { Persona } from '../fixtures.ts';

/** One screen on the tour. */
export interface Stop {
  /** The element of the screen's component: the screen is there when this shows. */
  screen: string;
  /** Who opens it; without it, somebody who is not signed in. */
  as?: Persona;
  /** The address it is opened at, or where the way to it begins. */
  at: string;
  /** It shows nothing that grows old: a form, a text, an answer that was given. */
  still?: boolean;
  /**
   * What to do from there. The last step opens the screen: from it on, requests come back empty or fail where the tour
   * wants to see that.
   */
  steps?: readonly ((page: Page) => Promise<unknown>)[];
}
