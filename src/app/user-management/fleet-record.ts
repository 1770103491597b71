import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { onEnter } from '../../services/core/page/page-life';
import { type FleetHandoff, GroupsService } from '../../services/groups.service';
import type { Id } from '../../services/records/records';
import type { SuccessReply } from '../../services/records/replies';

/**
 * The record that a details page shows, read each time the page is shown. `idOf` finds its id in what the list handed
 * over; without one, as after a reload of the browser, the page gives way to `list`. For a page's constructor.
 */
export function fleetRecord<T>(
  list: string,
  idOf: (passed: FleetHandoff) => Id | undefined,
  ask: (id: Id) => Observable<SuccessReply<T>>,
) {
  const groups = inject(GroupsService);
  const nav = inject(NavController);
  const commonService = inject(CommonService);
  let id: Id | undefined;
  const record = fetched(() => commonService.request(ask(id ?? '')).then(withData));
  onEnter(() => {
    const passed = idOf(groups.dataToPass()) ?? id;
    if (passed === undefined) return nav.navigateBack(list);
    if (passed !== id) record.clear();
    id = passed;
    return record.load();
  });
  return record;
}
