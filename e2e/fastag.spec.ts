/*
 * Follows vehicles with a FASTag from the list through their documents to the recharge at a bank.
 * Much of it concerns answers that come late, get lost or contradict each other: a request is held
 * or its reply steered, the user moves on, and the page must still show the right vehicle, bank
 * and payment state. Small helpers find buttons and vehicles and supply pictures; those of the
 * recharge lead to the bank's page or record the bill that was first read. Payments left open at
 * the bank carry over to later pages, so the order of steps within a test matters.
 */
import type { Page, Route } from '@playwright/test';
import { expect, holdRequests, openAt, test } from './fixtures.ts';
import { asPhone, PHOTO } from './phone.ts';

/**
 * Exact, because names contain each other here: "Pay" would also match "Pay again" and "Proceed to
 * pay".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const vehicles = (page: Page) => page.locator('app-fastag-vehicle-list app-list-frame a');
/**
 * The content is no real image and the type is the same for every name, so a file that is refused
 * is refused for its name.
 */
const picture = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from('a picture') });

test.describe('a vehicle with a tag of any bank', () => {
  test('is added, gets its documents and is deleted', async ({ page, signIn }) => {
    const user = await signIn('customer');
    await openAt(page, '/fastag-vehicle-li');
    await page.getByRole('link', { name: 'Add Vehicle' }).click();

    const number = page.getByLabel('Vehicle number');
    // One digit short, this number is refused once the field is left. With the fourth digit it is
    // accepted, and the list later shows it as MH12AB4321, in capitals and without spaces.
    await number.fill('mh 12 ab 432');
    await number.blur();
    await expect(page.getByText('Enter valid vehicle number')).toBeVisible();
    await number.fill('mh 12 ab 4321');
    await expect(page.getByText('Enter valid vehicle number')).toBeHidden();
    await page.getByRole('button', { name: 'Vehicle class' }).click();
    await page.getByRole('button', { name: '11 - Truck 3 Axle' }).click();
    // The class alone is not enough; the issuer has to be chosen as well.
    await expect(button(page, 'Add Vehicle')).toBeDisabled();
    await page.getByRole('button', { name: 'FasTag Issuer' }).click();
    await page.getByRole('button', { name: 'Narmada Bank' }).click();
    await button(page, 'Add Vehicle').click();
    await expect(page.getByText('Vehicle added successfully')).toBeVisible();

    await openAt(page, '/fastag-vehicle-li');
    await vehicles(page).filter({ hasText: 'MH12AB4321' }).click();
    const slots = page.locator('app-vehicle-document');
    const choose = (slot: number, name: string) =>
      slots.nth(slot).locator('input[type=file]').setInputFiles(picture(name));
    const save = button(page, 'Upload Document');
    // A second dot and a capital extension are fine here, unlike the second dot in the helpdesk's
    // form. The name must survive unchanged, as the download below gives it back.
    await choose(0, 'rc.book.JPG');
    await choose(1, 'front.tiff');
    await expect(slots.nth(1)).toContainText('Invalid file format. Supported types are JPG/JPEG, PDF, PNG.');
    await choose(2, 'side.png');
    await expect(slots.nth(2)).toContainText('side.png');
    // One refused file keeps the button away although the other two slots hold good ones.
    // Replacing the refused file brings it back.
    await expect(save).toBeHidden();
    await choose(1, 'front.png');
    await save.click();
    await expect(page.getByText('Documents uploaded successfully')).toBeVisible();
    await expect(save).toBeHidden();

    const download = page.waitForEvent('download');
    await button(page, 'Download Vehicle RC').click();
    expect((await download).suggestedFilename()).toBe('rc.book.JPG');

    await user.steer({ match: 'upload-document', status: 400, times: 1 });
    await choose(0, 'newer.png');
    await expect(page.getByText('The service is not available right now')).toBeVisible();
    // After a failed upload the slot falls back to the document that was saved before, and there
    // is nothing left to save.
    await expect(slots.first()).toContainText('rc.book.JPG');
    await expect(save).toBeHidden();

    await button(page, 'Delete').click();
    await button(page, 'Yes').click();
    await expect(page.getByText('Vehicle deleted successfully')).toBeVisible();
    await openAt(page, '/fastag-vehicle-li');
    // A list that is still loading holds no such vehicle either, so the count of zero means
    // something only after a first entry is drawn.
    await expect(vehicles(page).first()).toBeVisible();
    await expect(vehicles(page).filter({ hasText: 'MH12AB4321' })).toHaveCount(0);
  });

  test('gets its papers from the camera of a phone, and gives them back', async ({ page, signIn }) => {
    const phone = await asPhone(page, 'android');
    await signIn('customer');
    await openAt(page, '/fastag-vehicle-li');
    await vehicles(page).first().click();
    const paper = page.locator('app-vehicle-document').first();
    const photograph = async (from: string) => {
      await paper.getByRole('button', { name: 'Camera' }).click();
      await page.locator('ion-alert').getByRole('button', { name: from }).click();
      // The alert has to be gone before the next step, or it could still cover the page or be
      // taken for the next one.
      await expect(page.locator('ion-alert')).toHaveCount(0);
    };
    await phone.refuse('Camera.takePhoto', 'OS-PLUG-CAMR-0006'); // the user closes it
    await photograph('Camera');
    await phone.refuse('Camera.chooseFromGallery', 'OS-PLUG-CAMR-0005');
    await photograph('Gallery');
    await expect(page.getByText('The gallery gave no picture. Please choose a file instead.')).toBeVisible();
    // The camera that the user closed must leave no message behind, while the gallery's refusal is
    // told. Both are checked together, once the gallery's message has appeared.
    await expect(page.getByText('The camera gave no picture.')).toHaveCount(0);
    await phone.refuse('Camera.takePhoto', '');
    await photograph('Camera');
    await expect(paper).toContainText('.jpeg');
    await button(page, 'Download Vehicle RC').click();
    await expect(page.getByText('File downloaded')).toBeVisible();
    const [{ options }] = await phone.calls('Filesystem.writeFile');
    // The file is named by digits alone, and its content is the photo in base64, just as the phone
    // gave it.
    expect(options).toMatchObject({ path: expect.stringMatching(/^\d+\.jpeg$/), data: PHOTO.toString('base64') });
    expect((await phone.calls('FileOpener.open'))[0].options).toMatchObject({ contentType: 'image/jpeg' });
  });
});

test.describe('documents whose save gets no answer', () => {
  const papers = (page: Page) => page.locator('app-vehicle-document');
  async function choose(page: Page, at: number, name: string): Promise<void> {
    await papers(page).nth(at).locator('input[type=file]').setInputFiles(picture(name));
    // Waits until the page has taken the file, so that a following step does not run ahead of it.
    await expect(papers(page).nth(at)).toContainText(name);
  }
  const save = (page: Page) => button(page, 'Upload Document');

  test('can be saved again where it did not arrive', async ({ page, signIn }) => {
    const user = await signIn('customer');
    await openAt(page, '/fastag-vehicle-li');
    await vehicles(page).first().click();
    // Neither outcome gives the page an answer, but they end differently. With "drop" the
    // documents did not arrive and the save button stays; with "lost" they were saved and only the
    // reply went missing, so the button goes.
    for (const outcome of ['drop', 'lost']) {
      await choose(page, 1, `${outcome}.png`);
      await button(page, 'Back').click(); // would lose it
      await button(page, 'Cancel').click();
      await user.steer({ match: 'save-documents', [outcome]: true, times: 1 });
      await save(page).click();
      await expect(page.getByRole('alertdialog')).toContainText('it is not known whether this was done');
      await button(page, 'OK').click();
      await expect(save(page)).toHaveCount(outcome === 'drop' ? 1 : 0);
      await expect(papers(page).nth(1)).toContainText(`${outcome}.png`);
    }
    // Nothing is unsaved any more, so this time the way back asks no question.
    await button(page, 'Back').click();
    await expect(page).toHaveURL('/fastag-vehicle-list');
  });

  test('are shown to who went back and came again before it had', async ({ page, signIn }) => {
    const phone = await asPhone(page, 'android');
    await signIn('customer');
    await page.goto('/');
    await button(page, 'FASTag Recharge').click();
    await vehicles(page).nth(1).click();
    for (const at of [0, 1, 2]) await choose(page, at, `${at}.png`);
    const release = await holdRequests(page, /save-documents/, () => save(page).click());
    await phone.pressBackAtLast();
    await vehicles(page).nth(1).click();
    // The reopened page still shows three empty slots, because the save is held. They have to fill
    // by themselves when it is answered, without the user loading anything again.
    await expect(papers(page).getByText('Select document')).toHaveCount(3);
    release();
    await expect(papers(page).getByText('Document uploaded')).toHaveCount(3);
  });
});

test('of thousands of vehicles only those are drawn that the user comes to', async ({ page, signIn }) => {
  await signIn('busyCustomer');
  await openAt(page, '/fastag-vehicle-li');
  await expect(vehicles(page).first()).toBeVisible();
  const drawn = await vehicles(page).count();
  expect(drawn).toBeLessThan(200);
  // Rows are added only some time after scrolling, so the scroll and the count are repeated
  // together until there are more than at first.
  await expect(async () => {
    await vehicles(page).last().scrollIntoViewIfNeeded();
    expect(await vehicles(page).count()).toBeGreaterThan(drawn);
  }).toPass();
});

test('a list that loads does not say that it is empty, nor does a preview show nothing', async ({ page, signIn }) => {
  await signIn('customer');
  const release = await holdRequests(page, /manage-vehicle\/vehicles/);
  await openAt(page, '/fastag-vehicle-li');
  await expect(page.getByRole('status', { name: 'Loading' })).toBeVisible();
  await expect(page.getByText('No vehicle added')).toHaveCount(0);
  release();

  // The function that settles the promise is lifted out of it, so the test decides when the
  // picture breaks off and can look at the spinner before.
  let breakOff = (): void => undefined;
  const broken = new Promise<void>((done) => (breakOff = done));
  // Two requests wait for the same promise and are then aborted. After that the route no longer
  // applies, so trying again can load the picture.
  await page.route(/documents\/.*svg/, (route) => broken.then(() => route.abort()), { times: 2 });
  await vehicles(page).first().click();
  await button(page, 'Preview Vehicle Front Picture').click();
  const preview = page.locator('app-document-preview');
  await expect(preview.locator('ion-spinner')).toBeVisible();
  breakOff();
  await expect(preview.getByText('This document could not be loaded')).toBeVisible();
  await preview.getByRole('button', { name: 'Try again' }).click();
  await expect(preview.getByRole('img', { name: 'Vehicle Front Picture' })).toBeVisible();
  await expect(preview.locator('ion-spinner')).toHaveCount(0);
});

test.describe('the recharge of a tag', () => {
  /** Goes from the list to the bank's page with ₹2000. */
  async function payAtBank(page: Page, vehicle = 0): Promise<void> {
    await openAt(page, '/fastag-vehicle-li');
    await vehicles(page).nth(vehicle).click();
    await button(page, 'Recharge').click();
    await page.getByRole('button', { name: 'FasTag Issuer' }).click();
    await page.locator('app-picker').getByText('Narmada Bank').click(); // takes any amount
    await button(page, 'Yes').click();
    // The bank is settled, but payment stays shut until an amount is chosen.
    await expect(button(page, 'Proceed to pay')).toBeDisabled();
    await button(page, '₹2000').click();
    await button(page, 'Proceed to pay').click();
  }
  /** Opens the recharge of the vehicle that is shown; gives its bill, and the address at which that was read. */
  async function openRecharge(page: Page) {
    let address = '';
    let bill = { data: { vehicleId: 0, billerName: '' } };
    // Passes the real answer on unchanged and keeps its address and content. Both are stored
    // before the page gets the bill, so they are set once the issuer is visible.
    const read = async (route: Route) => {
      const response = await route.fetch();
      [address, bill] = [route.request().url(), await response.json()];
      await route.fulfill({ response, json: bill });
    };
    await page.route(/manage-vehicle\/recharge\//, read, { times: 1 });
    await button(page, 'Recharge').click();
    await expect(page.getByRole('button', { name: 'FasTag Issuer' })).toBeVisible();
    // Picks a bank that differs from the present one, so that choosing it is a real change:
    // Narmada Bank gives Konkan Bank, anything else gives Narmada Bank.
    const other = bill.data.billerName === 'Narmada Bank' ? 'Konkan Bank' : 'Narmada Bank';
    return { address, bill, other };
  }
  const status = (name: string) => ({ match: 'make-payment-end', times: 1, ...told(name) });
  // The bank's part is fixed at success and only the network's part varies. It may stand below its
  // user because that calls it later, when a test runs.
  const told = (bbpsTransactionStatus: string) => ({
    body: { success: true, data: { pgTransactionStatus: 'SUCCESS', bbpsTransactionStatus } },
  });

  test('is told once both the bank and the network have spoken, and never asks to pay before', async ({
    page,
    signIn,
  }) => {
    const user = await signIn('customer');
    await payAtBank(page);
    // Three questions get three answers: first an error, then a pending state, and after these two
    // are used up the backend's own success. The warning has to hold through the first two.
    await user.steer({ match: 'make-payment-end', status: 502, times: 1 });
    await user.steer(status('PENDING'));
    await button(page, 'Pay').click();

    const warning = page.getByText('Please do not pay again.');
    const askAgain = button(page, 'Check status again');
    await expect(warning).toBeVisible();
    await askAgain.click();
    await expect(page.getByText('Recharge pending')).toBeVisible();
    await expect(warning).toBeVisible();
    await askAgain.click();
    await expect(page.getByRole('heading', { name: 'Successful' })).toBeVisible();
    await expect(page.getByText('₹2,000.00')).toBeVisible();
    await expect(askAgain).toBeHidden();

    // The result must not depend on the memory of the page, which a reload clears.
    await page.reload();
    await expect(page.getByRole('heading', { name: 'Successful' })).toBeVisible();
    await button(page, 'Back to Vehicle').click();
    await page.locator('ion-segment-button').last().click();
    await expect(page.locator('[appTransactionRow]').first()).toContainText('₹2,000.00');
  });

  test('that the payer walked away from is asked for before the next payment, wherever that begins', async ({
    page,
    signIn,
  }) => {
    const user = await signIn('customer');
    await payAtBank(page);
    // The payment is open only once the bank's page is reached; leaving earlier would test
    // nothing.
    await expect(page.getByRole('heading', { name: 'Test bank' })).toBeVisible();

    await openAt(page, '/tabs/wallet/recharge');
    await button(page, 'Pay Now').click();
    await expect(page.getByRole('alertdialog')).toContainText('₹2,000.00');
    await button(page, 'Check status').click();
    await expect(page).toHaveURL(/fastag-response/);
    await expect(page.getByText('Payment pending')).toBeVisible();
    // The wallet's own payment must not have begun while the tag's is undecided.
    expect(await user.requests('pgtopup/begin')).toHaveLength(0);

    // The bank may send the payer to the wallet's own result page.
    await openAt(page, '/payment-response');
    await expect(page.getByText('Payment pending')).toBeVisible();
  });

  test('tells of its own vehicle and leads back to that, though another one was recharged since', async ({
    page,
    signIn,
  }) => {
    await signIn('customer');
    await openAt(page, '/fastag-vehicle-li');
    const first = (await vehicles(page).first().locator('.plate').textContent())!;
    await payAtBank(page);
    await expect(page.getByRole('heading', { name: 'Test bank' })).toBeVisible();
    await payAtBank(page, 1);
    // The first vehicle's payment is still open, so the page asks before it starts another. Paying
    // again leaves that one open and settles only the second vehicle's.
    await button(page, 'Pay again').click();
    await button(page, 'Pay').click();
    await expect(page.getByRole('heading', { name: 'Successful' })).toBeVisible();
    await expect(page.getByText(first)).toBeHidden();

    await payAtBank(page, 2);
    await page.getByRole('alertdialog').waitFor();
    await page.keyboard.press('Escape'); // leaves him where he was
    await expect(page).toHaveURL(/fastag-recharge/);
    // Escape answered nothing, so the same question comes up again. Checking now leads to the
    // first vehicle's payment, the one still undecided, though the third vehicle is on screen.
    await button(page, 'Proceed to pay').click();
    await button(page, 'Check status').click();
    await expect(page.getByText(first)).toBeVisible();
    await button(page, 'Back to Vehicle').click();
    await expect(page).toHaveURL(/fastag-vehicle-details/);
    await expect(page.getByText(first).first()).toBeVisible();
  });

  test('never pays the bill of a bank that the tag may have left', async ({ page, signIn }) => {
    const user = await signIn('customer');
    await openAt(page, '/fastag-vehicle-li');
    await vehicles(page).first().click();
    await button(page, 'Recharge').click();
    const issuer = page.getByRole('button', { name: 'FasTag Issuer' });
    const changeTo = async (bank: string) => {
      await issuer.click();
      await page.locator('app-picker').getByText(bank).click();
      await button(page, 'Yes').click();
    };
    // An ordinary change first, so that the starting bank is known and the next choice is a real
    // change.
    await changeTo('Konkan Bank');
    await expect(issuer).toContainText('Konkan Bank');
    // The change is carried out but its reply gets lost, and the next reading of the bill fails as
    // well. The page then cannot know which bank holds the tag, so it must offer no payment until
    // a new reading shows Narmada Bank.
    await user.steer({ match: 'PUT', lost: true });
    await user.steer({ match: 'manage-vehicle/recharge', status: 500, times: 1 });
    await changeTo('Narmada Bank');
    await expect(page.getByRole('alertdialog')).toContainText('it is not known whether this was done');
    await button(page, 'OK').click();
    await expect(button(page, 'Proceed to pay')).toHaveCount(0);
    await button(page, 'Try again').click();
    await expect(issuer).toContainText('Narmada Bank');
  });

  test('keeps the new bank, whatever is still said of the vehicle under its former id', async ({ page, signIn }) => {
    await signIn('customer');
    await openAt(page, '/fastag-vehicle-li');
    await vehicles(page).first().click();
    const { address, bill: former, other } = await openRecharge(page);
    const issuer = page.getByRole('button', { name: 'FasTag Issuer' });

    let release = (): void => undefined;
    const late = new Promise<void>((done) => (release = done));
    // The address is that of the first bill, which belongs to the id the vehicle had before the
    // change. Reads at that address wait here and then give the old bank, while reads at other
    // addresses pass.
    await page.route(address, async (route) => {
      await late;
      await route.fulfill({ json: former, headers: { 'Access-Control-Allow-Origin': '*' } });
    });
    // Starts a read of the old bill that stays open while the bank is changed. Its answer arrives
    // after the change and must not bring the former bank back.
    await button(page, 'Refresh').click();
    await issuer.click();
    await page.locator('app-picker').getByText(other).click();
    await button(page, 'Yes').click();
    await expect(issuer).toContainText(other);
    release();
    const refresh = page.locator('app-fastag-recharge .vehicle ion-button');
    // Waits until the late answer has been dealt with. Without this the next check could pass
    // simply because the old bill had not come yet.
    await expect(refresh).toHaveAttribute('aria-busy', 'false');
    await expect(issuer).toContainText(other);
    await Promise.all([page.waitForResponse(/manage-vehicle\/recharge\//), refresh.click()]);
    await expect(refresh).toHaveAttribute('aria-busy', 'false');
    await expect(issuer).toContainText(other);
    await page.getByRole('button', { name: 'Back', exact: true }).click();
    // The way back must lead to the vehicle under its new id, as the address with the former one
    // is out of date.
    await expect(page).not.toHaveURL(new RegExp(`/${former.data.vehicleId}$`));
    await expect(page).toHaveURL(/fastag-vehicle-details/);
  });

  test('asks for the bill anew when the tag has changed its bank after all', async ({ page, signIn }) => {
    const phone = await asPhone(page, 'android');
    await signIn('customer');
    await page.goto('/');
    await button(page, 'FASTag Recharge').click();
    await vehicles(page).first().click();
    const { address, bill: former, other } = await openRecharge(page);
    const issuer = page.getByRole('button', { name: 'FasTag Issuer' });
    // The old address keeps giving the old bill, so the new bank can appear only if the page stops
    // relying on it.
    await page.route(address, (route) =>
      route.fulfill({ json: former, headers: { 'Access-Control-Allow-Origin': '*' } }),
    );
    await issuer.click();
    await page.locator('app-picker').getByText(other).click();
    // Holds the change itself. The pattern wants digits right after manage-vehicle, so reads of
    // the bill, which have "recharge" there, are not held.
    const release = await holdRequests(page, /manage-vehicle\/\d+\/\w+$/, () => button(page, 'Yes').click());
    await phone.pressBackAtLast();
    await button(page, 'Recharge').click();
    await expect(issuer).not.toContainText(other);
    // The page was reopened before the change was answered and shows the former bank until now. It
    // must correct itself when the answer arrives.
    release();
    await expect(issuer).toContainText(other);
  });

  test('cannot be paid while its bank changes, though the payer stops waiting in a browser', async ({
    page,
    signIn,
  }) => {
    await signIn('customer');
    await page.goto('/'); // from home on, the browser's own way back is shut
    await button(page, 'FASTag Recharge').click();
    await vehicles(page).first().click();
    await button(page, 'Recharge').click();
    // The change is not released in this test, so its outcome stays open while the payer leaves
    // the wait.
    await holdRequests(page, /manage-vehicle\/\d+\/\w+$/);
    await page.getByRole('button', { name: 'FasTag Issuer' }).click();
    await page.locator('app-picker').getByText('Narmada Bank').click();
    await button(page, 'Yes').click();
    await button(page, 'Go back').click();
    // He lands on the vehicle's details and not on the recharge page, where he could pay the bill
    // of a bank that is just being replaced.
    await expect(page).toHaveURL(/fastag-vehicle-details/);
  });

  test('leads back to the vehicle when the payer turned back at the bank', async ({ page, signIn }) => {
    await signIn('customer');
    await payAtBank(page);
    await button(page, 'Leave without paying').click();
    await expect(page).toHaveURL(/fastag-vehicle-details/);
    await button(page, 'Recharge').click();
    await button(page, '₹500').click();
    await button(page, 'Proceed to pay').click();
    // Reaching the bank directly shows that a payment given up there counts as closed: no question
    // about an open one comes in between.
    await expect(page.getByRole('heading', { name: 'Test bank' })).toBeVisible();
  });
});
