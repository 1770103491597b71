/*
 * Checks the rules of a trip draft: where its cost comes from, how long its stored route serves,
 * how stored times are turned into picker texts, and when leaving would lose something. The drafts
 * are built once at the top and shared by the tests, which works because the helpers return new
 * objects instead of changing the one they get.
 */
import { TestBed } from '@angular/core/testing';
import type { TripEstimate, TripRecord } from '../../services/records/trip.records';
import { costOf, draftOf, estimateOf, rerouted, type TripDraft, TripDrafts, withStops } from './trip-draft';

const place = (name: string) => ({ place: name, lat: '18', lng: '73' });
/**
 * The start has seconds and the end has none, for the test of picker texts. The stored amount of
 * 900 differs from the estimate's 1200, so a result shows where it came from.
 */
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
/**
 * Without `before` there is no stored trip to fall back on, as with a trip that is entered for the
 * first time.
 */
const fresh: TripDraft = { ...edited, id: undefined, before: undefined, costFrom: 'estimate', estimate };
const typed: TripDraft = { ...fresh, costFrom: 'typed', typedCost: '750' };

describe('the cost of a trip', () => {
  // Rerouting clears the estimate, so it is put back for each row and only `costFrom` decides: 900
  // is stored, '750' typed and 1200 estimated. Class '10' counts as the stored 10 because classes
  // are compared as text.
  it.each<[string, TripDraft, number | string | undefined]>([
    ['stays when a stored trip is not changed', edited, 900],
    ['comes back when the same places are chosen again', rerouted(edited, { vehicleClass: '10' }), 900],
    ['follows another vehicle class', rerouted(edited, { vehicleClass: '12' }), 1200],
    ['follows another destination', rerouted(edited, { to: place('Satara') }), 1200],
    ['follows another stop', withStops(typed, [place('Pune'), place('Satara')]), 1200],
    ['stays with fewer stops once typed', withStops(typed, []), '750'],
    ['stays with fewer stops as stored', withStops(edited, []), 900],
  ])('%s', (_, draft, cost) => expect(costOf({ ...draft, estimate })).toBe(cost));

  it('is not known while another route is being estimated', () => {
    expect(costOf(fresh)).toBe(1200);
    expect(costOf(rerouted(fresh, { to: place('Satara') }))).toBeUndefined();
    // Fewer stops keep only a typed or stored cost; this one came from the estimate and goes with
    // it.
    expect(costOf(withStops(fresh, []))).toBeUndefined();
  });
});

it('keeps its stored route until a newer one comes, as long as it goes the same way', () => {
  const old: TripEstimate = { route: [{ x: 73, y: 18 }], plazaDetail: [], totalFareAmount: 900 };
  const draft = draftOf({ ...stored, tripEstimationData: old });
  const elsewhere = rerouted(draft, { to: place('Satara') });
  expect(estimateOf(draft)).toBe(old);
  expect(estimateOf({ ...draft, estimate })).toBe(estimate);
  expect(estimateOf(elsewhere)).toBeUndefined();
  // The journey is compared by place names, so choosing Kolhapur again makes it equal to the
  // stored one and brings the old route back.
  expect(estimateOf(rerouted(elsewhere, { to: place('Kolhapur') }))).toBe(old);
  expect(estimateOf(rerouted(draft, { vehicleClass: '12' }))).toBeUndefined();
});

it('keeps the seconds of a stored start that nobody touches', () => {
  expect([edited.startTrip, edited.endTrip]).toEqual(['2024-03-07T10:00:30', '2024-03-08T10:00']);
});

it('is lost by leaving only while something entered is neither saved nor on its way', () => {
  const drafts = TestBed.inject(TripDrafts);
  drafts.start(edited);
  // An estimate is left out of the comparison with the start, so its arrival alone is no change.
  drafts.change({ estimate });
  expect(drafts.unsaved(), 'looked at').toBe(false);
  drafts.change({ lrCode: 'LR 117' });
  expect(drafts.unsaved(), 'changed').toBe(true);
  drafts.origin.sent = true;
  expect(drafts.unsaved(), 'sent').toBe(false);
});
