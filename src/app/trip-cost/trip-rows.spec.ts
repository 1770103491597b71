/*
 * Checks that the text which tells one trip from another puts name, vehicle number and start on
 * lines of their own, and drops what a trip lacks.
 */
import type { TripRow } from '../../services/records/trip.records';
import { tellApart } from './trip-rows';

const trip: TripRow = {
  id: 7,
  tripName: 'Festival run',
  tripStartDatetime: '2027-01-04 10:00:00',
  tripEndDatetime: '2027-01-05 10:00:00',
  vehicle: { vehicleNumber: 'MH12AB4471' },
};

it.each([
  ['its name, its vehicle and its start', {}, 'Festival run\nMH12AB4471\n2027-01-04 10:00'],
  ['what else there is', { tripName: null, vehicle: undefined }, '2027-01-04 10:00'],
])('a trip is told apart by %s', (_, more, text) => {
  expect(tellApart({ ...trip, ...more })).toBe(text);
});
