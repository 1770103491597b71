/*
 * Shows the route, tolls and cost of the drafted trip, between choosing the vehicle and saving.
 * The estimate is fetched for the draft's places and vehicle class and written into the shared
 * draft. The route and the cost are then computed from the draft and not from the reply, so the
 * saving step works with the same figures. The next step is held back while a first estimate is
 * still loading.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CommonService } from '../../../services/common.service';
import { withData } from '../../../services/core/request/answer';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { TripService } from '../../../services/trip.service';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { PairsComponent } from '../../../ui/page/pairs.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { costOf, draftPlaces, estimateOf } from '../trip-draft';
import { TripJourneyComponent } from '../trip-journey.component';
import { TripMapComponent } from '../trip-map.component';
import { plannedRoute, ROUTE_TABS } from '../trip-route';
import { plainMoney } from '../../../services/core/text/amounts';
import { tripMoment, vehiclePairs } from '../trip-texts';
import { TripTollsComponent } from '../trip-tolls.component';
import { wizardStep } from '../wizard-page';
import { SegmentsComponent } from '../../../ui/page/segments.component';

/** The way of a trip, its tolls and what they add up to. */
@Component({
  selector: 'app-new-trip-map',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    SegmentsComponent,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    SkeletonRowsComponent,
    TripJourneyComponent,
    TripMapComponent,
    TripTollsComponent,
    WizardStepComponent,
  ],
  templateUrl: './new-trip-map.component.html',
  styleUrls: ['../trip-panel.scss', './new-trip-map.component.scss'],
})
@Guarded('new-trip-map.component')
export class NewTripMapComponent {
  private readonly commonService = inject(CommonService);
  private readonly trips = inject(TripService);
  protected readonly step = wizardStep('new-trip-vrn');
  protected readonly draft = this.step.draft;

  protected readonly estimate = fetched(async () => {
    // Has to be taken before the request starts, so that waits() can tell afterwards whether the
    // answer is still wanted.
    const waits = this.commonService.patience();
    // Coordinates may be texts in the draft; the service gets number pairs with the latitude
    // first.
    const places = draftPlaces(this.draft()).map(({ lat, lng }) => [Number(lat), Number(lng)]);
    const asked = this.trips.getTripRoutesService(places, this.draft().vehicleClass);
    const answer = withData(await this.commonService.request(asked));
    // A failed or late answer leaves the draft untouched, but is still returned, so that fetched
    // can report how the request ended.
    if (answer.ok && waits()) this.step.change({ estimate: answer.reply.data }); // a late one may be of another route
    return answer;
  });
  protected readonly failed = this.estimate.failed;
  protected readonly failure = this.estimate.failure;
  protected readonly estimating = this.estimate.loading;
  protected readonly places = computed(() => draftPlaces(this.draft()));
  protected readonly shown = computed(() => estimateOf(this.draft()));
  protected readonly route = computed(() => plannedRoute(this.places(), this.shown()));
  /**
   * A known cost is shown even if it is 0, since only undefined counts as unknown. An unknown one
   * is blank while the estimate loads and a dash when none is on its way.
   */
  protected readonly cost = computed(() => {
    const cost = costOf(this.draft());
    if (cost !== undefined) return plainMoney(cost);
    return this.estimating() ? '' : '–';
  });
  /**
   * Without a description the class itself is shown, so class 4 reads "4"; with neither, the text
   * is empty.
   */
  protected readonly vehicle = computed(() => {
    const { vehicle, vehicleClass, lrCode } = this.draft();
    return vehiclePairs(
      { ...vehicle, vehicleClassDesc: vehicle?.vehicleClassDesc || String(vehicleClass ?? '') },
      lrCode,
    );
  });
  /** What is still on its way would be missing from the trip. */
  protected readonly blocked = computed(() => !this.shown() && this.estimating());

  protected readonly tabs = ROUTE_TABS;
  protected readonly tab = signal<'details' | 'tolls'>('details');
  protected readonly tray = signal<'' | 'toll'>('');
  protected readonly moment = tripMoment;

  constructor() {
    // An estimate already in the draft is used again, as on a return from the saving step. The
    // vehicle step clears it before coming here, which makes this page ask anew. A draft without a
    // start time is not estimated.
    if (this.draft().startTrip && !this.draft().estimate) void this.estimate.load();
  }
}
