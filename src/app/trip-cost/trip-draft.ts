import { Service, signal } from '@angular/core';
import { dateTimeText } from '../../services/core/dates';
import { onSessionEnd } from '../../services/core/session';
import type { Id } from '../../services/records';
import type {
  TripAddress,
  TripEstimate,
  TripRecord,
  TripSaveInput,
  TripStop,
  TripVehicle,
} from '../../services/trip.records';

/** A trip on its way through the steps of the wizard. */
export interface TripDraft {
  /** Of a trip that is changed. */
  id?: number;
  /** The list that the wizard was opened from. */
  tripStatus?: string;
  from?: TripAddress;
  to?: TripAddress;
  stopPoints: TripStop[];
  /** As the pickers give them. */
  startTrip: string;
  endTrip: string;
  /** Nothing while another one is being looked for. */
  vehicle?: TripVehicle;
  /** Of the vehicle chosen last. */
  vehicleClass?: Id;
  lrCode: string;
  isLowBalance?: boolean;
  tripName: string;
  tripDescription: string;
  expenseAmount?: number | string;
  /** The cost was set by a person: only another journey or vehicle class may replace it. */
  costTyped?: boolean;
  /** The next estimate sets the cost. */
  costChange?: boolean;
  estimate?: TripEstimate;
  /** The changed trip as it is stored. */
  before?: { journey: string; vehicleClass?: Id; amount?: number | string };
}

const NEW: TripDraft = {
  stopPoints: [],
  startTrip: '',
  endTrip: '',
  lrCode: '',
  tripName: '',
  tripDescription: '',
};

export const draftPlaces = ({ from, stopPoints, to }: TripDraft): TripAddress[] =>
  [from, ...stopPoints, to].filter((place) => !!place);

const journeyOf = (draft: TripDraft): string => JSON.stringify(draftPlaces(draft).map(({ place }) => place));

/** Seconds stay where there are any: what nobody touched is saved as it was. */
const pickerText = (moment: string): string => dateTimeText(moment).replace(' ', 'T').replace(/:00$/, '');

export function draftOf(trip: TripRecord): TripDraft {
  const { vehicle } = trip;
  const amount = trip.expense?.[0]?.amount;
  const draft: TripDraft = {
    id: trip.id,
    tripStatus: trip.tripStatus,
    from: trip.sourceAddress,
    to: trip.destinationAddress,
    stopPoints: trip.tripStopPoints ?? [],
    startTrip: pickerText(trip.tripStartDatetime),
    endTrip: pickerText(trip.tripEndDatetime),
    vehicle: vehicle?.vehicleNumber
      ? {
          id: vehicle.vehicleId!,
          vehicleNumber: vehicle.vehicleNumber,
          vehicleClass: vehicle.vehicleClassId,
          vehicleClassDesc: vehicle.vehicleClassDesc,
          engineNumber: vehicle.engineNumber,
          chassisNumber: vehicle.chassisNumber,
        }
      : undefined,
    vehicleClass: vehicle?.vehicleClassId,
    lrCode: trip.lrCode ?? '',
    isLowBalance: trip.lowBalance,
    tripName: trip.tripName,
    tripDescription: trip.tripdesc ?? '',
    expenseAmount: amount,
    costTyped: true,
  };
  return { ...draft, before: { journey: journeyOf(draft), vehicleClass: draft.vehicleClass, amount } };
}

/** The cost follows the estimate where journey or vehicle changed; a trip changed back gets its own cost back. */
export function estimated(draft: TripDraft, estimate: TripEstimate): TripDraft {
  if (!draft.costChange) return { ...draft, estimate };
  const { before } = draft;
  const asBefore = before?.journey === journeyOf(draft) && String(before.vehicleClass) === String(draft.vehicleClass);
  return {
    ...draft,
    estimate,
    costChange: false,
    costTyped: asBefore,
    expenseAmount: asBefore ? before.amount : estimate.totalFareAmount,
  };
}

/** Stops in another order, or fewer. A cost that a person set stays. */
export const withStops = (draft: TripDraft, stops: TripAddress[]): TripDraft => ({
  ...draft,
  stopPoints: stops.map((stop, at) => ({ ...stop, order: at + 1 })),
  costChange: draft.costChange || !draft.costTyped,
});

const address = ({ lat, lng, ...place }: TripAddress): TripAddress => ({
  ...place,
  lat: String(lat),
  lng: String(lng),
});

export const saveInput = (draft: TripDraft): TripSaveInput => ({
  tripId: draft.id,
  sourceObj: address(draft.from!),
  destObj: address(draft.to!),
  amount: draft.expenseAmount!,
  totalFareAmount: draft.expenseAmount!,
  plannedTripStartTime: dateTimeText(draft.startTrip),
  plannedTripEndTime: dateTimeText(draft.endTrip),
  tripName: draft.tripName.trim(),
  tripDesc: draft.tripDescription.trim() || null,
  lrCode: draft.lrCode.trim() || null,
  vehicleId: draft.vehicle?.id,
  isLowBalance: draft.isLowBalance,
  stopPoints: draft.stopPoints,
  plazaDetails: draft.estimate?.plazaDetail,
  route: draft.estimate?.route,
});

/** What the steps of the wizard share. */
@Service()
export class TripDrafts {
  readonly draft = signal(NEW);

  constructor() {
    onSessionEnd(() => this.start());
  }

  start(draft: Partial<TripDraft> = {}): void {
    this.draft.set({ ...NEW, ...draft });
  }

  change(values: Partial<TripDraft>): void {
    this.draft.update((draft) => ({ ...draft, ...values }));
  }
}
