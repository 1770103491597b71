/*
 * Shows a vehicle's data and, below it, a card for its driver with a link to call. The id passed
 * from the list is used to load the full record, `vehicle` unwraps the answer, and the two sets of
 * pairs are computed from it. The driver's pairs are shown only if `driverAssigned` is set, and
 * the call link needs a number besides. When the card reports a change, the record is cleared and
 * loaded again, so the driver shown comes from a new answer.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { callOutline, personOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import { UsersService } from '../../../services/users.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import { AssignmentCardComponent } from '../assignment-card.component';
import { fleetRecord } from '../fleet-record';
import { FleetRecordComponent } from '../fleet-record.component';
import { fleetRights } from '../fleet-rights';
import { passedVehicle } from '../passed';

/**
 * Used for the way back and for `fleetRecord` alike; a change here moves both.
 */
const VEHICLES = '/tabs/fleet-management/vehicle';

/** A vehicle, with its driver. */
@Component({
  selector: 'app-vehicle-details',
  imports: [AssignmentCardComponent, BadgeRowComponent, FleetRecordComponent, IonIcon, PairsComponent],
  styleUrl: '../fleet-record.scss',
  styles: `
    a {
      display: inline-flex;
      gap: 8px;
      align-items: center;
      min-height: 48px;
      color: var(--accent);
      font: var(--t-strong);
    }
    ion-icon {
      font-size: 24px;
    }
  `,
  template: `
    <app-fleet-record
      heading="Vehicle Details"
      failed="This vehicle could not be loaded"
      [back]="back"
      [record]="record"
    >
      @if (vehicle(); as vehicle) {
        <section class="panel">
          <div
            appBadgeRow
            plate
            icon="truck-outline"
            [name]="vehicle.vehicleNumber"
            [note]="'Vehicle Class is ' + (vehicle.vehicleClassId ?? '')"
          ></div>
          <app-pairs [pairs]="details()" />
        </section>
        <app-assignment-card
          what="driver"
          icon="person-outline"
          [rights]="rights()"
          [name]="vehicle.driverAssigned ? 'Driver Assigned' : 'Driver not assigned'"
          [assigned]="vehicle.driverAssigned === true"
          [about]="vehicle.driverName"
          [driverId]="vehicle.driverId"
          [vehicleId]="vehicle.vehicleId"
          (changed)="record.clear(); record.load()"
        >
          @if (vehicle.driverAssigned) {
            <app-pairs none="" [pairs]="driver()" />
            @if (vehicle.driverNumber; as number) {
              <a [href]="'tel:' + number"><ion-icon name="call-outline" aria-hidden="true" />Call driver</a>
            }
          }
        </app-assignment-card>
      }
    </app-fleet-record>
  `,
})
@Guarded('vehicle-details.component')
export class VehicleDetailsComponent {
  private readonly users = inject(UsersService);
  protected readonly back = VEHICLES;
  /**
   * Read as a signal in the template and handed to the assignment card.
   */
  protected readonly rights = fleetRights();
  /**
   * The list passes a whole vehicle, not a bare id as the user list does, so the id is first
   * picked out of it. It is undefined if `passedVehicle` finds no vehicle. The passed object
   * serves only for its id; what the page shows comes from the request.
   */
  protected readonly record = fleetRecord(
    VEHICLES,
    (passed) => passedVehicle(passed)?.id,
    (id) => this.users.getDetailsVehicle(id),
  );
  /**
   * Undefined until the record has a value. The template waits for it, so the panel and the card
   * are not drawn with empty data.
   */
  protected readonly vehicle = computed(() => this.record.value()?.data);
  /**
   * Uses optional chaining throughout, since the computation itself does not rely on the
   * template's check for a vehicle.
   */
  protected readonly details = computed((): Pair[] => [
    { label: 'Chassis Number', value: this.vehicle()?.chassisNumber },
    { label: 'Vehicle Type', value: this.vehicle()?.commercial },
    { label: 'Engine Number', value: this.vehicle()?.engineNumber },
  ]);
  /**
   * Kept apart from `details` because it is shown inside the card, and only for an assigned
   * driver. The contact is the one pair that carries a `copy` text.
   */
  protected readonly driver = computed((): Pair[] => [
    { label: 'Driver Name', value: this.vehicle()?.driverName },
    { label: 'Driver Id', value: this.vehicle()?.driverId },
    { label: 'Driver Contact', value: this.vehicle()?.driverNumber, copy: 'Number copied' },
  ]);

  constructor() {
    addVehicleIcons();
    // These answer to `call-outline` and `person-outline` in the template.
    addIcons({ callOutline, personOutline });
  }
}
