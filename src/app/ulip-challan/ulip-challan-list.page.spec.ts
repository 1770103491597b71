/*
 * Opens the page of fines with one canned reply after another and reads its text, to check that
 * the good news is told only for a list that came and is empty.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { of } from 'rxjs';
import { HandOff } from '../../services/core/page/hand-off';
import { onboardingService } from '../../services/onboarding.service';
import { UlipsChallanListPage } from './ulip-challan-list.page';

const none = { Pending_data: [], Disposed_data: [] };

it.each([
  ['Hurray!', { success: true, data: none }],
  ['could not be looked up', { success: true, data: { ...none, responseStatus: 'ERROR' } }],
  ['could not be looked up', { data: { ...none, responseStatus: 'ERROR' } }],
  ['could not be looked up', { success: true, data: null }],
  ['Please check after sometime.', { success: true, data: {} }],
  ['Please check after sometime.', { success: true, data: { ...none, Pending_data: null } }],
  ['Please check after sometime.', { success: true, data: { ...none, Pending_data: [null] } }],
])('says "%s" to %j', async (text, reply) => {
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'fines', component: UlipsChallanListPage }]),
      { provide: onboardingService, useValue: { eChallanList: () => of(reply) } },
    ],
  });
  // Router and hand-off are the real ones, so the vehicle number reaches the page as it does in
  // the app; only the service is replaced.
  const harness = await RouterTestingHarness.create();
  await TestBed.inject(HandOff).openWith('/fines', 'MH12AB4471');
  // One turn of the timer queue lets the work begun on entering the page run before the fixture is
  // awaited.
  await new Promise((done) => setTimeout(done));
  await harness.fixture.whenStable();
  const page = harness.routeNativeElement!;
  expect(page.textContent).toContain(text);
  // A failure must not stand beside the word that there are no fines.
  expect(page.textContent.includes('Hurray!')).toBe(text === 'Hurray!');
});
