/*
 * Opens the details page of group 41 and lets its name be read twice, first with a failing reply
 * and then with a new name. The replies come from a Subject, so the test decides when a reading
 * ends and can look at the page while it is still open. The group is already in dataToPass with
 * the id of the address, so the page starts with a name and need not be covered.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { of, Subject } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { covered } from '../../../services/core/loaders';
import { Visits } from '../../../services/core/page/page-life';
import { sessionStore } from '../../../services/core/session/session-store';
import { GroupsService } from '../../../services/groups.service';
import { GroupDetailsComponent } from './group-details.component';

it('reads its name again without holding anybody up, but begins no edit before it is there', async () => {
  const tile = { menuName: 'Fleet Management', feature: ['edit'] };
  sessionStore.setJson('menuList', [{ childMenus: [{ childMenus: [tile] }] }] as never);
  const groups = new Subject();
  const members = () => of({ success: true, data: [] });
  const service = {
    dataToPass: signal({ id: 41, groupName: 'Pune' }),
    getGroupList: () => groups,
    getManagerByGroupId: members,
    getVehicleByGroupId: members,
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'group-details/:id', component: GroupDetailsComponent }]),
      { provide: GroupsService, useValue: service },
    ],
  });
  const errorToast = vi.spyOn(TestBed.inject(CommonService), 'errorToast').mockResolvedValue();
  const harness = await RouterTestingHarness.create('/group-details/41');
  const page = harness.routeNativeElement!;
  const settle = async () => {
    // A timer turn lets the promises that are already settled run on before the fixture is asked
    // to become stable.
    await new Promise((done) => setTimeout(done));
    await harness.fixture.whenStable();
  };
  // Gives the name shown, whether the edit button is disabled and whether the page is covered, in
  // that order.
  const state = () => {
    const edit = page.querySelector<HTMLIonButtonElement>('.head ion-button')!;
    return [page.querySelector('.head strong')!.textContent, edit.disabled, covered()];
  };
  const { stale } = TestBed.inject(Visits);
  stale.next();
  await settle();
  // The reading is still open: the old name stays and only the edit is held back.
  expect(state()).toEqual(['Pune', true, false]);
  groups.next({ success: false, data: null, message: 'Not now' });
  await settle();
  // A failed reading keeps 'Pune' and frees the edit again, without a toast.
  expect(state()).toEqual(['Pune', false, false]);
  expect(errorToast).not.toHaveBeenCalled();

  stale.next();
  groups.next({ success: true, data: [{ id: 41, groupName: 'Nashik' }] });
  await settle();
  expect(state()).toEqual(['Nashik', false, false]);
});
