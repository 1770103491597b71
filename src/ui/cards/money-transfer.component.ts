/*
 * Draws a transfer in three views on one page: the list of cards, the form for the amount, and the
 * result. Which one shows follows from the model: `done` is asked first, then `chosen`, and the
 * list is what remains. That order counts, because the card is still chosen while the success is
 * being told. A tap on a row calls `getDetails`, which sets `chosen`; the button runs
 * `transferMoney`, which may set `done`; and `back` leads from the form to the list, or off the
 * page.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { rupees } from '../../services/core/text/amounts';
import type { IssuedCard } from '../../services/records/prepaid.records';
import { AmountDirective } from '../forms/amount.directive';
import { ListFrameComponent } from '../lists/list-frame.component';
import { RefresherComponent } from '../lists/refresher.component';
import { SearchBoxComponent } from '../lists/search-box.component';
import { ActionDirective } from '../page/action.directive';
import { AvatarComponent } from '../page/avatar.component';
import { PageHeaderComponent } from '../page/page-header.component';
import { ReadableDirective } from '../page/readable.directive';
import { PairsComponent } from '../page/pairs.component';
import { ResultComponent } from '../page/result.component';
import { CardRowComponent } from './card-row.component';
import type { MoneyTransfer } from './money-transfer';

/** The page on which a card is picked and given money. */
@Component({
  selector: 'app-money-transfer',
  imports: [
    ActionDirective,
    AmountDirective,
    AvatarComponent,
    CardRowComponent,
    IonButton,
    IonContent,
    IonInput,
    ListFrameComponent,
    PageHeaderComponent,
    PairsComponent,
    ReadableDirective,
    RefresherComponent,
    ResultComponent,
    SearchBoxComponent,
  ],
  styleUrl: './money-transfer.component.scss',
  template: `
    @let model = transfer();
    <app-page-header heading="Transfer money" [back]="model.back" />
    <ion-content appReadable>
      @if (model.done(); as amount) {
        <app-result [result]="{ picture: 'success', heading: 'Transaction successful', amount }" />
      } @else if (model.chosen(); as card) {
        <div class="page">
          <section class="panel sheet">
            <h2>Enter amount</h2>
            <div class="holder">
              <app-avatar listed [name]="card.customerName" />
              <strong>{{ card.customerName }}</strong>
            </div>
            <app-pairs
              none="Not known"
              [pairs]="[
                { label: 'Card number', value: card.maskedCardNumber, wide: true },
                { label: 'Current balance', value: rupees(model.balance()) },
                { label: 'Maximum recharge amount', value: rupees(model.maximum()) },
              ]"
            />
            @for (warning of model.unconfirmed(); track $index) {
              <p role="alert">{{ warning }}</p>
            }
            <ion-input
              label="Amount"
              labelPlacement="stacked"
              placeholder="₹0"
              [longest]="10"
              [(appAmount)]="model.transferAmount"
            >
              <span slot="start" aria-hidden="true" [hidden]="!model.transferAmount()">₹</span>
            </ion-input>
            @if (model.tooMuch()) {
              <p class="error-text" role="alert">Maximum recharge amount exceeded</p>
            }
            <ion-button expand="block" [disabled]="!model.valid()" [appAction]="model.transferMoney"
              >Transfer</ion-button
            >
            <small>{{ model.platform.footer }}</small>
          </section>
        </div>
      } @else {
        <app-refresher [refresh]="model.cards.refresh" />
        <div class="page">
          <section class="panel">
            <h2>Select user</h2>
            <app-search-box live hinted label="Search by name" [(text)]="model.cards.text" />
            <app-list-frame empty="No data found." failed="The cards could not be loaded" [list]="model.cards.shown">
              @for (page of model.cards.shown.pages(); track $index) {
                <div class="rows">
                  @for (card of page; track transfer().platform.keyOf(card)) {
                    <button
                      appCardRow
                      type="button"
                      [card]="card"
                      [balance]="model.platform.balanceOf(card)"
                      (click)="model.getDetails(card)"
                    ></button>
                  }
                </div>
              }
            </app-list-frame>
          </section>
        </div>
      }
    </ion-content>
  `,
})
export class MoneyTransferComponent<Card extends IssuedCard> {
  /**
   * The model holds the state and the rules, and the template only reads it and calls it. With
   * 150000 on a card the room is 50000, so an entry of 50001 makes `tooMuch` true, which shows the
   * error, and `valid` false, which disables the button. An empty entry disables the button
   * without an error. `Card` ties the rows to the platform's own card type, so `keyOf` and
   * `balanceOf` get the cards they expect. Rows are tracked by `keyOf`, so cards read anew keep
   * their buttons although the objects are new.
   */
  readonly transfer = input.required<MoneyTransfer<Card>>();
  /**
   * A template reaches members of its class but not the imports of the module, hence this field.
   * It is also called while a balance or maximum is still undefined.
   */
  protected readonly rupees = rupees;
}
