/*
 * These tests take a company through registering itself in three steps: basic information, bank
 * account and documents. SelfOnboardingScreen fills in the form, and LoginScreen enters the code
 * where one is asked for. One test goes from start to first sign-in, one resumes a registration
 * that was left, and one sends a rejected application again.
 */
import { expect, failRequests, tapTwice, test } from './fixtures.ts';
import { LoginScreen } from './pages/login.page.ts';
import { SelfOnboardingScreen } from './pages/self-onboarding.page.ts';

test('a company registers itself, and can sign in afterwards', async ({ page, newUser }) => {
  const user = newUser('stranger');
  const form = new SelfOnboardingScreen(page);
  await form.open(user.mobile);
  await expect(page.getByText('Step 1/3')).toBeVisible();
  await page.evaluate(() => history.back()); // by accident: what was typed would be lost
  await form.fillBasicInfo();
  // The wait starts before the click and is awaited after it; started later, it could miss the
  // request.
  const saved = page.waitForRequest(/add-basic-info/);
  await form.next.click();
  expect((await saved).postDataJSON().customerBasicInfoDTO).toMatchObject({
    mobileNumber: user.mobile,
    panNumber: 'ABCPV1234K',
    emailId: 'asha@example.in',
    dateOfBirth: '1984-05-17',
  });

  await form.fillAccount();
  // Nobody typed the bank's name: it is derived from the IFSC code, which is why the field stays
  // locked later on.
  await expect(page.getByLabel('Bank Name')).toHaveValue('Blue Teak Bank');
  await form.next.click();

  await form.choose('Document type', 'Udyam');
  // With "Udyam" chosen, no separate proof of the address is asked for. The same check after the
  // look back shows that the choice was kept too.
  await expect(page.getByRole('heading', { name: 'Business Address Proof' })).toBeHidden();
  await form.pick('Establishment Certificate', 'udyam.pdf');
  await form.pick('GST Certificate', 'waiver.pdf');
  await form.choose('Select document type', 'Passport');
  // The dot before the ending is allowed, but the one between "scan" and "final" is not, so this
  // file is refused and passport.pdf takes its place.
  await form.pick('Identification', 'scan.final.pdf');
  await expect(page.getByText("File name should not contain '.'")).toBeVisible();
  await form.pick('Identification', 'passport.pdf');
  // The PAN card is the one document still missing, and it alone holds the submit back.
  await expect(form.submit).toBeDisabled();
  await form.pick('Pan Card', 'pan.pdf');
  await expect(form.submit).toBeEnabled();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByLabel('Bank Name'), 'is still the one of the IFSC code').not.toBeEditable();
  await form.next.click();
  await expect(page.getByText('passport.pdf'), 'added before the look back').toBeVisible();
  await expect(page.getByRole('heading', { name: 'Business Address Proof' })).toBeHidden();
  await form.submit.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL('/login');

  const login = new LoginScreen(page);
  await login.askCode(user.mobile);
  await login.submit();
  await expect(page).toHaveURL('/tabs/home');
});

test('a registration that was left is gone on with where it stopped', async ({ page, newUser }) => {
  // The list of states fails on purpose. State and city must then be shown from the saved
  // registration itself.
  await failRequests(page, 'get-state');
  const form = new SelfOnboardingScreen(page);
  await form.open(newUser('halfRegistered').mobile);
  await page.getByRole('button', { name: 'Continue Registration' }).click();
  await expect(page.getByText('Step 2/3')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('button', { name: 'State' }), 'without the list of states').toContainText('Maharashtra');
  await expect(page.getByRole('button', { name: 'City' })).toContainText('Pune');
  await expect(page.getByLabel('Corporate Name')).not.toBeEmpty();
  await expect(form.next).toBeEnabled();
});

test('a rejected application is sent again with another document', async ({ page, newUser }) => {
  const form = new SelfOnboardingScreen(page);
  await form.open(newUser('rejectedCustomer').mobile);
  // The number belongs to a rejected customer, who has an account already, so a code is entered
  // before the form opens.
  await new LoginScreen(page).submit();
  await page.getByRole('button', { name: 'Ok' }).click();
  // The PAN is fixed once an application exists; the documents can still be replaced.
  await expect(page.getByLabel('PAN Number')).toBeDisabled();
  await tapTwice(form.next); // the second tap must not save the account, which nobody has seen yet
  await expect(page.getByText('Step 2/3')).toBeVisible();
  // This deliberate tap, made with the account in view, is the one that leads on to the documents.
  await form.next.click();
  await form.pick('Pan Card', 'readable.pdf');
  await expect(page.getByText('readable.pdf')).toBeVisible();
  const sent = page.waitForRequest(/save-corporate-documents/);
  await form.submit.click();
  // The flag tells the backend that this is a renewed application and not a first one.
  expect((await sent).postDataJSON().rejected).toBe(true);
  await expect(page.getByRole('alertdialog')).toContainText('submitted successfully');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL('/tabs/home');
});
