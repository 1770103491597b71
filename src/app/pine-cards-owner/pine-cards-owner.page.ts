/*
 * Frames the pine cards tabs under one heading.
 */
import { Component } from '@angular/core';
import { TabShellComponent } from '../../ui/page/tab-shell.component';

@Component({
  selector: 'app-pine-cards-owner',
  imports: [TabShellComponent],
  template: `<app-tab-shell heading="Prepaid Cards" back="/tabs/home" [tabs]="tabs" />`,
})
export class PineCardsOwnerPage {
  /**
   * The names equal the child paths in pine-cards-owner.routes.ts, so rename them together.
   */
  protected readonly tabs = [
    { name: 'owner-account', label: 'Owner Account' },
    { name: 'owner-card', label: 'Cards' },
  ];
}
