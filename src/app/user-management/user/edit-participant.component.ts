/*
 * Shows one user's role, name, mobile number and email as plain pairs, with nothing to edit. The
 * id comes from the route, `fleetRecord` turns it into a request to the users service, and the
 * template hands the same record to the surrounding frame. `details` is derived from that record,
 * so it follows whatever value the record holds.
 */
import { Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { UsersService } from '../../../services/users.service';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';
import { fleetRecord } from '../fleet-record';
import { FleetRecordComponent } from '../fleet-record.component';

const USERS = '/tabs/fleet-management/user';

/** The backend has no way to change a user, so the entries are only shown. */
@Component({
  selector: 'app-edit-participant',
  imports: [FleetRecordComponent, PairsComponent],
  template: `
    <app-fleet-record heading="Edit User" failed="This user could not be loaded" [back]="back" [record]="record">
      <section class="panel">
        <app-pairs [pairs]="details()" />
      </section>
    </app-fleet-record>
  `,
})
export class EditParticipantComponent {
  /**
   * Taken from the snapshot, so it is read once, when the component is created.
   */
  private readonly id = inject(ActivatedRoute).snapshot.params['id'] as string;
  private readonly users = inject(UsersService);
  protected readonly back = USERS;
  protected readonly record = fleetRecord(
    USERS,
    () => this.id,
    (id) => this.users.getDetailsUser(id),
  );
  /**
   * While the record has no value, the empty object stands in, so the destructuring does not throw
   * and the fields are undefined.
   */
  protected readonly details = computed((): Pair[] => {
    const { userType, participantName, mobileNumber, participantEmailId } = this.record.value()?.data ?? {};
    return [
      { label: 'User Role', value: userType === 'DRIVER' ? 'Driver' : 'Manager' },
      { label: 'Full name', value: participantName },
      { label: 'Mobile No', value: mobileNumber },
      { label: 'Email', value: participantEmailId, wide: true },
    ];
  });
}
