/*
 * Runs the real route and its guard through a router with a stub list beside it, then checks both
 * the final address and the text on screen.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { NEVER } from 'rxjs';
import { HandOff } from '../../services/core/page/hand-off';
import { VehicleService } from '../../services/vehicle.service';
import { transactionDetails } from './transaction-details.route';

@Component({ template: 'All vehicles' })
class ListPage {}

describe('transactionDetails', () => {
  it.each([
    ['the vehicle handed over', { vehicle_number: 'MH12AB4471' }, '/list/transaction-details', 'MH12AB4471'],
    ['the list when nothing was handed over', undefined, '/list', 'All vehicles'],
    ['the list when the value is meant for another screen', 'back', '/list', 'All vehicles'],
  ])('shows %s', async (_, handedOver, address, text) => {
    // Neither request ever answers, so the expected number has to appear without any reply.
    const vehicles = { getLowBalanceService: () => NEVER, getVehicleThresholdReport: () => NEVER };
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: 'list', children: [{ path: '', component: ListPage }, transactionDetails('/list')] }]),
        { provide: VehicleService, useValue: vehicles },
      ],
    });
    // Has to come before the harness navigates, as the guard reads the value during that
    // navigation. The string 'back' has no `vehicle_number`, so it ends at the list just like
    // `undefined`.
    TestBed.inject(HandOff).dataSent(handedOver);
    const harness = await RouterTestingHarness.create('/list/transaction-details');
    expect(TestBed.inject(Router).url).toBe(address);
    expect(harness.routeNativeElement?.textContent).toContain(text);
  });
});
