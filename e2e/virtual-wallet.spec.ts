/*
 * Checks the virtual wallet in a browser: its balance, payments by UPI, complaints, and what it
 * says when the backend fails or does not know. Replies are steered before the step that asks for
 * them, mostly for a single request, so that what follows gets the ordinary answer again.
 * `payByUpi` ends while the payment is being processed, and the tests go on from that state. UPI
 * is tried on what passes for an Android phone, which is set up before the user signs in.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, replyTo, test } from './fixtures.ts';
import { DisputeScreen } from './pages/dispute.page.ts';
import { asPhone } from './phone.ts';

const STATUS = 'virtualaccount-txn-status';

/**
 * Waits for the rupee sign, because until the balance has come the element holds something else.
 * Then it drops what is neither digit nor point: '₹1,234.50' gives 1234.5.
 */
const balanceOf = async (page: Page): Promise<number> => {
  const amount = page.locator('app-virtual-wallet .amount');
  await expect(amount).toContainText('₹');
  return Number((await amount.innerText()).replace(/[^\d.]/g, ''));
};

async function payByUpi(page: Page, amount: string): Promise<void> {
  await page.getByRole('button', { name: 'Pay Using UPI' }).click();
  // Types key by key, as a user would, where `fill` would set the amount in one go.
  await page.getByLabel('Enter amount').pressSequentially(amount);
  await page.getByRole('button', { name: 'Pay via UPI' }).click();
  await expect(page.getByRole('heading', { name: 'Processing' })).toBeVisible();
}

test('money paid in a UPI app arrives, though the network fails on the way', async ({ page, signIn }) => {
  await asPhone(page, 'android');
  const user = await signIn('customer');
  // Spoils the first question about the payment; the page has to ask again by itself to learn that
  // it went well.
  await user.steer({ match: STATUS, times: 1, status: 500 });
  await openAt(page, '/tabs/virtual-wallet');
  const before = await balanceOf(page);
  await payByUpi(page, '500.50');
  // Holds the balance that is read after the payment, to show that the old amount is not passed
  // off as the new one while it is out.
  const release = await holdRequests(page, /partners\/getdetails/);
  await page.getByRole('heading', { name: 'Transaction successful' }).waitFor(); // the second question tells
  await page.waitForURL('/tabs/virtual-wallet'); // by itself, after some seconds
  await expect(page.locator('app-virtual-wallet .amount')).toHaveAccessibleName('Loading');
  release();
  // Sums of fractions are not exact in floating point, so a difference below 0.005 is let pass.
  expect(await balanceOf(page)).toBeCloseTo(before + 500.5, 2);
  await expect(page.locator('button[appTransactionRow]').first()).toContainText('+ ₹500.50');
});

test('a payment left open is known when the client starts again, and nobody pays twice unasked', async ({
  page,
  signIn,
}) => {
  await asPhone(page, 'android');
  const user = await signIn('customer');
  await openAt(page, '/tabs/virtual-wallet');
  await payByUpi(page, '107'); // an amount that stays pending
  // Stands for a new start of the client: what the page held in memory is gone, and still it
  // returns to the payment.
  await page.reload();
  const processing = page.getByRole('heading', { name: 'Processing' });
  await expect(processing).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).click();

  await page.getByLabel('Enter amount').pressSequentially('250');
  await page.getByRole('button', { name: 'Pay via UPI' }).click();
  // The question names the ₹107.00 that is still open, not the 250 just typed. 'Check status'
  // leads back to the first payment, and so one request to recharge is all there is.
  await expect(page.getByRole('alertdialog')).toContainText('₹107.00');
  await page.getByRole('button', { name: 'Check status' }).click();
  await expect(processing).toBeVisible();
  const begun = await user.requests('virtualaccount-upi-recharge');
  expect(begun).toHaveLength(1);
});

test('a complaint about the account is made without a transaction, and takes documents afterwards', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/virtual-wallet/dispute');
  const form = new DisputeScreen(page);
  await form.choose('Reason', 'C1001: Recharge / credit missing');
  // A reason alone is not enough; the button opens up once there is a remark too.
  await expect(form.submit).toBeDisabled();
  await form.remark('My transfer of Monday is missing');
  await form.submit.click();
  await expect(page.getByRole('alertdialog')).toContainText(/created with ticket ID #\d+/);
  await page.getByRole('button', { name: 'OK' }).click();

  await page.getByRole('button', { name: 'Attachment' }).click();
  await form.choose('Attachment', 'Other');
  await form.pick('transfer.pdf');
  await form.submit.click();
  await expect(page.getByRole('alertdialog')).toContainText('Document Uploaded Successfully');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('list', { name: 'Uploaded documents' })).toContainText('transfer.pdf');
  // The ticket carries the code C1001 and not the whole label that was chosen. Had no request gone
  // out, `ticket` would be undefined and the comparison would fail.
  const [ticket] = await user.requests('tickets/add');
  expect(ticket?.body).toMatchObject({ categoryId: 'C1001', remarks: 'My transfer of Monday is missing' });
});

test('UPI stays on offer where it is asked about again in vain, until the answer is no', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  await openAt(page, '/tabs/virtual-wallet');
  const pay = page.getByRole('button', { name: 'Pay Using UPI' });
  const tab = page.getByRole('tab', { name: 'UPI Transactions' });
  // The order matters: a failed question leaves the button, which the second round needs; the
  // plain no comes last, since it takes the button away.
  for (const [answer, offered] of [
    [{ status: 500 }, true],
    [{ body: { success: false, data: null } }, false],
  ] as const) {
    await pay.click();
    await expect(page.getByLabel('Enter amount')).toBeVisible();
    // Steered once the amount is asked for, so that the one spoilt answer goes to the question
    // asked on the way back.
    await user.steer({ match: 'check-parent-wallet', times: 1, ...answer });
    await Promise.all([replyTo(page, /check-parent-wallet/), phone.pressBack()]);
    // With `visible: false` this waits for the button to be gone.
    await expect(pay).toBeVisible({ visible: offered });
    await expect(tab).toBeVisible({ visible: offered });
  }
});

test('a low balance is told whatever its date looks like', async ({ page, signIn }) => {
  const user = await signIn('customer');
  // A number, a text that is no date, and nothing at all. Months count from 0 in `Date.UTC`, so
  // the first is 1 January 2027 at 10:00, the hour expected in the text.
  for (const [lowBalanceDateTime, since] of [
    [Date.UTC(2027, 0, 1, 10), ' since 1 Jan 2027 10:00:00'],
    ['yesterday', ''],
    [null, ''],
  ]) {
    const data = { currentBalance: 5, lowBalance: 500, lowBalanceDateTime };
    await user.steer({ match: 'customer-virtual-account', times: 1, body: { success: true, data } });
    await openAt(page, '/tabs/customer-virtual-wallet');
    // Exact, so that with an empty `since` nothing may follow the words, not even a stray ' since'
    // or 'Invalid Date'.
    await expect(page.getByText(`Vehicle is under low balance${since}`, { exact: true })).toBeVisible();
    await expect(page.locator('app-balance .amount')).toHaveText('₹5.00');
  }
});

for (const at of ['virtual-wallet', 'customer-virtual-wallet', 'virtual-wallet/recharge', 'wallet']) {
  test(`a balance that the backend does not know is not zero at ${at}`, async ({ page, signIn }) => {
    const user = await signIn('customer');
    // One body for three questions, hence both names for the balance and both for success.
    // JavaScript turns null into 0 as soon as it calculates with it, which would show a user an
    // empty account.
    const body = { status: true, success: true, data: { balance: null, currentBalance: null } };
    for (const match of ['partners/getdetails', 'customer-virtual-account', 'pgtopup/check'])
      await user.steer({ match, body });
    await openAt(page, `/tabs/${at}`);
    await expect(page.locator('app-balance .amount')).toHaveText('Not known');
  });
}
