import { Component, computed, input, model } from '@angular/core';
import { PairsComponent } from '../../page/pairs.component';
import { TrayComponent } from '../../page/tray.component';
import { type CardTransaction, transactionDetails, type TransactionKind } from './transactions';

/** The details of a statement's line, as the tray "transaction" of its page. */
@Component({
  selector: 'app-transaction-tray',
  imports: [PairsComponent, TrayComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-tray
      name="transaction"
      [heading]="kind().details === 'issuer' ? 'Card Transaction Details' : 'Transaction details'"
      [(open)]="open"
    >
      <app-pairs none="-" [pairs]="pairs()" />
    </app-tray>
  `,
})
export class TransactionTrayComponent {
  readonly row = input.required<CardTransaction | undefined>();
  readonly kind = input.required<TransactionKind>();
  /** The tray that is open on this page. */
  readonly open = model.required<string>();
  protected readonly pairs = computed(() => {
    const row = this.row();
    return row ? transactionDetails(row, this.kind()) : [];
  });
}
