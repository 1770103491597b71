/*
 * Draws one expense account from the model it is handed and keeps no state of its own: the values
 * come from the model's signals, and presses call back into the model. The first panel chooses
 * among four views by model.exists(): true gives the balance with its buttons, false the projected
 * content, and undefined either the failure with a retry or skeleton rows. The recent transactions
 * use `exists() ?? !failed()`, so they also stand there, waiting, while the question is still
 * open. They share model.tray with the transaction tray through two-way bindings, so both follow
 * one open state.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, settingsOutline } from 'ionicons/icons';
import { RecentTransactionsComponent } from '../../ui/cards/statement/recent-transactions.component';
import { TransactionTrayComponent } from '../../ui/cards/statement/transaction-tray.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';
import { BalanceComponent } from '../../ui/money/balance.component';
import { FailedComponent } from '../../ui/page/failed.component';
import type { ExpenseAccount } from './expense-account';

/** The tab with the account that managers recharge tags from. What is said where there is none goes between the tags. */
@Component({
  selector: 'app-expense-account',
  imports: [
    BalanceComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonIcon,
    RecentTransactionsComponent,
    RefresherComponent,
    SkeletonRowsComponent,
    TransactionTrayComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    ion-button + ion-button {
      flex: none;
    }
  `,
  template: `
    @let model = account();
    <ion-content>
      <app-refresher [refresh]="model.load" />
      <div class="page two">
        <div class="side">
          <section class="panel">
            @if (model.exists()) {
              <app-balance
                plain
                label="FASTag expense account balance"
                [amount]="model.balance()"
                [failed]="model.unread() !== undefined"
                [text]="model.unread()"
                (retry)="model.load()"
              />
              <div class="buttons">
                <ion-button [disabled]="!model.walletId()" (click)="model.loadMoney()">
                  <ion-icon slot="start" name="add-outline" aria-hidden="true" />Recharge
                </ion-button>
                @if (model.settings; as open) {
                  <ion-button fill="outline" aria-label="Settings of the expense account" (click)="open()">
                    <ion-icon slot="icon-only" name="settings-outline" aria-hidden="true" />
                  </ion-button>
                }
              </div>
            } @else if (model.exists() === false) {
              <ng-content />
            } @else if (model.failed()) {
              <app-failed
                what="The expense account could not be loaded"
                [text]="model.failure()"
                (retry)="model.load()"
              />
            } @else {
              <app-skeleton-rows [rows]="2" />
            }
          </section>
          <app-transaction-tray [row]="model.recent.chosen()" [kind]="model.recent.kind" [(open)]="model.tray" />
        </div>
        @if (model.exists() ?? !model.failed()) {
          <app-recent-transactions
            class="main"
            [waiting]="!model.exists()"
            [recent]="model.recent"
            [(open)]="model.tray"
            (all)="model.viewAll()"
          />
        }
      </div>
    </ion-content>
  `,
})
export class ExpenseAccountComponent {
  /**
   * The object that expenseAccount() returns; its reads on entering are set up there, so this
   * component starts one only through the refresher or a retry. Its exists() has three values,
   * which is why the template compares with `=== false`: a plain negation would show the text for
   * a missing account while nobody knows yet.
   */
  readonly account = input.required<ExpenseAccount>();

  constructor() {
    // The template names its icons as text, so they must be registered before it is drawn. The key
    // addOutline answers to the name "add-outline"; an icon added to the template has to be added
    // here too.
    addIcons({ addOutline, settingsOutline });
  }
}
