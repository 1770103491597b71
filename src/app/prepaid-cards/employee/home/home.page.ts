/*
 * Builds the tabs of the cardholder's home from the granted features and from a check, started at
 * construction, whether an expense account exists.
 */
import { Component, computed, inject } from '@angular/core';
import { CommonService } from '../../../../services/common.service';
import { fetched } from '../../../../services/core/request/fetched';
import { PrepaidCardGroupService } from '../../../../services/prepaid-card-group.service';
import { cardFeatures } from '../../../../ui/cards/card-features';
import { TabShellComponent } from '../../../../ui/page/tab-shell.component';

/** The cardholder's tabs, as far as the menu grants them; the second is there with the expense account. */
@Component({
  selector: 'app-employee-home',
  imports: [TabShellComponent],
  template: `<app-tab-shell heading="Prepaid Cards" back="/tabs/home" [tabs]="tabs()" [places]="2" />`,
})
export class HomePage {
  private readonly commonService = inject(CommonService);
  private readonly groupService = inject(PrepaidCardGroupService);
  private readonly features = cardFeatures();
  private readonly account = fetched(() => this.commonService.request(this.groupService.checkWalletExistService()));
  protected readonly tabs = computed(() => {
    const { cards, expense } = this.features();
    // Both features must be there before any tab is: cards without expense gives an empty list.
    if (!cards || !expense) return [];
    // Only a true in the reply counts. While the check is running the cards tab stands alone, and
    // the second joins it when the reply arrives, because the list is computed from that value.
    const hasAccount = this.account.value()?.data === true;
    return [{ name: 'cards', label: 'Cards' }, ...(hasAccount ? [{ name: 'wallet', label: 'Expense account' }] : [])];
  });

  constructor() {
    void this.account.load();
  }
}
