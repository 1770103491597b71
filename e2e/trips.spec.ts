/*
 * Takes a customer's trips through planning, editing, cloning, ending and cancelling, and checks
 * both what the page shows and what the backend was sent. Signing in gives a user whose `steer`
 * makes matching requests fail, lose their reply or return a given body, and whose `requests`
 * tells what arrived. Where the order of replies matters, holdRequests gives a function that lets
 * the held ones go, and replyTo is called before that, so the reply can be awaited. Several tests
 * rely on the ids, counts and order of the trips the backend starts with.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, replyTo, returnLater, tapTwice, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

/**
 * Types key by key, as a person would, and then takes the first button whose name contains
 * `option`; 'Pune' is enough for a longer name with 'Pune' in it.
 */
async function pick(page: Page, field: string, typed: string, option: string): Promise<void> {
  await page.getByRole('textbox', { name: field, exact: true }).pressSequentially(typed);
  await page.getByRole('button', { name: option }).first().click();
}

/**
 * The button is looked for inside the named screen because Ionic can keep earlier pages in the
 * DOM, each with a footer of its own.
 */
const go = (page: Page, screen: string) => page.locator(`${screen} ion-footer ion-button`).click();
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/**
 * Cuts the ISO text after the minutes, as in '2031-05-04T10:15', which is the form a date and time
 * input accepts. The digits are those of UTC, and a negative count gives a time in the past.
 */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 16);

/** The newest trip of a list. */
async function openNewest(page: Page, list: 'active' | 'pending' | 'completed'): Promise<void> {
  await openAt(page, `/trip-management/${list}-trips`);
  await page.locator('.trip').first().click();
}

// Goes through the whole wizard with an estimate that fails first and works on the second try, so
// both the unknown and the known cost are seen in one run.
test('a trip is planned with the tolls of its route, and costs nothing before they are known', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  await openAt(page, '/trip-management');
  // Scrolls down to the tenth trip (nth counts from 0), so that the check after saving can tell
  // whether the list is shown from its top again.
  await page.locator('.trip').nth(9).scrollIntoViewIfNeeded();
  await press(page, 'New trip');
  await page.getByRole('textbox', { name: 'From', exact: true }).pressSequentially('nowhere');
  await expect(page.getByText('No place found')).toBeVisible();
  // The text that found nothing has to go first, since pressSequentially adds to what the field
  // holds.
  await page.getByRole('textbox', { name: 'From', exact: true }).clear();
  await pick(page, 'From', 'mum', 'Mumbai, Maharashtra, India');
  await pick(page, 'To', 'kol', 'Kolhapur, Maharashtra, India');
  await page.getByLabel('Start trip').fill(inDays(2));
  await page.getByLabel('End trip').fill(inDays(3));
  await go(page, 'app-new-trip');

  await page.getByRole('textbox', { name: 'Select VRN' }).pressSequentially('MH1');
  // Passes over the faded entries, so the vehicle taken is the first that is not faded.
  await page.locator('app-new-trip-vrn li button:not(.faded)').first().click();
  await page.locator('app-new-trip-vrn').getByRole('button', { name: 'Close' }).click();
  await page.getByRole('textbox', { name: 'Select VRN' }).press('Space'); // which no number has: the choice stands
  // Has to be set before the next line, which leads to the step that asks for the estimate. With
  // `times: 1` the failure is used up there, and 'Try again' gets a real answer.
  await user.steer({ match: 'estimate-trip', times: 1, status: 500 });
  await go(page, 'app-new-trip-vrn');

  const cost = page.locator('app-new-trip-map .cost strong');
  await expect(page.getByText('The route and its tolls could not be estimated.')).toBeVisible();
  await expect(cost).toHaveText('–');
  await go(page, 'app-new-trip-map');
  await page.getByRole('textbox', { name: 'Trip name' }).fill('Festival run');
  await expect(page.getByText('What this trip will cost is not known.')).toBeVisible();
  // A trip whose cost is unknown must not be saved, even though its name is filled in.
  await expect(page.getByRole('button', { name: 'Save' })).toBeDisabled();
  await press(page, 'Back');

  await press(page, 'Try again');
  // Demands a digit from 1 to 9 right after the sign and one space, so neither the dash nor '₹ 0'
  // passes.
  await expect(cost).toHaveText(/₹\s[1-9]/);
  // Drops all but the digits, so '₹ 1,234' becomes 1234. The list is later expected to show the
  // same number without a separator.
  const amount = Number((await cost.textContent())?.replace(/\D/g, ''));
  // Opens the toll with the keyboard, so the marker has to take the focus and answer to Enter, not
  // just to a click.
  await page.locator('app-trip-map .toll').first().press('Enter');
  await expect(page.getByRole('dialog')).toContainText('Toll Fare');
  await press(page, 'Close');
  await go(page, 'app-new-trip-map');
  await go(page, 'app-new-trip-save');
  await expect(page).toHaveURL('/trip-management/active-trips');
  await expect(page.getByText('Active Trips'), 'not where another trip was looked for').toBeInViewport();
  await page.goBack(); // not into the steps, where it could be saved once more
  await expect(page).toHaveURL('/trip-management/active-trips');
  // The new trip starts in two days, so it is looked for among the pending ones.
  await page.locator('ion-segment-button', { hasText: 'Pending' }).click();
  await expect(page.locator('.trip', { hasText: 'Festival run' })).toContainText(`₹ ${amount}`);
});

// Walks through the steps without touching anything but the description, then compares what is
// sent with the trip as it was read.
test('a changed trip keeps all that was not changed, its old LR code too', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openNewest(page, 'pending');
  // Starts listening before the click and is awaited after it; a reply that came quickly would be
  // missed otherwise.
  const read = page.waitForResponse(/\/talesoapp\/trip\/\d+$/);
  await press(page, 'Edit Trip');
  const { data: trip } = await (await read).json();
  // Waits until the trip has filled the form, so that the steps are not left with empty fields.
  await expect(page.getByRole('textbox', { name: 'From', exact: true })).toHaveValue(trip.sourceAddress.place);
  for (const step of ['app-new-trip', 'app-new-trip-vrn']) await go(page, step);
  await expect(page.locator('app-new-trip-map .cost strong')).toBeVisible();
  await tapTwice(page.locator('app-new-trip-map ion-footer ion-button')); // the second tap saves nothing
  await page.getByRole('textbox', { name: 'Trip description' }).fill('Call before unloading');
  await press(page, 'Update');

  await expect(page).toHaveURL('/trip-management/pending-trips');
  await expect(page.locator('.trip').first()).toContainText('Call before unloading');
  const [{ body }] = await user.requests('PUT /talesoapp/trip/');
  // toMatchObject lets an object have further fields, but an array must have the same length:
  // exactly one expense may be sent, and no stop point may be lost or added.
  expect(body).toMatchObject({
    tripName: trip.tripName,
    lrCode: 'LR/24/117',
    vehicleId: trip.vehicle.vehicleId,
    plannedTripStartTime: trip.tripStartDatetime,
    plannedTripEndTime: trip.tripEndDatetime,
    sourceCityAddress: trip.sourceAddress,
    destinationCityAddress: trip.destinationAddress,
    stopPointAddress: trip.tripStopPoints,
    expenseDetail: [{ amount: trip.expense[0].amount }],
    tripEstimationData: { plazaDetail: trip.tripEstimationData.plazaDetail },
  });
});

// Opens one trip, goes back and opens the next, and only then lets the reply for the first arrive.
// The form must still belong to the second.
test('a trip that comes late does not take the place of the one that is edited by then', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/trip-management/pending-trips');
  // The same index serves for the button and the sliding item, so both have to appear once per
  // trip and in the same order.
  const edit = async (at: number) => {
    await page.getByRole('button', { name: 'Actions for' }).nth(at).click();
    await page.locator('ion-item-sliding').nth(at).getByText('Edit', { exact: true }).click();
  };
  const first = /\/talesoapp\/trip\/7027$/;
  // The reply for trip 7027, the first of the list, is held from here until release() is called.
  const release = await holdRequests(page, first, () => edit(0));
  await press(page, 'Back');
  await edit(1);
  const from = page.getByRole('textbox', { name: 'From', exact: true });
  // inputValue does not wait for content, so the second trip must have filled the form before its
  // place is read.
  await expect(from).not.toHaveValue('');
  const place = await from.inputValue();
  const end = inDays(40);
  // A value typed by hand shows whether the late reply fills the form again.
  await page.getByLabel('End trip').fill(end);
  // Called before release(), so that the reply cannot slip past unseen; the form is checked once
  // it has come.
  const late = replyTo(page, first);
  release();
  await late;
  await expect(page.getByLabel('End trip')).toHaveValue(end);
  for (const step of ['app-new-trip', 'app-new-trip-vrn', 'app-new-trip-map']) await go(page, step);
  await press(page, 'Update');
  await expect(page).toHaveURL('/trip-management/pending-trips');
  const [{ url, body }] = await user.requests('PUT /talesoapp/trip/');
  // The id and the place both have to be those of the second trip; either one alone could hide a
  // mixture of the two.
  expect(url).toContain('/trip/7026');
  expect(body).toMatchObject({ sourceCityAddress: { place } });
});

// The vehicle is refused for the planned dates, which blocks Next until another one is chosen.
test('a changed trip waits for another vehicle where its own has another trip then', async ({ page, signIn }) => {
  const user = await signIn('customer');
  const message = 'The vehicle is on another trip then.';
  // Set before the trip is opened, so that the check on the way to the vehicle step gets this
  // answer already.
  await user.steer({ match: 'validate-date', body: { success: true, data: { dateAvailable: false, message } } });
  await openNewest(page, 'pending');
  await press(page, 'Edit Trip');
  await go(page, 'app-new-trip');
  await expect(page.getByText(message)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();
  const vrn = page.getByRole('textbox', { name: 'Select VRN' });
  // The trip's own vehicle stands in the field and would otherwise remain in front of the typed
  // text.
  await vrn.clear();
  await vrn.pressSequentially('MH1');
  await page.locator('app-new-trip-vrn li button:not(.faded)').first().click();
  await expect(page.getByText(message)).toBeHidden();
});

// Route and tolls are left alone, so the saved ones can be sent again although the estimate fails.
test('a trip gets another name while its route cannot be estimated', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openNewest(page, 'pending');
  await user.steer({ match: 'estimate-trip', status: 500 });
  await press(page, 'Edit Trip');
  for (const step of ['app-new-trip', 'app-new-trip-vrn']) await go(page, step);
  await expect(page.getByText('could not be estimated; the trip keeps those it has')).toBeVisible();
  await go(page, 'app-new-trip-map');
  await page.getByRole('textbox', { name: 'Trip name' }).fill('Festival run');
  await press(page, 'Update');
  await expect(page.locator('.trip').first()).toContainText('Festival run');
  const [{ body }] = await user.requests('PUT /talesoapp/trip/');
  // Passes for an array with at least one entry that is neither null nor undefined; an empty route
  // would fail.
  expect(body).toMatchObject({ tripEstimationData: { route: expect.arrayContaining([expect.anything()]) } });
});

// Unlike a mere change of name, a new destination makes the old estimate useless, so the message
// does not speak of keeping it.
test('a trip takes another way though that cannot be estimated', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openNewest(page, 'pending');
  await user.steer({ match: 'estimate-trip', status: 500 });
  await press(page, 'Edit Trip');
  const end = (name: string) => page.getByRole('textbox', { name, exact: true });
  // The trip has to be in the form before its two ends are read in the next line.
  await expect(end('To')).not.toHaveValue('');
  const before = (await end('From').inputValue()) + (await end('To').inputValue());
  // Finds a town that is at neither end: from Pune to Satara it is Nashik. Three candidates are
  // enough as long as each end names no more than one of them.
  const town = ['Pune', 'Satara', 'Nashik'].find((name) => !before.includes(name))!;
  await end('To').clear();
  await pick(page, 'To', town, town);
  for (const step of ['app-new-trip', 'app-new-trip-vrn']) await go(page, step);
  await expect(page.getByText('The route and its tolls could not be estimated.')).toBeVisible();
  await go(page, 'app-new-trip-map');
  // With no estimate for the new way, the cost is entered by hand before the trip is saved.
  await page.getByLabel('Amount').fill('900');
  await press(page, 'Update');
  await expect(page).toHaveURL('/trip-management/pending-trips');
  const [{ body }] = await user.requests('PUT /talesoapp/trip/');
  expect(body).toMatchObject({ destinationCityAddress: { place: expect.stringContaining(town) } });
});

// The form must be filled by the first reading that succeeds, and a later reading must not
// overwrite what was typed since.
test('a trip that could not be read at first fills its form once it is there, and only then', async ({
  page,
  signIn,
}) => {
  // Comes before the first page is opened, so that the page's timers and dates run on the
  // installed clock from the start.
  await page.clock.install();
  const user = await signIn('customer');
  await openNewest(page, 'pending');
  // Lets the details page settle first; otherwise its own reading of the trip could use up the
  // single failure meant for the edit form.
  await page.getByRole('button', { name: 'Edit Trip' }).waitFor();
  await user.steer({ match: 'GET /talesoapp/trip/', times: 1, status: 500 });
  await press(page, 'Edit Trip');
  await expect(page.getByText('This trip could not be loaded')).toBeVisible();
  await returnLater(page);
  await expect(page.getByRole('textbox', { name: 'From', exact: true })).not.toHaveValue('');
  const end = inDays(40);
  await page.getByLabel('End trip').fill(end);
  // Awaited below, so the value is checked after the second reading has come and not merely before
  // it.
  const again = replyTo(page, /\/talesoapp\/trip\/\d+$/);
  await returnLater(page);
  await again;
  await expect(page.getByLabel('End trip')).toHaveValue(end);
});

// Checks that moving through the history changes the step shown and loses neither the edited date
// nor the fact that a trip is being edited.
test("the browser's way back through the steps keeps what was changed", async ({ page, signIn }) => {
  await signIn('customer');
  await openNewest(page, 'pending');
  await press(page, 'Edit Trip');
  const end = inDays(40);
  await page.getByLabel('End trip').fill(end);
  for (const step of ['app-new-trip', 'app-new-trip-vrn']) await go(page, step);
  await expect(page.getByText('Step 3/4')).toBeVisible();
  await press(page, 'Back'); // which is one more step in the browser's history
  await go(page, 'app-new-trip-vrn');
  await expect(page.getByText('Step 3/4')).toBeVisible();
  // The steps visited were 1, 2, 3, then 2 by the Back button and 3 again. Going back from the
  // last 3 thus gives 2, 3, 2, 1.
  for (const step of [2, 3, 2, 1]) {
    await page.goBack();
    await expect(page.getByText(`Step ${step}/4`)).toBeVisible();
    await expect(page.getByText('Edit Trip')).toBeVisible();
  }
  await expect(page.getByLabel('End trip')).toHaveValue(end);
  await expect(page.getByRole('textbox', { name: 'From', exact: true })).not.toHaveValue('');
  await press(page, 'Back');
  await press(page, 'Leave');
  // A new trip opened after leaving must start empty, without anything from the trip edited
  // before.
  await press(page, 'New trip');
  await expect(page.getByRole('textbox', { name: 'From', exact: true })).toHaveValue('');
});

// The reply to the clone request is lost on purpose, and Next is pressed a second time as a user
// would who was told that the outcome is unknown.
test('a cloned trip is there once, though the first reply was lost', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openNewest(page, 'completed');
  await press(page, 'Clone Trip');
  await page.getByLabel('Start trip').fill(inDays(4));
  await page.getByLabel('End trip').fill(inDays(5));
  await page.getByRole('textbox', { name: 'Trip name' }).fill('The same once more');
  // Set after the form is filled and before Next, so it meets the first clone request.
  await user.steer({ match: 'clone-trip', times: 1, lost: true });
  await press(page, 'Next');
  await expect(page.getByRole('alertdialog')).toContainText('it is not known whether this was done');
  await press(page, 'OK');

  await press(page, 'Next');
  await page.locator('ion-segment-button', { hasText: 'Pending' }).click();
  await expect(page.locator('.trip', { hasText: 'The same once more' })).toHaveCount(1);
  // Next was pressed twice but one request was sent: the second press must not clone again. The
  // list alone could not show that a second request had been made.
  expect(await user.requests('clone-trip')).toHaveLength(1);
});

// Tries the page's own Back button and that of the phone, each with a form that has been changed,
// and then leaves while the clone request is still unanswered.
test('who leaves a half-filled trip is asked first, but not once it is on its way', async ({ page, signIn }) => {
  // The page is turned into a phone before anything is opened in it, since pressBack is used on it
  // later.
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, '/trip-management/completed-trips');
  const question = page.getByRole('alertdialog', { name: 'Leave without saving?' });
  await press(page, 'New trip');
  const start = inDays(2);
  await page.getByLabel('Start trip').fill(start);
  await press(page, 'Back');
  await question.getByRole('button', { name: 'Cancel' }).click();
  // Cancel must leave the form as it was, the typed start included.
  await expect(page.getByLabel('Start trip')).toHaveValue(start);
  await press(page, 'Back');
  await question.getByRole('button', { name: 'Leave' }).click();

  await page.locator('.trip').first().click();
  await press(page, 'Clone Trip');
  await page.getByLabel('Start trip').fill(start);
  await page.getByLabel('End trip').fill(inDays(3));
  await page.getByRole('textbox', { name: 'Trip name' }).fill('The same once more');
  await phone.pressBack();
  await question.getByRole('button', { name: 'Cancel' }).click();
  // Holding the request keeps the form in the state between sending and answer, the one in which
  // no question may be asked.
  const release = await holdRequests(page, /clone-trip/, () => press(page, 'Next'));
  await phone.pressBackAtLast();
  // The trip that was cloned shows again, so the way back was not stopped by the question.
  await expect(page.getByRole('button', { name: 'Clone Trip' })).toBeVisible();
  release();
  // The answer is told even though the form that sent the request has been left.
  await expect(page.getByText('Trip cloned successfully')).toBeVisible();
});

// Changes the cost of an active trip, then ends it, with a failed reading after the first and a
// lost answer after the second.
test('a trip under way gets another cost, and ends', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openNewest(page, 'active');
  await press(page, 'Change');
  await page.getByLabel('Expense (₹)').fill('4321.50');
  // Discards the first amount; the single PUT counted below shows that it was not sent.
  await press(page, 'Cancel');
  await press(page, 'Change');
  await page.getByLabel('Expense (₹)').fill('');
  // insertText sends the whole text as one input without key presses. The letters, the dot after
  // 'Rs' and the commas have to go, so that 104321.50 remains, shown as 104321.5.
  await page.keyboard.insertText('Rs. 1,04,321.50'); // as a paste: longer than the amount may be
  // The match names GET, so saving by PUT succeeds and only the reading after it fails. The new
  // cost must then come from what was saved.
  await user.steer({ match: 'GET /talesoapp/trip/', times: 1, status: 500 });
  await press(page, 'Save');
  await expect(page.getByText('₹ 104321.5'), 'even where the trip cannot be read again').toBeVisible();
  expect(await user.requests('PUT /talesoapp/trip/')).toHaveLength(1);

  await user.steer({ match: 'end-trip', times: 1, lost: true });
  await press(page, 'End Trip');
  // The question is still open here, so no button may show that work is going on yet.
  await expect(page.locator('[aria-busy=true]'), 'nothing is done before the answer').toHaveCount(0);
  await press(page, 'Yes');
  await press(page, 'OK'); // no answer came
  // Although the answer was lost, the page has to find out that the trip has ended.
  await expect(page.getByText('COMPLETED', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: 'End Trip' })).toHaveCount(0);
});

// Saves 4321, starts typing 5000 and then lets the reading that follows the first save arrive. It
// must not replace the text in the field.
test('a cost that is being typed outlasts the reading of the trip with the one before', async ({ page, signIn }) => {
  await signIn('customer');
  await openNewest(page, 'active');
  await press(page, 'Change');
  const cost = page.getByLabel('Expense (₹)');
  await cost.fill('4321');
  // Saving and reading use the same address, so this one pattern catches both.
  const trip = /\/talesoapp\/trip\/\d+$/;
  const save = await holdRequests(page, trip, () => press(page, 'Save'));
  // Set up while the save is still held, so that the reading which follows it is caught as well.
  // Calling save() first could let that reading through.
  const read = await holdRequests(page, trip);
  save();
  await press(page, 'Change');
  await cost.fill('5000');
  // Makes sure that the reply has really come before the field is checked; otherwise the check
  // could pass too early.
  const come = replyTo(page, trip);
  read();
  await come;
  await expect(cost).toHaveValue('5000');
});

test('a trip from before names were asked for gets another cost', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/trip-management/active-trips');
  // The third active trip has to be 7019, the one without a name; the address checked at the end
  // depends on it.
  await page.locator('.trip').nth(2).click();
  await press(page, 'Change');
  await page.getByLabel('Expense (₹)').fill('4321');
  await press(page, 'Save');
  await expect(page.getByText('₹ 4321')).toBeVisible();
  // The name is sent as an empty text, not left out: toMatchObject would fail on a missing field.
  expect((await user.requests('PUT /talesoapp/trip/7019'))[0].body).toMatchObject({ tripName: '' });
});

// Cancels three times: refused, done with the answer lost, and done with an answer. The list goes
// from 6 trips to 6, 5 and 4.
test('a trip that has not begun is cancelled once the backend says so', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/trip-management/pending-trips');
  const trips = page.locator('.trip');
  const first = trips.first().locator('strong').first();
  // Works on whatever trip is first at the time and reads its name anew, so the question is
  // checked against the right trip in each round.
  const cancel = async () => {
    await page.getByRole('button', { name: 'Actions for' }).first().click();
    await page.locator('ion-item-sliding').first().getByText('Cancel', { exact: true }).click();
    await expect(page.getByRole('alertdialog')).toContainText(await first.innerText());
    await press(page, 'Yes');
  };
  await expect(trips).toHaveCount(6);
  // These are the names of the first two trips: the first remains after the refusal, and the
  // second moves up once the first is cancelled.
  const [refused, lost] = await trips.locator('.name').allTextContents();
  const message = 'This trip has begun already.';
  await user.steer({ match: 'PATCH', times: 1, status: 400, body: { success: false, statusCode: 'TRP1', message } });
  await cancel();
  await expect(page.getByText(message)).toBeVisible();
  await expect(first).toHaveText(refused);

  await user.steer({ match: 'PATCH', times: 1, lost: true });
  await cancel();
  await press(page, 'OK'); // no answer came
  // The message of the refusal must not linger when the next attempt ends differently.
  await expect(page.getByText(message)).toHaveCount(0);
  await expect(trips).toHaveCount(5);
  await expect(first).toHaveText(lost);

  await cancel();
  await expect(page.getByText('Trip cancelled successfully')).toBeVisible();
  await page.locator('ion-segment-button', { hasText: 'Pending' }).click();
  await expect(trips).toHaveCount(4);
});

test('a count that the backend leaves out is none, and a cost as planned is not told twice', async ({
  page,
  signIn,
}) => {
  const user = await signIn('customer');
  // The other two counts are left out of the answer on purpose.
  await user.steer({ match: 'trip-count', body: { success: true, data: { completedTripCount: 17 } } });
  await openAt(page, '/trip-management/completed-trips');
  // A list of texts demands exactly that many elements in that order, so a counter that is absent
  // fails as well as one that is blank.
  await expect(page.locator('.counters dd')).toHaveText(['0', '0', '17']);
  await page.locator('.trip').nth(2).click();
  await expect(page.locator('app-pairs div', { hasText: 'Actual Trip Cost' }).locator('dd')).toHaveText('');
});

// The notice must not show before the end is reached, and it must appear even when there was no
// further page to load.
test('who scrolls past the last trip learns that there are no more, also where all came at once', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/trip-management/pending-trips');
  const trips = page.locator('.trip');
  await expect(trips.first()).toBeVisible();
  // count() does not wait, so the line before it makes sure that the list has come.
  const count = await trips.count();
  await expect(page.getByText('No records to load')).toHaveCount(0);
  // Hovering scrolls the last trip into view and puts the mouse over the list, which is where the
  // wheel then acts.
  await trips.last().hover();
  await page.mouse.wheel(0, 2000);
  await expect(page.getByText('No records to load')).toBeVisible();
  await expect(trips).toHaveCount(count);
});

// Drags from one tab to the other with the mouse held down, which Ionic can take as a choice of
// the tab, while the list below stays the active one.
test('a swipe over the tabs marks no list that is not shown', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, '/trip-management/active-trips');
  await page.locator('.trip').first().waitFor();
  await page.locator('ion-segment-button', { hasText: 'Active' }).hover();
  await page.mouse.down();
  await page.locator('ion-segment-button', { hasText: 'Pending' }).hover();
  await page.mouse.up();
  // A single text demands a single match, so this also fails if two tabs are marked.
  await expect(page.locator('.segment-button-checked')).toHaveText('Active');
});

/** Ends the trip that shows and leaves its page. Gives what lets the backend answer. */
async function endAndLeave(page: Page): Promise<() => void> {
  await press(page, 'End Trip');
  // The request is held from the moment of 'Yes', so the page is left while the trip is still
  // active for the backend.
  const release = await holdRequests(page, /end-trip/, () => press(page, 'Yes'));
  await page.goBack();
  return release;
}

// The answer arrives on the list, which must drop the trip without disturbing the dialog that was
// opened meanwhile.
test('a trip that ends after its page was left is no longer among the active ones', async ({ page, signIn }) => {
  await signIn('customer');
  await openNewest(page, 'active');
  const name = await page.locator('app-view-details .page h2').first().innerText();
  const release = await endAndLeave(page);
  const first = page.locator('.trip').first();
  await expect(first).toContainText(name);
  // The whole text of the card is kept for the comparison.
  const trip = (await first.textContent())!; // the next one may have the same name
  // The dialog is opened and filled before release(), so that the change of the list happens
  // behind it.
  await press(page, 'Download');
  await page.getByLabel('LR Code').fill('LRN 117');
  release();
  await expect(page.getByText('Trip ended successfully')).toBeVisible();
  await expect(first).not.toHaveText(trip);
  await expect(page.getByLabel('LR Code'), 'what is being filled in stays').toHaveValue('LRN 117');
});

test('a trip that ends after its page was left is over on the page opened since, too', async ({ page, signIn }) => {
  await signIn('customer');
  await openNewest(page, 'active');
  const release = await endAndLeave(page);
  // Opens the same trip again while the request is held: it is still first in the list and still
  // active.
  await page.locator('.trip').first().click();
  await expect(page.getByText('ACTIVE', { exact: true })).toBeVisible();
  release();
  // The page opened in the meantime did not send the request itself, yet it has to follow the
  // answer.
  await expect(page.getByText('COMPLETED', { exact: true })).toBeVisible();
});

test('a trip that is over has its report and its tolls, and can be cloned with these open', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/trip-management/completed-trips');
  await press(page, 'Download');
  await page.getByLabel('From').fill(inDays(-30));
  await page.getByLabel('To').fill(inDays(-1));
  // Both start together, because a download that began before anyone listened would be missed.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('dialog', { name: 'Download Trip Report' }).getByRole('button', { name: 'Download' }).click(),
  ]);
  expect(file.suggestedFilename()).toBe('trip-report.csv');
  // Expects the header line first and, somewhere after it, a field that is exactly COMPLETED;
  // `[^]*` runs across line breaks, which a dot does not.
  expect(await readFile(await file.path(), 'utf8')).toMatch(/^Trip Name,Status,.*\n[^]*,COMPLETED,/);

  await page.locator('.trip').first().click();
  // Listens on the context rather than the page, so a request from a newly opened tab counts too.
  const opened = page.context().waitForEvent('request', (request) => request.url().includes('/trip-reports/'));
  await press(page, 'Reports');
  // Fetches the same address again with the cookies of the page, because only the content type is
  // wanted here.
  expect((await page.request.get((await opened).url())).headers()['content-type']).toBe('application/pdf');

  await page.locator('ion-segment-button', { hasText: 'Toll on Route' }).click();
  await page.getByRole('button', { name: 'fare mismatch' }).first().click();
  await expect(page.getByRole('dialog', { name: 'Toll Details' })).toContainText('₹ -40');
  // Pressed while the toll dialog is still open; the clone form has to appear all the same.
  await press(page, 'Clone Trip');
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible();
});
