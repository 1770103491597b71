import { Service } from '@angular/core';
import { ApiService, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { sessionStore } from './core/session-store';
import type { MenuNode } from './records';
import type { SuccessReply } from './replies';

@Service()
@Guarded('dynamic-menu.service')
export class DynamicMenuService extends ApiService {
  /** The menu of the role that is active now. */
  getAllMenuService() {
    const role = sessionStore.get('customerType') ?? 'null';
    return this.get<SuccessReply<MenuNode[]>>(
      `${CONSTANTS.DYNAMIC_MENU_API}&${query({ iconType: 'png', role, tempMenu: 'Y' })}`,
    );
  }
}
