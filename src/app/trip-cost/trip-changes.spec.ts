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

it.each([
  ['before the answer', false],
  ['after it', true],
])('saves a trip once, though the user went a step back and saves it again %s', async (_, late) => {
  const navigateBack = vi.fn();
  const listed = { tripDetail: [{ tripName: trip.tripName, tripStartDatetime: trip.plannedTripStartTime }] };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', component: StepPage }]),
      { provide: NavController, useValue: { navigateBack } },
      { provide: TripService, useValue: { getTripsService: () => of({ success: true, data: listed }) } },
    ],
  });
  const told = vi.spyOn(TestBed.inject(CommonService), 'simpleToast').mockResolvedValue();
  const changes = TestBed.inject(TripChanges);
  const reply = new Subject<SuccessReply>();
  const send = vi.fn(() => reply);
  const answer = () => {
    reply.next({ success: true, data: null, message: 'Trip created' });
    reply.complete();
  };

  const first = changes.create(trip, send);
  await vi.waitFor(() => expect(send).toHaveBeenCalled());
  await TestBed.inject(Router).navigateByUrl('/step-before');
  await TestBed.inject(Router).navigateByUrl('/last-step');
  if (late) answer();
  if (late) await first;
  const second = changes.create(trip, send);
  if (!late) answer();
  await second;
  expect(send).toHaveBeenCalledTimes(1);
  expect(told.mock.calls.map(([text]) => text)).toEqual(['Trip created', expect.stringContaining('saved already')]);
  expect(navigateBack).toHaveBeenCalledExactlyOnceWith('/trip-management');
});
