/*
 * Tests the suggest field together with the vehicle search, from a backend reply to what the user
 * sees. `type` builds the field over a stubbed trip service, enters `mh12` and hands back the
 * tools for further steps. Typing is imitated by the `ionInput` event that the field listens to.
 */
import { TestBed } from '@angular/core/testing';
import { addIcons } from 'ionicons';
import { locationOutline } from 'ionicons/icons';
import { type Observable, of } from 'rxjs';
import { partOfPlate } from '../../ui/forms/keep.directive';
import type { TripService } from '../../services/trip.service';
import { SuggestFieldComponent } from './suggest-field.component';
import { vehiclesLike } from './vehicle-search';

addIcons({ locationOutline });

async function type(reply: unknown) {
  const getVehicleService = vi.fn((): Observable<unknown> => of(reply));
  const trips = { getVehicleService } as unknown as TripService;
  const fixture = TestBed.createComponent(SuggestFieldComponent);
  const picked = vi.fn();
  fixture.componentInstance.picked.subscribe(picked);
  const inputs = { label: 'VRN', none: 'No vehicle available', keep: partOfPlate };
  // `label` and `find` are required inputs, so everything is set before the first `whenStable`
  // renders the field.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.componentRef.setInput('find', (vrn: string) => vehiclesLike(trips, { vrn }));
  const page: HTMLElement = fixture.nativeElement;
  const enter = async (value: string) => {
    page.querySelector('ion-input')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  };
  await fixture.whenStable();
  await enter('mh12');
  return { page, picked, enter, fixture, getVehicleService };
}

it('keeps the choice when a sign is typed that the field does not take', async () => {
  const { page, picked, enter, fixture } = await type({ success: true, data: [{ vehicleNumber: 'MH12AB4471' }] });
  page.querySelector<HTMLElement>('li button')!.click();
  await fixture.whenStable();
  // The text equals the one the pick has set, so `search` returns early and nothing is emitted.
  // The shorter text after it is a real change and takes the choice back.
  await enter('MH12AB4471');
  expect(picked).toHaveBeenLastCalledWith({ vehicleNumber: 'MH12AB4471' });
  await enter('MH12AB447');
  expect(picked).toHaveBeenLastCalledWith(undefined);
});

it.each([
  [{ success: true, data: null }, 'No vehicle available'],
  [{ success: null, data: null, message: 'Issuer is closed' }, 'Issuer is closed'],
  [{}, 'Something went wrong. Please try again.'],
])('says that there is no vehicle only where the backend does: %o', async (reply, text) => {
  const { page, getVehicleService } = await type(reply);
  expect(getVehicleService).toHaveBeenCalledWith({ vrn: 'mh12' });
  // A failure stands at the input and an empty result in the list, so whichever is there gets
  // compared.
  expect(page.querySelector('ion-input')!.errorText || page.querySelector('.none')!.textContent).toBe(text);
});
