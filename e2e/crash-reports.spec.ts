/*
 * Checks what the app sends to its crash-report service, and above all what it must leave out. The
 * fixture runs a small HTTP server, points the page at it and hands the test a function that gives
 * all that has arrived so far. Both tests cause errors in the page and poll that function until
 * the reports are in; only then do they look for what must be absent.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { expect, openAt, test as base } from './fixtures.ts';
import { SelfOnboardingScreen } from './pages/self-onboarding.page.ts';
import { asPhone } from './phone.ts';

const test = base.extend<{ reports: () => string }>({
  /** All that the crash-report service has received. */
  reports: async ({ page }, use) => {
    let received = '';
    const service = createServer(async (request, response) => {
      const report = await text(request); // whole: another one may come at the same time
      received += report;
      response.writeHead(200, { 'Access-Control-Allow-Origin': '*' }).end('{}');
    });
    await new Promise<void>((ready) => service.listen(0, 'localhost', ready));
    // Port 0 lets the system choose a free port, so the address can be built only once the server
    // listens. It has to reach the page by an init script, which runs before the page's own
    // scripts.
    const dsn = `http://${'a1'.repeat(16)}@localhost:${(service.address() as AddressInfo).port}/1234567`;
    await page.addInitScript((crashReportDsn) => Object.assign(window, { crashReportDsn }), dsn);
    await use(() => received);
    service.close();
  },
});

test('crash reports name no person, account or vehicle', async ({ page, newUser, reports }) => {
  const { mobile } = newUser('stranger');
  const form = new SelfOnboardingScreen(page);
  await form.open(mobile);
  await form.fillBasicInfo();
  await form.next.click();
  await form.fillAccount();
  await form.next.click();
  await expect(page.getByText('Step 3/3')).toBeVisible();
  await page.evaluate(async (number) => {
    await fetch(`data:text/plain,Asha, ${number}`);
    const fault = new Error(`Card 1234 5678 9012 3456 of ${number} failed at /cards/MH12AB1234?id=7`);
    // Rejected in a timer, the promise has nobody to handle it and becomes an unhandled rejection
    // of the page. If it were awaited here, it would fail the evaluate call instead.
    setTimeout(() => Promise.reject(fault));
  }, mobile);
  await expect.poll(reports).toContain('Card # of # failed at /cards/#"');
  await page.goto('about:blank'); // traces are sent at the latest when the page is left
  await expect.poll(reports).toContain('"type":"span"');
  await expect.poll(reports).toContain('/talesoapp/customer-self-onboarding/validate-account-number"');

  // An empty string would pass the negative checks too, so the text is taken only after the polls
  // have seen the error and the trace arrive.
  const sent = reports();
  expect(sent).toContain('"infer_ip":"never"');
  expect(sent).not.toContain(mobile);
  expect(sent).not.toMatch(/abcpv1234k|50100123456789|BTKB0000104|asha|1234 5678|MH12AB1234|"infer_ip":"auto"/i);
});

test('a document that a phone has downloaded leaves no trace in them', async ({ page, signIn, reports }) => {
  const fail = async (text: string) => {
    await page.evaluate((text) => void setTimeout(() => Promise.reject(new Error(text))), text);
    await expect.poll(reports).toContain(text);
  };
  await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/fastag-vehicle-li');
  await page.locator('app-fastag-vehicle-list app-list-frame a').first().click();
  await fail('before'); // from then on they follow what the user does
  await page.getByRole('button', { name: 'Download Vehicle RC' }).click();
  await expect(page.getByText('File downloaded')).toBeVisible();
  await fail('after');
  expect(reports()).toContain('ui.click');
  expect(reports()).not.toContain('data:');
});
