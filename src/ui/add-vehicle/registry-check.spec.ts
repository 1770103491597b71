import { TestBed } from '@angular/core/testing';
import { type Observable, of } from 'rxjs';
import type { SuccessReply } from '../../services/replies';
import type { VehicleRegistryRecord } from '../../services/vehicle.records';
import { VehicleService } from '../../services/vehicle.service';
import { registryCheck } from './registry-check';

const known: VehicleRegistryRecord = { vehicleNumber: 'MH12AB4471', chassisNumber: 'MAT448', vehicleBrand: 'Sahyadri' };
const hit = { success: true, data: known };
const miss = { success: false, data: {}, message: 'Not known' };

function open(...replies: SuccessReply<VehicleRegistryRecord>[]) {
  const vehicleVerification = vi.fn((): Observable<unknown> => of(replies.shift()));
  TestBed.configureTestingModule({ providers: [{ provide: VehicleService, useValue: { vehicleVerification } }] });
  const rules = {
    examples: { vehicle: '', engine: '', chassis: '' },
    vrnProblem: 'Enter valid vehicle number',
    allowed: /^[a-z\d\s~*/.-]+$/i,
  };
  const check = TestBed.runInInjectionContext(() => registryCheck(rules));
  check.selectedType.set('vehicle');
  check.edit('vehicle', 'MH12AB4471');
  return { check, vehicleVerification };
}

describe('registryCheck', () => {
  it("takes over the registry's numbers, and drops its record once a number is changed", async () => {
    const { check } = open(hit);
    expect(await check.verify()).toBe(true);
    expect(check.numbers()).toEqual({ vehicle: 'MH12AB4471', engine: '', chassis: 'MAT448' });
    expect(check.record()).toEqual(known);
    check.edit('vehicle', 'MH12AB4472');
    expect(check.record()).toBeUndefined();
  });

  it('goes over to manual entry for good, and asks again only for another vehicle number', async () => {
    const { check, vehicleVerification } = open(miss, hit);
    expect(await check.verify()).toBe(false);
    expect(check.verification()).toBe(false);
    expect(check.complete()).toBe(false);

    check.edit('engine', 'E12345');
    check.edit('chassis', 'C12345');
    expect(check.complete()).toBe(true);
    expect(await check.verify()).toBe(true);
    expect(vehicleVerification).toHaveBeenCalledTimes(1);

    check.edit('vehicle', 'MH12AB4470');
    expect(await check.verify()).toBe(true);
    expect(vehicleVerification).toHaveBeenLastCalledWith({
      verifyBy: 'VEHICAL_USING_VEHICAL_NUMBER',
      vehicleData: 'MH12AB4470',
    });
    expect(check.record()).toEqual(known);
    expect(check.verification()).toBe(false);
  });

  it.each([
    ['vehicle', 'MH12AB4', false],
    ['vehicle', 'MH12AB44', true],
    ['engine', 'E123', false],
    ['engine', 'AB12/34-5.6', true],
    ['engine', 'AB12_345', false],
    ['chassis', 'C1234', true],
    ['chassis', '', false],
  ] as const)('asks by the %s number "%s": %s', (kind, number, asks) => {
    const { check } = open();
    check.selectedType.set(kind);
    check.edit(kind, number);
    expect(check.complete()).toBe(asks);
  });

  it('finds no fault with an engine number that is not there, but with an emptied vehicle number', () => {
    const { check } = open();
    check.edit('engine', '');
    check.edit('vehicle', '');
    expect(check.problems()).toEqual({ vehicle: 'Enter valid vehicle number', engine: undefined, chassis: undefined });
  });
});
