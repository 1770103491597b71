/*
 * These tests drive the lists of a customer's vehicles and the form that adds or corrects one,
 * signed in as a sales agent. VehicleScreens holds the steps they share; each test builds one on
 * its page, opens a list and goes on from there. Many tests hold a request back with holdRequests,
 * do something else meanwhile, and call the function it returned to let the answer in, so the
 * order of these calls is what is being tested. Others steer the backend to refuse, delay or lose
 * a reply. At the end, sent() often shows how many saves really went out.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, replyTo, returnLater, tapTwice, test, type User } from './fixtures.ts';
import { asPhone } from './phone.ts';

/**
 * The content is nothing but the three letters PNG, so the tests can tell one picture from another
 * by its name alone.
 */
const picture = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from('PNG') });

/**
 * Adding a vehicle, correcting one and attaching a picture of its tag all save through this
 * address, so sent() counts all three kinds together.
 */
const SAVE = /add-vehicle-info/;
const sent = async (user: User) => (await user.requests(SAVE)).map(({ body }) => body);

/** One of a customer's lists, and the form that adds to it. */
class VehicleScreens {
  readonly page: Page;
  /**
   * These are locators, not elements: every use searches the page again. That is why they still
   * hold after the list was filtered, reloaded or left and opened again.
   */
  readonly cards;
  readonly next;
  readonly confirm;

  constructor(page: Page) {
    this.page = page;
    this.cards = page.locator('app-vehicle-card');
    this.next = this.button('Next');
    this.confirm = this.button('Confirm Details');
  }

  /**
   * The name has to match as a whole. Otherwise "Vehicles" would also find "Pending Vehicles", and
   * "Upload" the button "Upload File Select document".
   */
  button(name: string) {
    return this.page.getByRole('button', { name, exact: true });
  }

  /**
   * Unlike button(), this matches both names as a part of the label. A name must still be long
   * enough to fit one button, because Playwright refuses to click when a locator finds several.
   */
  async choose(field: string, option: string): Promise<void> {
    await this.page.getByRole('button', { name: field }).click();
    await this.page.locator('app-picker').getByRole('button', { name: option }).click();
  }

  /** The vehicles of a customer in the pipeline; an approved one takes no more there. */
  async openPipeline(): Promise<void> {
    await openAt(this.page, '/customer-info');
    // The backend's data must hold at least one customer without the word APPROVED on the card;
    // the first such card is taken.
    const customers = this.page.locator('app-entry-card', { hasNotText: 'APPROVED' });
    await customers.first().getByRole('button', { name: 'Vehicles', exact: true }).click();
  }

  /** All that is asked beside the numbers. */
  async fill(): Promise<void> {
    await this.choose('Vehicle Class', 'Truck 2 Axle');
    // This choice decides under which key the file is saved: the side picture goes out as
    // rearImgDocId while rcDocId stays null, as the first test checks.
    await this.choose('Vehicle Document Type', 'Vehicle side picture');
    await this.page.locator('input[type=file]').setInputFiles(picture('side.png'));
    // The file's name appears once the form has taken it. Waiting here keeps a caller from
    // pressing "Next" on a form that is still incomplete.
    await expect(this.page.getByText('side.png')).toBeVisible();
  }

  /** Opens a vehicle's card, and adds a picture of its tag. */
  async upload(at: number, name: string): Promise<void> {
    const card = this.cards.nth(at);
    await card.locator('.head').click();
    // The button is sought inside this card, because another card may be open with an "Upload" of
    // its own.
    await card.getByRole('button', { name: 'Upload' }).click();
    await this.choose('Vehicle Document Type', 'FASTag');
    // The method ends once the file is handed over and waits for no result. Callers rely on this
    // to hold or refuse the requests that follow.
    await this.page.locator('input[type=file]').setInputFiles(picture(name));
  }

  /** The form of a new vehicle with this number, ready for "Next". */
  async add(number: string): Promise<void> {
    // This stops short of "Next" on purpose: with a number that is taken the button stays
    // disabled, and a click here would wait until the test times out.
    await this.button('Add vehicle').click();
    await this.choose('Select Type', 'Vehicle number');
    await this.page.getByLabel('Vehicle Number').fill(number);
    await this.fill();
  }
}

test("an approved customer's vehicle is verified, confirmed and found in the list", async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  await openAt(page, '/approved-customers');
  await screen.button('Vehicles').first().click();
  await screen.button('Add vehicle').click();
  await screen.choose('Select Type', 'Chassis number');
  await page.getByLabel('Chassis Number').fill('MAT4482207');
  // The dash is dropped and the digits are cut to seven: 12-34567890 becomes 1234567890 and goes
  // out as 1234567.
  await page.getByLabel('Tag Sequence Number').fill('12-34567890');
  await screen.fill();
  await screen.next.click();
  // The maker's name was not typed; it comes with the answer to the verification, and the save
  // must carry it along in ulipVehicleVerificationResponse.
  await expect(page.getByText('Sahyadri Motors')).toBeVisible();
  await user.steer({ match: 'add-vehicle-info', lost: true, times: 1 }); // the list tells that it is there
  await screen.confirm.click();

  await expect(page).toHaveURL('/approved-customers');
  // The new vehicle is looked for among the pending ones, where it is expected to come first.
  await screen.button('Pending Vehicles').first().click();
  await screen.cards.first().locator('.head').click();
  await expect(screen.cards.first()).toContainText('MAT4482207');
  // A list of one element also proves that the lost reply led to no second save. The class chosen
  // in fill(), "Truck 2 Axle", goes out as "10".
  expect(await sent(user)).toEqual([
    expect.objectContaining({
      tagClassId: '10',
      tagSequenceNumber: '1234567',
      rcDocId: null,
      rearImgDocId: expect.any(String),
      ulipVehicleVerificationResponse: expect.objectContaining({ vehicleBrand: 'Sahyadri Motors' }),
    }),
  ]);
});

test('a number that is taken stops the form; a vehicle whose reply is lost is added once', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  // A number read from the list is sure to be taken, whatever vehicles the backend's data holds.
  const other = await screen.cards.first().locator('.plate').innerText();
  await screen.add(other);
  await expect(page.getByText(`${other} is already registered with us.`)).toBeVisible();
  await expect(screen.next).toBeDisabled();

  // The spaces do not survive: this is listed as MH12AB4470 further down.
  await page.getByLabel('Vehicle Number').fill('MH 12 AB 4470'); // the registry does not know it
  // This first "Next" does not lead to the confirmation. As the registry has no answer, the form
  // stays and asks for the engine number, so "Next" is pressed again once both numbers are filled
  // in.
  await screen.next.click();
  await expect(page.getByLabel('Engine Number'), 'it is new, and may be above the fold').toBeFocused();
  await page.getByLabel('Engine Number').fill('ENG-4470.1');
  await page.getByLabel('Chassis Number').fill('MAT4470/22');
  await screen.next.click();
  // Without a count of times, the reply to every save is lost from here on, so the app cannot get
  // its certainty from saving again.
  await user.steer({ match: 'add-vehicle-info', lost: true });
  await screen.confirm.click();
  await expect(page.getByText("MH12AB4470 is in the customer's list.")).toBeVisible();
  await expect(screen.cards.filter({ hasText: 'MH12AB4470' })).toHaveCount(1);
});

test('a vehicle gets another document, and keeps its numbers when it is corrected', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  const card = screen.cards.first();
  await card.locator('.head').click();
  await screen.button('Upload').click();
  // No document type is chosen yet, so the button gives a message instead of taking a file.
  await screen.button('Upload File Select document').click();
  await expect(page.getByText('Please select document type')).toBeVisible();
  // The tray covers part of the list, so it must itself say which vehicle the document is for.
  await expect(page.getByRole('dialog').locator('.plate')).toHaveText(await card.locator('.plate').innerText());
  await screen.choose('Vehicle Document Type', 'FASTag');
  await page.locator('input[type=file]').setInputFiles(picture('tag.png'));
  await expect(page.getByText('Document uploaded successfully')).toBeVisible();
  await screen.button('Close').click();
  await screen.button('View Docs').click();
  await expect(page.getByText('FasTag Document tag.png')).toBeVisible();
  await screen.button('Close').click();

  // The number is read before the search, so that the filtered list is sure to contain this very
  // vehicle.
  const plate = await card.locator('.plate').innerText();
  await page.setViewportSize({ width: 1280, height: 800 }); // the tray stands beside the list
  await screen.button('Upload').click();
  await page.getByLabel('Search by Vehicle Number').fill(plate);
  await screen.button('Search').click();
  await expect(screen.cards).toHaveCount(1);
  await expect(page.getByRole('dialog'), 'of a vehicle that may be out of sight').toBeHidden();
  // The locator means the first card of whatever list is shown, which after the search is the one
  // card left.
  await card.locator('.head').click();
  await screen.button('Edit').click();
  await expect(page.getByLabel('Vehicle Number')).not.toBeEditable();
  await screen.choose('Vehicle Class', 'Bus 2 Axle');
  // The confirmation follows where "Update" was. If the second tap reached its button, the save
  // would go out before anyone had read it.
  await tapTwice(screen.button('Update')); // the second tap confirms nothing
  await screen.confirm.click();
  // Label and value are separate pieces of text, so the pattern allows any space or none between
  // them. "Bus 2 Axle" has the class number 7.
  await expect(card).toContainText(/Vehicle Class\s*7/);
  await expect(screen.cards, 'still searched for').toHaveCount(1);
  // The saves come in the order they were sent: first the uploaded tag picture, then the
  // correction. The correction has to repeat the id and number of the first, or it would describe
  // a different vehicle.
  const [added, corrected] = (await sent(user)) as Record<string, unknown>[];
  expect(added).toMatchObject({ rcDocId: null, fastagImgDocId: expect.any(String) });
  expect(corrected).toMatchObject({
    vehicleId: added['vehicleId'],
    vehicleNumber: added['vehicleNumber'],
    tagClassId: '7',
  });
});

test('who goes back while a document goes up has given it up, and is told so at once', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  const phone = await asPhone(page, 'android');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  // The request held here is the upload of the file itself, which comes before the save. Going
  // back at this point can therefore still prevent the save.
  const answer = await holdRequests(page, /\/upload/, () => screen.upload(0, 'tag.png'));
  await phone.pressBack();
  // The same text may be on the page more than once, so just the visible one is considered.
  await expect(page.getByText('Not uploaded, because you went back.').filter({ visible: true })).toBeVisible();
  answer();
  await screen.upload(1, 'other.png');
  await expect(page.getByText('Document uploaded successfully')).toBeVisible();
  // The one save belongs to the second vehicle. Had the abandoned upload gone on to its own save
  // once it was answered, there would be two.
  expect(await sent(user)).toHaveLength(1);
});

test('a document that is refused after its tray was closed is told of, and covers no other page', async ({
  page,
  signIn,
}) => {
  const user = await signIn('salesAgent');
  const phone = await asPhone(page, 'android');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  await user.steer({ match: 'add-vehicle-info', status: 400, body: { message: 'No papers today' } });
  // This time the file is already up and the save is on its way, so going back no longer gives it
  // up and its refusal has to be reported.
  const answer = await holdRequests(page, SAVE, () => screen.upload(0, 'tag.png'));
  await phone.pressBackAtLast();
  // The press before closed the tray; this one leaves the vehicles for the list of customers.
  await phone.pressBack();
  await expect(page).toHaveURL('/customer-info');
  // The filter is opened before the refusal is let in, so that the message arrives while the agent
  // is already busy on another page.
  await screen.button('Filter').click();
  answer();
  await expect(page.getByText('No papers today')).toBeVisible();
});

test("a document's refusal stands in no other vehicle's tray", async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  const phone = await asPhone(page, 'android');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  const plate = await screen.cards.first().locator('.plate').innerText();
  await user.steer({ match: 'add-vehicle-info', status: 400, body: { message: 'No papers today' } });
  const answer = await holdRequests(page, SAVE, () => screen.upload(0, 'tag.png'));
  await phone.pressBackAtLast();
  await screen.cards.nth(1).locator('.head').click();
  await screen.cards.nth(1).getByRole('button', { name: 'Upload' }).click();
  await screen.choose('Vehicle Document Type', 'FASTag');
  // The answer is let in only now, with the second vehicle's tray open and its type chosen.
  // Earlier, there would be no wrong place for the refusal to appear in.
  answer();
  // The number in front tells which vehicle is meant, since the tray on the screen belongs to
  // another one.
  await expect(page.getByText(`${plate}: No papers today`)).toBeVisible();
  await expect(page.getByRole('dialog').getByText('No papers today')).toBeHidden();
});

test("a vehicle's documents open again, though the answer to the first time is not there yet", async ({
  page,
  signIn,
}) => {
  await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  await screen.cards.first().locator('.head').click();
  const details = /get-customer-vehicle-details/;
  let asked = 0;
  // The listener adds 1 for a request for details and 0 for any other, as Number() turns true and
  // false into these.
  page.on('request', (request) => (asked += Number(details.test(request.url()))));
  // The function that would let the answer in is not kept, so nothing in this test releases the
  // first request before the documents are opened again.
  await holdRequests(page, details, () => tapTwice(screen.button('View Docs')));
  await screen.button('Close').click();
  await screen.button('View Docs').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  // One request is from the double tap, the other from opening the documents again after "Close".
  // Three would mean that both taps had asked.
  expect(asked, 'a double tap asks once').toBe(2);
});

test('where the right to add vehicles could not be asked for, that is said, and it can be asked for again', async ({
  page,
  signIn,
}) => {
  const user = await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  // Each call spoils one check only, so the "Try again" after it gets a proper answer.
  const fail = () => user.steer({ match: 'check-add-vehicle-access', status: 500, times: 1 });
  const unknown = page.getByText('It is not known whether you can add vehicles.');
  // Playwright's clock must be in place before the page loads if the page's timers are to follow
  // it.
  await page.clock.install();
  await fail();
  await openAt(page, '/approved-customers');
  await screen.button('Vehicles').first().click();
  await expect(unknown).toBeVisible();
  await screen.button('Try again').click();
  await expect(screen.button('Add vehicle')).toBeVisible();
  await fail();
  // The wait for the reply starts before the return that causes the request, so a quick reply
  // cannot slip by.
  const again = replyTo(page, /check-add-vehicle-access/);
  await returnLater(page);
  // Without this wait, the next line could pass simply because the failed answer had not arrived
  // yet.
  await again;
  // The earlier check succeeded and "Add vehicle" is already shown. A later check that fails must
  // not put the doubt next to it.
  await expect(unknown, 'beside the button').toBeHidden();
});

// Two orders of the same two answers are tried. With false, the first vehicle's save ends while
// the second one's details are still held; with true, it ends after these details have failed to
// load.
for (const fails of [false, true]) {
  test(`a vehicle's form is filled where an earlier save ends ${fails ? 'after it failed to load' : 'while it loads'}`, async ({
    page,
    signIn,
  }) => {
    const user = await signIn('salesAgent');
    const phone = await asPhone(page, 'android');
    const screen = new VehicleScreens(page);
    await screen.openPipeline();
    // Both cards are opened now, because edit() expects the "Edit" button of its card to be there
    // already.
    for (const at of [0, 1]) await screen.cards.nth(at).locator('.head').click();
    const plate = await screen.cards.nth(1).locator('.plate').innerText();
    const edit = (at: number) => screen.cards.nth(at).getByRole('button', { name: 'Edit' }).click();
    await edit(0);
    await screen.button('Update').click();
    // The save of the first vehicle stays out while the agent leaves its form and opens the second
    // vehicle's.
    const saved = await holdRequests(page, SAVE, () => screen.confirm.click());
    await phone.pressBackAtLast(); // to the form
    await phone.pressBack();
    if (fails) await user.steer({ match: 'get-customer-vehicle-details', status: 500, times: 1 });
    const read = await holdRequests(page, /get-customer-vehicle-details/, () => edit(1));
    if (fails) {
      read();
      await expect(page.getByText('The vehicle could not be loaded')).toBeVisible();
    }
    // The first vehicle's save ends here, with the second vehicle's form on the screen and still
    // empty. It must neither close that form nor fill it.
    saved();
    await expect(page.getByText('Vehicle updated successfully')).toBeVisible();
    if (fails) await screen.button('Try again').click();
    else read();
    // The number must be that of the second vehicle, which shows that the finished save of the
    // first did not take over the form.
    await expect(page.getByLabel('Vehicle Number')).toHaveValue(plate);
  });
}

test('a correction that arrives after its form was left shows in the list', async ({ page, signIn }) => {
  await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  await screen.cards.first().locator('.head').click();
  await screen.button('Edit').click();
  // Waiting until the number is locked makes sure that the vehicle has loaded before its class is
  // changed.
  await expect(page.getByLabel('Vehicle Number')).not.toBeEditable();
  await screen.choose('Vehicle Class', 'Bus 2 Axle');
  await screen.button('Update').click();
  const answer = await holdRequests(page, SAVE, () => screen.confirm.click());
  await page.goBack();
  // The list has to be on the screen before the answer comes in; otherwise the save would end
  // while the form was still being left.
  await screen.cards.first().waitFor();
  answer();
  await expect(screen.cards.first()).toContainText(/Vehicle Class\s*7/);
});

test("the phone's back button shows the form during a slow save, and the vehicle is added once", async ({
  page,
  signIn,
}) => {
  const user = await signIn('salesAgent');
  const phone = await asPhone(page, 'android');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  await screen.add('MH12AB4471');
  // The verification is held so that the back button is pressed while the loader covers the form.
  const verified = await holdRequests(page, /verify-vehicle/, () => screen.next.click());
  await phone.pressBack();
  await screen.button('Cancel').click(); // the question does not wait beneath the loader
  verified();
  // The answer just let in did not move the form on, so the agent has to ask for the confirmation
  // again.
  await screen.next.click(); // he waited for it no longer
  const saved = await holdRequests(page, SAVE, () => screen.confirm.click());
  await phone.pressBackAtLast();
  await expect(page.getByText('This vehicle is being saved.')).toBeVisible();
  await expect(page.locator('[inert] app-vehicle-numbers'), 'a change would not go along').toBeVisible();
  // These two presses go through the confirmation a second time while the first save is still out.
  // They must join that save, not start another; the count at the end shows it.
  await screen.next.click();
  await screen.confirm.click();
  saved();
  await expect(screen.cards.filter({ hasText: 'MH12AB4471' })).toHaveCount(1);
  expect(await sent(user)).toHaveLength(1);
});

test('who gives up waiting for the vehicle registry can ask it again', async ({ page, signIn }) => {
  const user = await signIn('salesAgent');
  const phone = await asPhone(page, 'android');
  const screen = new VehicleScreens(page);
  await screen.openPipeline();
  await screen.add('MH12AB4471');
  // The delay of 60,000 ms is a full minute, longer than anyone here waits. It applies once, so
  // the second question is answered without it.
  await user.steer({ match: 'verify-vehicle', delay: 60_000, times: 1 });
  // The wait for the request is set up along with the click, so the request cannot be missed. It
  // ends when the request is sent, not when it is answered.
  await Promise.all([page.waitForRequest(/verify-vehicle/), screen.next.click()]);
  await phone.pressBack();
  await screen.button('Cancel').click();
  await expect(page.getByLabel('Engine Number'), 'or enter what it would have told').toBeVisible();
  await screen.next.click();
  await expect(screen.confirm).toBeVisible();
});

test('a vehicle that waits for the issuing bank stays with its customer when it is corrected', async ({
  page,
  signIn,
}) => {
  const user = await signIn('salesAgent');
  const screen = new VehicleScreens(page);
  await openAt(page, '/approved-customers');
  await screen.button('Pending Vehicles').first().click();
  // The number is noted first, as the corrected vehicle may stand at another place in the list
  // afterwards.
  const plate = await screen.cards.first().locator('.plate').innerText();
  await screen.cards.first().locator('.head').click();
  await screen.button('Edit').click();
  await screen.choose('Vehicle Document Type', 'FASTag');
  await expect(screen.button('Document * Select document'), 'the registration book is no FASTag').toBeVisible();
  // picture() claims image/png for any name and gives the same bytes, so it is the ending .docx
  // that gets the file refused.
  await page.locator('input[type=file]').setInputFiles(picture('tag.docx'));
  await expect(page.getByText('Invalid file format')).toBeVisible();
  await screen.choose('Vehicle Document Type', 'Additional document');
  // The complaint was about a file for the other document type, so it has to go when the type
  // changes.
  await expect(page.getByText('Invalid file format')).toBeHidden();
  await screen.choose('Vehicle Class', 'Bus 2 Axle');
  await screen.button('Back').click();
  await screen.button('Cancel').click(); // by accident: what was entered would be lost
  await screen.button('Update').click();
  await screen.confirm.click();
  await expect(page).toHaveURL('/vehicle-list');
  await expect(screen.cards.filter({ hasText: plate })).toContainText(/Vehicle Class\s*7/);
  // The document type was changed but no acceptable file followed, so additionalDocId stays null
  // and no document goes along with the correction.
  expect(await sent(user)).toEqual([
    expect.objectContaining({ tagClassId: '7', rcDocId: null, additionalDocId: null }),
  ]);
});
