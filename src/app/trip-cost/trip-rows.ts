import type { TripRow, TripStatus } from '../../services/records/trip.records';
import { plainMoney } from '../../services/core/text/amounts';
import { tripMoment } from './trip-texts';

/** The lists of the trip home, in the order of their tabs. */
export const TRIP_LISTS = [
  { label: 'Active', path: 'active-trips', tripStatus: 'ACTIVE', note: 'Swipe left to clone or end trip.' },
  { label: 'Pending', path: 'pending-trips', tripStatus: 'PENDING', note: 'Swipe left to clone, edit or delete trip.' },
  {
    label: 'Completed',
    path: 'completed-trips',
    tripStatus: 'COMPLETED',
    note: 'Note: Completed trips are of past 30 days.',
  },
] as const satisfies { tripStatus: TripStatus; [name: string]: string }[];

const HOME = '/trip-management';

/** Where a screen that was opened from one of the lists leads back to. */
export function listPath(tripStatus?: string): string {
  const list = TRIP_LISTS.find((one) => one.tripStatus === tripStatus);
  return list ? `${HOME}/${list.path}` : HOME;
}

/** Which trip a screen is opened for, and the list that the user came from. */
export interface TripHandoff {
  id?: number;
  tripStatus?: string;
}

/** What a row shows. */
export interface ListedTrip {
  id: number;
  name: string;
  /** See `tellApart`. */
  known: string;
  note: string;
  plate: string;
  start: string;
  end: string;
  amount: string;
}

/** What a question calls a trip. Older ones have no name, and a run that is driven every day may always have the same. */
export const tellApart = ({ tripName, vehicle, tripStartDatetime }: TripRow): string =>
  [tripName, vehicle?.vehicleNumber, tripMoment(tripStartDatetime)].filter(Boolean).join('\n');

export const listedTrip = (trip: TripRow): ListedTrip => ({
  id: trip.id,
  name: trip.tripName || '–',
  known: tellApart(trip),
  note: trip.tripdesc ?? '',
  plate: trip.vehicle?.vehicleNumber ?? '',
  start: tripMoment(trip.tripStartDatetime),
  end: tripMoment(trip.tripEndDatetime),
  amount: plainMoney(trip.allocatedAmount),
});
