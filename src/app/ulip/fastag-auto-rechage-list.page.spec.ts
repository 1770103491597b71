/*
 * Checks with the real router and page that a saved vehicle empties the list and covers the screen
 * until the next reply. The service is replaced, and the sheets' `saved` output is emitted by
 * hand.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { type Observable, of, Subject } from 'rxjs';
import { covered } from '../../services/core/loaders';
import { onboardingService } from '../../services/onboarding.service';
import { FastagAutoRechageListPage } from './fastag-auto-rechage-list.page';
import { FastagSheetsComponent } from './fastag-sheets.component';

it('offers no vehicle after one was set up, until the others have been read anew', async () => {
  const listOf = (...vehicleList: object[]) => ({ success: true, data: { vehicleList } });
  const [first, second] = ['MH12AB4471', 'GJ05CZ6627'].map((vehicleNumber) => ({ vehicleId: 1, vehicleNumber }));
  const getFastagVehicleForNonFastagList = vi.fn((): Observable<unknown> => of(listOf(first, second)));
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'fastag-auto-rechage-list', component: FastagAutoRechageListPage }]),
      { provide: onboardingService, useValue: { getFastagVehicleForNonFastagList } },
    ],
  });
  const { fixture, routeNativeElement: page } = await RouterTestingHarness.create('/fastag-auto-rechage-list');
  const plates = async () => {
    // The timer lets queued promise callbacks run before the fixture is awaited and the DOM is
    // read.
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
    return [...page!.querySelectorAll('.plate')].map((plate) => plate.textContent);
  };
  expect(await plates()).toEqual(['MH12AB4471', 'GJ05CZ6627']);

  // A Subject holds the second reply back, so the state between the save and the new list can be
  // observed: no plates, and covered.
  const list = new Subject();
  getFastagVehicleForNonFastagList.mockReturnValue(list);
  const sheets = fixture.debugElement.query(By.directive(FastagSheetsComponent));
  (sheets.componentInstance as FastagSheetsComponent).saved.emit(undefined);
  expect([await plates(), covered()]).toEqual([[], true]);
  // This reply leaves out the first vehicle, so one plate remains and the cover must be gone.
  list.next(listOf(second));
  expect([await plates(), covered()]).toEqual([['GJ05CZ6627'], false]);
});
