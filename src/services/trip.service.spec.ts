/*
 * Checks the request that each trip operation sends: its road, method, address and body. The
 * fixtures below are the inputs and the expected bodies, and `checkRequests` turns each row into a
 * test of its own. It also compares the rows with the methods on the prototype, so a new method of
 * `TripService` fails the suite until it has a row.
 */
import { checkRequests } from './testing/request-table';
import type { TripSaveInput } from './records/trip.records';
import { TripService } from './trip.service';

const place = { place: 'Pune, Maharashtra, India', lat: '18.52', lng: '73.85' };
/**
 * Leaves out `isLowBalance` on purpose of the comparison below: the service then sets `lowBalance`
 * to undefined, and `toEqual` treats an undefined property as absent.
 */
const trip: TripSaveInput = {
  tripId: 7,
  sourceObj: place,
  destObj: place,
  amount: '450.5',
  totalFareAmount: '450.5',
  plannedTripStartTime: '2024-03-07 10:00:00',
  plannedTripEndTime: '2024-03-08 10:00:00',
  tripName: 'Pune',
  tripDesc: null,
  lrCode: null,
  vehicleId: 3,
  stopPoints: [],
  plazaDetails: [],
  route: [],
};
/**
 * The body expected for both creating and editing `trip`. The two amounts go to different places:
 * `amount` into the single expense, `totalFareAmount` into the estimate. `tripId` is missing here
 * because only the edit address carries it.
 */
const saved = {
  sourceCityAddress: place,
  destinationCityAddress: place,
  expenseDetail: [{ amount: '450.5', id: 1 }],
  plannedTripStartTime: '2024-03-07 10:00:00',
  plannedTripEndTime: '2024-03-08 10:00:00',
  tripDesc: null,
  tripName: 'Pune',
  vehicleId: 3,
  lrCode: null,
  stopPointAddress: [],
  tripEstimationData: { totalFareAmount: '450.5', plazaDetail: [], route: [] },
};
const window = { startDate: '2024-03-07 10:00:00', endDate: '2024-03-08 10:00:00' };
/**
 * The window's dates as they must stand in a query: a space is `%20` and a colon `%3A`. A space
 * written as a plus sign would fail the rows that use them.
 */
const [start, end] = ['2024-03-07%2010%3A00%3A00', '2024-03-08%2010%3A00%3A00'];
const clone = {
  tripName: 'Again',
  lrCode: null,
  expenseAmount: 5,
  plannedTripStartTime: window.startDate,
  plannedTripEndTime: window.endDate,
};
/**
 * Begins at the path, since the comparison strips the backend host from both addresses.
 */
const at = '/talesoapp/trip';

describe('TripService', () => {
  // An operation with an optional argument has a row for each form. Without a vehicle the list's
  // address keeps `?&`, and the one with `MH12&A` shows that the ampersand is escaped instead of
  // starting a new parameter.
  checkRequests(TripService, [
    ['getTripCountService', [], 'direct GET', `${at}/trip-count`],
    ['getTripsService', [{ tripStatus: 'ACTIVE' }, 0], 'direct GET', `${at}?&tripStatus=ACTIVE&page=0&size=15`],
    [
      'getTripsService',
      [{ tripStatus: 'PENDING', vrn: 'MH12&A' }, 2],
      'direct GET',
      `${at}?vrn=MH12%26A&tripStatus=PENDING&page=2&size=15`,
    ],
    ['getTripByIdService', [7], 'direct GET', `${at}/7`],
    ['getVehicleService', [{ vrn: 'MH1' }], 'direct GET', `${at}/vehicles?vrn=MH1`],
    [
      'getVehicleService',
      [{ vrn: 'MH1', ...window }],
      'direct GET',
      `${at}/vehicles?vrn=MH1&startDate=${start}&endDate=${end}`,
    ],
    [
      'checkDateService',
      [{ id: 7, ...window, vehicleId: 3 }],
      'direct GET',
      `${at}/validate-date/7?plannedTripStartTime=${start}&plannedTripEndTime=${end}&vehicleId=3`,
    ],
    ['getVehicleBalance', [{ vrn: 'MH1/2' }], 'direct GET', `${at}/vehicle-check-balance/MH1%2F2`],
    [
      'getTripRoutesService',
      [[[18.52, 73.85]], '10'],
      'gateway POST',
      `${at}/estimate-trip`,
      { vehicleClass: '10', coordinates: [[18.52, 73.85]] },
    ],
    ['createTripService', [trip], 'gateway POST', at, saved],
    ['editTripService', [trip], 'gateway PUT', `${at}/7`, saved],
    ['createCloneTripService', [clone, 7], 'gateway POST', `${at}/clone-trip/7`, clone],
    ['deleteTripService', [7], 'gateway PATCH', `${at}/7`],
    ['deleteActiveTripService', [7], 'direct GET', `${at}/end-trip/7`],
    ['getTripReportService', [], 'direct GET', '/talesoapp/reports/tripreport'],
    [
      'runReportService',
      [{ lrCode: 'LR 1', status: 'ACTIVE', userId: 5, roleId: 2 }],
      'gateway POST',
      '/talesoapp/reports/run',
      {
        name: 'tripreport',
        params: { user_id: 5, role_id: 2 },
        filterparams: { trip_status: ['ACTIVE'], 'trip.lr_code': ['LR 1'] },
        format: 'CSV',
      },
    ],
    ['downloadReport', [7], 'direct GET', `${at}/trip-report/7`],
  ]);
});
