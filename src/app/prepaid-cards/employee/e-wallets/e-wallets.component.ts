/*
 * Shows the cardholder's expense account by passing its settings to the shared account logic and
 * the result to the shared component, with a note for the empty case placed inside it.
 */
import { Component, inject } from '@angular/core';
import { PrepaidCardWalletService } from '../../../../services/prepaid-card-wallet.service';
import { CARD_TRANSACTIONS } from '../../../../ui/cards/statement/transactions';
import { EmptyComponent } from '../../../../ui/page/empty.component';
import { expenseAccount } from '../../expense-account';
import { ExpenseAccountComponent } from '../../expense-account.component';

@Component({
  selector: 'app-e-wallets',
  imports: [EmptyComponent, ExpenseAccountComponent],
  template: `<app-expense-account [account]="account"
    ><app-empty alone text="No data available."
  /></app-expense-account>`,
})
export class EWalletsComponent {
  private readonly wallet = inject(PrepaidCardWalletService);
  protected readonly account = expenseAccount({
    kind: CARD_TRANSACTIONS.employeeExpense,
    recharge: 'non-assign-group',
    statement: '/e-all-transaction',
    // Given as a function, so that the request is made when the account is read and not when the
    // component is built.
    read: () => this.wallet.getManagerTransactionsService(0),
  });
}
