/*
 * Shows one suspected double debit, found by the route's id in the full list of potential
 * disputes, and lets the user raise a dispute for it. The loaded list is the single source: the
 * details, the footer with the swipe bar and the loading, failed and empty states all derive from
 * it. Raising goes through doubleDebitRaiser, after which the list is cleared and read again, so
 * the page follows the server's view of the debit.
 */
import { Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { dateText, momentText } from '../../../services/core/text/date-text';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { DisputedTolls } from '../../../services/disputed-tolls';
import { PotentialDisputeService } from '../../../services/potential-dispute.service';
import { EmptyComponent } from '../../../ui/page/empty.component';
import { FailedComponent } from '../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { PairsComponent } from '../../../ui/page/pairs.component';
import { ReadableDirective } from '../../../ui/page/readable.directive';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { doubleDebitRaiser } from '../double-debit-raiser';
import { SwipeBarComponent } from '../swipe-bar.component';

/** One toll that seems to have been debited twice. */
@Component({
  selector: 'app-dispute-details',
  imports: [
    EmptyComponent,
    FailedComponent,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    ReadableDirective,
    SkeletonRowsComponent,
    SwipeBarComponent,
  ],
  styles: `
    p {
      margin: 4px 0 12px;
      color: var(--ink-soft);
    }
    h2 + app-pairs {
      margin-top: 12px;
    }
  `,
  template: `
    <app-page-header heading="Potential Disputes" [back]="back" />
    <ion-content appReadable>
      <div class="page">
        @if (disputeDetails(); as item) {
          <section class="panel">
            <h2>Double Debit</h2>
            <p>Issues like duplicate transactions reflecting for a toll plaza.</p>
            <app-pairs
              none=""
              [pairs]="[
                { label: 'Debited Amount', value: '₹' + (item.amount ?? '') },
                { label: 'VRN Number', value: item.vehicleNo },
                { label: 'Transaction ID', value: item.transactionId },
                { label: 'Actual Transaction ID', value: item.actualTransactionId },
                { label: 'Double Debit Transaction ID', value: item.doubleDebitTransactionId },
                { label: 'Actual Transaction Time', value: momentText(item.actualTxnReaderTime) },
              ]"
            />
          </section>
          <section class="panel">
            <h2>Toll Plaza Details</h2>
            <app-pairs
              none=""
              [pairs]="[
                { label: 'Toll Plaza Name', value: item.tollPlazaName },
                { label: 'Toll Plaza Id', value: item.tollPlazaId },
                { label: 'Toll Plaza Reader Id', value: item.plazeReaderId },
                { label: 'Toll Plaza Type', value: item.tollPlazaType },
                { label: 'Lane Direction', value: item.laneDirection },
                { label: 'Date', value: dateText(item.time, 'short') },
                { label: 'Time', value: dateText(item.time, 'time') },
                { label: 'Min Difference', value: (item.minDiff ?? '') + ' Minutes' },
              ]"
            />
          </section>
        } @else {
          <section class="panel">
            @if (list.failed()) {
              <app-failed what="This debit could not be loaded" [text]="list.failure()" (retry)="list.load()" />
            } @else if (list.value()) {
              <app-empty text="No disputes available." />
            } @else {
              <app-skeleton-rows />
            }
          </section>
        }
      </div>
    </ion-content>
    @if (mayDispute()) {
      <ion-footer>
        <ion-toolbar>
          <app-swipe-bar [action]="raiseDispute" />
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('dispute-details.component')
export class DisputeDetailsComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly disputeService = inject(PotentialDisputeService);
  private readonly tolls = inject(DisputedTolls);
  /**
   * Created in a field because doubleDebitRaiser calls inject, which works only during
   * construction; the function it returns can be called later.
   */
  private readonly raise = doubleDebitRaiser();
  /**
   * A snapshot is read once, so a change of id within the same component instance would not be
   * noticed.
   */
  private readonly id = inject(ActivatedRoute).snapshot.paramMap.get('id');

  /**
   * Templates reach only members of the class, so the two imported functions are exposed as
   * fields.
   */
  protected readonly dateText = dateText;
  protected readonly momentText = momentText;
  /**
   * Nothing is requested until load is called, first by the constructor and later by a retry or
   * after a dispute was raised.
   */
  protected readonly list = fetched(() => this.commonService.request(this.disputeService.getPotentialDisputeList()));
  /**
   * Route parameters are text, so a debit with id 7 is compared as '7'. The result is undefined
   * while the list is missing and also when no entry matches; the template tells these apart by
   * looking at list itself.
   */
  protected readonly disputeDetails = computed(() =>
    this.list.value()?.data?.find((item) => String(item.id) === this.id),
  );
  /**
   * Hides the swipe bar while no debit is shown, and also when DisputedTolls already has an entry
   * for its transaction, even if the list still contains it.
   */
  protected readonly mayDispute = computed(() => {
    const item = this.disputeDetails();
    return !!item && !this.tolls.of(item.transactionId);
  });

  constructor() {
    onHardwareBack(() => this.back());
    void this.list.load();
  }

  /**
   * The note is left before navigating, so it is already in place when the next page comes up.
   */
  protected readonly back = (): void => {
    this.commonService.dataSent('fromDispute');
    void this.nav.navigateBack('/tabs/potential-dispute');
  };

  /**
   * A swipe counts as consent, while any other trigger has to be confirmed in a dialog first. The
   * debit is taken before that wait, so what is raised is the one shown when the user acted.
   */
  protected readonly raiseDispute = async (swiped: boolean): Promise<void> => {
    const item = this.disputeDetails();
    if (!item) return;
    if (!swiped && !(await this.commonService.ask({ header: 'Raise Dispute?', yes: 'Raise' }))) return;
    // False means the dispute was not raised, so the list stays and the user can try again. A
    // request that went unanswered gives true and continues below, because it may have gone
    // through.
    if (!(await this.raise([item], 'Dispute'))) return;
    this.list.clear(); // until it is read again, nobody knows whether this debit can still be disputed
    // Clearing has emptied disputeDetails, so mayDispute is false and the footer stays away until
    // this load brings the debit back.
    await this.list.load();
  };
}
