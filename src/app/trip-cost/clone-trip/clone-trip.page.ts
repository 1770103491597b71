/*
 * Makes a new trip from an old one, whose id is handed over by the page before. The old trip is
 * loaded into source, which supplies the fixed lines for route and vehicle and a proposal for the
 * cost; names, times and cost can be entered here. Creating sends them together with the old id
 * through TripChanges. Both ways back go through leave(), which asks first when something entered
 * would be lost.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { withData } from '../../../services/core/request/answer';
import { dateTimeText } from '../../../services/core/text/dates';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { routeData } from '../../../services/core/page/hand-off';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { TripService } from '../../../services/trip.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { pickerNow } from '../../../ui/forms/date-window';
import { DateWindowComponent } from '../../../ui/forms/date-window.component';
import { mayLeave } from '../../../ui/forms/may-leave';
import { FailedComponent } from '../../../ui/page/failed.component';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { ReadableDirective } from '../../../ui/page/readable.directive';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { isCost } from '../cost';
import { TripCostFieldComponent } from '../trip-cost-field.component';
import { TripChanges } from '../trip-changes';
import type { TripOrigin } from '../trip-draft';
import { LAST_MOMENT } from '../trip-fields';
import { tripForm } from '../trip-form';
import { TripNameFieldsComponent } from '../trip-name-fields.component';
import type { TripHandoff } from '../trip-rows';

/** A new trip over the route of an old one, with the same vehicle. */
@Component({
  selector: 'app-clone-trip',
  imports: [
    ActionDirective,
    DateWindowComponent,
    FailedComponent,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    ReadableDirective,
    SkeletonRowsComponent,
    TripCostFieldComponent,
    TripNameFieldsComponent,
  ],
  styles: `
    .fields {
      display: grid;
      gap: 12px;
    }
  `,
  templateUrl: './clone-trip.page.html',
})
@Guarded('clone-trip.page')
export class CloneTripPage {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly changes = inject(TripChanges);
  private readonly trips = inject(TripService);
  /**
   * May be undefined when nothing was handed over. The constructor then goes to the list and never
   * loads, which is what the later `this.id!` relies on.
   */
  private readonly id = routeData<TripHandoff>().id;
  /**
   * This page never sets sent itself. It passes the object to create() and reads sent from it
   * afterwards, so it has to stay the same object.
   */
  private readonly origin: TripOrigin = {};

  protected readonly source = fetched(
    () => this.commonService.request(this.trips.getTripByIdService(this.id!)).then(withData),
    { still: true },
  );
  /**
   * May be read only once source has a value, since the `!` would otherwise fail on undefined. The
   * first stop is labelled "Stop at" and later ones are numbered from two: three stops give "Stop
   * at", "Stop at (2)" and "Stop at (3)".
   */
  protected readonly taken = computed((): Pair[] => {
    const { sourceAddress, tripStopPoints, destinationAddress, vehicle, lowBalance } = this.source.value()!.data;
    return [
      { label: 'From', value: sourceAddress?.place },
      ...(tripStopPoints ?? []).map(({ place }, at) => ({
        label: at ? `Stop at (${at + 1})` : 'Stop at',
        value: place,
      })),
      { label: 'To', value: destinationAddress?.place },
      { label: 'VRN', value: vehicle?.vehicleNumber },
      { label: 'Low balance', value: lowBalance ? 'On' : 'Off' },
    ];
  });
  /**
   * Takes the first expense only; undefined while the old trip is loading or when it has none.
   */
  protected readonly usual = computed(() => this.source.value()?.data.expense?.[0]?.amount);
  /**
   * Starts with the old cost and can be overwritten. If the old trip shows 500 and the user enters
   * 650, 650 stays until usual itself changes, which would reset it.
   */
  protected readonly expenseAmount = linkedSignal<number | string | undefined>(() => this.usual());

  private readonly texts = signal({ tripName: '', tripDescription: '', lrCode: '' });
  protected readonly fields = tripForm(this.texts);
  protected readonly window = signal({ from: '', to: '' });
  protected readonly date = pickerNow();
  protected readonly last = LAST_MOMENT;
  /**
   * Checks that both times are present, not their order; that is left to createTrip, which can
   * explain the refusal. A cost of 0 passes, an empty one does not.
   */
  protected readonly complete = computed(() => {
    const { from, to } = this.window();
    return !!from && !!to && this.fields().valid() && isCost(this.expenseAmount());
  });

  protected readonly createTrip = async (): Promise<void> => {
    const { from, to } = this.window();
    // The times are compared as texts, which is right for the year-first form: "2024-05-01T10:00"
    // sorts before "2024-05-01T18:00". Equal times are refused as well.
    if (from >= to) return this.commonService.errorToast('Trip end date should be greater than start date.');
    const { tripName, tripDescription, lrCode } = this.texts();
    // A description nobody touched stays undefined, while one that was emptied goes out as an
    // empty text. A blank lrCode becomes null.
    const trip = {
      tripName: tripName.trim(),
      tripDesc: this.fields.tripDescription().dirty() ? tripDescription.trim() : undefined,
      lrCode: lrCode.trim() || null,
      expenseAmount: this.expenseAmount()!,
      plannedTripStartTime: dateTimeText(from),
      plannedTripEndTime: dateTimeText(to),
    };
    const { plannedTripStartTime } = trip;
    const vrn = this.source.value()?.data.vehicle?.vehicleNumber;
    // The request is passed as a function, so it is not built until create() calls it.
    await this.changes.create({ tripName: trip.tripName, plannedTripStartTime, vrn }, this.origin, () =>
      this.trips.createCloneTripService(trip, this.id!),
    );
  };

  private readonly toList = () => this.nav.navigateBack('/trip-management');
  protected readonly back = (): Promise<void> => this.leave(this.toList);

  constructor() {
    // The hardware button steps back one page and falls back to the list if there was nothing to
    // step back to. The header's arrow goes straight to the list.
    onHardwareBack(() => this.leave(async () => (await this.nav.pop()) || this.toList()));
    if (this.id) void this.source.load();
    else void this.toList();
  }

  /**
   * The question is put only when something is unsaved; a refusal leaves the page and its entries
   * as they are.
   */
  private async leave(go: () => Promise<unknown>): Promise<void> {
    if (!this.unsaved() || (await mayLeave(this.commonService))) await go();
  }

  private unsaved(): boolean {
    const { from, to } = this.window();
    // Once the trip is sent, nothing counts as unsaved, whatever the fields hold. While the old
    // trip is loading both amounts are undefined, so the cost does not count as changed.
    return !this.origin.sent && (this.fields().dirty() || !!(from || to) || this.expenseAmount() !== this.usual());
  }
}
