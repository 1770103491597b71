/*
 * Drives wallet top-ups through a browser, from the typed amount over a test bank's page to the
 * screen or dialog that tells the outcome. Many of the tests sign in, go to the bank with
 * payAtBank and then press one of the bank's buttons; what differs is what goes wrong around that
 * press: a reload, failing or late replies, an ended session, a second window. Such trouble has to
 * be set up before the press, because the press leads to the request for the outcome. The tests
 * after the first group deal with the amount field, going back and the place of the button.
 */
import { devices, type Locator, type Page } from '@playwright/test';
import { fillStorage } from '../src/services/testing/full-storage.ts';
import { expect, holdRequests, openAt, replyTo, test } from './fixtures.ts';
import { setTextSize } from './layout.ts';
import { LoginScreen } from './pages/login.page.ts';
import { asPhone } from './phone.ts';

/**
 * Part of the address of the request that asks how a payment ended. It is compared with requests
 * as text and also made into a RegExp, so it must hold no character that means something else in a
 * pattern.
 */
const END = 'pgtopup/end';

/** Chooses an amount and goes to the bank's page. */
async function payAtBank(page: Page, amount: string): Promise<void> {
  // Needs a user who is signed in already.
  await openAt(page, '/tabs/wallet/recharge');
  // The field comes filled: tests that press "Pay Now" without typing pay ₹100. Without the
  // clearing, the typed digits would join those already there.
  await page.getByLabel('Enter amount').fill('');
  // Typed key by key, so that whatever the field does on input runs for each character, as it does
  // for a user.
  await page.getByLabel('Enter amount').pressSequentially(amount);
  await page.getByRole('button', { name: 'Pay Now' }).click();
  // Callers press the bank's buttons or steer replies next, so this returns only once the bank's
  // page is there.
  await expect(page.getByRole('heading', { name: 'Test bank' })).toBeVisible();
}

const askAgain = (page: Page) => page.getByRole('button', { name: 'Check status again' });

test.describe('a top-up', () => {
  // Not paying has two ways that end under the same heading. The button's name is in the title as
  // well, since two tests of one title are not allowed in a file.
  for (const [button, heading] of [
    ['Pay', 'Transaction successful'],
    ['Fail', 'Transaction failed'],
    ['Leave without paying', 'Transaction failed'],
  ] as const) {
    test(`ends in "${heading}" after "${button}" at the bank, also for who reloads the page`, async ({
      page,
      signIn,
    }) => {
      const user = await signIn('customer');
      await payAtBank(page, '1250.50');
      // Without exact, a name matches any part of a label in any case, and "Pay" would also find
      // "Leave without paying".
      await page.getByRole('button', { name: button, exact: true }).click();

      // Run before and after the reload, so both must show the same. The amount was typed as
      // 1250.50 and has to come back grouped, as ₹1,250.50.
      const told = async () => {
        await expect(page.getByRole('heading', { name: heading })).toBeVisible();
        await expect(page.getByText('₹1,250.50')).toBeVisible();
        await expect(page.getByText(/PG\d{14}/)).toBeVisible();
      };
      await told();
      await page.reload();
      await told();
      // The outcome was shown twice but asked for once: after the reload it has to be told without
      // another request.
      const asked = await user.requests(END);
      expect(asked).toHaveLength(1);
    });
  }

  test('begins and ends at the wallet, which shows the new balance', async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, '/tabs/wallet');
    // Keeps digits and the point only, so "₹1,234.50" becomes 1234.5. It reads the page anew on
    // each call, which lets it be polled below.
    const balance = async () => Number((await page.locator('app-wallet .amount').innerText()).replace(/[^\d.]/g, ''));
    // An amount that is not loaded yet has no digits, and Number('') is 0: the comparison would
    // start from a wrong balance.
    await expect(page.locator('app-wallet .amount')).toContainText('₹');
    const before = await balance();

    await page.getByRole('button', { name: 'Add Money' }).click();
    await page.getByRole('button', { name: 'Pay Now' }).click();
    await page.getByRole('button', { name: 'Pay', exact: true }).click();
    await page.getByRole('button', { name: 'Back to Wallet' }).click();
    await expect(page).toHaveURL(/\/tabs\/wallet$/);
    await expect(page.locator('app-wallet .amount')).toContainText('₹');
    // Nothing was typed, so the amount the field came with, 100, was paid. Two decimals are
    // compared, since adding to a fraction may leave a tiny rounding error.
    await expect.poll(balance).toBeCloseTo(before + 100, 2);
  });

  test('whose status cannot be read is kept until it can', async ({ context, page, signIn }) => {
    const user = await signIn('customer');
    await payAtBank(page, '500');
    // Two refusals, one for the return from the bank and one for the reload. The third failure
    // comes from being offline, and the last try gets through.
    await user.steer({ match: END, status: 502, times: 2 });
    await page.getByRole('button', { name: 'Pay', exact: true }).click();

    const warning = page.getByText('Please do not pay again.');
    await expect(warning).toBeVisible();
    await page.reload();
    await expect(warning).toBeVisible();
    await context.setOffline(true);
    await askAgain(page).click();
    await expect(warning).toBeVisible();
    await context.setOffline(false);
    await askAgain(page).click();
    await expect(page.getByRole('heading', { name: 'Transaction successful' })).toBeVisible();
    // Once the outcome is known there is nothing left to ask, so the button has to go as well.
    await expect(askAgain(page)).toBeHidden();
  });

  test('whose outcome is open says so in any window, and nothing lies over it', async ({ page, signIn }) => {
    const user = await signIn('customer');
    await payAtBank(page, '500');
    await user.steer({ match: END, status: 502 });
    await page.getByRole('button', { name: 'Pay', exact: true }).click();
    const seen = (text: Locator) =>
      text.evaluate((element) => {
        const { x, y, width, height } = element.getBoundingClientRect();
        // Looks up what lies on top at the middle of the element, 2 pixels above its lower edge:
        // for a box at x 20, y 300 of 200 x 40 that is the point (120, 338). If something else
        // covers it, contains gives false; the same happens outside the window, where
        // elementFromPoint gives null.
        return element.contains(document.elementFromPoint(x + width / 2, y + height - 2));
      });
    const warning = page.getByText('Please do not pay again.');
    // Width, height, text size and the element that must be in sight: low windows of phones held
    // sideways, a narrow one with larger text, and a low but wide one.
    for (const [width, height, letters, text] of [
      [844, 390, 16, warning],
      [844, 390, 16, page.locator('ion-button', { hasText: 'Check status again' })],
      [667, 375, 16, warning],
      [360, 592, 21, warning],
      [1280, 620, 16, page.getByText(/PG\d{14}/)],
    ] as const) {
      await page.setViewportSize({ width, height });
      await setTextSize(page, letters);
      // Polled because the layout may still be settling after the resize. The size goes into the
      // message, as all rows share this line.
      await expect.poll(() => seen(text), `${width} x ${height}`).toBe(true);
    }
  });

  test('that is confirmed late is told to who has gone on, and no longer doubted', async ({ page, signIn }) => {
    await signIn('customer');
    await payAtBank(page, '500');
    // The reply about the outcome is held back until release() is called, which gives the payer
    // time to leave the result screen while the payment is still open.
    const release = await holdRequests(page, new RegExp(END), () =>
      page.getByRole('button', { name: 'Pay', exact: true }).click(),
    );
    await page.getByRole('button', { name: 'Back to Wallet' }).click();
    await page.getByRole('button', { name: 'Add Money' }).click();
    // Let go only now that the payer is on the recharge screen again, so the outcome has to reach
    // them in a dialog there.
    release();
    const told = page.getByRole('alertdialog', { name: 'Transaction successful' });
    await expect(told).toContainText('₹500.00');
    await told.getByRole('button', { name: 'OK' }).click();
    // A payment still in doubt would bring up a question here. This one is settled, so the bank
    // has to open at once.
    await page.getByRole('button', { name: 'Pay Now' }).click();
    await expect(page.getByRole('heading', { name: 'Test bank' })).toBeVisible();
  });

  test('is told after the log-in where the session ended at the bank', async ({ page, signIn }) => {
    const user = await signIn('customerAndManager');
    await payAtBank(page, '500');
    // Ended while the bank's page is open, so it is the return from the bank that meets the dead
    // session.
    await user.steer({ endSessions: true });
    await page.getByRole('button', { name: 'Pay', exact: true }).click();
    await expect(page.getByText('Your session has timed out.')).toBeVisible();

    const login = new LoginScreen(page);
    await login.open();
    await login.askCode(user.mobile);
    await login.submit();
    // This user has two roles and must choose one after the log-in; the outcome has to outlast
    // that step too.
    await page.getByRole('button', { name: 'Continue as Customer' }).click();
    await expect(page.getByRole('heading', { name: 'Transaction successful' })).toBeVisible();
    await expect(page.getByText('₹500.00')).toBeVisible();
    await page.getByRole('button', { name: 'Back to Wallet' }).click();
    // The outcome has been told, so going home must not lead to it a second time.
    await page.locator('app-wallet').getByRole('button', { name: 'Back' }).click();
    await expect(page.getByText('Your available wallet balance is'), 'home stays from then on').toBeVisible();
  });

  test('that the payer walked away from is asked for before the next one', async ({ page, signIn }) => {
    const user = await signIn('customer');
    await payAtBank(page, '500');

    // Leaves the bank by address, without any of its buttons, so the client never learns how the
    // payment ended.
    await openAt(page, '/tabs/wallet/recharge');
    await page.getByRole('button', { name: 'Pay Now' }).click();
    const question = page.getByRole('alertdialog');
    await expect(question).toContainText('₹500.00');
    await question.getByRole('button', { name: 'Check status' }).click();
    await expect(page.getByText('Please do not pay again.')).toBeVisible();
    // The one request is that of the first payment: asking about it must not have begun another.
    expect(await user.requests('pgtopup/begin')).toHaveLength(1);
  });

  test('that another one was paid past is still asked for, once that one is settled', async ({ page, signIn }) => {
    await signIn('customer');
    await payAtBank(page, '500');
    // From here there are two payments: the first of ₹500, left open at the bank, and a second of
    // ₹100, the amount the field comes with.
    await openAt(page, '/tabs/wallet/recharge');
    await page.getByRole('button', { name: 'Pay Now' }).click();
    await page.getByRole('button', { name: 'Pay again' }).click();
    await page.getByRole('button', { name: 'Pay', exact: true }).click();
    const paid = page.getByRole('heading', { name: 'Transaction successful' });
    await expect(paid).toBeVisible();
    // The reload has to show the second payment again, not the older one that is still open.
    await page.reload();
    await expect(paid).toBeVisible();

    await page.getByRole('button', { name: 'Back to Wallet' }).click();
    await page.getByRole('button', { name: 'Add Money' }).click();
    await page.getByRole('button', { name: 'Pay Now' }).click();
    // Settling the ₹100 must not have wiped out the ₹500, which is the one asked about now.
    await expect(page.getByRole('alertdialog')).toContainText('Your last payment of ₹500.00 is not confirmed yet');
  });

  test('finds room where a large fleet has filled the storage', async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, '/tabs/wallet/recharge');
    // The storage is filled only once the screen is up, so that it is the payment that meets the
    // lack of room, not the start of the client.
    await page.getByRole('button', { name: 'Pay Now' }).waitFor();
    // Put in before the rest is filled up, so that the full storage holds a fleet's entry of some
    // size.
    await page.evaluate(() => localStorage.setItem('tagVehicles', JSON.stringify({ MH12AB4471: 'x'.repeat(1000) })));
    // The function is sent to the browser as text, so it can use nothing from outside its own
    // body.
    await page.evaluate(fillStorage);
    await page.getByRole('button', { name: 'Pay Now' }).click();
    await page.getByRole('button', { name: 'Pay', exact: true }).click();
    await expect(page.getByRole('heading', { name: 'Transaction successful' })).toBeVisible();
  });

  test('is not taken for another one that began in a second window', async ({ context, page, signIn }) => {
    await signIn('customer');
    await payAtBank(page, '500');
    // Pages of one context share cookies and localStorage. The second window is therefore signed
    // in too, and sees what the first has stored about its payment.
    const other = await context.newPage();
    await openAt(other, '/tabs/wallet/recharge');
    await other.getByRole('button', { name: 'Pay Now' }).click();
    await other.getByRole('button', { name: 'Pay again' }).click();
    await expect(other.getByRole('heading', { name: 'Test bank' })).toBeVisible();

    // The windows end differently and with different amounts, ₹500 paid here and ₹100 failed
    // there, so a mix-up would show in either.
    await page.getByRole('button', { name: 'Pay', exact: true }).click();
    await expect(page.getByRole('heading', { name: 'Transaction successful' })).toBeVisible();
    await expect(page.getByText('₹500.00')).toBeVisible();
    await other.getByRole('button', { name: 'Fail', exact: true }).click();
    await expect(other.getByRole('heading', { name: 'Transaction failed' })).toBeVisible();
    await expect(other.getByText('₹100.00')).toBeVisible();
  });

  test('that was left before it began opens no bank over another page', async ({ page, signIn }) => {
    await signIn('customer');
    const release = await holdRequests(page, /pgtopup\/begin/);
    await openAt(page, '/tabs/wallet/recharge');
    // Listening starts before the click, as a reply that came earlier would be missed. It is
    // awaited further down.
    const begun = replyTo(page, /pgtopup\/begin/);
    await page.getByRole('button', { name: 'Pay Now' }).click();
    await expect(page.getByLabel('Enter amount'), 'the bank would open with another one').not.toBeEditable();
    await page.getByRole('button', { name: 'Back', exact: true }).click();
    await expect(page).toHaveURL(/tabs\/home/);
    release();
    // Only after the reply has come in could a late opening of the bank show, so the test must not
    // go on sooner.
    await begun;
    await page.getByRole('button', { name: 'Add Money' }).first().click();
    await page.getByRole('button', { name: 'Pay Now' }).click(); // no question: nothing was paid
    await expect(page.getByRole('heading', { name: 'Test bank' })).toBeVisible();
  });

  test('runs on a phone in a window over the client, which closes when the bank is done', async ({
    context,
    page,
    signIn,
  }) => {
    // Set up before the first page is opened, so that the client finds itself on a phone from its
    // start.
    const phone = await asPhone(page, 'android');
    await signIn('customer');
    await openAt(page, '/tabs/wallet');
    const balance = page.locator('app-wallet .amount');
    await expect(balance).toContainText('₹');
    await page.getByRole('button', { name: 'Add Money' }).click();
    await page.getByRole('button', { name: 'Pay Now' }).click();
    // Gives the recorded calls that open a window over the client. It is polled, since the call
    // comes some time after the click.
    const windows = () => phone.calls('InAppBrowser.openInWebView');
    await expect.poll(windows).toHaveLength(1);

    // There is no such window in the test, so a second page plays its part: it opens the address
    // the client handed over, and loadOutside reports to the client what has been loaded there.
    const bank = await context.newPage();
    await bank.goto(String((await windows())[0]?.options['url']));
    await phone.loadOutside(bank.url());
    // The bank's own page must not close the window; only the page that follows the payment may,
    // as the count of 1 below confirms.
    expect(await phone.calls('InAppBrowser.close')).toHaveLength(0);
    await bank.getByRole('button', { name: 'Pay', exact: true }).click();
    await expect(bank.getByText('You can close this page.')).toBeVisible();
    await phone.loadOutside(bank.url());
    await expect(page.getByRole('heading', { name: 'Transaction successful' })).toBeVisible();
    expect(await phone.calls('InAppBrowser.close')).toHaveLength(1);

    // Held back so that the wallet is seen while its new balance is still on the way, the moment
    // in which an outdated figure would show.
    const release = await holdRequests(page, /pgtopup\/check/);
    await page.getByRole('button', { name: 'Back to Wallet' }).click();
    await expect(balance, 'the one before the payment is none any more').toHaveAccessibleName('Loading');
    release();
    await expect(balance).toContainText('₹');
  });
});

test('an amount typed with commas stays the amount that was meant', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/wallet/recharge');
  await expect(page.getByRole('slider')).toBeVisible(); // it follows what is typed
  const amount = page.getByLabel('Enter amount');
  await amount.fill('');
  // Here the comma groups thousands, so it can be dropped without changing the amount.
  await amount.pressSequentially('2,500.50');
  await expect(amount).toHaveValue('2500.50');
  await amount.fill('');
  // Here it stands for a decimal point. Dropping it would make 150050 of 1500.50, a hundred times
  // as much, so it stays and the amount is refused.
  await amount.pressSequentially('1500,50');
  await expect(amount).toHaveValue('1500,50');
  await expect(page.getByText('Please enter valid amount.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pay Now' })).toBeDisabled();
});

test("the browser's back button leaves what was typed alone", async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/tabs/home');
  // Reached from home by the button, so that the history has a page to go back to.
  await page.getByRole('button', { name: 'Add Money' }).click();
  const amount = page.getByLabel('Enter amount');
  await amount.fill('4321');
  // Nothing is to happen, so there is nothing to wait for but the time in which it would.
  await page.evaluate(() => new Promise((done) => setTimeout(done, 500, history.back())));
  // history.back() was an argument of setTimeout and so ran at once; the 500 ms passed after it.
  await expect(amount).toHaveValue('4321');
  await expect(page).toHaveURL(/recharge/);
});

test.describe('on an iPhone', () => {
  // Only the user agent is taken from the device, not its window size. Ionic picks its iPhone
  // behaviour by it.
  test.use({ userAgent: devices['iPhone 13'].userAgent });

  test('its button stands above the home bar', async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, '/tabs/wallet/recharge');
    // A desktop browser has no home bar, so its height is given through the variable Ionic uses
    // for that inset.
    await page.addStyleTag({ content: ':root { --ion-safe-area-bottom: 34px !important }' });
    const foot = async () => {
      // The gap below the button: in a window 844 high, a button at y 750 that is 48 high leaves
      // 46, which is enough for the 34 of the bar.
      const { y, height } = (await page.getByRole('button', { name: 'Pay Now' }).boundingBox())!;
      return page.viewportSize()!.height - y - height;
    };
    await expect.poll(foot).toBeGreaterThanOrEqual(34);
  });

  test('a swipe from the edge leaves it alone, too', async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, '/tabs/home');
    await page.getByRole('button', { name: 'Add Money' }).click();
    const amount = page.getByLabel('Enter amount');
    await amount.fill('4321');
    // Playwright has no swipe of its own, so the touches go through the DevTools protocol, which
    // only Chromium offers.
    const finger = await page.context().newCDPSession(page);
    // Each number is the x of one finger at y 300. The end of a touch is sent without any, as no
    // finger is left.
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
      finger.send('Input.dispatchTouchEvent', { type, touchPoints: at.map((x) => ({ x, y: 300 })) });
    await touch('touchStart', 5);
    // From 5, right at the edge, the finger goes on in 18 small moves to x 360, as a real swipe
    // would.
    for (let x = 20; x < 380; x += 20) await touch('touchMove', x);
    await touch('touchEnd');
    // A page change would need a moment to happen; without this pause the checks could pass before
    // it.
    await page.evaluate(() => new Promise((done) => setTimeout(done, 500)));
    await expect(amount).toHaveValue('4321');
    await expect(page).toHaveURL(/recharge/);
  });
});
