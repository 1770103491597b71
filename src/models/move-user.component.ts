import { Component, inject, input, type OnInit } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { peopleOutline } from 'ionicons/icons';
import { CommonService } from '../services/common.service';
import { Guarded } from '../services/core/faults';
import type { FleetGroup } from '../services/fleet.records';
import { GroupsService } from '../services/groups.service';
import type { Id } from '../services/records';
import { PickOneComponent } from '../ui/lists/pick-one.component';
import { wholeList } from '../ui/lists/whole-list';

/** Moves a fleet manager or a vehicle to another group. Closes with "confirm" once that is done. */
@Component({
  selector: 'app-move-user',
  imports: [PickOneComponent],
  template: `
    <app-pick-one
      heading="Move to"
      icon="people-outline"
      empty="No groups available."
      failed="The groups could not be loaded"
      [list]="userList"
      [back]="back"
      [take]="(group) => moveItem(group)"
    />
  `,
})
@Guarded('move-user.component')
export class MoveUserComponent implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(GroupsService);
  readonly type = input<'user' | 'vehicle'>();
  /** The group that the member is in. */
  readonly fromGroup = input.required<Id>();
  readonly fleetManagerId = input<Id>('');
  readonly vehicleId = input<Id>('');

  protected readonly userList = wholeList(
    () =>
      this.type() === 'user'
        ? this.groups.getGroupListWithoutUser(this.fleetManagerId())
        : this.groups.getGroupListWithoutVehicle(this.vehicleId()),
    (groups: FleetGroup[]) => groups.map((value) => ({ id: value.id, name: value.groupName, value })),
  );

  constructor() {
    addIcons({ peopleOutline });
  }

  ngOnInit(): void {
    void this.userList.refresh();
  }

  protected readonly back = (): unknown => this.dialog.dismiss();

  protected async moveItem({ id: toGroupId }: FleetGroup): Promise<void> {
    const fromGroupId = this.fromGroup();
    const moved = await this.commonService.carryOut(
      this.type() === 'user'
        ? this.groups.moveUserToAnotherGroup({ fromGroupId, toGroupId, fleetManagerId: this.fleetManagerId() })
        : this.groups.moveVehicleToAnotherGroup(fromGroupId, toGroupId, this.vehicleId()),
    );
    if (moved) await this.dialog.dismiss('confirm');
  }
}
