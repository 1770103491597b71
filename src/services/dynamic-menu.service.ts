import { Service } from '@angular/core';
import { map } from 'rxjs';
import { ApiService, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { sessionStore } from './core/session/session-store';
import { withoutNulls } from './core/request/without-nulls';
import type { MenuNode } from './records/records';
import type { SuccessReply } from './records/replies';

@Service()
@Guarded('dynamic-menu.service')
export class DynamicMenuService extends ApiService {
  /** The menu of the role that is active now. What a tile lacks may come as null. */
  getAllMenuService() {
    const role = sessionStore.get('customerType') ?? 'null';
    const url = `${CONSTANTS.DYNAMIC_MENU_API}&${query({ iconType: 'png', role, tempMenu: 'Y' })}`;
    return this.get<SuccessReply<MenuNode[]>>(url).pipe(map(withoutNulls));
  }
}
