/*
 * Checks the requests of `UsersService` for drivers, vehicles and the links between them, one
 * table row per call. `checkRequests` runs the rows and reports methods that have none. A second
 * group covers the judging of replies, which the table leaves out because its answers say
 * `success: true`.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { request } from './core/request/answer';
import type { ParticipantRequest, VehicleDriverMappingRequest } from './records/fleet.records';
import { checkRequests } from './testing/request-table';
import { UsersService } from './users.service';

const fleet = '/talesoapp/fleet';
const mapping: VehicleDriverMappingRequest = { actionType: 'ADD', driverId: 7, vehicleId: 8 };
const driver: ParticipantRequest = {
  userName: 'Asha Verma',
  mobileNo: '9876543210',
  emailId: 'asha@example.in',
  userType: 'DRIVER',
  groupIds: [],
};
const licence = { dlNumber: 'MH12 20110012345', dob: '1990-02-28' };

describe('UsersService', () => {
  // The two mapping operations must send the same request, so each has its own row. The mail
  // address shows why escaping matters: its plus sign has to arrive as `%2B`, since a bare one in
  // a query is commonly read as a space.
  checkRequests(UsersService, [
    ['getAllUser', [], 'direct GET', `${fleet}/user`],
    ['addParticipant', [driver], 'gateway POST', `${fleet}/user`, driver],
    ['verifyDriver', [licence], 'gateway POST', '/talesoapp/vehicle-data/verify-driver-details', licence],
    ['getDetailsUser', [7], 'direct GET', `${fleet}/user/7`],
    ['getDetailsVehicle', [8], 'direct GET', `${fleet}/vehicles/8`],
    ['getVehiclesWithoutDrivers', [], 'direct GET', `${fleet}/vehicles/without/drivers`],
    ['getDriversWithoutVehicles', [], 'direct GET', `${fleet}/drivers/without/vehicles`],
    ['VehicleDriverMapping', [mapping], 'gateway POST', `${fleet}/vehicles/drivers/mapping`, mapping],
    ['assignDriverService', [mapping], 'gateway POST', `${fleet}/vehicles/drivers/mapping`, mapping],
    [
      'alreadyExistsMobService',
      ['9876543210'],
      'gateway POST',
      `${fleet}/user-validate?recipientMode=M&recipient=9876543210`,
      {},
    ],
    [
      'alreadyExistsMailService',
      ['asha+fleet&x@example.in'],
      'gateway POST',
      `${fleet}/user-validate?recipientMode=E&recipient=asha%2Bfleet%26x%40example.in`,
      {},
    ],
  ]);

  it.each(['getAllUser', 'getDetailsUser', 'getDetailsVehicle', 'getDriversWithoutVehicles'] as const)(
    '%s takes data for a yes, where the backend left its word unset',
    async (operation) => {
      // The table's setup belongs to its own `describe` and does not reach these tests, so the
      // HTTP providers are registered again.
      TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
      // The call has to start before `expectOne` looks for its request, and its promise may be
      // awaited only after the flush, or the test would wait forever. The 7 serves the operations
      // that take an id; `getAllUser` and `getDriversWithoutVehicles` need no argument.
      const answer = request<unknown>(TestBed.inject(UsersService)[operation](7));
      TestBed.inject(HttpTestingController)
        .expectOne(() => true)
        .flush({ success: null, data: [{ id: 7 }] });
      // Here `success` is null and neither true nor false, so the data in the reply has to decide.
      expect((await answer).ok).toBe(true);
    },
  );
});
