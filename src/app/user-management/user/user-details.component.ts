/*
 * Shows a driver's details and, below them, a card for the vehicle assigned. `fleetRecord` loads
 * the user by the id from `passedUser`, and `user` unwraps the answer; both panels appear only
 * once there is a user. The card gets the ids of the driver and the vehicle, and when it reports a
 * change the record is cleared and loaded again, so the page shows the new state from the backend.
 * Whether a vehicle counts as assigned is judged by `vehicleName` alone: an empty name reads as no
 * vehicle.
 */
import { Component, computed, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import { UsersService } from '../../../services/users.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import { AssignmentCardComponent } from '../assignment-card.component';
import { fleetRecord } from '../fleet-record';
import { FleetRecordComponent } from '../fleet-record.component';
import { fleetRights } from '../fleet-rights';
import { passedUser } from '../passed';

/**
 * Given to the frame as the way back and to `fleetRecord` as well.
 */
const USERS = '/tabs/fleet-management/user';

/** A driver, with the vehicle. */
@Component({
  selector: 'app-user-details',
  imports: [AssignmentCardComponent, BadgeRowComponent, FleetRecordComponent, PairsComponent],
  styleUrl: '../fleet-record.scss',
  template: `
    <app-fleet-record heading="User Details" failed="This user could not be loaded" [back]="back" [record]="record">
      @if (user(); as user) {
        <section class="panel">
          <div
            appBadgeRow
            icon="person-outline"
            [name]="user.participantName || 'NA'"
            [note]="user.userType || 'NA'"
          ></div>
          <app-pairs [pairs]="details()" />
        </section>
        <app-assignment-card
          what="vehicle"
          icon="truck-outline"
          [rights]="rights()"
          [plate]="!!user.vehicleName"
          [name]="user.vehicleName || 'No vehicle assigned'"
          [note]="user.vehicleName ? 'Assigned' : ''"
          [assigned]="!!user.vehicleName"
          [about]="user.vehicleName"
          [driverId]="user.id"
          [vehicleId]="user.vehicleId"
          (changed)="record.clear(); record.load()"
        />
      }
    </app-fleet-record>
  `,
})
@Guarded('user-details.component')
export class UserDetailsComponent {
  private readonly users = inject(UsersService);
  protected readonly back = USERS;
  /**
   * A signal, read in the template as `rights()` and passed on to the assignment card.
   */
  protected readonly rights = fleetRights();
  /**
   * Kept as a whole and not only as its value, because the template also calls `clear()` and
   * `load()` on it after a change.
   */
  protected readonly record = fleetRecord(USERS, passedUser, (id) => this.users.getDetailsUser(id));
  protected readonly user = computed(() => this.record.value()?.data);
  /**
   * The fallback to an empty object matters because this can be computed while there is no user
   * yet; the values are then undefined.
   */
  protected readonly details = computed((): Pair[] => {
    const { participantName, participantEmailId, mobileNumber, dlNumber, dlStatus, state } = this.user() ?? {};
    return [
      { label: 'Full Name', value: participantName, wide: true },
      { label: 'Email ID', value: participantEmailId, wide: true },
      { label: 'Mobile number', value: mobileNumber },
      { label: 'DL Number', value: dlNumber },
      { label: 'DL Status', value: dlStatus },
      { label: 'State', value: state },
    ];
  });

  constructor() {
    // Both calls are needed before the template's icons are drawn: the second registers
    // `person-outline`, which is used for the driver's row.
    addVehicleIcons();
    addIcons({ personOutline });
  }
}
