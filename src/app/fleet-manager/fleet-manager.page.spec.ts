/*
 * Drives the real page through the router with a stubbed VehicleService, to see which keys a
 * vehicle card offers after a suspension. The helper opens both cards, so the bank's answer has
 * replaced the list's status before a test begins. The tests then let the bank fail, answer
 * without a tag, or answer too late. The keys on the second card show which status the page holds.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Visits } from '../../services/core/page/page-life';
import { VehicleService } from '../../services/vehicle.service';
import { FleetManagerPage } from './fleet-manager.page';

/**
 * The list says "KYC Pending" while the bank's stub says "Active", so a Low Balance key proves
 * that the bank's word won.
 */
const rows = [
  { vehicleNumber: 'MH12AB4471', tagStatus: 'KYC Pending' },
  { vehicleNumber: 'GJ05CZ6627', tagStatus: 'KYC Pending' },
];
const vehicleList = { success: true, data: { fleetVehicleResponse: rows } };
const tag = { status: true, data: { tag_status: 'Active', tag_id: '34161F' } };

async function open() {
  const vehicles = {
    getFleetVehicleList: vi.fn((): Observable<unknown> => of(vehicleList)),
    getStatusService: vi.fn((): Observable<unknown> => of(tag)),
    // NEVER neither answers nor fails, so these requests stay pending and bring no figures or
    // errors into the tests.
    getLowBalanceService: () => NEVER,
    activeVehicle: () => NEVER,
    vehicleClass: () => NEVER,
    getVehicleDocList: () => NEVER,
    suspendUnsuspendVehicle: vi.fn(() => of({ success: true, data: null })),
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'fleet', component: FleetManagerPage }]),
      { provide: VehicleService, useValue: vehicles },
    ],
  });
  // The user agrees to whatever is asked. Both spies must stand before the harness creates the
  // page.
  const ask = vi.spyOn(TestBed.inject(CommonService), 'ask').mockResolvedValue(true);
  const errorToast = vi.spyOn(TestBed.inject(CommonService), 'errorToast').mockResolvedValue();
  const harness = await RouterTestingHarness.create('/fleet');
  const page = harness.routeNativeElement!;
  const settle = async () => {
    // A timer lets the promises already queued run first; whenStable then waits for the rendering
    // that follows from them.
    await new Promise((done) => setTimeout(done));
    await harness.fixture.whenStable();
  };
  await settle();
  for (const head of page.querySelectorAll<HTMLElement>('.head')) {
    head.click();
    await settle();
  }
  // Looked up afresh at each call, because the buttons change with the vehicle's status.
  const keys = () => [...page.querySelectorAll('app-vehicle-card')[1].querySelectorAll<HTMLElement>('.pad button')];
  return { page, vehicles, ask, errorToast, settle, keys, offered: () => keys().map((key) => key.textContent!.trim()) };
}

describe('FleetManagerPage', () => {
  it('suspends by what the bank says of the tag, and keeps to what was done when the bank cannot be asked again', async () => {
    const { page, vehicles, ask, errorToast, settle, keys, offered } = await open();
    expect(offered()).toEqual(['Low Balance', 'Suspend', 'Transaction Details']);

    // From here the bank fails, so the new status can come only from the suspension's own reply.
    vehicles.getStatusService.mockReturnValue(throwError(() => new Error('offline')));
    keys()[1].click();
    await settle();
    const message = 'This will change state to Suspend\nGJ05CZ6627';
    expect(ask).toHaveBeenCalledWith(expect.objectContaining({ message }));
    expect(vehicles.suspendUnsuspendVehicle).toHaveBeenCalledExactlyOnceWith({ tag_id: '34161F', action: 'SUSPEND' });
    expect(offered()).toEqual(['Active', 'Transaction Details']);

    vehicles.getStatusService.mockReturnValue(of({ status: true, data: null })); // of a vehicle without a tag
    // The first card is already open: one click closes it, the next opens it and asks the bank
    // again. A reply without a tag must raise no error.
    const head = page.querySelector<HTMLElement>('.head')!;
    head.click();
    head.click();
    await settle();
    expect(errorToast).not.toHaveBeenCalled();
  });

  it('keeps a tag suspended, whatever was asked of the list and of the bank before', async () => {
    const { vehicles, settle, keys, offered } = await open();
    // Subjects hold both replies back, so that the test decides when they arrive.
    const [list, bank] = [new Subject(), new Subject()];
    vehicles.getFleetVehicleList.mockReturnValue(list);
    vehicles.getStatusService.mockReturnValue(bank);
    // Makes the page read the list and the tags again; those questions are still open when the tag
    // gets suspended.
    TestBed.inject(Visits).stale.next();
    vehicles.getStatusService.mockReturnValue(throwError(() => new Error('offline')));
    keys()[1].click();
    await settle();
    // The late list says "KYC Pending" and the late bank reply says "Active"; neither may replace
    // the suspended status.
    list.next(vehicleList);
    await settle();
    bank.next(tag);
    await settle();
    expect(offered()).toEqual(['Active', 'Transaction Details']);
  });
});
