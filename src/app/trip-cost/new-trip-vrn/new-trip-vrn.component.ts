/*
 * Lets the user search for a vehicle by its plate and puts the chosen one into the wizard's draft.
 * Typed text goes to getVehicle for suggestions, and a choice goes to selectVRN, which refuses
 * vehicles without a driver. The problem signal carries the reason for a refusal or a clash of
 * dates, and the step is not complete while it is set. Going on drops the old estimate, so that
 * the map step fetches one for this vehicle.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { map } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { dateTimeText } from '../../../services/core/text/dates';
import { Guarded } from '../../../services/core/faults';
import type { TripVehicle } from '../../../services/records/trip.records';
import { TripService } from '../../../services/trip.service';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { partOfPlate } from '../../../ui/forms/keep.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { SuggestFieldComponent } from '../suggest-field.component';
import { rerouted } from '../trip-draft';
import { tripForm } from '../trip-form';
import { vehiclesLike } from '../vehicle-search';
import { wizardStep } from '../wizard-page';

/** Which vehicle makes the trip. */
@Component({
  selector: 'app-new-trip-vrn',
  imports: [
    FieldProblemDirective,
    FormField,
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonToggle,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    SuggestFieldComponent,
    TrayComponent,
    WizardStepComponent,
  ],
  templateUrl: './new-trip-vrn.component.html',
  styles: `
    .panel {
      display: grid;
      gap: 12px;
    }
    p {
      margin: -12px 0 0;
      color: var(--ink-soft);
      font: var(--t-note);
    }
  `,
})
@Guarded('new-trip-vrn.component')
export class NewTripVrnComponent {
  private readonly commonService = inject(CommonService);
  private readonly trips = inject(TripService);
  protected readonly step = wizardStep('new-trip');
  protected readonly draft = this.step.draft;

  /**
   * Reads the draft once, so the field starts with the vehicle chosen earlier but does not follow
   * later changes of the draft.
   */
  protected readonly vrnNo = signal(this.draft().vehicle?.vehicleNumber ?? '');
  /** Why the vehicle cannot make this trip. */
  protected readonly problem = signal('');
  protected readonly tray = signal<'' | 'vehicle'>('');
  protected readonly alphaNumOnly = partOfPlate;
  protected readonly fields = tripForm(this.draft, () => this.draft().before);
  /**
   * Only lrCode is checked out of the whole form, because the trip's names are entered in the
   * saving step and may still be empty here.
   */
  protected readonly complete = computed(
    () => !!this.draft().vehicle && !this.problem() && this.fields.lrCode().valid(),
  );
  protected readonly details = computed((): Pair[] => {
    const { vehicleClassDesc, driverName, engineNumber } = this.draft().vehicle ?? {};
    return [
      { label: 'Vehicle class', value: vehicleClassDesc },
      { label: 'Driver', value: driverName },
      { label: 'Engine number', value: engineNumber },
    ];
  });

  protected readonly getVehicle = (vrn: string) => {
    // The backend reads the balance anew; nobody waits for it.
    void this.commonService.request(this.trips.getVehicleBalance({ vrn: vrn.trim() }));
    // Vehicles without a driver stay in the suggestions but are marked as refused. Only an
    // explicit false marks them; a missing driverAssigned does not.
    return vehiclesLike(this.trips, { vrn, ...this.window() }).pipe(
      map((rows) => rows.map((row) => ({ ...row, refused: row.value.driverAssigned === false }))),
    );
  };

  constructor() {
    addIcons({ personOutline });
    // Concerns a trip that was saved before and already has a vehicle.
    if (this.draft().id && this.draft().vehicle) void this.checkDate();
  }

  /**
   * Also called without a vehicle, which clears the choice and any problem. A refused vehicle is
   * taken out of the draft too, but its message stays.
   */
  protected selectVRN(vehicle?: TripVehicle): void {
    const refused = vehicle?.driverAssigned === false;
    this.problem.set(refused ? 'Driver not assigned to vehicle. Select another vehicle.' : '');
    // Closed first, so that a cleared or refused choice leaves no details of the former vehicle
    // open. Only an accepted one opens the tray again at the end.
    this.tray.set('');
    if (!vehicle || refused) return this.step.change({ vehicle: undefined });
    const { id, vehicleClass } = this.draft();
    // Compared as texts because one class may be a number and the other a text: 4 and "4" are the
    // same. A trip without an id never counts as the same class.
    const sameClass = !!id && String(vehicleClass) === String(vehicle.vehicleClass);
    // Routes are asked for by vehicle class, so with the same class the rest of a saved trip can
    // stay. Another class, or a new trip, passes the whole draft through rerouted().
    if (sameClass) this.step.change({ vehicle });
    else this.draft.update((draft) => rerouted(draft, { vehicle, vehicleClass: vehicle.vehicleClass }));
    this.tray.set('vehicle');
  }

  protected next(): void {
    // The map step loads an estimate only if the draft has none, so without this line it would
    // show the one made before.
    this.step.change({ estimate: undefined });
    this.step.next('new-trip-map');
  }

  /** A changed trip may clash with the vehicle's others. */
  private async checkDate(): Promise<void> {
    // The `!` below hold because the constructor calls this only when the draft has both an id and
    // a vehicle.
    const { id, vehicle } = this.draft();
    const asked = this.trips.checkDateService({ id: id!, ...this.window(), vehicleId: vehicle!.id });
    const reply = await this.commonService.attempt(asked);
    // Only a clear false is a clash. A failed attempt, or a reply without that field, leaves the
    // vehicle usable.
    if (reply?.data?.dateAvailable === false)
      this.problem.set(reply.data.message || 'The vehicle is not available then.');
  }

  /**
   * Shared by the search and the date check, so both ask about the same period.
   */
  private window(): { startDate: string; endDate: string } {
    const { startTrip, endTrip } = this.draft();
    return { startDate: dateTimeText(startTrip), endDate: dateTimeText(endTrip) };
  }
}
