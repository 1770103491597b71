/*
 * These tests cover the ways into the app: signing in with a code, choosing a role, signing up,
 * and switching between profiles. Most of them create a user with newUser and go through
 * LoginScreen, first askCode() with the number, then submit() with the code. Around these two
 * calls they hold, spoil or reroute requests, to see what the app does when answers are late,
 * missing or wrong. Where it matters, they also read localStorage, in which the app keeps its
 * session and role.
 */
import { expect, holdRequests, openAt, type Persona, test } from './fixtures.ts';
import { LoginScreen } from './pages/login.page.ts';
import { asPhone } from './phone.ts';

/**
 * Each pair becomes a test of its own. The driver is the exception here, with a first screen
 * outside the tabs.
 */
const firstScreens: [Persona, string][] = [
  ['customer', '/tabs/home'],
  ['fleetManager', '/tabs/home'],
  ['channelPartner', '/tabs/home'],
  ['salesAgent', '/tabs/home'],
  ['driver', '/driver-profile'],
];

for (const [persona, address] of firstScreens) {
  test(`the ${persona} signs in and stands at ${address}`, async ({ page, newUser }) => {
    const login = new LoginScreen(page);
    await login.open();
    await login.askCode(newUser(persona).mobile);
    await login.submit();
    await expect(page).toHaveURL(address);
  });
}

test('signing in needs nothing that the oldest supported browser lacks', async ({ page, newUser }) => {
  // An init script runs before the page's own scripts, so the app finds these functions missing
  // from its very first line.
  await page.addInitScript(() => {
    // The prototype of an array's iterator has a prototype in turn, which all built-in iterators
    // share. The methods such as map and filter sit there, and this way reaches it without the
    // global name Iterator.
    const iterator = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
    const newer: [object, string[]][] = [
      [URL, ['canParse', 'parse']],
      [Promise, ['try']],
      [Array, ['fromAsync']],
      [RegExp, ['escape']],
      [Set.prototype, ['union', 'intersection', 'difference', 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom']],
      [iterator, ['map', 'filter', 'take', 'drop', 'flatMap', 'reduce', 'toArray', 'forEach', 'some', 'every', 'find']],
    ];
    // Deleting a property that does not exist does no harm, so the list may name functions that
    // the browser under test lacks anyway.
    for (const [owner, names] of newer) for (const name of names) Reflect.deleteProperty(owner, name);
  });
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customer').mobile);
  await login.submit();
  await expect(page.getByRole('heading', { name: 'Vehicles' })).toBeVisible();
});

test('who waits long for an answer can go back, and what was sent goes on', async ({ page, newUser }) => {
  const phone = await asPhone(page, 'android');
  const login = new LoginScreen(page);
  await login.open();
  // Ten seconds pass on the page's clock before the button on the screen is pressed; the phone's
  // own button is pressed without that wait.
  const byScreen = async () => {
    await page.clock.runFor(10_000);
    await page.getByRole('button', { name: 'Go back' }).click();
  };
  // The order matters: the request is held before it is made, the loader has to be up before going
  // back, and the answer is let in only when the number is on the screen again.
  const goBackFrom = async (address: RegExp, ask: () => Promise<void>, goBack = byScreen) => {
    const release = await holdRequests(page, address);
    await ask();
    await page.getByLabel('Please wait').waitFor();
    await goBack();
    await expect(login.number).toBeVisible();
    release();
  };
  for (const goBack of [phone.pressBack, byScreen]) {
    await goBackFrom(/generateLoginOTP/, () => login.askCode(newUser('customer').mobile), goBack);
    // The code's field appears although the user went back, because the request for it was not
    // cancelled and its answer still counts.
    await login.code.waitFor();
    // After the first round the number is needed again for the second. After the last round the
    // code's field has to stay, as submit() follows.
    if (goBack !== byScreen) await page.getByRole('button', { name: 'Back' }).click();
  }
  // The phone's back button was pressed while a request was running, and that must not close the
  // app.
  expect(await phone.calls('App.exitApp'), 'though the arrow beside the number does').toHaveLength(0);
  await goBackFrom(/user-details/, () => login.submit());
  await expect(page).toHaveURL('/tabs/home');
});

test('who has several roles picks one first', async ({ page, newUser }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customerAndManager').mobile);
  await login.submit();
  // Given a list, toHaveText checks the number and order of the buttons as well as their text.
  await expect(page.getByRole('button', { name: /^Continue as/ })).toHaveText([
    'Continue as Customer',
    'Continue as Fleet Manager',
  ]);
  await page.getByRole('button', { name: 'Continue as Fleet Manager' }).click();
  await expect(page).toHaveURL('/tabs/home');
  expect(await page.evaluate(() => localStorage.getItem('customerType'))).toBe('FLEET_MANAGER');
});

test('a rejected customer learns why and is led to resubmission', async ({ page, newUser }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('rejectedCustomer').mobile);
  await login.submit();
  await expect(page.getByRole('alertdialog')).toContainText('Rejection remarks : The PAN card picture is not readable');
  // Escape must not dismiss the message: the next line still needs its button, and that button
  // leads to the resubmission.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL('/customer-self-onboarding');
});

test('who has no role that the app serves learns why it signs him out', async ({ page, newUser }) => {
  const user = newUser('customer');
  const data = { id: 1, userType: 'INDIVIDUAL_CUSTOMER', roleList: [{ roleName: 'INDIVIDUAL_CUSTOMER' }] };
  // No count of times is given, so the account has this unknown role however often it is read.
  await user.steer({ match: 'user-details', body: { success: true, data } });
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(user.mobile);
  await login.submit();
  await expect(page).toHaveURL('/about-taleso');
  await expect(page.getByRole('alertdialog')).toContainText('your account has no role that this app serves');
});

test('a wrong code is told, and the right one still counts', async ({ page, newUser }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customer').mobile);
  await login.submit('000000');
  await expect(page.getByText('The OTP you entered is incorrect.')).toBeVisible();
  await page.evaluate(() => history.back()); // by accident: another code would have to be asked for
  // The wrong attempt and the step back must both leave the code valid, as no new one is asked for
  // here.
  await login.submit();
  await expect(page).toHaveURL('/tabs/home');
});

test('without a network nothing is called wrong', async ({ page, newUser, context }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customer').mobile);
  await expect(login.code).toBeVisible();
  // The network goes only after the code's field is there, since asking for a code needs it.
  await context.setOffline(true);
  await login.submit();
  await expect(page.getByText('You are offline')).toBeVisible();
});

test('an account that cannot be read after the code can be asked for again', async ({ page, newUser }) => {
  const user = newUser('customer');
  // Two failures serve the two attempts below, one each. The first is cancelled; in the second,
  // "Try again" makes the third request, which succeeds.
  await user.steer({ match: 'user-details', status: 500, times: 2 });
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(user.mobile);
  await login.submit();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(login.number).toHaveValue(user.mobile);
  // Cancelling must leave no token behind, or the app would hold a session without an account.
  expect(await page.evaluate(() => localStorage.getItem('authToken'))).toBeNull();

  await login.askCode(user.mobile);
  await login.submit();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page).toHaveURL('/tabs/home');
});

test('the balance is there though the address of the fleet’s services came last', async ({ page, newUser }) => {
  // The address is held before the page opens, because it is requested early on.
  const answer = await holdRequests(page, /globalinit/);
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customer').mobile);
  // Waiting for the account's reply fixes the order: the account is known first, and the address
  // follows.
  await Promise.all([page.waitForResponse(/user-details/), login.submit()]);
  answer();
  await expect(page.locator('app-home .balance')).toContainText('₹');
});

test('the address of the fleet’s services can come after the sign-in', async ({ page, newUser }) => {
  // Here the address does not just come late but fails, until unroute() lets the requests through
  // again.
  await page.route(/globalinit/, (route) => route.abort());
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customer').mobile);
  await login.submit();
  await expect(page.getByText('Your wallet balance could not be read.')).toBeVisible();
  await page.unroute(/globalinit/);
  // The button may be there more than once, so the first is taken.
  await page.getByRole('button', { name: 'Try again' }).first().click();
  await expect(page.locator('app-home .balance')).toContainText('₹');
});

test('a code can be asked for again after two minutes', async ({ page, newUser }) => {
  await page.clock.install();
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('customer').mobile);
  // Between 100 and 199 seconds are accepted, so a second or two lost while loading does not
  // matter.
  await expect(page.getByText(/^Resend OTP after 1\d\d sec$/)).toBeVisible();
  await page.clock.runFor(90_000);
  // 90 of the 120 seconds are gone, which leaves about 30 and so two digits. The next 30 bring the
  // button.
  await expect(page.getByText(/^Resend OTP after \d\d sec$/)).toBeVisible();
  await page.clock.runFor(30_000);
  await login.resend.click();
  await expect(page.getByText(/^Resend OTP after 1\d\d sec$/)).toBeVisible();
});

test('a number without an account is led to self-onboarding', async ({ page, newUser }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('stranger').mobile);
  await expect(page).toHaveURL('/customer-self-onboarding');
});

test('an unfinished registration is gone on with', async ({ page, newUser }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(newUser('halfRegistered').mobile);
  await expect(page.getByRole('button', { name: 'Continue Registration' })).toBeVisible();
  // The offer belonged to the full number. Once the number changes, the ordinary button has to
  // return; exact keeps "Continue Registration" from passing for it.
  await login.number.fill('98200');
  await expect(page.getByRole('button', { name: 'Continue', exact: true })).toBeVisible();
});

test('a number without an account signs up where self-onboarding is off', async ({ page, newUser }) => {
  // The real reply is fetched and passed on with one value changed, so everything else in it stays
  // as the app expects. The value is the text "false", not a boolean.
  await page.route('**/svclocator/globalinit', async (route) => {
    const response = await route.fetch();
    const reply = await response.json();
    await route.fulfill({ response, json: { ...reply, data: { ...reply.data, selfonboard: 'false' } } });
  });
  const user = newUser('stranger');
  const login = new LoginScreen(page);
  await login.open();
  await login.askCode(user.mobile);
  await expect(page.getByText('This mobile number is not registered with us.')).toBeVisible();

  await page.getByRole('button', { name: 'Signup' }).click();
  await expect(page.getByLabel('Mobile Number')).toHaveValue(user.mobile);
  await page.getByLabel('Full Name').fill('Asha Verma');
  await page.getByLabel('Company Name').fill('Verma & Sons');
  await page.evaluate(() => history.back()); // by accident: what was typed would be lost
  // Mobile number and email each have a "Verify" button, so the first is the mobile's. Once that
  // is verified a single one remains, and the later click needs no first().
  await page.getByRole('button', { name: 'Verify' }).first().click();
  await page.getByLabel('Verification code').fill('123456');
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('Verified')).toHaveCount(1);
  await page.getByLabel('Email').fill('asha@example.in');
  await page.getByRole('button', { name: 'Verify' }).click();
  await page.getByLabel('Verification code').fill('123456');
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('Verified')).toHaveCount(2);
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Signup' }).click();
  await expect(page).toHaveURL('/tabs/home');
  expect(await page.evaluate(() => localStorage.getItem('customerType'))).toBe('CORPORATE_CUSTOMER');
});

test('an owner switches to a linked profile', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await page.goto('/');
  const header = page.locator('app-home ion-header');
  await header.getByRole('link').first().click();
  await page.getByText('Switch profile').click();
  await expect(page.locator('app-profile-list')).toContainText(user.mobile);

  // The linked profile is found by its number: ten digits at the start of the label, the last of
  // them a 1.
  const other = page.getByRole('button', { name: /^\d{9}1/ });
  await other.waitFor();
  // Number and name are read before the click, because the list is gone afterwards.
  const [mobile, name] = await other.locator('.who > *').allTextContents();
  await other.click();
  await expect(page).toHaveURL('/tabs/home');
  // The name in the header and the stored number must both change, or the screen and the session
  // would belong to different profiles.
  await expect(header, 'home is set up anew').toContainText(name);
  expect(await page.evaluate(() => localStorage.getItem('mobNo'))).toBe(mobile);
});

test('an owner adds another profile by its code, and removes one', async ({ page, signIn, newUser }) => {
  await signIn('customer');
  const other = newUser('customer');
  await openAt(page, '/profile/profile-list');
  await page.getByRole('button', { name: 'Add owner profile' }).click();
  const login = new LoginScreen(page);
  await login.askCode(other.mobile);
  // The list of linked profiles is held so that the moment between the switch and its arrival can
  // be looked at.
  const release = await holdRequests(page, /switch-profile$/);
  await login.submit();
  const card = page.locator('app-profile-list .panel').first();
  await expect(card, 'shows the profile that the session belongs to now').toContainText(other.mobile);

  const rows = page.getByRole('button', { name: /^Remove/ });
  // While the new list is still out, the old one must not be shown, since its rows would be
  // offered for removal under the wrong profile.
  await expect(rows, 'of the profile before').toHaveCount(0);
  release();
  await expect(rows, 'its own two, and the one that added it').toHaveCount(3);
  await rows.first().click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('Profile removed successfully')).toBeVisible();
  await expect(rows).toHaveCount(2);
});

test('a profile that was chosen has its home, though its application was rejected', async ({
  page,
  signIn,
  newUser,
}) => {
  const owner = await signIn('customer');
  const rejected = newUser('rejectedCustomer');
  await openAt(page, '/profile/switch-profile');
  const login = new LoginScreen(page);
  await login.askCode(rejected.mobile);
  await login.submit();
  // The rejected profile comes last on purpose: it is the chosen one when the loop ends, and the
  // check after the loop depends on that.
  for (const { mobile } of [owner, rejected]) {
    await page.getByRole('button', { name: mobile }).first().click();
    await expect(page).toHaveURL('/tabs/home');
    await openAt(page, '/profile/profile-list');
  }
  // Loading the app afresh makes it decide on its first screen again, and for a chosen profile
  // this must not be the resubmission.
  await page.goto('/');
  await expect(page.getByText('Good ')).toBeVisible();
  await expect(page).toHaveURL('/tabs/home');
});
