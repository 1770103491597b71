/*
 * Shows how many trips there are and one list per trip status, with a filter, a refresh and the
 * actions on a trip. The address decides which list is shown: `show` only navigates, and `enter`
 * picks the tab when the navigation has ended. `stale` holds the tabs whose rows can no longer be
 * relied on; a change to a trip marks them all, and `read` reloads the current one only if it is
 * marked. The others wait until they are opened, so going back to an unmarked list keeps its rows.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { addIcons } from 'ionicons';
import {
  addOutline,
  closeCircleOutline,
  copyOutline,
  createOutline,
  downloadOutline,
  ellipsisVertical,
  navigateOutline,
  optionsOutline,
  personOutline,
} from 'ionicons/icons';
import { filter } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { Visits } from '../../services/core/page/page-life';
import { marked, onboardingService } from '../../services/onboarding.service';
import { SETTINGS } from '../../services/settings';
import type { TripVehicle } from '../../services/records/trip.records';
import { TripService } from '../../services/trip.service';
import { ChipsComponent } from '../../ui/lists/chips.component';
import { filteredList } from '../../ui/lists/filtered-list';
import { partOfPlate } from '../../ui/forms/keep.directive';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { lastOfPages } from '../../ui/lists/paged-list';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { SuggestFieldComponent } from './suggest-field.component';
import { TripReportComponent } from './trip-report.component';
import { TripChanges } from './trip-changes';
import { listedTrip, type ListedTrip, listPath, TRIP_LISTS } from './trip-rows';
import { vehiclesLike } from './vehicle-search';
import { SegmentsComponent } from '../../ui/page/segments.component';

/** How many trips there are, and those of one status. */
@Component({
  selector: 'app-trip-cost',
  imports: [
    ChipsComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    IonItem,
    IonItemOption,
    IonItemOptions,
    IonItemSliding,
    SegmentsComponent,
    ListFrameComponent,
    PageHeaderComponent,
    RefresherComponent,
    SuggestFieldComponent,
    TrayComponent,
    TripReportComponent,
  ],
  templateUrl: './trip-cost.page.html',
  styleUrl: './trip-cost.page.scss',
})
@Guarded('trip-cost.page')
export class TripCostPage {
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly trips = inject(TripService);
  private readonly changes = inject(TripChanges);
  private readonly content = viewChild(IonContent);

  /**
   * Each tab has its own filter and rows, so filtering one list leaves the others as they are.
   */
  protected readonly tabs = TRIP_LISTS.map((tab) => {
    const found = filteredList(
      { vrn: '' },
      {
        // An empty number is left out of the request instead of being sent as a filter.
        ask: (page, { vrn }) => this.trips.getTripsService({ tripStatus: tab.tripStatus, vrn: vrn || undefined }, page),
        rows: ({ data }) => data?.tripDetail ?? [],
        row: listedTrip,
        last: lastOfPages(15),
        pastEnd: () => this.commonService.simpleToast(SETTINGS.NO_RECORD),
      },
    );
    // The chips follow the applied filter, not the text that is being typed in the tray.
    return { ...tab, ...found, chips: computed(() => found.filter.chips([found.filter.applied().vrn, 'vrn'])) };
  });
  protected readonly names = TRIP_LISTS.map(({ path, label }) => ({ name: path, label }));
  protected readonly current = signal(this.tabs[0]);
  /** Lists that show what is no longer so, or nothing yet. */
  private readonly stale = new Set(this.tabs);
  /** The list is not the one that was scrolled, or has a new trip at its top. */
  private fromTop = false;

  private readonly counts = fetched(() => this.commonService.request(this.trips.getTripCountService()).then(withData));
  protected readonly counters = computed(() => {
    const data = this.counts.value()?.data;
    // A dash stands for counts that are not there yet. Once there is data, a missing count is 0:
    // with null active and 7 pending trips, the texts are 0 and 7.
    const text = (count?: number | null): number | string => (data ? (count ?? 0) : '–');
    return [
      { label: 'Active Trips', count: text(data?.activeTripCount) },
      { label: 'Pending Trips', count: text(data?.pendingTripCount) },
      { label: 'Completed Trips', count: text(data?.completedTripCount) },
    ];
  });

  protected readonly tray = signal<'' | 'filter' | 'report'>('');
  protected readonly vrnNumber = signal('');
  protected readonly vrnSelected = signal(false);
  protected readonly alphaNumOnly = partOfPlate;
  protected readonly getVehicle = (vrn: string) => vehiclesLike(this.trips, { vrn });

  constructor() {
    addIcons({
      addOutline,
      closeCircleOutline,
      copyOutline,
      createOutline,
      downloadOutline,
      ellipsisVertical,
      navigateOutline,
      optionsOutline,
      personOutline,
    });
    // `TripChanges.save` sends this mark unless the change was refused. It only marks the lists;
    // the reading follows when a list is entered, or from `endTrip` and `cancelTrip`.
    this.onboardingService.dataToSend
      .pipe(marked({ clearFil: 'clearFil' }), takeUntilDestroyed())
      .subscribe(() => this.outdate());
    inject(Visits)
      .stale.pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.outdate();
        // Away from the lists nothing is read, since `enter` will do it on return.
        if (this.tabAt(this.router.url)) this.read();
      });
    // Going from one list to another does not have to build the page anew, so the address is
    // followed for as long as the page lives.
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe((end) => this.enter(end));
  }

  /** Only now: a hidden page cannot be scrolled. */
  protected ionViewWillEnter(): void {
    // `enter` has set `fromTop` when the navigation ended, but its own scrolling counts only if
    // the page was already in view.
    this.begin();
  }

  /** All trips of the shown list, newly read. */
  protected readonly doRefresh = async (): Promise<void> => {
    // Waits for both, so that whoever called it learns when the list and the counts are done.
    await Promise.all([this.current().refresh(), this.counts.load()]);
  };

  protected show(path: string): void {
    void this.router.navigateByUrl(`/trip-management/${path}`);
  }

  protected newTrip(): void {
    // The status goes along so that the next page can lead back to this list, as the new trip step
    // does in `back`.
    this.commonService.routeToPage('/trip-management/new-trip', { tripStatus: this.current().tripStatus });
  }

  protected open(screen: 'view-details' | 'edit-trip' | 'clone-trip', { id }: ListedTrip): void {
    this.commonService.routeToPage(`/trip-management/${screen}`, { id, tripStatus: this.current().tripStatus });
  }

  protected openFilter(): void {
    // Starts from the applied filter, so a text that was typed and never submitted is gone.
    this.vrnNumber.set(this.current().filter.applied().vrn);
    this.vrnSelected.set(!!this.vrnNumber());
    this.tray.set('filter');
  }

  protected selectVRN(vehicle?: TripVehicle): void {
    // Typing reports no vehicle, so a number counts as selected only until it is changed.
    this.vrnSelected.set(!!vehicle);
  }

  protected submit(): void {
    this.current().filter.apply({ vrn: this.vrnNumber() });
    this.tray.set('');
  }

  protected async endTrip({ id, known }: ListedTrip): Promise<void> {
    // True means that the outcome is unknown and the user is still here. No list opens by itself
    // then, so the marked one is read on the spot.
    if (await this.changes.endTrip(id, known)) this.read();
  }

  protected async cancelTrip({ id, known }: ListedTrip): Promise<void> {
    if (await this.changes.cancelTrip(id, known)) this.read();
  }

  private outdate(): void {
    // All of them, because a change can move a trip from one list to another, as ending one does.
    for (const tab of this.tabs) this.stale.add(tab);
  }

  private tabAt(url: string) {
    // Compares only the beginning, so a query after the path does no harm. The first match wins:
    // no path may be the beginning of a later one. Other pages give undefined.
    return this.tabs.find(({ path }) => url.startsWith(`/trip-management/${path}`));
  }

  private enter({ url, urlAfterRedirects }: NavigationEnd): void {
    const tab = this.tabAt(urlAfterRedirects);
    // Has to come before `current` is set, or the tab would never differ. Opening the bare list
    // path also counts, even if it leads to the same tab, because a new trip lands there.
    // Returning from a trip's details to the same list gives false and keeps the scroll position.
    this.fromTop = !!tab && (tab !== this.current() || url === listPath());
    if (!tab) return;
    this.begin();
    // A tray left open belongs to the list before, and its filter would be applied to the new one.
    this.tray.set('');
    this.current.set(tab);
    this.read();
  }

  private begin(): void {
    // The content is undefined until the view has been built.
    if (this.fromTop) void this.content()?.scrollToTop();
  }

  private read(): void {
    void this.counts.load();
    const tab = this.current();
    // `delete` gives true only if the tab was marked, so checking and unmarking are one step and a
    // second call does not reload. The counts above are loaded each time, whatever the mark says.
    if (this.stale.delete(tab)) void tab.list.reload();
  }
}
