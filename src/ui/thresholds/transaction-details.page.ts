/*
 * Wraps the threshold ledger of one vehicle in a page with a header and a refresher. The vehicle
 * is taken once, at construction, and passed down; a refresh goes the other way, through the view
 * child to the ledger's `doRefresh`.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonService } from '../../services/common.service';
import { PageHeaderComponent } from '../page/page-header.component';
import { ReadableDirective } from '../page/readable.directive';
import { RefresherComponent } from '../lists/refresher.component';
import { type LedgerVehicle, ThresholdLedgerComponent } from './threshold-ledger.component';

/** The ledger of the vehicle that a list handed over. */
@Component({
  selector: 'app-transaction-details',
  imports: [IonContent, PageHeaderComponent, ReadableDirective, RefresherComponent, ThresholdLedgerComponent],
  template: `
    <app-page-header [heading]="backToTop() ? 'Transactions' : 'Transaction Details'" [back]="back" />
    <ion-content appReadable [scrollEvents]="true" (ionScroll)="getScrollPos($event.detail.scrollTop)">
      <app-refresher [refresh]="refresh" />
      <app-threshold-ledger [vehicle]="filterData" />
    </ion-content>
  `,
})
export class TransactionDetailsPage {
  /**
   * The `!` holds because the route's guard has read the same value and found a `vehicle_number`
   * in it.
   */
  protected readonly filterData = inject(CommonService).dataReceive<LedgerVehicle>()!;
  protected readonly back = inject(ActivatedRoute).snapshot.data['back'] as string;
  protected readonly backToTop = signal(false);
  private readonly ledger = viewChild.required(ThresholdLedgerComponent);
  /**
   * The child is looked up at the time of the call; a required view child throws when read before
   * the view exists.
   */
  protected readonly refresh = (): Promise<void> => this.ledger().doRefresh();

  protected getScrollPos(scrolled: number): void {
    // At 30 pixels the heading is still 'Transaction Details', at 31 it becomes 'Transactions'.
    this.backToTop.set(scrolled > 30);
  }
}
