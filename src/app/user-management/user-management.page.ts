/*
 * Puts the groups, users and vehicles lists under one heading with tabs.
 */
import { Component } from '@angular/core';
import { TabShellComponent } from '../../ui/page/tab-shell.component';

/** The head of the three lists. */
@Component({
  selector: 'app-user-management',
  imports: [TabShellComponent],
  template: `<app-tab-shell heading="Manage groups & users" back="/tabs/home" [tabs]="tabs" />`,
})
export class UserManagementPage {
  /**
   * Each name equals the path of a child route of this page, so renaming one means renaming both.
   */
  protected readonly tabs = [
    { name: 'groups', label: 'Groups' },
    { name: 'user', label: 'Users' },
    { name: 'vehicle', label: 'Vehicles' },
  ];
}
