/*
 * Draws one card from the screen object its host passes in, and keeps no state of its own. The
 * panel shows a failure only while no card is known, so a failed re-read leaves the card on view;
 * after that come the empty state and then the card's face. The projected actions also appear
 * during the first load, and vanish once the user turns out to have no card, or reading failed
 * without one, unless `always` is set. The transaction list and the tray share the screen's `tray`
 * signal, so opening a row in one is seen by the other.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { RefresherComponent } from '../lists/refresher.component';
import { EmptyComponent } from '../page/empty.component';
import { FailedComponent } from '../page/failed.component';
import { PageHeaderComponent } from '../page/page-header.component';
import { ReadableDirective } from '../page/readable.directive';
import { CardFaceComponent } from './card-face.component';
import type { CardScreen } from './card-screen';
import { RecentTransactionsComponent } from './statement/recent-transactions.component';
import { TransactionTrayComponent } from './statement/transaction-tray.component';

/** The page of one card. What can be done with the card goes between the tags; a page of the issuer lies above the rest. */
@Component({
  selector: 'app-card-page',
  imports: [
    CardFaceComponent,
    EmptyComponent,
    FailedComponent,
    IonContent,
    PageHeaderComponent,
    ReadableDirective,
    RecentTransactionsComponent,
    RefresherComponent,
    TransactionTrayComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    p {
      max-width: 360px;
      margin: 8px 0 0;
      font: var(--t-note);
      color: var(--ink-soft);
      text-align: end;
    }
  `,
  template: `
    @let it = screen();
    @if (back(); as path) {
      <app-page-header [heading]="heading()" screenName="Card" [back]="path" />
    }
    <ng-content select="app-issuer-frame" />
    <ion-content appReadable>
      <app-refresher [refresh]="it.load" />
      <div class="page two">
        <div class="side">
          <section class="panel">
            @if (!it.card() && it.failed()) {
              <app-failed alone what="The card could not be loaded" [text]="it.failure()" (retry)="it.load()" />
            } @else if (it.none()) {
              <app-empty alone text="No cards found." />
            } @else if (!covered()) {
              <div
                appCardFace
                [name]="it.card()?.customerName"
                [number]="numbered() ? it.number() : undefined"
                [balance]="it.balance()"
                [failure]="it.balanceFailure()"
                (retry)="it.load()"
              ></div>
              @if (footer()) {
                <p>{{ footer() }}</p>
              }
            }
            @if (it.card() || always() || (!it.none() && !it.failed())) {
              <ng-content />
            }
          </section>
          <app-transaction-tray [row]="it.recent.chosen()" [kind]="it.recent.kind" [(open)]="it.tray" />
        </div>
        @if (it.listed()) {
          <app-recent-transactions
            class="main"
            [waiting]="it.waiting()"
            [recent]="it.recent"
            [note]="note()"
            [(open)]="it.tray"
            (all)="it.viewAll()"
          />
        }
      </div>
    </ion-content>
  `,
})
export class CardPageComponent {
  /**
   * Its type is what `cardScreen` returns, and that function starts the reading on entry; nothing
   * here triggers the first load. The template hands on `it.load` uncalled, which works because it
   * keeps its state in a closure and does not use `this`.
   */
  readonly screen = input.required<CardScreen>();
  /**
   * Seen only together with `back`, since the header is drawn only where a way back is given.
   */
  readonly heading = input('Prepaid Cards');
  /** A page below tabs has no way back of its own. */
  readonly back = input<string | (() => unknown)>();
  /**
   * The bare attribute counts as true. Without it the face gets undefined for the number, even
   * when the screen knows it.
   */
  readonly numbered = input(false, { transform: booleanAttribute });
  /** Who issued the card. */
  readonly footer = input<string>();
  /** The issuer shows the card itself. */
  readonly covered = input(false);
  /** What can be done with the card can be done also while it cannot be read. */
  readonly always = input(false, { transform: booleanAttribute });
  readonly note = input('Showing some of the recent transactions');
}
