/*
 * Shows one trip and lets the user change its allocated cost, end it, fetch its report or open it
 * for cloning or editing. The trip's id and the status of the list it was opened from come with
 * the navigation; the constructor loads the trip by that id. The computed values read the `trip`
 * signal with a non-null assertion, so they may be read only once a trip has arrived. Changing the
 * cost and ending the trip both go through `TripChanges` and then load the trip again, so that the
 * screen follows what the backend holds.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import {
  checkmarkCircleOutline,
  closeCircleOutline,
  contractOutline,
  copyOutline,
  createOutline,
  documentTextOutline,
  expandOutline,
  speedometerOutline,
  timerOutline,
} from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { withData } from '../../../services/core/request/answer';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { routeData } from '../../../services/core/page/hand-off';
import { onHardwareBack } from '../../../services/core/page/page-life';
import type { PassedPlaza } from '../../../services/records/trip.records';
import { TripService } from '../../../services/trip.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { AmountDirective } from '../../../ui/forms/amount.directive';
import { FailedComponent } from '../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { ProblemDirective } from '../../../ui/forms/problem.directive';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { isCost } from '../cost';
import { TripChanges } from '../trip-changes';
import { draftOf, saveInput } from '../trip-draft';
import { TripJourneyComponent } from '../trip-journey.component';
import { TripMapComponent } from '../trip-map.component';
import { drivenRoute, placesOf, ROUTE_TABS } from '../trip-route';
import { listPath, tellApart, type TripHandoff } from '../trip-rows';
import { plainMoney } from '../../../services/core/text/amounts';
import { tripMoment, vehiclePairs } from '../trip-texts';
import { TripTollsComponent } from '../trip-tolls.component';
import { SegmentsComponent } from '../../../ui/page/segments.component';

/**
 * The icon names are the kebab-case forms of those given to `addIcons` in the constructor; an icon
 * that is missing there would not be drawn. `CANCELLED` also serves for a status that is not
 * listed here.
 */
const STATUS = {
  PENDING: { icon: 'timer-outline', hue: 'var(--orange)' },
  ACTIVE: { icon: 'speedometer-outline', hue: 'var(--accent)' },
  COMPLETED: { icon: 'checkmark-circle-outline', hue: 'var(--green)' },
  CANCELLED: { icon: '', hue: 'var(--ink)' },
};

/** One trip: as it was planned and, once it is over, as it was driven. */
@Component({
  selector: 'app-view-details',
  imports: [
    ActionDirective,
    AmountDirective,
    FailedComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    IonInput,
    SegmentsComponent,
    PageHeaderComponent,
    PairsComponent,
    ProblemDirective,
    SkeletonRowsComponent,
    TrayComponent,
    TripJourneyComponent,
    TripMapComponent,
    TripTollsComponent,
  ],
  templateUrl: './view-details.component.html',
  styleUrls: ['../trip-panel.scss', './view-details.component.scss'],
})
@Guarded('view-details.component')
export class ViewDetailsComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly changes = inject(TripChanges);
  private readonly trips = inject(TripService);
  private readonly handOff = routeData<TripHandoff>();

  /**
   * The id may be asserted because the constructor calls `load` only where there is one, and
   * leaves the page otherwise.
   */
  protected readonly details = fetched(() =>
    this.commonService.request(this.trips.getTripByIdService(this.handOff.id!)).then(withData),
  );
  /**
   * Writable, so that `editTrip` can put in a new amount without a reply; the next value that
   * `details` brings replaces whatever was set here.
   */
  protected readonly trip = linkedSignal(() => this.details.value()?.data);
  protected readonly places = computed(() => placesOf(this.trip()!));
  /**
   * A trip without expense data gets an empty driven line and just its planned plazas, so this
   * serves for trips in any status.
   */
  protected readonly route = computed(() => drivenRoute(this.trip()!));
  protected readonly status = computed(() => STATUS[this.trip()!.tripStatus] ?? STATUS.CANCELLED);
  /**
   * Undefined, not an empty list, while the trip is not completed: `TripTollsComponent` takes any
   * list it gets, even an empty one, in place of the planned plazas.
   */
  protected readonly passed = computed(() => {
    const { tripStatus, tripActualExpenseData } = this.trip()!;
    return tripStatus === 'COMPLETED' ? (tripActualExpenseData?.tripActualExpenseData ?? []) : undefined;
  });
  /**
   * The actual cost has a row only for a completed trip, and its value is blank where it equals
   * the allocated one. With 5000 allocated, an actual 5200 is shown, while an actual 5000 leaves
   * the row without an amount.
   */
  protected readonly costs = computed((): Pair[] => {
    const { tripStatus, allocatedAmount, actualExpenseAmount } = this.trip()!;
    const actual = actualExpenseAmount === allocatedAmount ? '' : plainMoney(actualExpenseAmount);
    return [
      { label: 'Allocated Trip Cost', value: plainMoney(allocatedAmount), hue: 'var(--green)' },
      ...(tripStatus === 'COMPLETED'
        ? [{ label: 'Actual Trip Cost', value: actual, hue: 'var(--green)', none: '' }]
        : []),
    ];
  });
  protected readonly vehicle = computed(() => vehiclePairs(this.trip()!.vehicle, this.trip()!.lrCode));

  protected readonly tabs = ROUTE_TABS;
  protected readonly tab = signal<'details' | 'tolls'>('details');
  protected readonly fullScreen = signal(false);
  protected readonly tray = signal<'' | 'reason' | 'toll'>('');
  protected readonly reason = signal<Pair[]>([]);
  /** The cost being typed; nothing while it is not being changed. */
  protected readonly entry = signal<number | string | undefined>(undefined);
  protected readonly problem = computed(() => (isCost(this.entry()) ? undefined : 'Please enter valid amount.'));
  protected readonly moment = tripMoment;

  /**
   * Goes by the status that was handed over, not by the trip's present one: a trip opened from the
   * active list and ended here still leads back to the active list. Without a known status it
   * leads to the trip home.
   */
  protected readonly back = (): unknown => this.nav.navigateBack(listPath(this.handOff.tripStatus));

  constructor() {
    addIcons({
      checkmarkCircleOutline,
      closeCircleOutline,
      contractOutline,
      copyOutline,
      createOutline,
      documentTextOutline,
      expandOutline,
      speedometerOutline,
      timerOutline,
    });
    // In full screen the first press only leaves full screen; the next one leaves the page.
    onHardwareBack(() => (this.fullScreen() ? this.fullScreen.set(false) : this.back()));
    if (this.handOff.id) void this.details.load();
    else this.back();
  }

  /**
   * The tray is closed as well, or the reason for one plaza's fare would stay open over the other
   * tab.
   */
  protected tabSwitch(tab: 'details' | 'tolls'): void {
    this.tab.set(tab);
    this.tray.set('');
  }

  /**
   * A difference of -20 is red and one of 20 green. Zero is green too, and so is a missing
   * difference, since neither 0 nor NaN is below 0.
   */
  protected openTray({ reason, tollPlazaName, estimatedFare, actualFare, fareDifference }: PassedPlaza): void {
    this.reason.set([
      { label: 'Reason', value: reason },
      { label: 'Toll Plaza Name', value: tollPlazaName },
      { label: 'Estimated Fare', value: plainMoney(estimatedFare) },
      { label: 'Actual Fare', value: plainMoney(actualFare) },
      {
        label: 'Difference',
        value: plainMoney(fareDifference),
        hue: Number(fareDifference) < 0 ? 'var(--red)' : 'var(--green)',
      },
    ]);
    this.tray.set('reason');
  }

  protected readonly editTrip = async (): Promise<void> => {
    // Trip and amount are taken once, before the first wait: the user may go on typing while the
    // request runs, and the later comparisons need the amount that was sent.
    const trip = this.trip()!;
    const amount = this.entry();
    if (amount === undefined || !isCost(amount)) return;
    // An unchanged amount closes the entry without a request; a typed "5000" equals an allocated
    // 5000 after conversion.
    if (Number(amount) === trip.allocatedAmount) return this.entry.set(undefined);
    // The backend takes a trip only as a whole.
    const changed = { ...saveInput(draftOf(trip)), amount, totalFareAmount: amount };
    const { state, awaited } = await this.changes.save(this.trips.editTripService(changed));
    // The entry stays open with what was typed, so that the user can try again.
    if (state === 'refused' || !awaited) return;
    // A state that is neither "refused" nor "done" changes nothing here: then the trip read below
    // tells whether the amount arrived.
    if (state === 'done') {
      this.entry.set(undefined);
      this.trip.set({ ...trip, allocatedAmount: Number(amount) }); // should it not be possible to read it again
    }
    await this.details.load();
    // If "5200" was sent and the trip now says 5200, the entry closes; if it still says 5000, the
    // entry stays. Both sides are converted, as the typed amount may be a string.
    const arrived = Number(this.trip()!.allocatedAmount) === Number(amount);
    if (arrived && this.entry() === amount) this.entry.set(undefined); // the next one may be being typed by now
  };

  protected async endTrip(): Promise<void> {
    const trip = this.trip()!;
    // The trip is read again only after `endTrip` reports success, which brings in the new status
    // and with it the actual cost and the passed plazas.
    if (await this.changes.endTrip(trip.id, tellApart(trip))) await this.details.load();
  }

  protected readonly getReport = async (): Promise<void> => {
    const reply = await this.commonService.attempt(this.trips.downloadReport(this.trip()!.id));
    if (!reply) return;
    // The report's address comes in the reply's message. Text that does not begin with http: or
    // https:, or no message at all, counts as no report and is not opened.
    const address = reply.message ?? '';
    if (/^https?:/i.test(address)) await this.commonService.openAddress(address);
    else await this.commonService.errorToast('This trip has no report yet.');
  };

  protected open(screen: 'clone-trip' | 'edit-trip'): void {
    // The status goes along with the id so that the next screen can also find its way back to the
    // right list.
    const { id, tripStatus } = this.trip()!;
    this.commonService.routeToPage(`/trip-management/${screen}`, { id, tripStatus });
  }
}
