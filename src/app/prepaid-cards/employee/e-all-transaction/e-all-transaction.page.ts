/*
 * Shows the cardholder's card transactions in a ledger, whose lists and way back both come from
 * one statement object, set up with '/home/cards'.
 */
import { Component } from '@angular/core';
import { cardStatement } from '../../../../ui/cards/statement/card-statement';
import { LedgerComponent } from '../../../../ui/ledger/ledger.component';

@Component({
  selector: 'app-e-all-transaction',
  imports: [LedgerComponent],
  template: `<app-ledger alone heading="Prepaid Cards" [back]="statement.back()" [lists]="statement.lists" />`,
})
export class EAllTransactionPage {
  protected readonly statement = cardStatement(() => '/home/cards', { notes: { CREDIT: 'cardholder_name' } });
}
