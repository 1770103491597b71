/*
 * Shows a fleet manager's contact data and the totals of groups, drivers and vehicles assigned.
 * One record feeds both panels: `fleetRecord` gets the id through `passedUser` and loads the user,
 * `user` unwraps the answer, and `details` and `totals` are computed from it. The frame receives
 * the record itself as well as the path to go back to.
 */
import { Component, computed, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { carOutline, personOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import { UsersService } from '../../../services/users.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { fleetRecord } from '../fleet-record';
import { FleetRecordComponent } from '../fleet-record.component';
import { passedUser } from '../passed';

/**
 * Serves both as the back target of the frame and as the first argument of `fleetRecord`, so the
 * two stay the same.
 */
const USERS = '/tabs/fleet-management/user';

@Component({
  selector: 'app-manager-details',
  imports: [BadgeRowComponent, FleetRecordComponent, PairsComponent],
  styleUrl: '../fleet-record.scss',
  template: `
    <app-fleet-record heading="User Details" failed="This user could not be loaded" [back]="back" [record]="record">
      <section class="panel">
        <div appBadgeRow icon="person-outline" note="FLEET MANAGER" [name]="user()?.participantName"></div>
        <app-pairs none="" [pairs]="details()" />
      </section>
      <section class="panel">
        <div appBadgeRow icon="car-outline" name="Statistics" note="Overall"></div>
        <app-pairs none="" [pairs]="totals()" />
      </section>
    </app-fleet-record>
  `,
})
@Guarded('manager-details.component')
export class ManagerDetailsComponent {
  private readonly users = inject(UsersService);
  protected readonly back = USERS;
  protected readonly record = fleetRecord(USERS, passedUser, (id) => this.users.getDetailsUser(id));
  /**
   * Undefined until the record has a value, hence the optional chaining in the pairs below.
   */
  protected readonly user = computed(() => this.record.value()?.data);
  protected readonly details = computed((): Pair[] => [
    { label: 'Full Name', value: this.user()?.participantName, wide: true },
    { label: 'Email ID', value: this.user()?.participantEmailId, wide: true },
    { label: 'Mobile number', value: this.user()?.mobileNumber, wide: true },
  ]);
  /**
   * The counts come ready from the user's data; nothing is added up here.
   */
  protected readonly totals = computed((): Pair[] => [
    { label: 'Groups Assigned', value: this.user()?.totalGroupCount },
    { label: 'Drivers Assigned', value: this.user()?.totalAssignedDriversCount },
    { label: 'Vehicles Assigned', value: this.user()?.totalVehicleCount },
  ]);

  constructor() {
    // The template uses the dashed form of these names: `carOutline` is found as `car-outline`.
    addIcons({ carOutline, personOutline });
  }
}
