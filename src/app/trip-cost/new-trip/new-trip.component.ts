/*
 * Lets the user choose the ends, stops and times of a trip, be it new or stored. The choices go
 * into the draft held by TripDrafts, which the other steps share, while the signals here keep only
 * what stands in the search fields. When a trip is edited, its stored form is loaded and fills the
 * draft once, unless this step found its own draft still in use. `next` checks the draft before
 * the following step opens, and `back` asks first if something would be lost.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { addOutline, arrowDown, arrowUp, closeOutline, locationOutline } from 'ionicons/icons';
import { map } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { withData } from '../../../services/core/request/answer';
import { toDate } from '../../../services/core/text/dates';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { routeData } from '../../../services/core/page/hand-off';
import { onHardwareBack } from '../../../services/core/page/page-life';
import type { TripAddress, TripRecord } from '../../../services/records/trip.records';
import { TripService } from '../../../services/trip.service';
import { type DateWindow, pickerNow } from '../../../ui/forms/date-window';
import { DateWindowComponent } from '../../../ui/forms/date-window.component';
import { mayLeave } from '../../../ui/forms/may-leave';
import { FailedComponent } from '../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { SuggestFieldComponent } from '../suggest-field.component';
import { draftOf, rerouted, TripDrafts, withStops } from '../trip-draft';
import { LAST_MOMENT } from '../trip-fields';
import { listPath, type TripHandoff } from '../trip-rows';
import { MapboxServiceService, placeOf } from './mapbox-service.service';

/** Where a trip goes, and when. */
@Component({
  selector: 'app-new-trip',
  imports: [
    DateWindowComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    PageHeaderComponent,
    SkeletonRowsComponent,
    SuggestFieldComponent,
    WizardStepComponent,
  ],
  templateUrl: './new-trip.component.html',
  styleUrl: './new-trip.component.scss',
})
@Guarded('new-trip.component')
export class NewTripComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly drafts = inject(TripDrafts);
  private readonly places = inject(MapboxServiceService);
  private readonly trips = inject(TripService);
  private readonly handOff = routeData<TripHandoff>();

  protected readonly draft = this.drafts.draft;
  /** The browser's way back built this step anew, while a later one has the draft. */
  private readonly resumed = this.drafts.hold() && this.draft().id === this.handOff.id;
  protected readonly editing = !!this.handOff.id;
  protected readonly title = this.editing ? 'Edit Trip' : 'New Trip';
  /**
   * The id is asserted, so this may only be loaded when editing, as the constructor does.
   */
  protected readonly stored = fetched(() =>
    this.commonService.request(this.trips.getTripByIdService(this.handOff.id!)).then(withData),
  );
  private filled = false;
  /** The trip began meanwhile: its journey stands. */
  protected readonly disForEdit = computed(() => this.stored.value()?.data.tripStatus === 'ACTIVE');

  protected readonly fromRoute = signal('');
  protected readonly toRoute = signal('');
  protected readonly upcomingCity = signal('');
  protected readonly addNewTrip = signal(false);
  protected readonly window = computed(() => ({ from: this.draft().startTrip, to: this.draft().endTrip }));
  /**
   * Now, for a new trip; `fill` moves it back for a stored trip that starts earlier.
   */
  protected readonly earliest = signal(pickerNow());
  protected readonly last = LAST_MOMENT;
  /**
   * A text left in the stop field counts as unfinished, so it holds the step back until it is
   * picked or closed. Equal start and end times pass here and are turned down in `next`.
   */
  protected readonly complete = computed(() => {
    const { from, to, startTrip, endTrip } = this.draft();
    return from && to && startTrip && endTrip && startTrip <= endTrip && !this.upcomingCity();
  });

  protected readonly none = 'No place found';
  /**
   * The full place name serves as the text of the row, and the whole address is what a pick hands
   * over.
   */
  protected readonly search = (text: string) =>
    this.places
      .search_word(text)
      .pipe(map((features) => features.map(placeOf).map((value) => ({ value, text: value.place }))));

  /**
   * An arrow function, since it is handed to `onHardwareBack` as a bare value and must keep its
   * `this`.
   */
  protected readonly back = async (): Promise<void> => {
    if (this.drafts.unsaved() && !(await mayLeave(this.commonService))) return;
    await this.nav.navigateBack(listPath(this.handOff.tripStatus));
  };

  constructor() {
    addIcons({ addOutline, arrowDown, arrowUp, closeOutline, locationOutline });
    onHardwareBack(this.back);
    // Starting the draft here when it is resumed would throw away what was already chosen, so then
    // only the field texts are restored.
    if (this.resumed) this.showPlaces();
    else this.drafts.start();
    if (this.editing) void this.stored.load();
    // It may come at any time: what could not be read is read again by itself.
    effect(() => {
      // Only the stored trip may trigger this effect. `fill` reads and writes the draft as well,
      // hence `untracked`.
      const trip = this.stored.value()?.data;
      if (trip) untracked(() => this.fill(trip));
    });
  }

  /** Once: later readings only tell whether the trip has begun. */
  private fill(trip: TripRecord): void {
    if (this.filled) return;
    this.filled = true;
    const stored = draftOf(trip);
    // A planned start that has passed must stay selectable: with now on 5 January and a start on 4
    // January, the limit becomes the 4th. This stands before the check for a resumed draft,
    // because that one needs the limit too.
    this.earliest.update((now) => (stored.startTrip < now ? stored.startTrip : now));
    // A resumed draft holds the user's changes, which the stored trip must not overwrite.
    if (this.resumed) return;
    this.drafts.start(stored);
    this.showPlaces();
  }

  private showPlaces(): void {
    // The fields show text of their own, so they have to be set whenever the draft is replaced
    // from outside them.
    const { from, to } = this.draft();
    this.fromRoute.set(from?.place ?? '');
    this.toRoute.set(to?.place ?? '');
  }

  protected select(end: 'from' | 'to', place?: TripAddress): void {
    // No place means that the user is typing again: that end is then emptied, without rerouting.
    if (place) this.draft.update((draft) => rerouted(draft, { [end]: place }));
    else this.drafts.change({ [end]: place });
  }

  protected closeStopPoint(): void {
    this.addNewTrip.set(false);
    // Otherwise a forgotten text in the closed field would keep `complete` false.
    this.upcomingCity.set('');
  }

  protected onSelectStop(place?: TripAddress): void {
    // Typing reports no place, which must neither clear the field nor add a stop.
    if (!place) return;
    this.upcomingCity.set('');
    const stops = this.draft().stopPoints;
    // A place that is already a stop is not added again, though the field is emptied all the same.
    if (!stops.some((stop) => stop.place === place.place)) this.setStops([...stops, place]);
  }

  /** Swaps a stop with the next one. */
  protected stopPointDown(at: number): void {
    const stops = [...this.draft().stopPoints];
    // The arguments are read before anything is removed: A, B, C with `at` 0 becomes B, A, C. `at`
    // must not be the last index, or an undefined stop would be put in.
    stops.splice(at, 2, stops[at + 1], stops[at]);
    this.setStops(stops);
  }

  protected stopPointClose(at: number): void {
    // Goes by position, so the other stops keep their order.
    this.setStops(this.draft().stopPoints.filter((_, other) => other !== at));
  }

  protected checkDate({ from, to }: DateWindow): void {
    this.drafts.change({ startTrip: from, endTrip: to });
  }

  protected async next(): Promise<void> {
    const { from, to, startTrip, endTrip } = this.draft();
    // Places are compared by name. If both ends are missing, they count as the same and are
    // stopped here too.
    if (from?.place === to?.place) await this.commonService.errorToast('Source and Destination cannot be same.');
    else if (toDate(startTrip) >= toDate(endTrip))
      await this.commonService.errorToast('Trip end date should be greater than start date.');
    else await this.nav.navigateForward('/trip-management/new-trip-vrn');
  }

  private setStops(stops: TripAddress[]): void {
    // Adding, swapping and removing stops all end here with a new array, so the draft signal sees
    // a change.
    this.draft.update((draft) => withStops(draft, stops));
  }
}
