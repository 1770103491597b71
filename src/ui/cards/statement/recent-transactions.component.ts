/*
 * Shows one of several states of a `RecentTransactions`: its rows, a skeleton while they load, or
 * a note that there are none. A failure stands above the rows, so lines that are already known
 * stay in view. The data lives in that object and the name of the open tray in the page; a tap
 * writes to both, and the page's tray reads them.
 */
import { Component, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { SkeletonRowsComponent } from '../../lists/skeleton-rows.component';
import { TransactionRowComponent } from '../../money/transaction-row.component';
import { EmptyComponent } from '../../page/empty.component';
import { FailedComponent } from '../../page/failed.component';
import type { RecentTransactions } from './recent-transactions';
import { type CardTransaction, transactionLine } from './transactions';

/** The newest lines of a statement, as a panel of its page. A tapped line opens the tray "transaction". */
@Component({
  selector: 'app-recent-transactions',
  imports: [EmptyComponent, FailedComponent, IonButton, SkeletonRowsComponent, TransactionRowComponent],
  host: { class: 'panel' },
  styles: `
    :host {
      display: block;
    }
    header {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 8px;
      padding-bottom: 8px;
    }
    header div {
      flex: 1 1 9rem;
      min-width: 0;
    }
    h2 {
      margin: 0;
      font: var(--t-head);
    }
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    ion-button {
      flex: none;
    }
    .rows {
      margin-inline: calc(-1 * var(--side));
    }
  `,
  template: `
    @let list = recent();
    @if (list.failed()) {
      <app-failed what="The transactions could not be loaded" [text]="list.failure()" (retry)="list.load()" />
    }
    @if (list.rows()?.length) {
      <header role="none">
        <div>
          <h2>Recent transactions</h2>
          <p>{{ note() }}</p>
        </div>
        <ion-button fill="clear" (click)="all.emit()">View all</ion-button>
      </header>
      <div class="rows">
        @for (row of list.rows(); track $index) {
          <button
            type="button"
            appTransactionRow
            [line]="shown(row)"
            [chosen]="open() === 'transaction' && list.chosen() === row"
            (click)="openTray(row)"
          ></button>
        }
      </div>
    } @else if (list.loading() || (waiting() && !list.failed())) {
      <app-skeleton-rows />
    } @else if (list.rows() && !list.failed()) {
      <app-empty text="No transactions found." />
    }
  `,
})
export class RecentTransactionsComponent {
  /**
   * Made and first loaded by the page. From here it is loaded only by the retry button, which
   * names no user and so asks for the one named before.
   */
  readonly recent = input.required<RecentTransactions>();
  /**
   * Stands below the heading, and so only where there are rows.
   */
  readonly note = input('Showing some of the recent transactions');
  /** Whose statement it is, is still being read. */
  readonly waiting = input(false);
  /** The tray that is open on this page. */
  readonly open = model.required<string>();
  /**
   * Carries no value; where "View all" leads is for the page to decide.
   */
  readonly all = output();

  /**
   * Takes the kind from the same object as the rows, so a line is formatted by the statement it
   * was asked from. For `pineCorporate` that puts the cardholder's name below a debit and adds the
   * time to its date.
   */
  protected shown(row: CardTransaction) {
    return transactionLine(row, this.recent().kind);
  }

  protected openTray(row: CardTransaction): void {
    // The row object itself is kept, not its position: the template marks a line by identity, and
    // only while the tray is open.
    this.recent().chosen.set(row);
    // Has to equal the name that the tray goes by. The template compares with the same word to
    // mark the chosen line.
    this.open.set('transaction');
  }
}
