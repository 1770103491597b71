/*
 * Runs the vehicle list page with the real router and Angular's HTTP testing backend, and checks
 * the queries it sends and what it shows of the answers. `open` navigates to an address, answers
 * the first list request and returns the helpers with which a test goes on. A request stays open
 * until a test answers it, so the page can be examined between a change and the list that follows.
 * Confirmations and messages are replaced by spies, since nobody is there to close them.
 */
import { Component } from '@angular/core';
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { CommonService } from '../../services/common.service';
import { covered } from '../../services/core/loaders';
import { Visits } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import type { TagVehicleRow } from '../../services/records/vehicle.records';
import { Modals } from '../../ui/page/modals';
import { Tab3Page } from './tab3.page';

@Component({ template: 'Home' })
class HomePage {}

/**
 * An active tag T1 unless the test says otherwise; `more` is spread last and can also set a value
 * to null.
 */
const row = (vrn: string, more: Partial<TagVehicleRow> = {}): TagVehicleRow => ({
  vrn,
  tag_status: 'Active',
  tag_id: 'T1',
  barcode: '608',
  is_commercial: 'Yes',
  ...more,
});

/**
 * Tests add their own spies after this call, because the testing module can no longer be
 * configured once something has been injected from it.
 */
async function open(address: string, rows: TagVehicleRow[]) {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideRouter([
        { path: 'tabs/vehicle', component: Tab3Page },
        { path: 'tabs/home', component: HomePage },
      ]),
    ],
  });
  // Has to be in place before the harness opens the page, or a toast shown while loading would be
  // missed.
  const toast = vi.spyOn(TestBed.inject(CommonService), 'simpleToast').mockResolvedValue();
  const backend = TestBed.inject(HttpTestingController);
  const harness = await RouterTestingHarness.create(address);
  const page = harness.routeNativeElement!;
  // One turn of the timer queue lets waiting promises finish first; only then is it worth asking
  // whether the page is stable.
  const settle = async () => {
    await new Promise((done) => setTimeout(done));
    await harness.fixture.whenStable();
  };
  /** Answers what the list asked last, and tells the question. */
  const answer = async (data: TagVehicleRow[]): Promise<string> => {
    // `match` takes all list requests out of the backend's open ones, so older ones that were
    // overtaken do not turn up again later. Only the newest is answered.
    const asked = backend.match(({ url }) => url.includes('/vehicles/tag?')).at(-1)!;
    asked.flush({ status: true, data });
    await settle();
    return asked.request.url.split('?')[1];
  };
  const press = async (name: string) => {
    // A label for screen readers goes before the visible text, so buttons with only an icon can be
    // pressed by name too.
    const named = (one: Element) => (one.getAttribute('aria-label') ?? one.textContent)?.trim() === name;
    [...page.querySelectorAll<HTMLElement>('button, ion-button')].find(named)!.click();
    await settle();
  };
  const search = async (text: string) => {
    const field = page.querySelector<HTMLInputElement>('[type=search]')!;
    field.value = text;
    field.dispatchEvent(new Event('input'));
    await settle();
    // An empty text presses nothing: clearing the field has to bring back the unsearched list by
    // itself.
    if (text) await press('Search');
    return field;
  };
  // `first` waits for the list, so the caller gets a page whose rows are already there. It holds
  // the first query, such as "tagStatus=ALL&page=0&size=10".
  return { page, toast, answer, press, search, settle, first: await answer(rows) };
}

describe('Tab3Page', () => {
  beforeEach(() => sessionStore.set('apiBaseURL', 'https://legacy.example'));

  // Each row gives the buttons in their order, with "(off)" added to disabled ones. With HotList,
  // "Low Balance" stays visible but disabled and "Active" takes the place of "Suspend". A combined
  // status such as "Active,Low Balance" must not pass for plain "Active". A vehicle that has no
  // tag yet can be deleted.
  it.each([
    [{}, ['View', 'Upload', 'Low Balance', 'Suspend', 'Transaction Details']],
    [{ tag_status: 'HotList' }, ['View', 'Upload', 'Low Balance (off)', 'Active', 'Transaction Details']],
    [{ tag_status: 'Active,Low Balance' }, ['View', 'Upload', 'Low Balance (off)', 'Active', 'Transaction Details']],
    [{ tag_status: 'KYC Pending', tag_id: null }, ['View', 'Upload', 'Delete', 'Transaction Details']],
    [{ tag_status: 'Tag allocation pending' }, ['View', 'Upload', 'Active', 'Transaction Details']],
  ])('offers for a vehicle with %o: %j', async (more, offered) => {
    const { page, settle } = await open('/tabs/vehicle', [row('MH12AB4471', more)]);
    page.querySelector<HTMLElement>('.head')!.click();
    await settle();
    const keys = [...page.querySelectorAll<HTMLButtonElement>('.pad button')];
    expect(keys.map((key) => key.textContent!.trim() + (key.disabled ? ' (off)' : ''))).toEqual(offered);
  });

  // The address and the chip write the status as HotList, the query as HOTLIST. The third chip
  // comes from the empty answer. Clearing the search must drop `vehicleNumber` and keep the
  // status.
  it('lists the status that the address names, with its chip, and a search within it', async () => {
    const { page, first, search, answer } = await open('/tabs/vehicle?status=HotList', [row('MH12AB4471')]);
    expect(first).toBe('tagStatus=HOTLIST&page=0&size=10');
    await search('MH12');
    expect(await answer([])).toBe('tagStatus=HOTLIST&vehicleNumber=MH12&page=0&size=10');
    const chips = [...page.querySelectorAll('app-chips button')].map((chip) => chip.textContent!.trim());
    expect(chips).toEqual(['MH12', 'HotList', 'No record found']);

    await search('');
    expect(await answer([])).toBe('tagStatus=HOTLIST&page=0&size=10');
  });

  // "Suspend" occurs as a status of rows but is none the list can be filtered by. The page then
  // asks for ALL and shows no chip, so that it does not claim a filter it has not applied.
  it('says so when it cannot filter by a status', async () => {
    const { page, first, toast } = await open('/tabs/vehicle?status=Suspend', [row('MH12AB4471')]);
    expect(first).toBe('tagStatus=ALL&page=0&size=10');
    expect(toast).toHaveBeenCalledWith(expect.stringContaining('"Suspend"'), 5000);
    expect(page.querySelectorAll('app-chips button')).toHaveLength(0);
  });

  // "MH1" is one character short: the field is emptied, the hint appears and no request with a
  // vehicle number may go out.
  it('sends no search of less than four characters', async () => {
    const { page, search } = await open('/tabs/vehicle', [row('MH12AB4471')]);
    const field = await search('MH1');
    expect(page.textContent).toContain('Enter first 4 characters of vehicle number, Eg: MH02.');
    expect(field.value).toBe('');
    TestBed.inject(HttpTestingController).expectNone(({ url }) => url.includes('vehicleNumber='));
  });

  it('keeps the filter when it is entered again', async () => {
    const { answer, settle } = await open('/tabs/vehicle?status=HotList', [row('MH12AB4471')]);
    // The new address names no status, so HOTLIST in the next query can only come from the filter
    // the page has kept.
    await TestBed.inject(Router).navigateByUrl('/tabs/vehicle?again');
    await settle();
    expect(await answer([])).toContain('tagStatus=HOTLIST');
  });

  // Two tags of one vehicle share the plate and differ in the id. T1 is suspended successfully,
  // then the reading of the list fails with 502. The page must show the new status from its own
  // knowledge, on T1 alone, while T0 stays closed.
  it('shows a suspended tag as such, and no other of its vehicle, though the list cannot be read again', async () => {
    const closed = row('MH12AB4471', { tag_id: 'T0', tag_status: 'Closed' });
    const { page, settle, press } = await open('/tabs/vehicle', [row('MH12AB4471'), closed]);
    vi.spyOn(TestBed.inject(CommonService), 'ask').mockResolvedValue(true);
    page.querySelector<HTMLElement>('.head')!.click();
    await settle();
    await press('Suspend');
    const backend = TestBed.inject(HttpTestingController);
    backend.expectOne(({ url }) => url.includes('/vehicles/suspend/T1')).flush({ status: true });
    await settle();
    const [asked] = backend.match(({ url }) => url.includes('/vehicles/tag?'));
    asked.flush(null, { status: 502, statusText: 'Bad gateway' });
    await settle();
    const notes = [...page.querySelectorAll('.head .note strong')].map((note) => note.textContent);
    expect(notes).toEqual(['Suspend', 'Closed']);
    // The button has turned with the status: a suspended tag is offered "Active".
    expect([...page.querySelectorAll('.pad button')].map((key) => key.textContent!.trim())).toContain('Active');
  });

  // After a confirmed suspension the vehicle would no longer be found under ACTIVE, so the search
  // goes on with ALL. A reply without a status leaves the outcome open, and the filter stays as it
  // was.
  it.each([
    ['without its old status', { status: true }, 'tagStatus=ALL&vehicleNumber=MH12&page=0&size=10'],
    ['as before while nobody knows its status', {}, 'tagStatus=ACTIVE&vehicleNumber=MH12&page=0&size=10'],
  ])('searches on for a vehicle that was suspended, %s', async (_, reply, asked) => {
    const { page, search, answer, settle, press } = await open('/tabs/vehicle?status=Active', []);
    const common = TestBed.inject(CommonService);
    vi.spyOn(common, 'ask').mockResolvedValue(true);
    // Stubbed so that a message about the unclear outcome cannot hold up the test.
    vi.spyOn(common, 'tell').mockResolvedValue();
    await search('MH12');
    await answer([row('MH12AB4471')]);
    page.querySelector<HTMLElement>('.head')!.click();
    await settle();
    await press('Suspend');
    const backend = TestBed.inject(HttpTestingController);
    backend.expectOne(({ url }) => url.includes('/vehicles/suspend/T1')).flush(reply);
    await settle();
    expect(await answer([])).toBe(asked);
  });

  // Both rows have the same plate, so the open card must be remembered by its tag and not by plate
  // or position. After the reversal the active tag comes second and still has to be the open one.
  it('keeps the open card on its tag when the list comes in another order', async () => {
    const tags = [row('MH12AB4471'), row('MH12AB4471', { tag_id: 'T0', tag_status: 'Closed' })];
    const { page, settle, answer } = await open('/tabs/vehicle', tags);
    page.querySelector<HTMLElement>('.head')!.click();
    await settle();
    // Tells the page that its data is out of date, upon which it reads the list again.
    TestBed.inject(Visits).stale.next();
    await settle();
    // Copied first, because `reverse` changes the array in place.
    await answer([...tags].reverse());
    expect(page.querySelector('.head[aria-expanded=true] .note strong')!.textContent).toBe('Active');
  });

  it('keeps the figures of an open card when another vehicle is deleted, and reads all again after a late change', async () => {
    // Without a registration, the chassis number serves as the title and here also as tag id,
    // which keeps the two rows apart.
    const unregistered = (chassisNo: string) => row('', { chassisNo, tag_id: chassisNo, tag_status: 'KYC Pending' });
    const rows = [row('MH12AB4471'), unregistered('MAT1'), unregistered('MAT2')];
    const { page, settle, press, answer } = await open('/tabs/vehicle', rows);
    const common = TestBed.inject(CommonService);
    vi.spyOn(common, 'ask').mockResolvedValue(true);
    vi.spyOn(common, 'simpleAlert').mockResolvedValue();
    const backend = TestBed.inject(HttpTestingController);
    // `expectOne` fails unless exactly one such request is open, so each call also proves that the
    // figures were asked for at that moment, and once.
    const limit = async (thresholdLimit: number) => {
      const data = { vehicleNumber: 'MH12AB4471', thresholdLimit, balance: 400 };
      backend.expectOne(({ url }) => url.endsWith('/get-low-balance/MH12AB4471')).flush({ success: true, data });
      await settle();
    };
    const [first, second] = page.querySelectorAll<HTMLElement>('.head');
    first.click();
    await limit(9000);
    second.click();
    await settle();
    await press('Delete');
    backend.expectOne(({ url }) => url.endsWith('/enrollment/vehicle')).flush({ status: true });
    await settle();
    expect(covered(), 'the rows below are about to move up').toBe(true);
    const plates = [...page.querySelectorAll('.plate')].map((plate) => plate.textContent);
    expect(plates, 'the deleted one is gone, however long the list takes').toEqual(['MH12AB4471', 'MAT2']);
    // The list comes back without MAT1. No new figures are answered here, so the 9000 below must
    // be those read before the deletion.
    await answer([rows[0], rows[2]]);
    expect(covered()).toBe(false);
    expect(page.querySelector('app-pairs')!.textContent).toContain('9000 INR');

    // Unlike the deletion of another vehicle, this makes the figures of the open card outdated
    // too, so limit and list are both asked for again.
    TestBed.inject(Visits).stale.next();
    await limit(500);
    await answer([row('MH12AB4471', { tag_status: 'Suspend' })]);
    expect(page.querySelector('app-pairs')!.textContent).toContain('500 INR');
    expect(page.querySelector('.head .note')!.textContent).toContain('Suspend');
  });

  it('takes the next document while the list is still being read', async () => {
    const { page, settle, press } = await open('/tabs/vehicle', [row('MH12AB4471')]);
    // What the upload dialog would return after the user has picked a file and confirmed.
    const choice = { userOption: 'confirm', file: new File(['x'], 'rc.png'), docKey: 'RCBOOK' };
    const choose = vi.spyOn(TestBed.inject(Modals), 'open').mockResolvedValue(choice);
    vi.spyOn(TestBed.inject(CommonService), 'simpleAlert').mockResolvedValue();
    page.querySelector<HTMLElement>('.head')!.click();
    await settle();
    await press('Upload');
    const stored = ({ url }: { url: string }) => url.includes('/vehicles/docs/upload/');
    // Only the upload is answered. The list request stays open on purpose, and the second press
    // must open the dialog all the same.
    TestBed.inject(HttpTestingController).expectOne(stored).flush({ status: true });
    await settle();
    await press('Upload');
    expect(choose).toHaveBeenCalledTimes(2);
  });

  // "XXXX0012" is not a real registration, so the chassis number becomes the title; the other row
  // keeps its plate.
  it('titles a vehicle without a registration by its chassis', async () => {
    const { page } = await open('/tabs/vehicle', [row('XXXX0012', { chassisNo: 'MAT448' }), row('MH12AB4471')]);
    expect([...page.querySelectorAll('.plate')].map((plate) => plate.textContent)).toEqual(['MAT448', 'MH12AB4471']);
  });
});
