/*
 * Shows the paged list on invented transactions, with loading, failure and retry as they would
 * look against a slow server. The list asks for a page, answer() waits, then either throws or
 * builds the rows from the page number, and the frame draws the pages that came. A search or a
 * pull starts the same path again. Nothing is stored but a count that decides which requests fail.
 */
import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { money } from '../../services/core/text/amounts';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { pagedList } from '../../ui/lists/paged-list';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { SearchBoxComponent } from '../../ui/lists/search-box.component';
import { TransactionRowComponent } from '../../ui/money/transaction-row.component';

/**
 * At 20 rows a page this makes 60 pages, numbered 0 to 59.
 */
const rowCount = 1200;

/** A statement whose server is slow and refuses one page in ten. */
@Component({
  selector: 'app-gallery-list',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    SearchBoxComponent,
    ListFrameComponent,
    PageHeaderComponent,
    RefresherComponent,
    TransactionRowComponent,
  ],
  template: `
    <app-page-header heading="Recent Transactions" back="/gallery" />
    <ion-content>
      <app-refresher [refresh]="list.refresh" />
      <div class="page">
        <section class="panel">
          <app-search-box label="Search by VRN" [least]="4" (searched)="list.restart()">
            <ion-buttons>
              <ion-button aria-label="Filter">
                <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
              </ion-button>
            </ion-buttons>
          </app-search-box>
        </section>
        <section class="panel">
          <app-list-frame [list]="list" empty="No transactions found." failed="Your transactions could not be loaded">
            @for (page of list.pages(); track $index) {
              <div class="rows">
                @for (row of page; track row.id) {
                  <button
                    appTransactionRow
                    [type]="row.type"
                    [heading]="row.vehicle"
                    [note]="row.plaza"
                    [amount]="money(row.amount)"
                    date="9 Jul 2027 14:12"
                    [chosen]="chosen() === row.id"
                    (click)="chosen.set(row.id)"
                  ></button>
                }
              </div>
            }
          </app-list-frame>
        </section>
      </div>
    </ion-content>
  `,
})
export class ListPage {
  /**
   * Counts the requests for pages that can fail, not just those refused; its parity decides
   * between failing and answering.
   */
  private refusals = 0;
  protected readonly money = money;
  /**
   * Undefined stands for no choice, since 0 is the id of the first row.
   */
  protected readonly chosen = signal<number | undefined>(undefined);
  protected readonly list = pagedList({
    ask: (page) => this.answer(page),
    rows: (reply) => reply.data,
  });

  /**
   * The first page is asked for here; the promise is left alone because the list shows its own
   * loading and failure.
   */
  constructor() {
    addIcons({ optionsOutline });
    void this.list.refresh();
  }

  private async answer(page: number) {
    // Long enough for the loading state to be seen.
    await new Promise((done) => setTimeout(done, 300));
    // Pages 9, 19, 29 and so on fail at the first request and succeed at the next: the count goes
    // from 0, which is even and refused, to 1, which is answered. The count grows only for these
    // pages, because the first condition is tested before it.
    if (page % 10 === 9 && this.refusals++ % 2 === 0) throw new Error('refused');
    // The length shrinks to what is left: page 59 has 1200 - 1180 = 20 rows and page 60 has none.
    // Ids run on across pages, so they stay unique for tracking. Ids 2, 9 and 16 are credits; id 3
    // is a debit of 103 for MH12AB4003.
    const data = Array.from({ length: Math.min(20, rowCount - page * 20) }, (_, index) => {
      const id = page * 20 + index;
      return id % 7 === 2
        ? { id, type: 'CREDIT', vehicle: 'NEFTVIVAN5202707080', plaza: 'Wallet top-up', amount: 20000 }
        : { id, type: 'DEBIT', vehicle: `MH12AB${4000 + id}`, plaza: 'Toll at Khalapur Toll Plaza', amount: 100 + id };
    });
    return { status: true, data };
  }
}
