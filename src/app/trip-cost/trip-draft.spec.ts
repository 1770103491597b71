import type { TripEstimate, TripRecord } from '../../services/trip.records';
import { draftOf, estimated, type TripDraft, withStops } from './trip-draft';

const place = (name: string) => ({ place: name, lat: '18', lng: '73' });
const stored: TripRecord = {
  id: 7,
  tripName: 'Mumbai-Kolhapur',
  tripStatus: 'PENDING',
  tripStartDatetime: '2024-03-07 10:00:30',
  tripEndDatetime: '2024-03-08 10:00:00',
  sourceAddress: place('Mumbai'),
  destinationAddress: place('Kolhapur'),
  tripStopPoints: [{ ...place('Pune'), order: 1 }],
  vehicle: { vehicleId: 3, vehicleNumber: 'MH12AB4471', vehicleClassId: 10 },
  expense: [{ amount: 900 }],
};
const estimate: TripEstimate = { route: [], plazaDetail: [], totalFareAmount: 1200 };
const edited = draftOf(stored);
const fresh: TripDraft = { ...edited, id: undefined, before: undefined, costTyped: false, costChange: true };

describe('the cost of a trip', () => {
  it.each<[string, TripDraft, number | string]>([
    ['is the estimate for a new trip', fresh, 1200],
    ['stays when a stored trip is not changed', edited, 900],
    ['comes back when the same places are chosen again', { ...edited, costChange: true, vehicleClass: '10' }, 900],
    ['follows another vehicle class', { ...edited, costChange: true, vehicleClass: '12' }, 1200],
    ['follows another destination', { ...edited, costChange: true, to: place('Satara') }, 1200],
    ['follows fewer stops where nobody set it', withStops({ ...fresh, costChange: false }, []), 1200],
    ['stays with fewer stops once typed', withStops({ ...fresh, costChange: false, costTyped: true }, []), 900],
  ])('%s', (_, draft, cost) => expect(estimated(draft, estimate).expenseAmount).toBe(cost));
});

it('keeps the seconds of a stored start that nobody touches', () => {
  expect([edited.startTrip, edited.endTrip]).toEqual(['2024-03-07T10:00:30', '2024-03-08T10:00']);
});
