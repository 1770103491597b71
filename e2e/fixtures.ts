import { createHash } from 'node:crypto';
import { type Locator, type Page, type Request, selectors, test as base } from '@playwright/test';
import type { RecordedRequest, Rule } from '../backend/control.ts';
import { OTP } from '../backend/sessions.ts';
import { backendOrigin, clientOrigin } from './addresses.ts';

/** Who can sign in; the stand-in backend knows them by the number's last digits. */
const endings = {
  busyCustomer: '10',
  customer: '11',
  fleetManager: '12',
  driver: '13',
  driverWithoutVehicle: '93',
  channelPartner: '14',
  salesAgent: '15',
  customerAndManager: '16',
  newCustomer: '17',
  rejectedCustomer: '18',
  stranger: '89',
  halfRegistered: '99',
  // A customer and a fleet manager by their prepaid cards; those above have cards of M2P alone.
  ownerOfBoth: '01',
  managerOfBoth: '02',
  pineOwner: '21',
  pineManager: '22',
  ownerWithoutConsent: '31',
  managerWithKycPending: '32',
  ownerWithCallCutOff: '41',
  managerWithKycRejected: '52',
  ownerWithCallInReview: '61',
  pineOwnerWithKycPending: '71',
  pineManagerWithKycPending: '72',
  pineManagerWithoutCard: '82',
} as const;

export type Persona = keyof typeof endings;

/** One mobile number, with the fleet that the stand-in backend keeps for it. */
export class User {
  readonly mobile: string;

  constructor(mobile: string) {
    this.mobile = mobile;
  }

  /** Makes requests of this number go wrong from now on. */
  async steer(rule: Rule | { endSessions: true }): Promise<void> {
    await send('POST', `/control/${this.mobile}`, rule);
  }

  /** What the backend was asked under this number: where `match` is given, by its method and address ("PUT /fleet"). */
  async requests(match: string | RegExp = ''): Promise<RecordedRequest[]> {
    const { requests } = await send<{ requests: RecordedRequest[] }>('GET', `/control/${this.mobile}`);
    return requests.filter(({ method, url }) => {
      const line = `${method} ${url}`;
      return typeof match === 'string' ? line.includes(match) : match.test(line);
    });
  }
}

interface Fixtures {
  /** Saving data, the client loads no screens ahead: a test pays for those that it opens. */
  savesData: boolean;
  /** A number of this test alone, not signed in. */
  newUser(persona: Persona): User;
  /** Signs a number of this test alone in, as the sign-in page would. Call it before the client is opened. */
  signIn(persona: Persona): Promise<User>;
}

/**
 * A journey sees what its user sees. Ionic keeps pages that were left in the document, so every search that begins at
 * `page` skips what stands on a hidden one, and waits while one page gives way to another: no `.last()` is needed to
 * tell two "Back" buttons apart. What it cannot know is that a tap is about to open another page. Where both pages have
 * what comes next ("Back", "Next"), wait for something that only the new one shows first.
 */
await selectors.register(
  'shown',
  () => {
    const stands = (page: Element) => page.matches('.ion-page:not(.ion-page-hidden)');
    const alone = (page: Element) => [...(page.parentElement?.children ?? [])].filter(stands).length === 1;
    const shown = (node: Node | null | undefined): boolean => {
      if (!node) return true;
      if (node instanceof Element && node.matches('.ion-page')) {
        if (!stands(node) || !alone(node) || node.matches('.ion-page-invisible')) return false;
      }
      return shown(node.parentNode ?? (node as ShadowRoot).host);
    };
    const queryAll = (element: Element) => (shown(element) ? [element] : []);
    return { queryAll, query: (element: Element) => queryAll(element)[0] };
  },
  { contentScript: true }, // in the page's own world, Ionic's fields hide their messages from scripts
);

function onlyWhatIsShown(page: Page): Page {
  for (const search of ['locator', 'getByRole', 'getByText', 'getByLabel'] as const) {
    const everywhere = page[search].bind(page) as (...asked: unknown[]) => Locator;
    Object.assign(page, { [search]: (...asked: unknown[]) => everywhere(...asked).locator('shown=page') });
  }
  return page;
}

/** Requests that failed and errors that nobody caught, as they come. */
function faultsOf(page: Page): string[] {
  const faults: string[] = [];
  const short = (url: string) => url.replace(clientOrigin, '').replace(backendOrigin, '').slice(0, 80);
  page.on('pageerror', ({ message }) => faults.push(message.slice(0, 120)));
  page.on('requestfailed', (request) => faults.push(`${request.failure()?.errorText} ${short(request.url())}`));
  page.on('response', (reply) => {
    if (!reply.ok() && reply.status() >= 400) faults.push(`${reply.status()} ${short(reply.url())}`);
  });
  return faults;
}

export const test = base.extend<Fixtures>({
  page: async ({ page }, use, info) => {
    const faults = faultsOf(page);
    await use(onlyWhatIsShown(page));
    await page.unrouteAll({ behavior: 'ignoreErrors' }); // a request may be on its way still
    if (info.status === info.expectedStatus) return;
    const lines = [`at ${page.url().replace(clientOrigin, '')}`, ...faults.slice(-4)];
    await info.attach('where it ended, and what had gone wrong', { body: lines.join('\n'), contentType: 'text/plain' });
  },
  savesData: [true, { option: true }],
  context: async ({ context, savesData }, use) => {
    await context.addInitScript((saveData) => {
      Object.assign(window, { Ionic: { config: { animated: false } } });
      Object.defineProperty(navigator, 'connection', { value: { saveData } });
    }, savesData);
    await use(context);
  },
  newUser: async ({}, use, { testId, repeatEachIndex, retry }) => {
    let count = 0;
    await use((persona) => {
      // The same test always gets the same numbers, and so the same fleets.
      const seed = `${testId} ${repeatEachIndex} ${retry} ${count++}`;
      const digits = String(createHash('sha1').update(seed).digest().readUInt32BE()).padStart(10, '0');
      return new User(`9${digits}`.slice(0, 10 - endings[persona].length) + endings[persona]);
    });
  },
  signIn: async ({ context, newUser }, use) => {
    await use(async (persona) => {
      const user = newUser(persona);
      const localStorage = Object.entries(await openSession(user.mobile)).map(([name, value]) => ({ name, value }));
      await context.setStorageState({ cookies: [], origins: [{ origin: clientOrigin, localStorage }] });
      return user;
    });
  },
});

export { expect } from '@playwright/test';

/** Starts the client at any address; by itself it would begin on the landing screen or at home. */
export async function openAt(page: Page, address: string): Promise<void> {
  const script = await page.addInitScript((target) => {
    const replaceState = history.replaceState;
    history.replaceState = function (state, title) {
      history.replaceState = replaceState;
      replaceState.call(this, state, title, target);
    };
  }, address);
  await page.goto('/');
  await script.dispose();
}

/** Requests to the backend whose address contains `part` are refused from now on, signed in or not. */
export async function failRequests(page: Page, part = ''): Promise<void> {
  await page.route(
    (url) => url.origin === backendOrigin && url.href.includes(part),
    async (route) => {
      if (route.request().isNavigationRequest()) return route.fallback(); // the bank's page
      await route.fulfill({
        status: 500,
        headers: { 'Access-Control-Allow-Origin': '*' },
        json: { success: false, statusCode: 'ERR500', message: 'The service is not available right now' },
      });
    },
  );
}

/**
 * From now on a window opens only while a tap is dealt with, as in Safari; Chromium forgives some seconds. Call it before
 * the client is opened.
 */
export async function openWindowsAsSafari(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const { open } = window;
    window.open = (...words) => (window.top?.event?.type === 'click' ? open.apply(window, words) : null);
  });
}

/**
 * A hasty user's two taps at one place. The page itself times the second: sent from here, it may come when no user's
 * would any more.
 */
export async function tapTwice(target: Locator): Promise<void> {
  await target.click({ trial: true });
  await target.evaluate(async (element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    const tap = () => {
      const click = new MouseEvent('click', { bubbles: true, cancelable: true, composed: true });
      document.elementFromPoint(x + width / 2, y + height / 2)?.dispatchEvent(click);
    };
    tap();
    await new Promise((done) => setTimeout(done, 150));
    tap();
  });
}

/**
 * Requests whose address matches wait, once they are sent, until the function that this gives is called. Where the first
 * has to be on its way before the journey goes on, `send` is what sends it.
 */
export async function holdRequests(page: Page, address: RegExp, send?: () => Promise<unknown>): Promise<() => void> {
  let release = (): void => undefined;
  const held = new Promise<void>((done) => (release = done));
  await page.route(address, async (route) => {
    await held;
    await route.continue();
  });
  if (send) await Promise.all([page.waitForRequest(address), send()]);
  return release;
}

/** Ends when the client has read the reply to the next request whose address matches. */
export async function replyTo(page: Page, address: RegExp): Promise<void> {
  const matches = (request: Request): boolean => address.test(request.url());
  // The browser calls some requests failed that the client has read to their end.
  await Promise.race([page.waitForEvent('requestfinished', matches), page.waitForEvent('requestfailed', matches)]);
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
}

/** The user is in other apps for ten minutes, and finds the page again. Install its clock before the client is opened. */
export async function returnLater(page: Page): Promise<void> {
  const hide = (hidden: boolean): Promise<void> =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'hidden', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, hidden);
  await hide(true);
  await page.clock.fastForward('10:00');
  await hide(false);
}

/** The session entries that signing in leaves behind, and the menu that the home page adds. */
async function openSession(mobile: string): Promise<Record<string, string>> {
  const { data: addresses } = await send('POST', '/svclocator/globalinit', {});
  await send('POST', '/talesoapp/generateLoginOTP', { recipient: mobile });
  const { data: session } = await send('POST', '/talesoapp/verifyLoginOTP', { recipient: mobile, otp: OTP });
  const authToken = `Bearer ${session.authToken}`;
  const get = async (path: string) => (await send('GET', path, undefined, authToken)).data;

  const [user, tickets, vehicles, disputes, tagSeqFix] = await Promise.all([
    get('/talesoapp/user-details'),
    get('/fleetapi/tickets/docs/types'),
    get('/fleetapi/vehicles/docs/types'),
    get('/fleetapi/disputes/docs/types'),
    get('/talesoapp/customer-onboarding/tag-sequence-prefix'),
  ]);
  const role = user.roleList[0].roleName;
  return {
    theme: 'default',
    platformDetail: 'web',
    deviceInfo: JSON.stringify({ platform: 'web' }),
    loginURL: addresses.login,
    apiBaseURL: addresses.apibase,
    authToken,
    mobNo: mobile,
    login: 'true',
    prepaidCardUserId: String(user.id),
    userType: user.userType,
    userDetails: JSON.stringify(user),
    customerType: role,
    versionWeb: '99.0', // never older than the client
    packageIdWeb: 'in.mobilekordin.fleet.prod',
    ticketDocTypeList: JSON.stringify(tickets),
    vehicleDocTypeList: JSON.stringify(vehicles),
    disputeDocTypeList: JSON.stringify(disputes),
    tagSeqFix,
    menuList: JSON.stringify(await get(`/talesoapp/menu?role=${role}`)),
  };
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- replies of many shapes
async function send<T = any>(method: string, path: string, body?: unknown, authorization?: string): Promise<T> {
  const response = await fetch(backendOrigin + path, {
    method,
    headers: { 'Content-Type': 'application/json', ...(authorization && { Authorization: authorization }) },
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  if (!response.ok) throw new Error(`${method} ${path}: ${response.status} ${await response.text()}`);
  return (await response.json()) as T;
}
