/*
 * Ticks three vehicles in the rendered page, takes one of them out of the next reply and saves
 * what is left. The faked service answers the save with a failure, so the component neither
 * changes dataToPass nor navigates, and the arguments of the one call are what is checked.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { of } from 'rxjs';
import { Visits } from '../../../services/core/page/page-life';
import { GroupsService } from '../../../services/groups.service';
import { AddUserComponent } from './add-user.component';

it('counts and sends only vehicles that are still listed, in the order in which they were ticked', async () => {
  const vehicles = (...ids: number[]) =>
    of({ success: true, data: ids.map((id) => ({ id, vehicleNumber: `V${id}` })) });
  const getUnassignedVehicle = vi.fn(() => vehicles(1, 2, 3));
  const addParticipantInGroup = vi.fn(() => of({ success: false, message: 'Try later' }));
  const dataToPass = signal({ id: 41, groupName: 'Pune' });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: GroupsService, useValue: { dataToPass, getUnassignedVehicle, addParticipantInGroup } },
    ],
  });
  const fixture = TestBed.createComponent(AddUserComponent);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  // Ticks ids 3, 2 and 1 in that order. Once 2 is gone, [3, 1] can only come from the order of the
  // ticks, as the list itself would give [1, 3].
  for (const at of [2, 1, 0]) page.querySelectorAll('input')[at]!.click();

  getUnassignedVehicle.mockReturnValue(vehicles(1, 3)); // somebody else has taken one
  TestBed.inject(Visits).stale.next();
  // The tap has to wait for the second reading, or it would still send three ids.
  await vi.waitFor(() => expect(page.textContent).toContain('2 selected'));
  page.querySelector<HTMLElement>('ion-footer ion-button')!.click();
  expect(addParticipantInGroup).toHaveBeenCalledExactlyOnceWith([3, 1], 41, 'VEHICLE');
});
