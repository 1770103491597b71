/*
 * Lets money be transferred for the m2p cards: the page makes one transfer object and keeps it,
 * and the shared component works on that.
 */
import { Component } from '@angular/core';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { MoneyTransfer } from '../../../../ui/cards/money-transfer';
import { MoneyTransferComponent } from '../../../../ui/cards/money-transfer.component';

@Component({
  selector: 'app-transfer-money',
  imports: [MoneyTransferComponent],
  template: `<app-money-transfer [transfer]="transfer" />`,
})
export class TransferMoneyPage {
  protected readonly transfer = new MoneyTransfer(m2pCards());
}
