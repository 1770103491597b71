/*
 * Runs the page through the real router with both services replaced, and looks at its cards as a
 * user would. `open` loads the list and returns the cards together with the stubs, so a test can
 * change what the next reading gives before it taps. Much of it is about the time after a change:
 * the card must show the new state even where the list fails, hangs or answers late.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { NEVER, type Observable, of, Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { covered } from '../../services/core/loaders';
import { Visits } from '../../services/core/page/page-life';
import { onboardingService } from '../../services/onboarding.service';
import { VehicleService } from '../../services/vehicle.service';
import { FastagTollListPage } from './fastag-toll-list.page';

/**
 * The two differ where the card does: the first is a master without a status, so it can be
 * enabled; the second is active but no master, so it gets neither bank nor switch.
 */
const vehicles = [
  {
    vehicleId: 1,
    vehicleNumber: 'MH12AB4471',
    masterVehicleFlag: true,
    billerName: 'Sahyadri Bank',
    billerIinNumber: '608101',
  },
  { vehicleId: 2, vehicleNumber: 'GJ05CZ6627', customerVehicleStatus: 'ACTIVE' },
];

/**
 * `balances` is used up from the front, one for each balance request; once it is empty, replies
 * carry no balance. `vehicleList` can be null to imitate a reply without a list.
 */
async function open(balances: unknown[] = [], vehicleList: unknown = vehicles) {
  const onboarding = {
    getFastagVehicleFastagList: vi.fn((): Observable<unknown> =>
      of({ success: true, data: { vehicleCount: 2, vehicleList } }),
    ),
    getVehicleListForMinRecharge: () => of({ success: true, data: { fastagWalletBalance: balances.shift() } }),
    getVehicleRequestDetails: () =>
      of({ success: true, data: { billerData: [{ billerName: 'Deccan Payments Bank', billerIinNumber: '608101' }] } }),
    changeFastag: () => of({ success: true, data: null }),
  };
  const changeStatus = vi.fn((): Observable<unknown> => of({ success: true, data: null }));
  // The wallet request is refused, which is why the page shows '₹ NA' for its balance.
  const getWalletBalance = () => of({ success: false, data: null });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'fastag-toll-list', component: FastagTollListPage }]),
      { provide: onboardingService, useValue: onboarding },
      { provide: VehicleService, useValue: { getWalletBalance, changeStatus } },
    ],
  });
  const common = TestBed.inject(CommonService);
  const errorToast = vi.spyOn(common, 'errorToast').mockResolvedValue();
  // Answers each confirmation with yes, so a tap on the switch goes straight on to the request.
  const ask = vi.spyOn(common, 'ask').mockResolvedValue(true);
  const harness = await RouterTestingHarness.create('/fastag-toll-list');
  const page = harness.routeNativeElement!;
  const settle = async () => {
    await new Promise((done) => setTimeout(done));
    await harness.fixture.whenStable();
  };
  await settle();
  // `cards` is collected once, after the first load. Tests that read them after a change rely on
  // the rows keeping their elements.
  return {
    page,
    settle,
    errorToast,
    ask,
    changeStatus,
    onboarding,
    cards: [...page.querySelectorAll('app-vehicle-card')],
  };
}

describe('FastagTollListPage', () => {
  // Null must end in the empty state and not in the failed one.
  it('takes a reply without a list for one without vehicles', async () => {
    const { page } = await open([], null);
    expect(page.querySelector('app-failed')).toBeNull();
    expect(page.querySelector('app-empty')).not.toBeNull();
  });

  it('offers the bank and the switch on the master vehicle only', async () => {
    const { page, cards, settle, ask, changeStatus } = await open();
    expect(page.textContent).toContain('₹ NA');
    // The buttons in `.pad` are looked for only after a tap on the card's head has opened it.
    for (const card of cards) card.querySelector<HTMLElement>('.head')!.click();
    await settle();
    const keys = cards.map((card) => [...card.querySelectorAll<HTMLElement>('.pad button')]);
    expect(keys.map((all) => all.map((key) => key.textContent!.trim()))).toEqual([
      ['Transaction', 'Change Fastag Bank', 'Enable Autorecharge', 'Update Threshold'],
      ['Transaction', 'Update Threshold'],
    ]);
    // Index 2 of the master's buttons is the switch. Its vehicle has no status, which counts as
    // not active, so the request asks for 'ACTIVE'.
    keys[0][2].click();
    await settle();
    const header = 'Do you want to enable Autorecharge for this vehicle?';
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ header, message: 'MH12AB4471' }));
    expect(changeStatus).toHaveBeenCalledExactlyOnceWith(1, 'ACTIVE');
  });

  it('shows a tag as switched, though the list cannot be read again', async () => {
    const { cards, settle, onboarding } = await open();
    cards[0].querySelector<HTMLElement>('.head')!.click();
    await settle();
    // Replaced only after the first load, so just the reading that follows the switch fails. Its
    // empty list must not clear the cards.
    onboarding.getFastagVehicleFastagList.mockReturnValue(
      of({ success: false, data: { vehicleCount: 0, vehicleList: [] } }),
    );
    cards[0].querySelectorAll<HTMLElement>('.pad button')[2].click();
    await settle();
    expect(cards[0].querySelector('.head')!.textContent).toContain('ACTIVE');
    expect(cards[0].querySelector('.pad')!.textContent).toContain('Disable Autorecharge');
  });

  // Both banks have the same number, so the name in the note is what tells that the row was
  // exchanged: 'Sahyadri Bank' becomes 'Deccan Payments Bank'.
  it('shows the new bank of a tag, though the list cannot be read again', async () => {
    const { page, cards, settle, onboarding } = await open();
    cards[0].querySelector<HTMLElement>('.head')!.click();
    await settle();
    onboarding.getFastagVehicleFastagList.mockReturnValue(of({ success: false, data: null }));
    cards[0].querySelectorAll<HTMLElement>('.pad button')[1].click();
    await settle();
    page.querySelector<HTMLElement>('app-issuing-bank ion-button')!.click();
    await settle();
    expect(cards[0].querySelector('.note')!.textContent).toContain('Deccan Payments Bank');
  });

  it('takes no taps on its rows after a change, until they have been read anew', async () => {
    const { page, cards, settle, onboarding } = await open();
    cards[0].querySelector<HTMLElement>('.head')!.click();
    await settle();
    // NEVER freezes the page between the change and the new list: the two cards stay visible, but
    // under the cover.
    onboarding.getFastagVehicleFastagList.mockReturnValue(NEVER);
    cards[0].querySelectorAll<HTMLElement>('.pad button')[2].click();
    await settle();
    expect(covered()).toBe(true);
    expect(page.querySelectorAll('app-vehicle-card')).toHaveLength(2);
  });

  it('names the vehicle where its switch is refused late', async () => {
    const { cards, settle, changeStatus, errorToast } = await open();
    cards[0].querySelector<HTMLElement>('.head')!.click();
    await settle();
    const late = new Subject();
    changeStatus.mockReturnValue(late);
    cards[0].querySelectorAll<HTMLElement>('.pad button')[2].click();
    await settle();
    // The user stops waiting before the refusal arrives, so the message has to say which vehicle
    // it is about.
    TestBed.inject(Visits).giveUp();
    late.next({ success: false, data: null, message: 'Not today' });
    await settle();
    expect(errorToast).toHaveBeenCalledExactlyOnceWith('MH12AB4471: Not today');
  });

  // 1250.5 is shown as ₹1,250.50. The number 0 leaves that figure standing, while the string
  // '0.00' removes it and the link offers the check again. Both zeros raise the toast, hence two
  // calls.
  it("reads a tag's balance when asked to, and takes 0 for one that the issuer does not tell", async () => {
    const { cards, settle, errorToast } = await open([1250.5, 0, '0.00']);
    const link = () => cards[1].querySelector<HTMLElement>('ion-button')!;
    const told = [];
    for (let times = 0; times < 3; times++) {
      link().click();
      await settle();
      told.push(link().textContent!.trim());
    }
    expect(told).toEqual(['₹1,250.50', '₹1,250.50', 'Check FASTag Balance']);
    expect(errorToast.mock.calls).toEqual(Array(2).fill(['unable to fetch fastag balance']));
  });
});
