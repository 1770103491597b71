/*
 * Shows the owner's expense account through the shared account component, which is driven by the
 * object built here. That object gets the check for access, the read of the wallet and the way to
 * the settings. The projected button leads to the same settings page, but marks the set-up as new.
 */
import { Component, inject } from '@angular/core';
import { forkJoin, map, of, timeout } from 'rxjs';
import { CommonService } from '../../../../services/common.service';
import { PATIENCE_MS } from '../../../../services/core/page/in-time';
import { isYes } from '../../../../services/core/request/answer';
import { PrepaidCardGroupService } from '../../../../services/prepaid-card-group.service';
import { PrepaidCardWalletService } from '../../../../services/prepaid-card-wallet.service';
import { CARD_TRANSACTIONS } from '../../../../ui/cards/statement/transactions';
import { expenseAccount } from '../../expense-account';
import { ExpenseAccountComponent } from '../../expense-account.component';
import type { GroupThresholdHandoff } from '../threshold-setting/threshold-setting.component';

@Component({
  selector: 'app-o-groups',
  imports: [ExpenseAccountComponent],
  styles: `
    button {
      min-height: var(--tap);
      padding: 0;
      border: 0;
      background: none;
      font: inherit;
      color: var(--accent);
      text-decoration: underline;
    }
  `,
  template: `
    <app-expense-account [account]="account">
      <button type="button" (click)="gotoThresholdSetting(true)">Enable auto-recharge</button> to access this feature
    </app-expense-account>
  `,
})
export class OGroupsComponent {
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(PrepaidCardGroupService);
  private readonly wallet = inject(PrepaidCardWalletService);
  protected readonly account = expenseAccount({
    kind: CARD_TRANSACTIONS.ownerExpense,
    recharge: 'expense-account',
    statement: '/o-all-transaction',
    // Both requests start together, and forkJoin answers only when both have completed, so a first
    // request that hangs would hold up the second without the timeout. The timeout covers slowness
    // only: an error in either request still fails the whole check. If isYes accepts the first
    // answer, the second becomes the result; otherwise the first is passed on itself.
    check: () =>
      // The first answer only grants the way on: what it says of groups does not matter here, nor does it keep the account back.
      forkJoin([
        this.wallet
          .checkManagerAssignedService()
          .pipe(timeout({ each: PATIENCE_MS, with: () => of({ success: true, data: null }) })),
        this.groups.checkWalletExistService(),
      ]).pipe(map(([assigned, exists]) => (isYes(assigned) ? exists : assigned))),
    read: () => this.groups.getPrepaidWalletDetails(0),
    settings: () => this.gotoThresholdSetting(),
  });

  /**
   * The account's settings callback leaves isNew false, while the enable button passes true.
   */
  protected gotoThresholdSetting(isNew = false): void {
    const opened: GroupThresholdHandoff = { type: 'Group', isNew };
    void this.commonService.openWith('/o-group-threshold-setting', opened);
  }
}
