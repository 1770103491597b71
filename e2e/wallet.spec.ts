/*
 * Tests the wallet's statement and what hangs on it: long lists, filters, exports, receipts,
 * disputes and top-ups. The small functions at the top are the steps the tests share; `readOn` and
 * `readToEnd` scroll to make the app load further pages, and `fileBy` turns a tap into the bytes
 * of a file. Failures are steered through the signed-in user, whose list of requests also tells
 * what was asked and in which order. Late replies come from `holdRequests`, whose result has to be
 * called to let them in. Files are judged by their content and not just by their names.
 */
import { readFile } from 'node:fs/promises';
import type { Download, Page } from '@playwright/test';
import { expect, holdRequests, openAt, replyTo, returnLater, tapTwice, test } from './fixtures.ts';
import { DisputeScreen, openDetails } from './pages/dispute.page.ts';
import { asPhone } from './phone.ts';

const STATEMENT = 'wallet-statement-report';

const rows = (page: Page) => page.locator('button[appTransactionRow]');
/**
 * Exact, since 'Download', 'Download Report' and 'Download Receipt' are different buttons, and
 * likewise 'Dispute' and 'Dispute Raised'.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function choose(page: Page, field: string, option: string): Promise<void> {
  await page.getByRole('button', { name: field }).click();
  // The second tap reaches nothing behind the dialog.
  await tapTwice(page.locator('app-picker').getByRole('button', { name: option }));
  // Waits until the picker has gone, so that a next choice does not look for its option in the old
  // one.
  await expect(page.locator('app-picker')).toHaveCount(0);
}

/**
 * Returns right after the tap on 'Apply'. The rows may still be the old ones then, so a caller has
 * to wait for a sign of the new list.
 */
async function filterBy(page: Page, type: string): Promise<void> {
  await button(page, 'Filter').click();
  await choose(page, 'Transaction Type', type);
  await button(page, 'Apply').click();
}

/** The last month, to yesterday, in both fields of a window. */
async function fillMonth(page: Page): Promise<string[]> {
  // 31 days and 1 day before now, at 86,400,000 milliseconds a day, in UTC. The first 16
  // characters go as far as the minute: '2027-01-31T10:00:00.000Z' becomes '2027-01-31T10:00'.
  const moments = [31, 1].map((days) => new Date(Date.now() - days * 86_400_000).toISOString().slice(0, 16));
  await page.getByRole('textbox', { name: 'From' }).fill(moments[0]);
  await page.getByRole('textbox', { name: 'To' }).fill(moments[1]);
  return moments;
}

/** The file that a tap brings, byte for byte. */
async function fileBy(page: Page, tap: () => Promise<unknown>): Promise<{ name: string; content: Buffer }> {
  // Listens before it taps; a download that starts at once would otherwise be missed.
  const [download] = await Promise.all([page.waitForEvent('download'), tap()]);
  return { name: (download as Download).suggestedFilename(), content: await readFile(await download.path()) };
}

/** Scrolls on until more rows than so many are there. */
const readOn = (page: Page, count: number): Promise<void> =>
  expect(async () => {
    // Bringing the last row into view is what makes the app load more. The two steps are repeated
    // until the count has been passed, so the present number of rows as `count` means at least one
    // further row.
    await rows(page).last().scrollIntoViewIfNeeded();
    expect(await rows(page).count()).toBeGreaterThan(count);
  }).toPass();

/** Scrolls on until so many rows are there, and asks again where a page failed. Gives how often one did. */
const readToEnd = (page: Page, count: number) =>
  page.locator('app-wallet app-list-frame').evaluate(async (list, count) => {
    // Gives the page one frame to work in. The loop runs inside the page itself, which saves a
    // call from outside for each of many steps, but without these pauses it would block the app
    // and no row would ever be added.
    const frame = () => new Promise(requestAnimationFrame);
    let failures = 0;
    for (let rows = []; rows.length < count; await frame()) {
      rows = [...list.querySelectorAll('button[appTransactionRow]')];
      rows.at(-1)?.scrollIntoView();
      const again = list.querySelector<HTMLElement>('app-try-again ion-button');
      // Goes on to the next round, which still waits for a frame, as that wait is part of the
      // loop's head.
      if (!again) continue;
      failures++;
      again.click();
      // The button stays for a moment after it is tapped. Without this wait the next round would
      // find it again and count one failure twice.
      while (again.isConnected) await frame();
    }
    return failures;
  }, count);

test('a payment whose details are open stands above them', async ({ page, signIn }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' }); // while they come in, they are not where they will be
  await signIn('customer');
  await openAt(page, '/tabs/wallet');
  const row = rows(page).nth(4);
  await row.click();
  const details = page.getByRole('dialog', { name: 'Transaction Details' });
  await expect(details).toBeFocused();
  // Waits for the tray to come to rest; while it slides in, its upper edge is lower than it will
  // be, and the comparison would pass too easily.
  await details.evaluate((tray) => Promise.all(tray.getAnimations().map(({ finished }) => finished)));
  const { y, height } = (await row.boundingBox())!;
  // The lower edge of the row against the upper edge of the tray: a row at 300 that is 60 high
  // ends at 360, so the tray may begin at 360 or further down.
  expect(y + height).toBeLessThanOrEqual((await details.boundingBox())!.y);
});

test('a long statement is read to its end, though one page in ten fails', async ({ page, signIn }) => {
  const user = await signIn('busyCustomer');
  await openAt(page, '/tabs/wallet');
  await expect(rows(page).first()).toBeVisible();
  // The export serves as the measure for what is shown, so it is taken before any failure is
  // steered.
  const { content } = await fileBy(page, () => button(page, 'Download').click());
  const [, ...lines] = content.toString().trim().split('\n');
  expect(lines).toHaveLength(1000);

  await user.steer({ match: STATEMENT, every: 10, status: 500 });
  // The statement comes ten rows at a time, so 1000 lines take 100 pages, and with one request in
  // ten failing there are about ten failures. Nine are asked for, which leaves some room.
  expect(await readToEnd(page, lines.length)).toBeGreaterThan(8);

  const shown = await rows(page).locator('.money').allTextContents();
  const amounts = lines.map((line) => Number(line.split(',')[2]));
  // Compares amounts in their order, so a row that is missing, doubled or misplaced after a failed
  // page shows up. The sign is stripped from the shown text: '- ₹1,250.00' gives 1250.
  expect(shown.map((text) => Number(text.replace(/[^\d.]/g, '')))).toEqual(amounts);
});

test('who comes back far down the statement finds the place again, though a page fails', async ({ page, signIn }) => {
  const user = await signIn('busyCustomer');
  await openAt(page, '/tabs/wallet');
  await readOn(page, 60);
  // The 23rd row, which lies on the third page, the one numbered 2. To find it again the app has
  // to read several pages, not just the first.
  const row = rows(page).nth(22);
  await row.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  const place = await row.boundingBox();

  // Playwright's own click would scroll to the button first and so lose the place that is to be
  // found again.
  await button(page, 'Add Money').dispatchEvent('click');
  await page.waitForURL(/recharge/);
  const asked = (await user.requests(STATEMENT)).length;
  // The '&' belongs to the match: without it 'page=1' would fit page 10 as well.
  await user.steer({ match: 'page=1&', times: 1, status: 500 });
  await button(page, 'Back').click();
  await button(page, 'Try again').click();
  // Pages 0 to 3 with ten rows each. Before the user left there were more than 60, so what was
  // loaded then is not read again to its full length.
  await expect(rows(page)).toHaveCount(40);
  expect(await row.boundingBox()).toEqual(place);
  const pages = (await user.requests(STATEMENT)).slice(asked).map(({ url }) => /page=(\d+)/.exec(url)?.[1]);
  // Page 1 stands there twice, once failed and once tried again; page 0 is not repeated, and the
  // pages after the failure follow in order.
  expect(pages.join()).toBe('0,1,1,2,3');
});

test('a filter counts once it is applied, and a late reply to an older question is dropped', async ({
  page,
  signIn,
}) => {
  const user = await signIn('busyCustomer');
  await openAt(page, '/tabs/wallet');
  const newest = (await rows(page).first().textContent()) ?? '';

  await button(page, 'Filter').click();
  await choose(page, 'Transaction Type', 'Credit');
  await page.getByRole('dialog', { name: 'Filter' }).getByRole('button', { name: 'Close' }).click();
  // Loads a further page after the filter was closed without 'Apply'. Had the choice counted
  // already, that request would carry `txnType`.
  await readOn(page, 20);
  expect((await user.requests(STATEMENT)).filter(({ url }) => url.includes('txnType'))).toEqual([]);

  const release = await holdRequests(page, /txnType=CREDIT/);
  const late = replyTo(page, /txnType=CREDIT/);
  await filterBy(page, 'Credit');
  // The old rows go as soon as the filter is applied, so the user does not take them for its
  // result while the reply is held.
  await expect(rows(page)).toHaveCount(0);
  await button(page, 'Remove filter CREDIT').click();
  await expect(rows(page).first()).toHaveText(newest);
  release();
  await late;
  // Asks for yet more rows after the late reply has come in. That gives the reply time to do harm,
  // and shows that the list goes on as the unfiltered one.
  await readOn(page, await rows(page).count());
  await expect(rows(page).first()).toHaveText(newest);

  await filterBy(page, 'Credit');
  // Waits for a first credit, because the check below would also pass on a list that is still
  // empty.
  await expect(rows(page).first()).toContainText('+ ₹');
  await expect(rows(page).filter({ hasText: '- ₹' })).toHaveCount(0);

  await button(page, 'Filter').click();
  await choose(page, 'Transaction Type', 'Debit');
  await page.getByRole('button', { name: 'VRN' }).click();
  const vehicle = page.locator('app-picker [aria-current]').first();
  const vrn = (await vehicle.textContent())!.trim();
  await vehicle.click();
  await button(page, 'Apply').click();
  await expect(rows(page).first()).toContainText(vrn);
  // Both filters are on now, and no row may belong to another vehicle. As above, a fitting first
  // row is waited for beforehand.
  await expect(rows(page).filter({ hasNotText: vrn })).toHaveCount(0);
});

test('the second of two taps opens nothing that lies beneath the filter', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/wallet');
  await expect(rows(page).first()).toBeVisible();
  await tapTwice(button(page, 'Filter'));
  await tapTwice(button(page, 'Apply'));
  // One chip means that the filter was applied a single time; the two lines below make sure that
  // the second tap neither opened a row nor left anything over the page.
  await expect(page.locator('app-chips button')).toHaveCount(1);
  await expect(page.locator('.shield')).toHaveCount(0);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('exports and receipts are files that open, of what is on the screen', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/wallet');
  await filterBy(page, 'Credit');
  await expect(rows(page).first()).toContainText('+ ₹');
  const statement = await fileBy(page, () => button(page, 'Download').click());
  expect(statement.name).toBe('walletStatement.csv');
  const [labels, ...lines] = statement.content.toString().trim().split('\n');
  expect(labels).toContain('txnAmount');
  // An export without lines would pass the next check without proving anything.
  expect(lines.length).toBeGreaterThan(0);
  // The commas keep the match to a whole column, so the word within a longer text does not count.
  expect(lines.filter((line) => line.includes(',DEBIT,'))).toEqual([]);

  await rows(page).first().click();
  const receipt = await fileBy(page, () => button(page, 'Download Receipt').click());
  expect(receipt.name).toMatch(/^TRANSACTION_RECEIPT_.*\.pdf$/);
  // Latin-1 gives one character for each byte, so binary content survives the conversion. `[^]`
  // fits any character, line breaks included, and the pattern runs from the first byte to the end
  // marker: a file cut short fails.
  expect(receipt.content.toString('latin1')).toMatch(/^%PDF-[^]*%%EOF\s*$/);

  // A key reaches the tab even where the open details lie over it, as they were not closed.
  await page.getByRole('tab', { name: 'PG Transactions' }).press('Enter');
  const topUps = await fileBy(page, () => button(page, 'Download').click());
  expect(topUps.name).toMatch(/^PGreport/);
  expect(topUps.content.toString()).toMatch(/^Date,Amount,.*\n.*,PG\d+,/);

  await button(page, 'Download Report').click();
  await choose(page, 'Report Please', 'Consolidated Report');
  const [from, to] = await fillMonth(page);
  // The page has a 'Download' of its own, so the last one is taken, which belongs to the window.
  const consolidated = await fileBy(page, () => button(page, 'Download').last().click());
  expect(consolidated.name).toMatch(/^consolidated_report/);
  // The form the report is asked for in: '2027-01-31T10:00' becomes '2027-01-31 10:00:00'.
  const dates = [from, to].map((text) => `${text.replace('T', ' ')}:00`);
  const request = { name: 'consolidatedreport', filterparams: { 'tblc.TransactionDate': dates } };
  expect((await user.requests('reports/run')).map(({ body }) => body)).toContainEqual(expect.objectContaining(request));

  await button(page, 'Download Report').click();
  await choose(page, 'Report Please', 'Transaction Report');
  await fillMonth(page);
  // Listens on the whole context, since the document may be opened in another tab, and before the
  // tap that causes it.
  const opened = page.context().waitForEvent('request', (one) => one.url().includes('/documents/'));
  await button(page, 'Download').last().click();
  // The test fetches the same address once more to get at the bytes; `page.request` shares its
  // cookies with the page.
  const document = await page.request.get((await opened).url());
  expect((await document.body()).toString('latin1')).toMatch(/^%PDF-[^]*%%EOF\s*$/);
});

test('a phone saves and opens a receipt, or the user learns what stood in the way', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/tabs/wallet');
  await rows(page).first().click();
  await button(page, 'Download Receipt').click();
  await expect(page.getByText('File downloaded')).toBeVisible();
  // On the phone the file goes to a plugin as base64 text, so it is decoded before it is judged
  // like the one from the browser.
  const [saved] = await phone.calls('Filesystem.writeFile');
  expect(Buffer.from(String(saved.options['data']), 'base64').toString('latin1')).toMatch(/^%PDF-[^]*%%EOF\s*$/);
  const filePath = expect.stringMatching(/\/TRANSACTION_RECEIPT_.*\.pdf$/);
  const opened = { name: 'FileOpener.open', options: { filePath, contentType: 'application/pdf' } };
  expect(await phone.calls('FileOpener.open')).toEqual([opened]);

  for (const [step, code, told] of [
    ['FileOpener.open', '8', 'No app on your phone opens this file. Install one and download it again.'],
    ['Filesystem.writeFile', 'OS-PLUG-FILE-0013', 'The file could not be saved. There may be no space left for it.'],
  ]) {
    // The call named here fails with this code, and the user is to read what that means for them,
    // not the code.
    await phone.refuse(step, code);
    await button(page, 'Download Receipt').click();
    await expect(page.getByText(told)).toBeVisible();
  }
  // Two in all: the first receipt, and the attempt that was refused. In the last round the file
  // could not be written, so there was nothing to open.
  expect(await phone.calls('FileOpener.open')).toEqual([opened, opened]);
});

test('a toll is "Dispute Raised" only when the server says so', async ({ page, signIn }) => {
  const user = await signIn('customer');
  const check = '/disputes/check/';
  await user.steer({ match: check, times: 1, status: 500 });
  await openAt(page, '/tabs/wallet');
  const toll = rows(page).filter({ hasText: 'Toll at' }).first();

  // Waits for the failed answer before looking at the button; a check that went wrong must not
  // pass for a dispute that exists.
  await Promise.all([page.waitForResponse((reply) => reply.url().includes(check)), toll.click()]);
  await expect(button(page, 'Dispute')).toBeEnabled();
  // The same question, now answered with a clear statement. The button changes on this and stays
  // closed.
  await user.steer({ match: check, times: 1, body: { status: false, data: null, message: 'Dispute already raised' } });
  await toll.click();
  await expect(button(page, 'Dispute Raised')).toBeDisabled();
});

test('a toll whose dispute was lost can be disputed again, though nobody tells whether it arrived', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await user.steer({ match: '/disputes/raise', times: 1, status: 502 });
  // Without `times` this fails for the rest of the test, so the app cannot find out whether the
  // lost dispute arrived.
  await user.steer({ match: '/disputes/check/', status: 500 });
  // Gives the vehicle a picture of its own, so the second step can be passed without choosing a
  // file.
  await user.steer({ match: '/vehicles/docs/list/', body: { status: true, data: { FRONTPIC: '/front.jpg' } } });
  await openAt(page, '/tabs/wallet');
  const form = new DisputeScreen(page);
  await form.open('Dispute');
  await form.choose('Reason', 'Charged twice for one crossing');
  await page.getByRole('radio', { name: 'Full' }).click();
  await form.remark('Paid once already');
  await form.next.click();
  await form.next.click(); // with the vehicle's own document
  await form.submit.click();
  await button(page, 'OK').click();

  await openDetails(page, 'Dispute');
  await button(page, 'Dispute').click();
  // As the outcome is unknown, the user is asked first. Agreeing starts the form afresh at step 1
  // of 3.
  await page
    .getByRole('alertdialog', { name: 'Dispute again?' })
    .getByRole('button', { name: 'Dispute again' })
    .click();
  await expect(page.getByText('Step 1/3')).toBeVisible();
});

test('a balance that cannot be read is no amount, and money is added once it can', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await user.steer({ match: 'pgtopup/check', times: 1, status: 500 });
  await openAt(page, '/tabs/wallet');
  await expect(page.getByText('Your balance could not be read.')).toBeVisible();
  // Matches a part of the text, so '₹0.00' would be found too.
  await expect(page.getByText('₹0')).toHaveCount(0);
  await button(page, 'Add Money').click();
  await expect(page.getByRole('heading', { name: 'Recharge Wallet' })).toBeVisible();
  // Ionic can keep the page left behind in the document, so the button and the text below are
  // looked for within the page they belong to.
  await page.locator('app-recharge').getByRole('button', { name: 'Back' }).click();
  await expect(page.locator('app-wallet').getByText('Available Balance')).toBeVisible();
});

test('who finds the page again after a long time sees what became of a pending top-up', async ({
  context,
  page,
  signIn,
}) => {
  await signIn('customer');
  await page.clock.install();
  await openAt(page, '/tabs/wallet/recharge');
  await button(page, 'Pay Now').click();
  await expect(button(page, 'Pay')).toBeVisible();
  // A second tab in the same context shares the session and takes over the payment, so the first
  // page is free to show the top-up while it is pending.
  const bank = await context.newPage();
  await bank.goto(page.url());

  await openAt(page, '/tabs/wallet');
  await page.getByRole('tab', { name: 'PG Transactions' }).press('Enter');
  await rows(page).first().click();
  const details = page.getByRole('dialog', { name: 'PG Transaction Details' });
  await expect(details).toContainText('Pending');
  await button(bank, 'Pay').click();
  await bank.getByRole('heading', { name: 'Transaction successful' }).waitFor();
  // The payment was made in the other tab, so this page learns of it when it is found again. The
  // details stay open and the row stays chosen while 'Pending' turns into 'Success'.
  await returnLater(page);
  await expect(details).toContainText('Success');
  await expect(rows(page).first()).toHaveClass(/chosen/);
});
