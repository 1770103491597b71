/*
 * Shows a prepaid card statement in the shared ledger, which takes both its rows and its back
 * address from one cardStatement object.
 */
import { Component } from '@angular/core';
import { sessionStore } from '../../../services/core/session/session-store';
import { cardStatement } from '../../../ui/cards/statement/card-statement';
import { LedgerComponent } from '../../../ui/ledger/ledger.component';

@Component({
  selector: 'app-pine-all-transaction',
  imports: [LedgerComponent],
  template: `<app-ledger alone heading="Prepaid Cards" [back]="statement.back()" [lists]="statement.lists" />`,
})
export class PineAllTransactionComponent {
  /**
   * The customer type is read when this function runs: FLEET_MANAGER goes back to the card page,
   * any other value to the owner account.
   */
  protected readonly statement = cardStatement(
    () =>
      sessionStore.get('customerType') === 'FLEET_MANAGER'
        ? '/card-data/pine-cards-transaction'
        : '/pine-cards-owner/owner-account',
    { issuer: true },
  );
}
