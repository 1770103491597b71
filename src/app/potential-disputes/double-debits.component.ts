/*
 * Lists debits that may be doubled and lets the user dispute one, dispute the ticked ones
 * together, or declare one correct. The fetched list is narrowed to debits without an entry in the
 * disputed tolls, and then sliced for display; ticks and bulk actions use the narrowed list, while
 * the tray works on the single chosen row. After a submission that the user has waited for,
 * getPoDList closes the tray and reads list and counters again. Whether the list is merely
 * refreshed or restarted depends on whether the submission may have changed it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { alertCircleOutline, cashOutline, documentTextOutline, thumbsUpOutline } from 'ionicons/icons';
import { FormatDatePipe } from '../../pipes/format-date.pipe';
import { CommonService } from '../../services/common.service';
import { dateText } from '../../services/core/text/date-text';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { Visits } from '../../services/core/page/page-life';
import { DisputedTolls } from '../../services/disputed-tolls';
import { type DoubleDebitItem, PotentialDisputeService } from '../../services/potential-dispute.service';
import type { Id } from '../../services/records/records';
import { ActionDirective } from '../../ui/page/action.directive';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { chosenRow } from '../../ui/lists/chosen-row';
import { narrowed } from '../../ui/lists/narrowed';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { sliced } from '../../ui/lists/sliced';
import { wholeList } from '../../ui/lists/whole-list';
import { TrayComponent } from '../../ui/page/tray.component';
import { doubleDebitRaiser } from './double-debit-raiser';
import { SwipeBarComponent } from './swipe-bar.component';

/** Tolls that seem to have been debited twice: the user disputes them, one or many, or says that they are right. */
@Component({
  selector: 'app-double-debits',
  imports: [
    ActionDirective,
    FormatDatePipe,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    ListFrameComponent,
    PadKeyComponent,
    PairsComponent,
    RefresherComponent,
    SwipeBarComponent,
    TrayComponent,
  ],
  templateUrl: './double-debits.component.html',
  styleUrl: './double-debits.component.scss',
})
@Guarded('potential-disputes.page')
export class DoubleDebitsComponent {
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly disputeService = inject(PotentialDisputeService);
  private readonly tolls = inject(DisputedTolls);
  private readonly visits = inject(Visits);
  private readonly raise = doubleDebitRaiser();

  protected readonly doubleDisputeList = wholeList(() => this.disputeService.getPotentialDisputeList());
  /**
   * A debit is left out as soon as its transaction id has an entry in tolls. It can then be
   * neither ticked nor raised in bulk, although doubleDisputeList still holds it.
   */
  private readonly offered = narrowed(this.doubleDisputeList, (item) => !this.tolls.of(item.transactionId));
  protected readonly shown = sliced(this.offered);
  /**
   * The unfiltered list decides the words: with three debits fetched and all three in dispute the
   * first text applies, with no debits fetched the second.
   */
  protected readonly none = computed(() =>
    this.doubleDisputeList.rows()?.length ? 'These debits are being disputed.' : 'No disputes available.',
  );
  /** Until the list is there, the place above it is kept. */
  protected readonly mayList = computed(
    () => this.doubleDisputeList.rows()?.length ?? !this.doubleDisputeList.failed(),
  );
  private readonly count = fetched(() => this.commonService.request(this.disputeService.getDDCount()));
  /**
   * A dash means unknown and a zero means that the reply had nothing to count. Before the first
   * reply and after a failure all three show –, while a reply without credited_amt shows 0 as the
   * saved amount.
   */
  protected readonly counters = computed(() => {
    const reply = this.count.failed() ? undefined : this.count.value();
    const { dispute_count, credited_amt, amt_count } = reply?.data ?? {};
    const none = reply ? '0' : '–';
    return [
      { label: 'Dispute Count', value: dispute_count || none },
      { label: 'Saved Amount', value: credited_amt || none },
      { label: 'Dispute Amount', value: amt_count || none },
    ];
  });

  /**
   * May hold ids of debits that are no longer offered, so counts and submissions go through
   * checkboxList. Each change sets a new Set, because a signal compares by reference and would not
   * notice a change inside the old one.
   */
  private readonly selected = signal<ReadonlySet<Id>>(new Set());
  /** Those that are ticked and still there. */
  protected readonly checkboxList = computed(() =>
    (this.offered.rows() ?? []).filter(({ id }) => this.selected().has(id)),
  );
  protected readonly tray = signal<'' | 'details'>('');
  /** The debit whose details are open. */
  protected readonly item = chosenRow<DoubleDebitItem>(this.doubleDisputeList.rows);
  protected readonly details = computed((): Pair[] => {
    const item = this.item();
    return [
      { label: 'Toll Plaza Name', value: item?.tollPlazaName },
      { label: 'Date', value: dateText(item?.time, 'short') },
      { label: 'Time', value: dateText(item?.time, 'time') },
      { label: 'Transaction Amount', value: `₹${item?.amount ?? ''}` },
      { label: 'VRN', value: item?.vehicleNo },
    ];
  });

  constructor() {
    addIcons({ alertCircleOutline, cashOutline, documentTextOutline, thumbsUpOutline });
    void this.getPoDList();
  }

  /** `changed`: until they are read again, nobody knows which debits can still be disputed, so none is offered. */
  async getPoDList(changed = false): Promise<void> {
    // A restart is asked for when a submission may have altered the list; a plain refresh serves
    // the first load, the user's own refresh and a submission that did not go through.
    const { refresh, restart } = this.doubleDisputeList;
    this.tray.set('');
    // Both requests run side by side, and the promise resolves when both are done, so whoever
    // awaits doRefresh waits for the counters too.
    await Promise.all([changed ? restart() : refresh(), this.count.load()]);
  }

  protected readonly doRefresh = (): Promise<void> => {
    this.selected.set(new Set());
    return this.getPoDList();
  };

  protected isSelected({ id }: DoubleDebitItem): boolean {
    return this.selected().has(id);
  }

  /** All, or none where some are selected. */
  protected checkAll(): void {
    this.tray.set('');
    // Ticks are counted among the offered rows, so an outdated id in selected does not matter.
    // With five debits offered and two ticked, the first call clears the ticks and the second
    // ticks all five, whether or not the slice on display contains them.
    const rows = this.checkboxList().length ? [] : (this.offered.rows() ?? []);
    this.selected.set(new Set(rows.map(({ id }) => id)));
  }

  protected removeItem({ id }: DoubleDebitItem): void {
    this.selected.update((old) => new Set([...old].filter((other) => other !== id)));
  }

  /**
   * Opening the details drops the ticks, so a single debit and a bulk choice are not pending
   * together. The item is set before the tray opens, and the actions of the tray rely on it being
   * there.
   */
  protected showButtons(item: DoubleDebitItem): void {
    this.selected.set(new Set());
    this.item.set(item);
    this.tray.set('details');
  }

  protected openDetails(): void {
    void this.router.navigate(['/tabs/potential-dispute/details', this.item()!.id]);
  }

  /**
   * The buttons of the details serve every debit: they are free for the next one once the user waits no longer, and do not
   * wait for the list.
   */
  protected readonly raiseSingleDoubleDispute = (): Promise<void> =>
    this.visits.whileAwaited(async () => {
      // Taken before the request and asked after it: the list is read again only if the user is
      // still waiting by then. That reading is not awaited, so the buttons come free without it.
      const waits = this.commonService.patience();
      const raised = await this.raise([this.item()!], 'Dispute');
      if (waits()) void this.getPoDList(raised);
    });

  protected readonly raiseBulkDispute = async (): Promise<void> => {
    // The debits are fixed before the question is asked, so the number in the question and the
    // debits that are raised agree even if the list changes meanwhile.
    const items = this.checkboxList();
    const header = `Are you sure, to raise ${items.length} disputes?`;
    if (!(await this.commonService.ask({ header, yes: 'Raise' }))) return;
    const waits = this.commonService.patience();
    const raised = await this.raise(items, 'Bulk Dispute');
    // The ticks go once the disputes are raised, even if the user has stopped waiting. If they
    // were not raised, the ticks stay and the same choice can be sent again.
    if (raised) items.forEach((item) => this.removeItem(item));
    if (waits()) await this.getPoDList(raised);
  };

  protected readonly invalidDispute = (): Promise<void> =>
    this.visits.whileAwaited(async () => {
      // Read before the dialog opens, so the remark goes with this transaction even if another
      // debit is chosen later.
      const { transactionId: txnId } = this.item()!;
      const remark = await this.commonService.askText('Remark');
      // Undefined ends the action without a word, whereas an empty text gets the alert below. The
      // two must be told apart before the check for emptiness, which would catch both.
      if (remark === undefined) return;
      if (!remark) return this.commonService.simpleAlert('Error', 'Remark should not be empty.');
      if (remark.length > 100)
        return this.commonService.simpleAlert('Error', 'Remark should be less than 100 character.');
      const sent = await this.commonService.change(this.disputeService.invalidDoubleDebit({ remark, txnId }));
      // Any state but a refusal may have changed the debit, so the list is then restarted and not
      // just refreshed.
      if (sent.awaited) void this.getPoDList(sent.state !== 'refused');
    });
}
