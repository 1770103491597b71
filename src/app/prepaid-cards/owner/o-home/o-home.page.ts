/*
 * Builds the owner's tabs from the card features granted, recomputing them when those change.
 */
import { Component, computed } from '@angular/core';
import { cardFeatures } from '../../../../ui/cards/card-features';
import { TabShellComponent } from '../../../../ui/page/tab-shell.component';

/** The owner's tabs, as far as the menu grants them. */
@Component({
  selector: 'app-o-home',
  imports: [TabShellComponent],
  template: `<app-tab-shell heading="Prepaid Cards" back="/tabs/home" [tabs]="tabs()" />`,
})
export class OHomePage {
  private readonly features = cardFeatures();
  /**
   * Cards alone give no tabs, and neither does expense without cards. Cards with expense give
   * Cards and Expense account; wallet comes first when corporateAccount is granted.
   */
  protected readonly tabs = computed(() => {
    const { cards, corporateAccount, expense } = this.features();
    if (!cards || !(corporateAccount || expense)) return [];
    return [
      ...(corporateAccount ? [{ name: 'wallet', label: 'Corporate account' }] : []),
      { name: 'cards', label: 'Cards' },
      ...(expense ? [{ name: 'groups', label: 'Expense account' }] : []),
    ];
  });
}
