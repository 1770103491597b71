/*
 * Shows the toll transactions of one vehicle, whose number an earlier page hands over. On entry
 * that number decides: with one the list starts afresh, without one the page goes back. A request
 * runs through inWords, which turns a refusal or a 404 into a reply with a readable message, and
 * pagedList takes the rows out of it. The rows then reach the template cut into slices, while the
 * refresher and the line with the plate work on the uncut list.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { Guarded } from '../../services/core/faults';
import { received } from '../../services/core/page/hand-off';
import { onEnter } from '../../services/core/page/page-life';
import type { FastagTransactionRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import type { SuccessReply } from '../../services/records/replies';
import { BadgeRowComponent } from '../../ui/lists/badge-row.component';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { pagedList } from '../../ui/lists/paged-list';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { sliced } from '../../ui/lists/sliced';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { ReadableDirective } from '../../ui/page/readable.directive';
import { wayBack } from '../../ui/page/way-back';
import { toll } from '../../ui/vehicles/toll-icon';

/**
 * Both levels may be absent: data can be null, and txn can be left out of it. The rows of the list
 * treat either as no tolls.
 */
type Reply = SuccessReply<{ txn?: FastagTransactionRow[] } | null>;

/** The register's refusals have no words that users would understand. Where it does not say no, something else is wrong. */
const inWords = (asked: Observable<Reply>): Observable<Reply> =>
  asked.pipe(
    map((reply) =>
      reply.success === false
        ? { success: false, data: null, message: 'No Data found, according to your search.' }
        : reply,
    ),
    catchError((failure: unknown) =>
      failure instanceof HttpErrorResponse && failure.status === 404
        ? of({ success: false, data: null, message: 'Resource not found.' })
        : throwError(() => failure),
    ),
  );

/** The tolls that one vehicle passed. */
@Component({
  selector: 'app-fastag-transaction-list',
  imports: [
    BadgeRowComponent,
    IonContent,
    ListFrameComponent,
    PageHeaderComponent,
    ReadableDirective,
    RefresherComponent,
  ],
  styles: `
    p {
      margin: 0 0 4px;
    }
    .plate {
      margin-inline-start: 4px;
    }
  `,
  template: `
    <app-page-header heading="FASTag Transaction" [back]="back" />
    <ion-content appReadable>
      <app-refresher [refresh]="txnList.refresh" />
      <div class="page">
        <section class="panel">
          @if (txnList.rows()?.length) {
            <p>
              FasTag Transaction For <strong class="plate">{{ vehNo() }}</strong>
            </p>
          }
          <app-list-frame empty="No data found." failed="The toll transactions could not be loaded" [list]="shown">
            @for (page of shown.pages(); track $index) {
              <div class="rows">
                @for (txn of page; track $index) {
                  <div appBadgeRow icon="toll" [name]="txn.tollPlazaName" [note]="txn.readerReadTime">
                    {{ txn.vehicleType }}
                  </div>
                }
              </div>
            }
          </app-list-frame>
        </section>
      </div>
    </ion-content>
  `,
})
@Guarded('fastag-transaction-list.page')
export class FastagTransactionListPage {
  private readonly onboardingService = inject(onboardingService);

  protected readonly back = wayBack('/fastag-toll-list');
  /**
   * May be empty. The constructor starts the list only when it is not, and the non-null assertion
   * in ask relies on that.
   */
  protected readonly vehNo = received<string>();
  /**
   * One reply holds the whole list: last answers true whatever came, so no second page is
   * requested. A reply without transactions gives an empty array, not undefined.
   */
  protected readonly txnList = pagedList({
    ask: () => inWords(this.onboardingService.getFastagVehicleTransactionList(this.vehNo()!)),
    rows: ({ data }) => data?.txn ?? [],
    last: () => true,
  });
  /**
   * Since everything arrives in one reply, the cutting happens here, for display only. The
   * template must draw shown.pages(), not the rows of txnList, or the slices have no effect.
   */
  protected readonly shown = sliced(this.txnList, this.vehNo);

  constructor() {
    addIcons({ toll });
    // Stands in onEnter and not directly in the constructor because Ionic can keep a page alive
    // and show it again, perhaps for another vehicle. The check comes before restart, as the
    // request cannot be built without a number.
    onEnter(() => (this.vehNo() ? this.txnList.restart() : this.back()));
  }
}
