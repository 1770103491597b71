import { DestroyRef, inject, Service, signal } from '@angular/core';
import { dateTimeText } from '../../services/core/text/dates';
import { onSessionEnd } from '../../services/core/session/session';
import type { Id } from '../../services/records/records';
import type {
  TripAddress,
  TripEstimate,
  TripRecord,
  TripSaveInput,
  TripStop,
  TripVehicle,
} from '../../services/records/trip.records';
import type { TripTexts } from './trip-form';

/** A trip on its way through the steps of the wizard. */
export interface TripDraft extends TripTexts {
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
  isLowBalance?: boolean;
  /** Who says what the trip will cost: the estimate, a person, or the trip as it is stored. */
  costFrom: 'estimate' | 'typed' | 'stored';
  typedCost?: number | string;
  /** Of this very route and vehicle class; nothing until it has come. See `estimateOf`. */
  estimate?: TripEstimate;
  /** The changed trip as it is stored. */
  before?: TripTexts & { journey: string; vehicleClass?: Id; amount?: number; estimate?: Partial<TripEstimate> };
}

const NEW: TripDraft = {
  stopPoints: [],
  startTrip: '',
  endTrip: '',
  costFrom: 'estimate',
  lrCode: '',
  tripName: '',
  tripDescription: '',
};

export const draftPlaces = ({ from, stopPoints, to }: TripDraft): TripAddress[] =>
  [from, ...stopPoints, to].filter((place) => !!place);

const journeyOf = (draft: TripDraft): string => JSON.stringify(draftPlaces(draft).map(({ place }) => place));

/** Whether a changed trip still goes where the stored one does, with a vehicle of the same class. */
const isAsBefore = (draft: TripDraft): boolean =>
  draft.before?.journey === journeyOf(draft) && String(draft.before.vehicleClass) === String(draft.vehicleClass);

/** Until a newer one comes, and where none does, that of the stored trip serves as long as it is of the same way. */
export const estimateOf = (draft: TripDraft): Partial<TripEstimate> | undefined =>
  draft.estimate ?? (isAsBefore(draft) ? draft.before?.estimate : undefined);

/** Nothing while it is not known: an estimate may be on its way, or have failed. */
export const costOf = (draft: TripDraft): number | string | undefined =>
  ({ estimate: estimateOf(draft)?.totalFareAmount, typed: draft.typedCost, stored: draft.before?.amount })[
    draft.costFrom
  ];

/** Seconds stay where there are any: what nobody touched is saved as it was. */
const pickerText = (moment: string): string => dateTimeText(moment).replace(' ', 'T').replace(/:00$/, '');

const text = (value?: string | null): string => value?.trim() ?? '';

export function draftOf(trip: TripRecord): TripDraft {
  const { vehicle } = trip;
  const amount = trip.expense?.[0]?.amount ?? undefined;
  const texts = { tripName: text(trip.tripName), tripDescription: text(trip.tripdesc), lrCode: text(trip.lrCode) };
  const draft: TripDraft = {
    ...texts,
    id: trip.id,
    tripStatus: trip.tripStatus,
    from: trip.sourceAddress,
    to: trip.destinationAddress,
    stopPoints: trip.tripStopPoints ?? [],
    startTrip: pickerText(trip.tripStartDatetime),
    endTrip: pickerText(trip.tripEndDatetime),
    vehicle: vehicle?.vehicleId
      ? {
          id: vehicle.vehicleId,
          vehicleNumber: vehicle.vehicleNumber ?? '',
          vehicleClass: vehicle.vehicleClassId,
          vehicleClassDesc: vehicle.vehicleClassDesc,
          engineNumber: vehicle.engineNumber,
          chassisNumber: vehicle.chassisNumber,
        }
      : undefined,
    vehicleClass: vehicle?.vehicleClassId,
    isLowBalance: trip.lowBalance,
    costFrom: amount === undefined ? 'estimate' : 'stored',
  };
  const estimate = trip.tripEstimationData ?? undefined;
  return {
    ...draft,
    before: { ...texts, journey: journeyOf(draft), vehicleClass: draft.vehicleClass, amount, estimate },
  };
}

/** Another place or vehicle class has another cost; a stored trip that is changed back gets its own again. */
export function rerouted(draft: TripDraft, changes: Partial<TripDraft> = {}): TripDraft {
  const next = { ...draft, ...changes, estimate: undefined };
  return { ...next, costFrom: isAsBefore(next) && next.before?.amount !== undefined ? 'stored' : 'estimate' };
}

/** With fewer stops, or in another order, a cost that does not come from the estimate stays. */
export function withStops(draft: TripDraft, stops: TripAddress[]): TripDraft {
  const stopPoints = stops.map((stop, at) => ({ ...stop, order: at + 1 }));
  const stays = draft.costFrom !== 'estimate' && stops.length <= draft.stopPoints.length;
  return stays ? { ...draft, stopPoints, estimate: undefined } : rerouted(draft, { stopPoints });
}

/** A stored place may come with more than can be sent back, and an old trip without one. */
const address = ({ place = '', lat = '', lng = '', city, state, country }: Partial<TripAddress> = {}): TripAddress => ({
  place,
  lat: String(lat),
  lng: String(lng),
  city,
  state,
  country,
});

export const saveInput = (draft: TripDraft): TripSaveInput => ({
  tripId: draft.id,
  sourceObj: address(draft.from),
  destObj: address(draft.to),
  amount: costOf(draft)!,
  totalFareAmount: costOf(draft)!,
  plannedTripStartTime: dateTimeText(draft.startTrip),
  plannedTripEndTime: dateTimeText(draft.endTrip),
  tripName: draft.tripName.trim(),
  tripDesc: draft.tripDescription.trim() || null,
  lrCode: draft.lrCode.trim() || null,
  vehicleId: draft.vehicle?.id,
  isLowBalance: draft.isLowBalance,
  stopPoints: draft.stopPoints,
  plazaDetails: estimateOf(draft)?.plazaDetail,
  route: estimateOf(draft)?.route,
});

/** What a trip is entered in. However it is corrected meanwhile, it stays the same trip. */
export interface TripOrigin {
  /** The trip is on its way, or may be there already: leaving loses nothing. */
  sent?: boolean;
}

/** What the user has entered or chosen. */
const entered = (draft: TripDraft): string => JSON.stringify({ ...draft, estimate: undefined });

/** What the steps of the wizard share. */
@Service()
export class TripDrafts {
  readonly draft = signal(NEW);
  /** Another one for each trip. */
  origin: TripOrigin = {};
  private begun = entered(NEW);
  private pages = 0;

  constructor() {
    onSessionEnd(() => this.start());
  }

  /**
   * For the constructor of each step. The draft goes with the last of their pages: after that, the browser's way back would
   * lead into a trip that is saved already. Gives whether another step has one under way.
   */
  hold(): boolean {
    inject(DestroyRef).onDestroy(() => --this.pages || this.start());
    return this.pages++ > 0;
  }

  start(draft: Partial<TripDraft> = {}): void {
    this.draft.set({ ...NEW, ...draft });
    this.origin = {};
    this.begun = entered(this.draft());
  }

  /** Whether something would be lost if the steps were left. */
  unsaved(): boolean {
    return !this.origin.sent && entered(this.draft()) !== this.begun;
  }

  change(values: Partial<TripDraft>): void {
    this.draft.update((draft) => ({ ...draft, ...values }));
  }
}
