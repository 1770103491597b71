/*
 * These tests follow the people who sell: an agent who takes on a customer step by step, and a
 * channel partner who looks at agents and their customers. The wizard's steps go through
 * CustomerOnboardingScreen, while lists and cards are addressed directly. The first two tests are
 * about saving, including a break halfway and answers that are missing or incomplete. The last
 * ones are about the way back from a customer, which must lead to the same agent, search and
 * place.
 */
import { expect, openAt, test } from './fixtures.ts';
import { CustomerOnboardingScreen } from './pages/customer-onboarding.page.ts';

test('an agent takes a customer on, is called away, and goes on later', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  await openAt(page, '/tabs/home');
  await page.getByRole('button', { name: 'Add Customer' }).click();
  const wizard = new CustomerOnboardingScreen(page);
  await wizard.fillContact('9812345670');
  await wizard.next.click();
  await wizard.fillAddress();
  await wizard.next.click();
  await wizard.addIdentityDocuments();
  await wizard.submit.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  // The first three steps are saved together by this submit. What comes next can therefore be left
  // and taken up again from the list.
  await expect(wizard.screen).toContainText('Step 4/5');
  // Going back walks through the steps one by one, from 4 to 3, 2 and 1. The press after the loop,
  // at step 1, leaves the wizard for the list.
  for (const step of [3, 2, 1]) {
    await wizard.screen.getByRole('button', { name: 'Back' }).click();
    await expect(wizard.screen).toContainText(`Step ${step}/5`);
  }
  await wizard.screen.getByRole('button', { name: 'Back' }).click();

  const list = page.locator('app-customer-info');
  const card = list.locator('app-entry-card', { hasText: 'Verma Roadlines' }).first();
  await expect(card).toContainText('PARTIAL');
  await card.getByRole('button', { name: 'Edit' }).click();
  // Nothing typed is left in a form here: mobile number, city and cheque have to come back from
  // what was saved.
  await expect(wizard.screen.getByLabel('Mobile No')).toHaveValue('9812345670');
  await wizard.next.click();
  await expect(wizard.screen.getByRole('button', { name: 'City' })).toContainText('Pune');
  await wizard.next.click();
  await expect(wizard.screen.getByText('cheque.pdf')).toBeVisible();
  await wizard.submit.click();
  await page.getByRole('button', { name: 'Ok' }).click();

  await wizard.choose('VIVA Account Holder', 'No');
  await wizard.screen.getByLabel('Account Number').fill('50100123456');
  await wizard.screen.getByLabel('IFSC Code').fill('BTKB0000104');
  await wizard.choose('Account Type', 'Current');
  await wizard.choose('Entity Type', 'Partnership Firm');
  await wizard.submit.click();
  await page.getByRole('button', { name: 'Ok' }).click();

  // nth() counts from 0, so this is the third document. Its type is not chosen yet, which gives a
  // message instead of a choice of file.
  await wizard.screen.getByRole('button', { name: 'Document Select document', exact: true }).nth(2).click();
  await expect(page.getByText('Please select document type')).toBeVisible();
  await wizard.choose('Document type', 'Rent Agreement');
  // entries() numbers the files from 0, so rent.pdf gets number 2 and lands in the field whose
  // type was just set to "Rent Agreement".
  for (const [at, name] of ['deed.pdf', 'pan.pdf', 'rent.pdf', 'gst.pdf', 'partners.pdf'].entries()) {
    // "Next" is checked before each of the five files, which shows that four of them are not
    // enough.
    await expect(wizard.next).toBeDisabled();
    await wizard.pick('Document', name, at);
  }
  await wizard.screen.getByRole('button', { name: 'Back' }).click();
  await wizard.submit.click(); // the account once more
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(wizard.screen.getByText('rent.pdf'), 'added before the look back').toBeVisible();
  await wizard.next.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(card).toContainText('INITIATED');

  const saves = await user.requests('add-basic-info');
  const ids = saves.map(({ body }) => (body as { customerId?: string }).customerId);
  // The first submit knows no customer yet and sends no id. The submit after "Edit" must send the
  // id it got, or the backend would take it for someone new.
  expect(ids, 'the second save would have made a second customer').toEqual([undefined, expect.any(String)]);
});

test('a first save whose answer is lost makes one customer', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  await openAt(page, '/customer-onboarding');
  const wizard = new CustomerOnboardingScreen(page);
  await wizard.fillContact('9812345671');
  await wizard.next.click();
  await wizard.fillAddress();
  await wizard.next.click();
  await wizard.addIdentityDocuments();
  await page.evaluate(() => history.back()); // by accident: what was typed would be lost
  // This reply claims success but carries no customer. The wizard must not go on with it, since
  // the later steps would have nobody to belong to.
  await user.steer({ match: 'add-basic-info', body: { success: true }, times: 1 }); // but who the customer is, nobody says
  await wizard.submit.click();
  await page.getByRole('alertdialog').getByRole('button').click();
  // Still at step 3, the agent can submit again with everything that was entered.
  await expect(wizard.screen).toContainText('Step 3/5');
  // Now the reply itself is missing, once. The wizard has to find its way to step 4 all the same.
  await user.steer({ match: 'add-basic-info', lost: true, times: 1 });
  await wizard.submit.click();
  await expect(wizard.screen).toContainText('Step 4/5');
});

test("a partner opens an agent's customers, looks at one, and comes back", async ({ page, signIn }) => {
  await signIn('channelPartner');
  await openAt(page, '/tabs/home');
  await page.getByRole('button', { name: 'Sales Representatives' }).click();
  const agents = page.locator('app-sales-info');
  const agent = agents
    .locator('app-entry-card')
    .filter({ hasNotText: /Total Customers\s*0/ })
    .first();
  const name = await agent.getByRole('heading').innerText();
  await agent.getByRole('button', { name: 'Customers' }).click();

  const customers = page.locator('app-customer-info');
  await expect(customers.locator('app-entry-card').first()).toContainText(name);
  // A partner may look at an agent's customers but not change them. The card seen just before
  // proves that the list has loaded, so the missing button means something.
  await expect(customers.getByRole('button', { name: 'Edit' })).toHaveCount(0);
  await customers.getByRole('button', { name: 'Details' }).first().click();
  const details = page.locator('app-customer-details');
  await details.getByRole('button', { name: 'View' }).first().click();
  await expect(details.getByText('pan_card.pdf')).toBeVisible();
  await details.getByRole('button', { name: 'Back' }).click();
  await expect(customers.locator('app-entry-card').first(), 'still the same agent').toContainText(name);
  await customers.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/sales-info');
});

for (const [list, look] of [
  ['/customer-info', 'Details'],
  ['/approved-customers', 'Vehicles'],
] as const) {
  test(`who looks at a customer finds the search and the place in ${list} again`, async ({ page, signIn }) => {
    await signIn('channelPartner');
    await openAt(page, list);
    const cards = page.locator('app-entry-card');
    const name = (await cards.first().getByRole('heading').textContent())!;
    // The last four characters are enough for the search, and every card that stays must contain
    // them.
    await page.getByLabel('Search by Customer Name').fill(name.slice(-4));
    await page.getByRole('button', { name: 'Search', exact: true }).click();
    // This waits until the search has taken effect. Before that, the last card could be one that
    // is about to disappear.
    await expect(cards.filter({ hasNotText: name.slice(-4) })).toHaveCount(0);
    // The heading alone may not tell two customers apart, so the card is recognised by the text of
    // its details.
    const last = await cards.last().locator('app-pairs').textContent(); // more may follow it, of the same name too
    const card = cards.filter({ hasText: last! });
    await card.getByRole('button', { name: look, exact: true }).click();
    // The list must really have been left; otherwise "Back" could be pressed on the list itself.
    await expect(page).not.toHaveURL(list);
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(page.getByRole('button', { name: `Remove filter ${name.slice(-4)}` })).toBeVisible();
    // Being on the page would not be enough: the card has to be within view, which shows that the
    // list was scrolled back to its place.
    await expect(card.getByRole('heading')).toBeInViewport();
  });
}
