/*
 * Binds the shared money transfer screen to the pine cards platform: each component instance
 * builds its own MoneyTransfer and hands it to the template.
 */
import { Component } from '@angular/core';
import { pineCards } from '../../../ui/cards/card-platform';
import { MoneyTransfer } from '../../../ui/cards/money-transfer';
import { MoneyTransferComponent } from '../../../ui/cards/money-transfer.component';

@Component({
  selector: 'app-card-money-transfer',
  imports: [MoneyTransferComponent],
  template: `<app-money-transfer [transfer]="transfer" />`,
})
export class CardMoneyTransferComponent {
  protected readonly transfer = new MoneyTransfer(pineCards());
}
