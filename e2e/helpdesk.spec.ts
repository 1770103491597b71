/*
 * Drives the helpdesk and dispute screens as a user would and compares what shows with the
 * requests that were sent. Each test signs in, then opens its address; the user that signIn
 * returns serves to steer replies and to read back request bodies. Forms go through DisputeScreen,
 * lists through the card and row locators, and double debits are raised by swipe or by the button
 * of the list. Steering and holding come before the step whose request they are meant for. Row
 * counts such as 9, 8 and 1 depend on one another, so a change of the test data moves several of
 * them at once.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { DisputeScreen } from './pages/dispute.page.ts';
import { asPhone } from './phone.ts';

/**
 * A locator looks the cards up afresh at each use, so the same call serves before and after a list
 * changes, for tickets and disputes alike.
 */
const cards = (page: Page) => page.locator('app-record-card');

// What is entered is met again further on: the remark in the summary and in the request, the file
// name in the summary and in the opened ticket.
test('a ticket is written, arrives with its document, and stands on top of the list', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/ticket');
  await page.getByRole('button', { name: 'Complaint' }).click();
  await page.getByRole('button', { name: 'Wrong vehicle class charged' }).click();

  const form = new DisputeScreen(page);
  // With the VRN still empty, the first press of next must leave the user on this form, which the
  // following steps then fill.
  await form.next.click();
  await expect(page.getByText('VRN should not be empty.')).toBeVisible();
  await page.getByRole('button', { name: 'VRN *' }).click();
  const vrn = page.locator('app-picker ion-content button').first();
  // Read before the click, while the picker is surely open. The text is trimmed because the
  // request further down is compared with it exactly.
  const plate = (await vrn.textContent())!.trim();
  await vrn.click();
  await page.getByRole('textbox', { name: 'Toll Txn ID' }).fill('TOLL-77');
  await form.remark('Charged as a truck');
  await form.next.click();
  await form.choose('Attachment', 'Other');
  await form.pick('toll slip of 3 July.pdf');
  await form.next.click();
  await expect(page.getByText('Charged as a truck')).toBeVisible();
  await expect(page.getByText('toll slip of 3 July.pdf')).toBeVisible();
  await form.submit.click();

  // The alert lies over the list and has to be closed before a card can be clicked.
  await expect(page).toHaveURL('/tabs/ticket/helpdesk-list');
  await expect(page.getByRole('alertdialog')).toContainText(/created with ticket ID #\d+/);
  await page.getByRole('button', { name: 'OK' }).click();
  // The alert has shown by now, so the request is already made. toMatchObject lets the body hold
  // further fields, and only the named ones have to agree.
  const [sent] = await user.requests('tickets/add');
  expect(sent.body).toMatchObject({
    categoryId: 'C1003',
    remarks: 'Charged as a truck',
    properties: { cf_vrn: plate, cf_payment_transaction_id: 'TOLL-77' },
  });

  // An older ticket could have the same reason. Only the heading with the file name shows that the
  // card on top is the one just written.
  await cards(page).first().getByRole('button', { name: 'Wrong vehicle class charged' }).click();
  await cards(page).first().getByRole('button', { name: 'View' }).click();
  await expect(page.getByRole('heading', { name: 'toll slip of 3 July.pdf' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/tabs/ticket/helpdesk-list');
});

test('a ticket submitted without a network stays as it was written, until there is one', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/ticket');
  await page.getByRole('button', { name: 'Feedback' }).click();
  await page.getByRole('button', { name: 'Tell us what to improve' }).click();
  const form = new DisputeScreen(page);
  await form.remark('More plazas on the map');
  await form.next.click();
  await form.choose('Attachment', 'Other');
  await form.pick('map.pdf');
  await form.next.click();
  // The network goes only for the submit, so every earlier step of the form runs as usual.
  await page.context().setOffline(true);
  // The browser itself tells where the script of messages is not there yet.
  const dialog = page.waitForEvent('dialog').then((shown) => shown.accept());
  // Both waits begin before the click, so neither message can be missed, and whichever comes first
  // ends the race. A browser dialog must be accepted, or the page would stay blocked. Promise.race
  // also takes the later rejection of the loser, which therefore does not fail the test by itself.
  const toast = page.getByText('Please check your internet connection').waitFor();
  await form.submit.click();
  await Promise.race([dialog, toast]);
  await page.context().setOffline(false);
  // Nothing is typed or attached again, so this goes through only if the form still holds what was
  // written.
  await form.submit.click();
  await expect(page.getByRole('alertdialog')).toContainText(/created with ticket ID #\d+/);
});

test('the closed tickets that home counts are those in the list, until the user asks for others', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/tabs/home');
  const count = page.getByRole('button', { name: 'Closed tickets' });
  // The number may load after the button shows, and innerText below reads just once. parseInt
  // needs the digits in front: "3 Closed tickets" gives 3, while a text that begins with a word
  // gives NaN.
  await expect(count).toHaveText(/\d/);
  const closed = parseInt(await count.innerText());
  await count.click();
  await expect(page.getByRole('heading', { name: 'Closed Tickets' })).toBeVisible();
  await expect(cards(page)).toHaveCount(closed);

  const first = page.getByText(/^T\d+$/).first();
  // Drops the leading T, so "T123" becomes "123", the form in which the search and the ticket's
  // heading use it.
  const number = (await first.textContent())!.slice(1);
  // A search without a hit comes first, so the single card afterwards must have been brought back
  // by the second search.
  await page.getByRole('searchbox', { name: 'Search' }).fill('no such ticket');
  await expect(page.getByText('No record found')).toBeVisible();
  await page.getByRole('searchbox', { name: 'Search' }).fill(number);
  await expect(cards(page)).toHaveCount(1);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/tabs/home');

  // A search text kept from the last visit would leave one card here instead of the full count.
  await count.click();
  await expect(cards(page), 'another visit begins anew').toHaveCount(closed);
  await page.getByRole('searchbox', { name: 'Search' }).fill(number);
  await cards(page).locator('.head').click();
  await page.getByRole('button', { name: 'View' }).click();
  await expect(page.getByRole('heading', { name: number })).toBeVisible();
  // Coming back from a ticket differs from coming from home: the search is kept, so one card still
  // shows.
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('heading', { name: 'Closed Tickets' })).toBeVisible();
  await expect(cards(page)).toHaveCount(1);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/tabs/home');
});

/** From one end of the bar to the other, as a thumb does. */
async function swipe(page: Page): Promise<void> {
  await expect(page.locator('.shield')).toHaveCount(0); // a question has just gone
  const knob = page.getByRole('button', { name: 'Swipe to Raise Dispute' });
  // Raw mouse moves do not wait for a button to be ready as click does, so this has to be awaited
  // here. It also makes sure that there is a box to measure.
  await expect(knob).toBeEnabled();
  const bar = (await knob.boundingBox())!;
  // The drag runs along the middle of the button, starting 20 pixels inside its left edge and
  // ending 10 inside its right. A box at x 16, y 600, 343 wide and 56 high gives a way from (36,
  // 628) to (349, 628).
  const y = bar.y + bar.height / 2;
  await page.mouse.move(bar.x + 20, y);
  await page.mouse.down();
  // Five steps send moves in between, so whatever follows the pointer sees a drag and not one
  // jump.
  await page.mouse.move(bar.x + bar.width - 10, y, { steps: 5 });
  await page.mouse.up();
}

test('debits made twice are disputed together once the user agreed, but for one taken out', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/potential-dispute');
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  const rows = page.locator('app-double-debits .row');
  await expect(rows).toHaveCount(9);
  // Selects all nine rows; the click on the first then takes it out again, which leaves the 8 of
  // the heading and of the question.
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await rows.first().getByRole('checkbox').click();
  await expect(page.getByRole('heading', { name: '8 item selected' })).toBeVisible();

  await swipe(page);
  const question = page.getByRole('alertdialog', { name: 'Are you sure, to raise 8 disputes?' });
  await question.getByRole('button', { name: 'Cancel' }).click();
  // Cancelling must send nothing. The second swipe asks anew, and the same locator finds the new
  // question.
  expect(await user.requests('raisebulk')).toHaveLength(0);
  await swipe(page);
  await question.getByRole('button', { name: 'Raise' }).click();
  await expect(page.getByRole('heading', { name: 'Bulk Dispute Raised Successfully' })).toBeVisible();
  // Gives the number of debits in each request, so [8] means one request with all eight. Two
  // requests of four would give [4, 4] and fail.
  expect((await user.requests('raisebulk')).map(({ body }) => (body as unknown[]).length)).toEqual([8]);

  await page.getByRole('button', { name: 'Back' }).click();
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  // Nine less the eight disputed leaves the one that was taken out.
  await expect(rows).toHaveCount(1);
});

test('a refused dispute is told, and the debit stays to try again', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // The refusal lies in the body, with a null status and the message that must show. It counts for
  // one request, so the second swipe can succeed.
  await user.steer({ match: 'disputes/raise', times: 1, body: { status: null, message: 'Too old to dispute' } });
  await openAt(page, '/tabs/potential-dispute');
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  // Used twice, so that the swipe happens on details that were left and entered again.
  const openDetails = async () => {
    await page.locator('app-double-debits .row button').first().click();
    await page.getByRole('button', { name: 'Details', exact: true }).click();
    await expect(page.getByRole('heading', { name: 'Double Debit' })).toBeVisible();
  };
  await openDetails();
  await page.goBack(); // to the debits
  await openDetails();
  await swipe(page);
  await expect(page.getByText('Too old to dispute')).toBeVisible();
  // Swiped without leaving the page: the refusal must have given the button back, which swipe
  // checks by waiting until it is enabled.
  await swipe(page);
  await expect(page.getByText(/Your helpdesk request number is TT\d+\./)).toBeVisible();
});

test('a dispute whose reply is lost leaves no debit to dispute once more', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/potential-dispute');
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  await page.locator('app-double-debits .row button').first().click();
  await page.getByRole('button', { name: 'Details', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Double Debit' })).toBeVisible();
  // The debit is raised once and its reply is lost. After the alert is closed, the text for an
  // empty list must stand where the debit could otherwise be swiped again.
  await user.steer({ match: 'disputes/raise', times: 1, lost: true });
  await swipe(page);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('No disputes available.')).toBeVisible();
});

test('debits whose dispute got no answer are not offered again before they are read', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/potential-dispute');
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  const rows = page.locator('app-double-debits .row');
  await rows.first().getByRole('button').click();
  await user.steer({ match: 'disputes/raise', times: 1, lost: true });
  // Set only after a row could be clicked. Any earlier, its single use could go to the first
  // reading of the debits instead of the one that follows the dispute.
  await user.steer({ match: 'getdoubledebit', times: 1, status: 500 });
  await page.getByRole('button', { name: 'Raise Dispute' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  // A list that failed to load must say so and offer no rows, since old rows would still include
  // the debit just disputed.
  await expect(page.getByRole('heading', { name: 'Your disputes could not be loaded' })).toBeVisible();
  await expect(rows).toHaveCount(0);
  await page.getByRole('button', { name: 'Try again' }).click();
  // One fewer than the nine that other tests start from: the dispute took effect although its
  // reply was lost.
  await expect(rows).toHaveCount(8);
});

test('a toll whose dispute is under way is not offered again, also not where the answer comes late', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  await openAt(page, '/tabs/potential-dispute/details/508');
  // Keeps the reply back until answer() is called, so the list is first seen while the dispute is
  // still open.
  const answer = await holdRequests(page, /disputes\/raise/);
  await swipe(page);
  await phone.pressBackAtLast();
  const rows = page.locator('app-double-debits .row');
  await expect(rows).toHaveCount(8);
  answer();
  await expect(page.getByRole('alertdialog')).toContainText(/Your helpdesk request number is TT\d+/);
  // Still 8 once the answer is in: the debit neither comes back nor is another one taken away with
  // it.
  await expect(rows).toHaveCount(8);
  expect(await user.requests('disputes/raise')).toHaveLength(1);
});

test("the phone's back button leads from a raised dispute to a list that no longer has it", async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/tabs/potential-dispute');
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  const rows = page.locator('app-double-debits .row');
  await expect(rows).toHaveCount(9);
  await rows.first().getByRole('button').click();
  await page.getByRole('button', { name: 'Details', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Double Debit' })).toBeVisible();
  await holdRequests(page, /getdoubledebit/); // the list cannot be read again
  await swipe(page);
  await expect(page.getByText(/Your helpdesk request number is TT\d+\./)).toBeVisible();
  await phone.pressBack();
  await expect(page.getByRole('heading', { name: 'Potential Disputes' })).toBeVisible();
  // toHaveCount(0) asks for the details to be gone from the document, where a check for hidden
  // would also accept a page kept out of sight.
  await expect(page.getByRole('heading', { name: 'Double Debit' })).toHaveCount(0);
  await phone.pressBack();
  // Nine less one. As the reading of the list is held, the raised debit must have been taken out
  // without a new reply.
  await expect(rows).toHaveCount(8);
});

test("the phone's back button leads from a dispute's documents to the disputes", async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('busyCustomer');
  await openAt(page, '/tabs/potential-dispute');
  await page.getByRole('button', { name: 'Dispute Status' }).click();
  await cards(page).first().locator('.head').click();
  await page.getByRole('button', { name: 'View' }).click();
  await expect(page.getByText('No Attachment available')).toBeVisible();
  await phone.pressBack();
  await expect(page).toHaveURL('/tabs/ticket/dispute-list');

  // Deep in the list its filter is still at hand.
  await expect(cards(page)).toHaveCount(20);
  // The full count is awaited above, so last() is the twentieth card and the scroll goes truly
  // deep.
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(page.getByRole('heading', { name: 'All Dispute', level: 1 })).toBeVisible();
  await page.getByRole('button', { name: 'Filter' }).click();
  // Nothing is chosen before Apply, yet a filter that can be removed must show afterwards.
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByRole('button', { name: /^Remove filter/ })).toBeVisible();
});

test('a dispute for a chosen reason names the transaction without the blanks that were pasted', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/potential-dispute');
  await page.getByRole('button', { name: 'Raise Dispute' }).click();
  await page.getByRole('button', { name: 'Select Dispute Reason' }).click();
  await page.getByRole('button', { name: 'Charged twice for one crossing' }).click();
  const form = new DisputeScreen(page);
  // The blanks at both ends must not reach the request: ' TOLL77 ' is typed, 'TOLL77' is expected
  // below.
  await page.getByLabel('Enter partner ref ID / Txn ID *').fill(' TOLL77 ');
  await page.getByRole('radio', { name: 'Partial' }).click();
  await page.getByLabel('Enter dispute amount *').fill('95');
  await form.remark('Paid once already');
  await form.next.click();
  await form.choose('Attachment', 'Front picture');
  await form.pick('slip.pdf');
  await form.next.click();
  await form.submit.click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL('/tabs/potential-dispute');
  // Takes the first request made. The amount is compared as the text '95', so a number 95 would
  // fail.
  const [{ body }] = await user.requests('disputes/raise');
  expect(body).toMatchObject({ acqTxnId: 'TOLL77', txnAmount: '95', reasonCode: 'D3001' });
});

test('disputes are filtered by status, and the export covers what is filtered', async ({ page, signIn }) => {
  const user = await signIn('busyCustomer');
  await openAt(page, '/tabs/potential-dispute');
  await page.getByRole('button', { name: 'Dispute Status' }).click();
  await expect(cards(page).first()).toBeVisible();
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('button', { name: 'Status' }).click();
  await page.locator('app-picker').getByRole('button', { name: 'OPEN' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByRole('button', { name: 'Remove filter OPEN' })).toBeVisible();
  // This would also hold for an empty list, hence the check for a first card after it. The text is
  // matched as a part and regardless of case.
  await expect(cards(page).filter({ hasNotText: 'OPEN' })).toHaveCount(0);
  await expect(cards(page).first()).toBeVisible();

  // Whoever looks at the other tab finds the list as it was.
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  await expect(page.getByRole('checkbox', { name: 'Select all' })).toBeVisible();
  // Anchored at both ends, because a plain string would match every tab whose text merely contains
  // the word.
  await page.locator('ion-segment-button', { hasText: /^Dispute$/ }).click();
  await expect(page.getByRole('button', { name: 'Remove filter OPEN' })).toBeVisible();
  await expect(cards(page).first()).toBeVisible();

  // Awaited from before the clicks, so a quick download is not missed. The second button is sought
  // inside the dialog because the one on the page has the same name.
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  await page.getByRole('dialog', { name: 'Download Report' }).getByRole('button', { name: 'Download' }).click();
  const file = await download;
  expect(file.suggestedFilename()).toBe('disputeStatement.csv');
  // However many replies the file is put together from, its header may stand in it once only.
  // Without a header, match gives null and the check fails as well.
  expect((await readFile(await file.path(), 'utf8')).match(/toll_txn_id/g), 'one header').toHaveLength(1);
  const reports = (await user.requests('reports/run')).map(({ body }) => body as { filterparams: { status: unknown } });
  // The first report fills the unfiltered list; all later ones, for the list and the export, must
  // carry the filter. The set folds repeats, so '', 'OPEN', 'OPEN' becomes ['', 'OPEN'], while a
  // later request without the filter would add an entry and fail.
  const [first, ...later] = reports.map(({ filterparams }) => String(filterparams.status));
  expect([first, ...new Set(later)]).toEqual(['', 'OPEN']);
});
