import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { VehicleService } from '../../services/vehicle.service';
import { FleetManagerPage } from './fleet-manager.page';

it('suspends by what the bank says of the tag, and keeps to what was done when the bank cannot be asked again', async () => {
  const rows = [
    { vehicleNumber: 'MH12AB4471', tagStatus: 'KYC Pending' },
    { vehicleNumber: 'GJ05CZ6627', tagStatus: 'KYC Pending' },
  ];
  const tag = { tag_status: 'Active', tag_id: '34161F' };
  let status = (): Observable<unknown> => of({ status: true, data: tag });
  const suspendUnsuspendVehicle = vi.fn(() => of({ success: true, data: null }));
  const vehicles = {
    getFleetVehicleList: () => of({ success: true, data: { fleetVehicleResponse: rows } }),
    getStatusService: () => status(),
    getLowBalanceService: () => NEVER,
    activeVehicle: () => NEVER,
    vehicleClass: () => NEVER,
    getVehicleDocList: () => NEVER,
    suspendUnsuspendVehicle,
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'fleet', component: FleetManagerPage }]),
      { provide: VehicleService, useValue: vehicles },
    ],
  });
  const ask = vi.spyOn(TestBed.inject(CommonService), 'ask').mockResolvedValue(true);
  const errorToast = vi.spyOn(TestBed.inject(CommonService), 'errorToast').mockResolvedValue();
  const harness = await RouterTestingHarness.create('/fleet');
  const page = harness.routeNativeElement!;
  const settle = async () => {
    await new Promise((done) => setTimeout(done));
    await harness.fixture.whenStable();
  };
  await settle();
  for (const head of page.querySelectorAll<HTMLElement>('.head')) {
    head.click();
    await settle();
  }
  const keys = () => [...page.querySelectorAll('app-vehicle-card')[1].querySelectorAll<HTMLElement>('.pad button')];
  expect(keys().map((key) => key.textContent!.trim())).toEqual(['Low Balance', 'Suspend', 'Transaction Details']);

  status = () => throwError(() => new Error('offline'));
  keys()[1].click();
  await settle();
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ message: 'This will change state to Suspend' }));
  expect(suspendUnsuspendVehicle).toHaveBeenCalledExactlyOnceWith({ tag_id: '34161F', action: 'SUSPEND' });
  expect(keys().map((key) => key.textContent!.trim())).toEqual(['Active', 'Transaction Details']);

  status = () => of({ status: true, data: null }); // of a vehicle without a tag
  const head = page.querySelector<HTMLElement>('.head')!;
  head.click();
  head.click();
  await settle();
  expect(errorToast).not.toHaveBeenCalled();
});
