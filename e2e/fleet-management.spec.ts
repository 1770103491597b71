/*
 * Drives a customer through fleet management in the browser: groups, managers, drivers and
 * vehicles are made, moved, renamed and found again. Each test signs in as a customer of its own,
 * opens an address below `at`, taps its way on and checks what the screen shows or what the
 * backend recorded. Much of it concerns timing: a request is held with `holdRequests`, something
 * is done or checked while it waits, and the function that came back lets it go. The order matters
 * there, since the hold has to stand before the tap that sends the request.
 */
import type { Page } from '@playwright/test';
import { expect, holdRequests, openAt, tapTwice, test } from './fixtures.ts';
import { asPhone } from './phone.ts';

const at = '/tabs/fleet-management';
/**
 * Takes the last match in the document, so a button may share its name with an earlier one and the
 * tap doesn't fail on two matches. A string matches any part of the name in any case, while a
 * regular expression is as strict as it is written.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click();

test('a group is created with a manager, and its vehicles follow', async ({ page, signIn }) => {
  // A low window, so that ticking the last checkbox scrolls the count at the top out of sight.
  // Without that, the later check that a step begins at its top would pass even if the scroll
  // position were kept.
  await page.setViewportSize({ width: 390, height: 500 });
  const user = await signIn('customer');
  await openAt(page, at);
  await press(page, 'Add group');
  await page.getByLabel('Group name *').fill('Pune City Runs');
  await page.getByLabel('Description *').fill('Short trips');
  await press(page, 'Next');
  await expect(page.getByText('A group with this name already exists')).toBeVisible();
  // The spaces around the name are on purpose: the body checked further down has to hold "Nashik"
  // without them.
  await page.getByLabel('Group name *').fill(' Nashik ');
  await press(page, 'Next');
  await page.getByRole('checkbox').last().check();
  await expect(page.getByText('1 selected')).not.toBeInViewport();
  await tapTwice(page.getByRole('button', { name: 'Next', exact: true })); // the second tap creates nothing
  await expect(page.getByText('0 selected'), 'a step begins at its top').toBeInViewport();
  // With `times: 1` the first "Create Group" is refused and the second goes through, with no field
  // filled in again between them.
  await user.steer({ match: 'fleetManagerIds', times: 1, status: 500, body: { message: 'Not now' } });
  await press(page, 'Create Group');
  await expect(page.getByText('Not now')).toBeVisible();
  await press(page, 'Create Group'); // what was filled in is still there
  await press(page, 'OK');

  // The `$` leaves out addresses that go on after "group", such as those with a group's number.
  const [{ body }] = await user.requests(/POST .*\/fleet\/group$/);
  // Arrays are compared by length too, so this asks for exactly one manager, the one ticked, and
  // no vehicles: had the second tap on "Next" ticked a row of the vehicle step, this would fail.
  expect(body).toMatchObject({
    groupName: 'Nashik',
    groupDesc: 'Short trips',
    fleetVehicleIds: [],
    fleetManagerIds: [expect.anything()],
  });

  await press(page, /Nashik/);
  await press(page, 'Add Vehicle');
  await page.getByRole('checkbox').first().check();
  await press(page, 'Save');
  await press(page, 'OK');
  await expect(page.getByText('Vehicles Assigned 1')).toBeVisible();
  await press(page, 'Edit');
  await expect(page.getByLabel('Description *')).toHaveValue('Short trips');
});

test('whoever goes back while a group is on its way finds it in the list', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  // The refusal sits in the body alone, as no error status is given. It is set before the client
  // opens, so that it is in force whenever the vehicles are first asked for.
  await user.steer({ match: 'GET /talesoapp/fleet/vehicle', body: { success: false, message: 'All are taken' } });
  await openAt(page, `${at}/add-group`);
  await page.getByLabel('Group name *').fill('Nashik');
  await page.getByLabel('Description *').fill('Short trips');
  await press(page, 'Next');
  await press(page, 'Skip');
  await expect(page.getByText('All are taken')).toBeVisible(); // a group needs no vehicles
  // Comes back once the request has been sent by the page, so the step back surely happens while
  // it is pending. It is held in the browser: the backend learns of the group only after
  // `answer()`, and the list opened meanwhile can't have it yet.
  const answer = await holdRequests(page, /fleet\/group$/, () => press(page, 'Create Group'));
  await phone.pressBackAtLast(); // a step back would create a second one
  await expect(page).toHaveURL(`${at}/groups`);
  answer();
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: /Nashik/ })).toBeVisible();
});

test('a manager is added once, however often the group is tapped', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  await openAt(page, `${at}/add-participant`);
  await press(page, /User Role/);
  await press(page, 'Manager');
  await page.getByLabel('Full name *').fill('Asha Verma');
  await page.getByLabel('Mobile No *').fill('9000000002');
  await page.getByLabel('Email *').fill('asha@example.in');
  await press(page, 'Create User');
  await expect(page.getByText('Assign a Group')).toBeVisible();
  await phone.pressBack(); // what was filled in is still there
  await press(page, 'Create User');
  const group = page.getByRole('button', { name: /pune/i });
  // Waits for both the request and the end of `tapTwice`, so the second tap has landed before the
  // user goes back. A second POST would be held and let go like the first, and would show in the
  // count at the end.
  const answer = await holdRequests(page, /fleet\/user$/, () => tapTwice(group));
  await phone.pressBackAtLast(); // a step back would add a second one
  await expect(page).toHaveURL(`${at}/user`);
  answer();
  await expect(page.getByRole('alertdialog', { name: 'Manager Created Successfully' })).toBeVisible();
  expect(await user.requests(/POST .*\/fleet\/user$/)).toHaveLength(1);
});

test('a driver is added under the name on the licence', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, `${at}/user`);
  await press(page, 'Add user');
  await press(page, /User Role/);
  await press(page, 'Driver');
  await page.getByLabel('Full name *').fill('Asha Verma');
  const mobile = page.getByLabel('Mobile No *');
  // Twelve digits are typed and the first ten stay, so the leading 91 counts as part of the number
  // here. The value filled in next has a plus sign and spaces, and from "+91 90000 00001" the body
  // must carry "9000000001".
  await mobile.pressSequentially('919820000012');
  await expect(mobile, 'typing ends at ten digits').toHaveValue('9198200000');
  await mobile.fill('+91 90000 00001');
  await page.getByLabel('Email *').fill('asha@example.in');
  await page.getByRole('checkbox').click();
  await expect(page.getByRole('checkbox')).toBeChecked();
  await page.getByLabel('Driving License Number *').fill('mh1220110012345');
  await page.getByLabel('Date of Birth *').fill('1990-02-28');
  await press(page, 'Verify Driver Details');
  await expect(page.getByRole('button', { name: 'Confirm Details' })).toBeDisabled();
  await page.getByRole('radio', { name: /^Yes/ }).click();
  await press(page, 'Confirm Details');
  await expect(page.getByText('Driver Created Successfully')).toBeVisible();
  await expect(page.getByText('Add New User')).toBeHidden();

  const [added] = await user.requests(/POST .*\/fleet\/user$/);
  // A loose cast that only serves the nested lookup below: `mobileNo` is a plain string in the
  // body.
  const body = added.body as Record<string, Record<string, string>>;
  // The two names are compared within one body, so the test needn't know whose licence the backend
  // describes. "Asha Verma", typed above, must give way to that name.
  expect(body['userName']).toBe(body['ulipDriverDetails']['name']);
  expect(body['mobileNo']).toBe('9000000001');
  await expect(page).toHaveURL(`${at}/user`);
});

test('a refused move says why and leaves the choice open, and one that comes late shows in the group', async ({
  page,
  signIn,
}) => {
  const phone = await asPhone(page, 'android');
  const user = await signIn('customer');
  const message = 'This group is full';
  // Two refusals cover the first two taps on "Spare"; the third one moves the manager. The first
  // is followed by a step back, the second by another try in the choice that is still open.
  await user.steer({ match: 'move-fleetmanager', times: 2, body: { success: null, message } }); // no yes
  await openAt(page, at);
  await press(page, /pune/i);
  // A locator is looked up anew at each use, so the same constant serves after the choice has been
  // closed and the page drawn again.
  const move = page.getByRole('button', { name: /^Move/ }).first();
  await move.click();
  await press(page, /Spare/);
  await expect(page.getByText(message)).toBeVisible();
  await phone.pressBack(); // closes the choice alone, though the toast stands above it
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await move.click();
  await press(page, /Spare/);
  await expect(page.getByText(message).last()).toBeVisible();
  await press(page, /Spare/);
  await press(page, 'OK');
  await expect(page.getByText('Managers Assigned 1')).toBeVisible();

  // Without `.first()` this tap fails if more than one "Move" button is left, so it also checks
  // that the first manager has gone. The count goes from 2 to 1 above and to 0 at the end.
  await page.getByRole('button', { name: /^Move/ }).click();
  const answer = await holdRequests(page, /move-fleetmanager/, () => press(page, /Spare/));
  await phone.pressBackAtLast();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByLabel('Please wait')).toBeHidden();
  answer();
  await press(page, 'OK');
  await expect(page.getByText('Managers Assigned 0')).toBeVisible();
});

test('after a change, nobody in a group can be tapped before the group is read again', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, at);
  await press(page, /pune/i);
  const members = page.locator('app-group-details [appBadgeRow]:has(.remove)');
  const name = (await members.first().locator('strong').textContent())!;
  const wait = page.getByLabel('Please wait');
  await page.getByRole('button', { name: `Remove ${name}` }).click();
  await expect(page.getByRole('alertdialog')).toContainText(name);
  // Nothing is sent here: the hold is merely in place before "Yes" is tapped. The pattern needs a
  // question mark after the group's number, so it stops the reads by `fleetType` and lets
  // addresses without a query pass.
  let answer = await holdRequests(page, /fleet\/group\/\d+\?/);
  await press(page, 'Yes');
  await press(page, 'OK');
  await expect(wait).toBeVisible();
  answer();
  await expect(members).toHaveCount(1);

  await press(page, 'Add Manager');
  await page.getByRole('checkbox').first().check();
  // If going back without saving made the page wait for the managers again, this hold would keep
  // "Please wait" up and the check below would fail.
  answer = await holdRequests(page, /fleet\/group\/\d+\?fleetType=FLEET_MANAGER$/);
  await press(page, 'Back'); // with nothing added, the rows are as they were
  await expect(members).toHaveCount(1);
  await expect(wait).toBeHidden();
  // Has to come before the next save: the managers are read again after it, and with this hold
  // still closed that read would never end.
  answer();
  await press(page, 'Add Manager');
  await page.getByRole('checkbox').first().check();
  // Now the vehicles alone are held, though a manager was added. The rows must stay covered until
  // both reads are in, not just the one that changed. The members go from 2 to 1 by the removal
  // and back to 2 here.
  answer = await holdRequests(page, /fleet\/group\/\d+\?fleetType=VEHICLE$/);
  await press(page, 'Save');
  await press(page, 'OK');
  await expect(wait).toBeVisible();
  answer();
  await expect(members).toHaveCount(2);
});

test('a group that was renamed is not offered under its old name', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, at);
  await press(page, /pune/i);
  await press(page, 'Edit');
  await page.getByLabel('Group name *').fill('Nashik');
  // While the new list is held, the page has only what it knew before, which is when the old name
  // could still show up.
  const answer = await holdRequests(page, /group-list/);
  await press(page, 'Update');
  await press(page, 'OK');
  await expect(page).toHaveURL(`${at}/groups`);
  await expect(page.getByRole('button', { name: /pune/i })).toBeHidden();
  answer();
  await expect(page.getByRole('button', { name: /nashik/i })).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('Group name *')).toHaveValue('Nashik');
});

test('a new name that is saved late is there when the group is edited again', async ({ page, signIn }) => {
  const phone = await asPhone(page, 'android');
  await signIn('customer');
  await openAt(page, at);
  await press(page, /pune/i);
  await press(page, 'Edit');
  await page.getByLabel('Group name *').fill('Nashik');
  // The `$` right after the number holds the update but not the reads that carry a query, so the
  // group can be opened with its two managers while the new name is still pending.
  const answer = await holdRequests(page, /fleet\/group\/\d+$/, () => press(page, 'Update'));
  await phone.pressBackAtLast();
  await press(page, /pune/i);
  await expect(page.getByText('Managers Assigned 2')).toBeVisible();
  answer();
  await press(page, 'OK');
  await press(page, 'Edit');
  await expect(page.getByLabel('Group name *')).toHaveValue('Nashik');
});

test('a driver gives up the vehicle and gets another', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, `${at}/user`);
  await page
    .getByRole('button', { name: /has a vehicle/ })
    .first()
    .click();
  // Read before the removal, because the card no longer shows the plate afterwards and the
  // question has to name it.
  const vehicle = (await page.locator('app-assignment-card .plate').textContent())!;
  await press(page, 'Remove vehicle');
  await expect(page.getByRole('alertdialog')).toContainText(vehicle);
  // Holds the next read of this driver, so the button has to vanish on the strength of the removal
  // itself and not of fresh data.
  const answer = await holdRequests(page, /fleet\/user\/\d+$/);
  await press(page, 'Yes');
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: 'Remove vehicle' }), 'it is gone already').toBeHidden();
  answer();
  await expect(page.getByText('No vehicle assigned')).toBeVisible();
  await press(page, 'Assign vehicle');
  await page.getByRole('heading', { name: 'Assign Vehicle' }).click(); // leads back, as the arrow does
  await expect(page.locator('app-vehicle-driver')).toHaveCount(0);
  await press(page, 'Assign vehicle');
  await page.locator('app-vehicle-driver').getByRole('button').nth(1).click();
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: 'Change vehicle' })).toBeVisible();
});

test('a search from deep inside a list shows what it finds from the first on', async ({ page, signIn }) => {
  await signIn('customer');
  await openAt(page, `${at}/vehicle`);
  const rows = page.getByRole('button', { name: /Vehilce Class/ });
  await rows.last().scrollIntoViewIfNeeded();
  // Proves that the list really was scrolled; if all rows fitted the window, the check after the
  // search would say nothing.
  await expect(rows.first()).not.toBeInViewport();
  await page.getByRole('searchbox').fill('H');
  // `ratio: 1` asks for the whole row, so one that is partly cut off at the top doesn't pass.
  await expect(rows.first()).toBeInViewport({ ratio: 1 });
});
