/*
 * Shows one vehicle under two tabs, documents and transactions, and lets the user recharge its
 * tag, delete it or replace its documents. Entering the page runs load, which reads the vehicle,
 * the card check and the history anew, but the documents only while none have been read. The slots
 * lay the user's choices over the saved documents in docs, and unsaved, maySave and leave follow
 * from comparing the two. A save sends all three ids, then stores them, drops the choices and
 * reads again, in that order. Requests about the vehicle take its present id, which may differ
 * from the route's.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { cardSpace, rupees } from '../../services/core/text/amounts';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { getMenuFeatures } from '../../services/core/session/menu-gate';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import type { FastagDocument, FastagTransaction, FastagVehicleDocuments } from '../../services/records/fastag.records';
import type { Id } from '../../services/records/records';
import { mayLeave } from '../../ui/forms/may-leave';
import { ActionDirective } from '../../ui/page/action.directive';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { chosenRow } from '../../ui/lists/chosen-row';
import { lastOfPages, pagedList } from '../../ui/lists/paged-list';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';
import { TransactionListComponent } from '../../ui/money/transaction-list.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { addVehicleIcons, vehicleIcon } from '../../ui/vehicles/vehicle-icon';
import { rechargeState } from './recharge-state';
import { VehicleDocumentComponent } from './vehicle-document.component';
import { SegmentsComponent } from '../../ui/page/segments.component';

const TABS = ['Documents', 'Transactions'];
/**
 * A cancelled recharge has no hue, so its amount is given without a colour of its own.
 */
const HUES = { success: 'var(--green)', pending: 'var(--orange)', failed: 'var(--red)', cancelled: undefined };

const rechargeLine = (record: FastagTransaction) => ({
  record,
  state: rechargeState(record),
  heading: record.description,
  note: record.cardName,
  amount: rupees(record.amount),
  date: record.transactionDate,
});
type RechargeLine = ReturnType<typeof rechargeLine>;

/** A vehicle with a tag of any bank: its documents, and the tag's recharges. */
@Component({
  selector: 'app-fastag-vehicle-details',
  imports: [
    ActionDirective,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    SegmentsComponent,
    PageHeaderComponent,
    PairsComponent,
    SkeletonRowsComponent,
    TransactionListComponent,
    TrayComponent,
    VehicleDocumentComponent,
  ],
  templateUrl: './fastag-vehicle-details.page.html',
  styleUrl: './fastag-vehicle-details.page.scss',
})
@Guarded('fastag-vehicle-details.page')
export class FastagVehicleDetailsPage {
  private readonly commonService = inject(CommonService);
  private readonly fastagService = inject(FastagVehicleServiceService);
  private readonly nav = inject(NavController);
  /**
   * Read once from the snapshot. It stays the id that the page was opened with, and this.id()
   * turns it into the present one at each use.
   */
  private readonly openedId = Number(inject(ActivatedRoute).snapshot.params['id']);
  /** Another one where the tag's bank was changed since. */
  private readonly id = (): Id => this.fastagService.presentId(this.openedId);

  private readonly list = '/fastag-vehicle-list';
  protected readonly mayRemove = getMenuFeatures('remove', 'Manage Vehicles');
  /**
   * The id is worked out inside the callback, so a later load asks for the vehicle under the id
   * that it has by then.
   */
  protected readonly vehicleDetails = fetched(() =>
    this.commonService.request(this.fastagService.getFasTagVehicleDetailsService(this.id())).then(withData),
  );
  /**
   * Undefined until the vehicle has been read; the question before a deletion and the toasts then
   * go without it.
   */
  private readonly vrn = computed(() => this.vehicleDetails.value()?.data?.vrn);
  protected readonly icon = computed(() => vehicleIcon(this.vehicleDetails.value()?.data?.vehicleClass));
  private readonly prepaidCard = fetched(() =>
    this.commonService.request(this.fastagService.checkPrepaidCardService()),
  );
  /**
   * Anything but a plain true counts as no, which covers the time before the answer and a reading
   * without data.
   */
  protected readonly rechargeShow = computed(() => this.prepaidCard.value()?.data === true);

  protected readonly tabs = TABS;
  protected readonly segment = signal(0);
  protected readonly tray = signal<'' | 'details'>('');
  /**
   * Where the last touch began; swipe measures the distance from here.
   */
  private swipeFrom?: Touch;

  protected readonly vehicleDocs = fetched(() =>
    this.commonService.request(this.fastagService.getFasTagDocsService(this.id())),
  );
  /** Those of the vehicle, as read last or as saved since. */
  private readonly docs = linkedSignal<FastagVehicleDocuments | undefined, FastagVehicleDocuments | undefined>({
    // Turns undefined when a reading has no data, which the computation below treats like a
    // vehicle without documents.
    source: () => this.vehicleDocs.value()?.data,
    // A reading without documents does not wipe what is already held. If a save has just stored
    // three documents and the next reading says docsExist false, the three stay.
    computation: (read, before) => (read?.docsExist ? read : before?.value),
  });
  /**
   * The order counts: uploadVehicleDocs takes the documents out by position as RC, front and back.
   * The slot labelled as the side picture is the one saved as vehicleBackDoc. slotOf reads docs
   * and sending only inside computed signals, so sending may be declared after this field.
   */
  protected readonly slots = [
    {
      label: 'Vehicle RC',
      hint: 'Please upload a clear image of the vehicle registration certificate',
      type: 'RCBOOK',
      ...this.slotOf('vehicleRcDoc'),
    },
    {
      label: 'Vehicle Front Picture',
      hint: 'Please upload a clear image of the vehicle front picture',
      type: 'VEHICLEIMAGE',
      ...this.slotOf('vehicleFrontDoc'),
    },
    {
      label: 'Vehicle Side Picture',
      hint: 'Please upload a clear image of the vehicle side picture',
      type: 'VEHICLEIMAGE',
      ...this.slotOf('vehicleBackDoc'),
    },
  ] as const;
  /** The documents that are about to become the vehicle's own. */
  private readonly sending = signal<readonly unknown[]>([]);
  /**
   * True while at least one slot holds a choice that is neither saved nor on its way. Both the
   * save button's state and the question on leaving rest on it.
   */
  private readonly unsaved = computed(() => this.slots.some(({ isNew }) => isNew()));
  protected readonly maySave = computed(() => {
    // A problem in one slot holds back the whole save, since the three ids go out in one request.
    if (this.slots.some(({ problem }) => problem()) || !this.unsaved()) return false;
    // With saved documents to fall back on, one new choice is enough. Without them each slot needs
    // a document of its own: two chosen out of three still give false.
    return !!this.docs() || this.slots.every(({ document }) => document()?.docId);
  });

  protected readonly history = pagedList({
    ask: (page) => this.fastagService.getFasTagTransactionsService(this.id(), page),
    // A reply without data counts as an empty page.
    rows: ({ data }) => data?.vehicleTransactionsList ?? [],
    row: rechargeLine,
    last: lastOfPages(10),
    atEnd: () => this.commonService.simpleToast('No records to load'),
  });
  protected readonly details = chosenRow<RechargeLine>(this.history.rows, ({ record }) => record.transactionId);
  /**
   * The rows of the details tray, empty while no line is chosen. The network's status is listed
   * only after the bank reported SUCCESS; before that the payment status stands alone.
   */
  protected readonly pairs = computed((): Pair[] => {
    const line = this.details();
    if (!line) return [];
    const { record, amount, state } = line;
    return [
      { label: 'Transaction ID', value: record.transactionId, copy: true },
      { label: 'Transaction amount', value: amount, hue: HUES[state] },
      { label: 'Date', value: record.transactionDate },
      { label: 'Time', value: record.transactionTime },
      { label: 'Pg transaction status', value: record.pgTransactionStatus },
      ...(record.pgTransactionStatus === 'SUCCESS'
        ? [{ label: 'Bbps transaction Status', value: record.bbpsTransactionStatus }]
        : []),
      { label: 'Card Details', value: cardSpace(record.cardNumber) },
      { label: 'Card Name', value: record.cardHolderName },
    ];
  });

  constructor() {
    addIcons({ trashOutline });
    addVehicleIcons();
    // Runs on each entry and not just at creation, because a page kept on the navigation stack is
    // not built again when the user returns.
    onEnter(() => this.load());
    // The device's back button goes to the previous page and falls back to the list when there is
    // none to pop, as after opening the page directly. The header's back goes straight to the
    // list.
    onHardwareBack(() => this.leave(async () => (await this.nav.pop()) || this.nav.navigateBack(this.list)));
  }

  protected readonly back = (): Promise<void> => this.leave(() => this.nav.navigateBack(this.list));

  private async leave(go: () => Promise<unknown>): Promise<void> {
    // The user is asked only when a choice would be lost; go runs after a yes, or at once when
    // nothing is unsaved.
    if (!this.unsaved() || (await mayLeave(this.commonService))) await go();
  }

  /** Also when the user comes back, from a recharge for instance. */
  private load(): void {
    void this.vehicleDetails.load();
    void this.prepaidCard.load();
    void this.history.refresh();
    // The documents are not read again on a return, unlike the rest. If the first reading gave no
    // value, the next entry tries once more.
    if (!this.vehicleDocs.value()) void this.vehicleDocs.load();
  }

  /** What the user has chosen stands in place of the saved document, whatever is read before it is saved. */
  private slotOf(name: Exclude<keyof FastagVehicleDocuments, 'docsExist'>) {
    // Builds the signals of one slot. With 3 saved and 5 chosen, document gives 5 and isNew is
    // true. It turns false while 5 is in sending, and stays false once 5 is the saved id.
    const chosen = signal<FastagDocument | undefined>(undefined);
    // Turns a null from the backend into undefined, so an absent document has one form throughout
    // the slot.
    const saved = computed(() => this.docs()?.[name] ?? undefined);
    return {
      chosen,
      document: computed(() => chosen() ?? saved()),
      /** It is not known to belong to the vehicle. */
      isNew: computed(() => !!chosen() && ![saved()?.docId, ...this.sending()].includes(chosen()?.docId)),
      problem: signal(''),
    };
  }

  protected goToRecharge(): void {
    void this.nav.navigateForward(['/fastag-recharge', this.id()]);
  }

  protected async confirmDelete(): Promise<void> {
    const header = 'Are you sure you want to delete vehicle?';
    if (await this.commonService.ask({ header, message: this.vrn(), yes: 'Yes', no: 'No', danger: true }))
      await this.deleteVehicle();
  }

  private async deleteVehicle(): Promise<void> {
    const asked = this.fastagService.deleteVehicleService(this.id());
    const change = await this.commonService.change(asked, { toast: true, about: this.vrn() });
    // A refused deletion leaves the user on the page with the vehicle still shown. Otherwise the
    // list becomes the new root, so back cannot return to a vehicle that may be gone.
    if (change.state !== 'refused' && change.awaited) await this.nav.navigateRoot(this.list); // the list tells what became of it
  }

  protected readonly save = (): Promise<void> => this.uploadVehicleDocs();

  private async uploadVehicleDocs(): Promise<void> {
    // Taken before the request starts. A choice made while it runs is not part of this save and
    // must not be stored as if it were.
    const [vehicleRcDoc, vehicleFrontDoc, vehicleBackDoc] = this.slots.map(({ document }) => document());
    const ids = [vehicleRcDoc, vehicleFrontDoc, vehicleBackDoc].map((document) => document?.docId);
    const [rcDocId, vehicleFrontDocId, vehicleBackDocId] = ids;
    const asked = { vehicleId: this.id(), rcDocId, vehicleFrontDocId, vehicleBackDocId };
    // From here the sent choices no longer count as unsaved, so leaving asks nothing and maySave
    // is false. A different document chosen meanwhile has an id outside this list and still counts
    // as new.
    this.sending.set(ids);
    const change = await this.commonService.change(this.fastagService.uploadVehicleDocsService(asked), {
      toast: true,
      about: this.vrn(),
    });
    // Cleared before the outcome is looked at: after a refusal the choices count as new again and
    // can be saved once more.
    this.sending.set([]);
    if (change.state === 'refused') return;
    // Has to come before dropSaved, which compares each choice with docs. Stored first, the sent
    // documents match and their choices can go without the slot falling back to the old picture.
    if (change.state === 'done') this.docs.set({ docsExist: true, vehicleRcDoc, vehicleFrontDoc, vehicleBackDoc });
    this.dropSaved();
    // Where the outcome is neither refused nor done, docs was left alone and the choices are still
    // new. This reading shows whether they arrived, and the second dropSaved releases those that
    // did.
    await this.vehicleDocs.load();
    this.dropSaved();
  }

  /** What has become the vehicle's own is no choice any more: a newer one may come from elsewhere. */
  private dropSaved(): void {
    // A choice made during the save is still new here and survives. Slots without a choice are not
    // new either, and setting them to undefined again changes nothing.
    for (const { chosen, isNew } of this.slots) if (!isNew()) chosen.set(undefined);
  }

  protected segmentChanged(tab: number): void {
    // Also stops a swipe past either end: from tab 0 it may ask for -1 and from tab 1 for 2, and
    // TABS has neither.
    if (tab === this.segment() || !TABS[tab]) return;
    this.segment.set(tab);
    // The details in the tray belong to a line of the tab being left.
    this.tray.set('');
  }

  /**
   * Called with the start of a touch and with a later event of it. The start is remembered, and
   * the later event is judged by how far the finger has come from there.
   */
  protected swipe({ type, changedTouches: [touch] }: TouchEvent): void {
    if (type === 'touchstart') this.swipeFrom = touch;
    else if (this.swipeFrom) {
      const across = touch.clientX - this.swipeFrom.clientX;
      const down = Math.abs(touch.clientY - this.swipeFrom.clientY);
      // Scrolling must not change the tab, so sideways movement has to outweigh movement up or
      // down. 100 to the left with 15 down passes, as 100 > 90, and moves from tab 0 to 0 - (-1) =
      // 1. With 25 down the bar is 110 and nothing happens.
      if (Math.abs(across) > 60 + 2 * down) this.segmentChanged(this.segment() - Math.sign(across));
    }
  }

  protected getDetails(line: RechargeLine): void {
    // The line is set before the tray opens, so that pairs already has its rows.
    this.details.set(line);
    this.tray.set('details');
  }
}
