/*
 * Takes disputes of tolls and credits through their form and compares what the user is told with
 * what the backend was asked. Two helpers do the common part: one fills the form up to its last
 * button, the other also submits it and keeps the answer back. In between, a test goes back,
 * navigates or changes the form, and then calls the release function to let the answer in. Answers
 * that differ from the usual are steered in before the form is submitted.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, tapTwice, test } from './fixtures.ts';
import { DisputeScreen, openDetails } from './pages/dispute.page.ts';
import { asPhone } from './phone.ts';

const UPLOAD = 'disputes/docs/upload';

/** A toll's dispute up to its last button. */
async function fillDispute(page: Page): Promise<DisputeScreen> {
  const form = new DisputeScreen(page);
  await openAt(page, '/tabs/wallet');
  await form.open('Dispute');
  await form.choose('Reason', 'Vehicle did not cross this plaza');
  await page.getByRole('radio', { name: 'Full' }).click();
  await form.remark('The truck stood at home');
  await form.next.click();
  await form.choose('Attachment', 'Front picture');
  await form.pick('gate_picture_of_the_day.pdf');
  await tapTwice(form.next); // the second tap submits nothing
  return form;
}

/** The same with the last button tapped. The answer comes with `release`. */
async function sendDispute(page: Page): Promise<{ form: DisputeScreen; release: () => void }> {
  const form = await fillDispute(page);
  const release = await holdRequests(page, /disputes\/raise/, () => form.submit.click());
  return { form, release };
}

test('a dispute is raised once, and its document sent again when it was refused', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Only the first upload is refused, so the second one gets through. The message carries markup
  // to show that it appears as plain text and is not rendered.
  await user.steer({ match: UPLOAD, times: 1, body: { status: false, message: 'Try <b>again</b>' } });
  const form = await fillDispute(page);
  // The long name is cut to its first 15 characters and keeps its extension:
  // gate_picture_of_the_day.pdf becomes gate_picture_of.pdf.
  await expect(page.getByText('gate_picture_of.pdf')).toBeVisible();
  await form.submit.click();

  await expect(page.getByText('Your document did not arrive. Try <b>again</b>')).toBeVisible();
  await expect(page.getByText('Success')).toBeHidden();
  await form.sendAgain.click();
  await expect(page.getByRole('alertdialog')).toContainText(/Success.*A dispute has been raised with id #TT\d+/s);
  await expect(page).toHaveURL('/tabs/wallet');
  // Sending again repeats the document alone: two uploads, but still a single dispute.
  expect(await user.requests('disputes/raise')).toHaveLength(1);
  expect(await user.requests(UPLOAD)).toHaveLength(2);
});

test('words without a yes are a refusal, a yes without a number is no answer, and nothing more is sent', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await user.steer({ match: 'disputes/raise', times: 1, body: { status: null, message: 'Too old to dispute' } });
  // This answer has no limit of times, while the one above serves a single request. So the first
  // tap on submit meets the refusal and the second one the yes without a number.
  await user.steer({ match: 'disputes/raise', body: { status: true, data: null } });
  const form = await fillDispute(page);
  await form.submit.click();
  await expect(page.getByText('Too old to dispute')).toBeVisible();
  await form.submit.click();
  await expect(page.getByRole('alertdialog')).toContainText('it is not known whether this was done');
  await expect(page).toHaveURL('/tabs/wallet');
  expect(await user.requests(UPLOAD)).toHaveLength(0);
});

test('who goes back while a dispute is being raised sees each step, and in the end that it is raised', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  const { release } = await sendDispute(page);
  // The form stands at its third step when the request is held, so two presses lead to steps 2 and
  // 1, and the one after the loop leaves the form.
  for (const [step, back] of [
    [2, phone.pressBackAtLast],
    [1, phone.pressBack],
  ] as const) {
    await back();
    await expect(page.getByText(`Step ${step}/3`)).toBeVisible();
    await expect(page.getByLabel('Please wait')).toBeHidden();
  }
  await phone.pressBack();
  // The wait is set up together with the click, or a quick answer could be missed. The check has
  // been answered before the dispute is released, so the details page is already open when the
  // news comes that it was raised.
  await Promise.all([page.waitForResponse(/disputes\/check/), openDetails(page, 'Dispute')]);
  release();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: 'Dispute Raised' })).toBeDisabled();
});

test('a toll is disputed once, however long the answer takes', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  const { release } = await sendDispute(page);
  await phone.pressBackAtLast();
  await phone.pressBack();
  await phone.pressBack();
  await openDetails(page, 'Dispute');
  await expect(page.getByRole('button', { name: 'Dispute Sent' })).toBeDisabled();
  // Changes the route inside the running app. Loading the page anew would end the held request and
  // drop what the app remembers of the dispute it has sent.
  await page.evaluate(() => {
    history.pushState(null, '', '/tabs/potential-dispute');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await page.locator('ion-segment-button', { hasText: 'Potential' }).click();
  const suspected = page.locator('app-double-debits .row');
  await expect(suspected).toHaveCount(8); // of nine
  release();
  await page.getByRole('button', { name: 'OK' }).click();
  // The disputed toll is left out while the answer is still due, and the answer changes nothing:
  // the count neither returns to nine nor drops to seven.
  await expect(suspected).toHaveCount(8);
  expect(await user.requests('disputes/raise')).toHaveLength(1);
});

test('who enters another amount while a dispute is being raised keeps it, and learns which one was raised', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  const { form, release } = await sendDispute(page);
  await phone.pressBackAtLast();
  await expect(page.getByText('Step 2/3')).toBeVisible();
  // From here on the form differs from what was sent: another attachment now, and below a partial
  // amount of 50.
  await form.choose('Attachment', 'Back picture');
  await phone.pressBack();
  await page.getByRole('radio', { name: 'Partial' }).click();
  const amount = page.getByLabel('Enter dispute amount');
  await amount.fill('50');
  await form.next.click();
  await expect(page.getByText('Step 2/3')).toBeVisible();
  release();

  const told = page.getByRole('alertdialog');
  await expect(told).toContainText(/A dispute has been raised with id #TT\d+.*Remarks: The truck stood at home/s);
  // The word boundary limits this to an amount of exactly 50. A text with "amount: 500" passes,
  // since no boundary lies between the 5, the first 0 and the next 0.
  await expect(told).not.toContainText(/amount: 50\b/);
  await told.getByRole('button', { name: 'OK' }).click();
  // The upload belongs to the dispute that was sent, so it carries the front picture and not the
  // back picture chosen since.
  expect((await user.requests(UPLOAD)).map(({ url }) => url)).toEqual([expect.stringContaining('FRONTPIC')]);
  await expect(page.getByText('Step 2/3')).toBeVisible();
  await form.next.click();
  await form.submit.click();
  await expect(page.getByText('This toll is being disputed already')).toBeVisible();
  // The second submission is turned down before any request goes out, so the count stays at one.
  expect(await user.requests('disputes/raise')).toHaveLength(1);
});

test('a dispute and its document that arrive late leave the user where he is by then', async ({ page, signIn }) => {
  await signIn('customer');
  const { release: answer } = await sendDispute(page);
  await page.evaluate(() => {
    history.pushState(null, '', '/tabs/home');
    dispatchEvent(new PopStateEvent('popstate')); // a way past the loader, as a tapped notification is
  });
  await expect(page).toHaveURL('/tabs/home');
  // The upload starts only after the dispute is answered. Its hold must therefore be in place
  // first, which is why the answer is given as the action of this call.
  const arrive = await holdRequests(page, new RegExp(UPLOAD), async () => answer());
  await expect(page.getByLabel('Please wait')).toHaveCount(0);
  arrive();
  await expect(page.getByRole('alertdialog')).toContainText('A dispute has been raised');
  await expect(page).toHaveURL('/tabs/home');
});

test('a credit is complained about at the helpdesk, with a file it takes', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  const credit = { id: 1, txnType: 'CREDIT', txnAmount: 5000, partnerRefNo: 'BTKB1', narration: 'Top-up by NEFT' };
  // The statement consists of this one credit, so the entry opened below can be no other.
  await user.steer({ match: 'wallet-statement-report', body: { errorCode: '0000', respData: [credit] } });
  const form = new DisputeScreen(page);
  await openAt(page, '/tabs/wallet');
  await form.open('Cr Dispute');
  await form.choose('Reason', 'Recharge / credit missing');
  await form.remark('Only half of it was credited');
  await form.next.click();
  await phone.pressBack(); // one step, and nothing is lost
  await form.next.click();

  await form.choose('Attachment', 'Other');
  // The first name fails by its extension, the second by a dot too many although PDF is accepted.
  // After them statement.PDF passes, so capitals in the extension do no harm.
  for (const [name, problem] of [
    ['photo.HEIC', 'Invalid file format. Supported types are JPG/JPEG, PDF, PNG.'],
    ['scan.final.pdf', 'File name should not contain "."'],
  ] as const) {
    await form.pick(name);
    await expect(page.getByText(problem)).toBeVisible();
    await expect(form.next).toBeDisabled();
  }
  await form.pick('statement.PDF');
  await form.next.click();
  const release = await holdRequests(page, /tickets\/add/, () => form.submit.click());
  // Goes back while the ticket request is held and submits the unchanged complaint again. The two
  // counts at the end show that this second tap sent neither another ticket nor another file.
  await phone.pressBackAtLast();
  await form.next.click();
  await form.submit.click(); // the same once more
  release();
  await expect(page.getByRole('alertdialog')).toContainText(/created with ticket ID #\d+/);
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  const complaint = { categoryId: 'C1001', remarks: 'Only half of it was credited', properties: {} };
  expect((await user.requests('tickets/add')).map(({ body }) => body)).toEqual([expect.objectContaining(complaint)]);
  expect(await user.requests('tickets/attachfile/')).toHaveLength(1);
});

test('the example of a dispute leads back to home, which opened it', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // Builds a menu whose only leaf lies two levels deep, under Home and Support, so that the button
  // on the home page comes from this data.
  const menu = (menuName: string, more: object) => ({ menuName, name: menuName, feature: ['menus'], ...more });
  const example = menu('Example', { menuUrl: '/raise-dispute' });
  const data = [menu('Home', { childMenus: [menu('Support', { childMenus: [example] })] })];
  await user.steer({ match: '/talesoapp/menu', body: { success: true, data } });
  await page.goto('/');
  await page.getByRole('button', { name: 'Example' }).click();
  await expect(page.getByRole('heading', { name: 'Raise Dispute' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/tabs/home');
});
