/*
 * Tests that a new trip is not sent twice when the user goes back, saves again or gets no clear
 * answer. `givenTrips` plays the backend's lists, and `request` gives a reply that stays open
 * until the test answers it, so a test decides whether the user moves before or after the answer.
 * Navigation runs through a real router, while Ionic's `navigateBack` is only recorded.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { of, Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import type { SuccessReply } from '../../services/records/replies';
import { TripService } from '../../services/trip.service';
import { TripChanges } from './trip-changes';

@Component({ template: '' })
class StepPage {}

const trip = { tripName: 'Festival run', plannedTripStartTime: '2027-01-04 10:00:00' };
const other = { ...trip, tripName: 'Return load' };

/** The backend has these trips, on the last page of its lists. */
function givenTrips(...listed: (typeof trip)[]) {
  const navigateBack = vi.fn();
  // The lists name the start differently from the request, so the rows are translated.
  const rows = listed.map((one) => ({ tripName: one.tripName, tripStartDatetime: one.plannedTripStartTime }));
  // The first page is empty and the second has the trips, so a lookup that stops after one page
  // would miss them.
  const getTripsService = (_: unknown, page: number) =>
    of({ success: true, data: { tripDetail: page ? rows : [], pageData: { totalPages: 2 } } });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', component: StepPage }]),
      { provide: NavController, useValue: { navigateBack } },
      { provide: TripService, useValue: { getTripsService } },
    ],
  });
  const common = TestBed.inject(CommonService);
  const told = vi.spyOn(common, 'simpleToast').mockResolvedValue();
  vi.spyOn(common, 'tell').mockResolvedValue();
  return { changes: TestBed.inject(TripChanges), navigateBack, told };
}

/** A request for a new trip, and what answers it. */
function request() {
  // A subject keeps the request pending until `answer` is called.
  const reply = new Subject<SuccessReply>();
  const answer = (success?: true) => {
    reply.next({ success, data: null, message: success && 'Trip created' } as SuccessReply);
    reply.complete();
  };
  return { send: vi.fn(() => reply), answer };
}

const goTo = (path: string) => TestBed.inject(Router).navigateByUrl(path);

it.each([
  ['saves it again before the answer', false, trip],
  ['saves it again after it', true, trip],
  ['corrects it before the answer', false, other],
  ['corrects it after it', true, other],
])('saves a trip once, though the user goes a step back and %s', async (_, late, again) => {
  const { changes, navigateBack, told } = givenTrips(trip);
  const { send, answer } = request();
  // The same object for both calls stands for one form, which is how a corrected trip is still
  // recognised as the first one.
  const origin = {};
  const first = changes.create(trip, origin, send);
  await vi.waitFor(() => expect(send).toHaveBeenCalled());
  // Leaving the page and coming back means that nobody waits for the first answer any more, so it
  // must not open the list.
  await goTo('/step-before');
  await goTo('/last-step');
  if (late) answer(true);
  if (late) await first;
  const second = changes.create(again, origin, send);
  if (!late) answer(true);
  await second;
  expect(send).toHaveBeenCalledTimes(1);
  // The second save finds the trip in the lists and says so instead of sending. Only this one
  // leads back.
  expect(told.mock.calls.map(([text]) => text)).toEqual(['Trip created', expect.stringContaining('saved already')]);
  expect(navigateBack).toHaveBeenCalledExactlyOnceWith('/trip-management');
});

it('sends another trip before the first is answered, and neither twice where no answer came', async () => {
  const { changes } = givenTrips(trip, other);
  const [first, second] = [request(), request()];
  const sent = [changes.create(trip, {}, first.send)];
  await vi.waitFor(() => expect(first.send).toHaveBeenCalled());
  await goTo('/step-before');
  // Both the origin and the trip differ here, so it goes out while the first is still open.
  sent.push(changes.create(other, {}, second.send));
  await vi.waitFor(() => expect(second.send).toHaveBeenCalled());
  // A reply without success leaves open whether the trip was saved, so both stay remembered.
  first.answer();
  second.answer();
  await Promise.all(sent);
  // The origin is new, but the same trip data leads to the earlier attempt, and the lists show
  // that it is there.
  await changes.create(trip, {}, first.send);
  await changes.create(other, {}, second.send);
  expect(first.send).toHaveBeenCalledTimes(1);
  expect(second.send).toHaveBeenCalledTimes(1);
});
