/*
 * Offers the groups that a fleet manager or a vehicle can move to, and carries out the move to the
 * one picked. The type input decides both which list is asked for and which request is sent:
 * 'user' goes with fleetManagerId, and anything else, undefined included, goes with vehicleId.
 */
import { Component, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { peopleOutline } from 'ionicons/icons';
import { CommonService } from '../services/common.service';
import { Guarded } from '../services/core/faults';
import type { FleetGroup } from '../services/records/fleet.records';
import { GroupsService } from '../services/groups.service';
import type { Id } from '../services/records/records';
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
      [take]="moveItem"
    />
  `,
})
@Guarded('move-user.component')
export class MoveUserComponent {
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(GroupsService);
  readonly type = input<'user' | 'vehicle'>();
  /** The group that the member is in. */
  readonly fromGroup = input.required<Id>();
  readonly fleetManagerId = input<Id>('');
  readonly vehicleId = input<Id>('');

  /**
   * Each row carries the whole group as its value, because moveItem takes a group and reads the
   * target's id from it.
   */
  protected readonly userList = wholeList(
    () =>
      this.type() === 'user'
        ? this.groups.getGroupListWithoutUser(this.fleetManagerId())
        : this.groups.getGroupListWithoutVehicle(this.vehicleId()),
    (value: FleetGroup) => ({ id: value.id, name: value.groupName, value }),
  );

  constructor() {
    addIcons({ peopleOutline });
  }

  /**
   * An arrow function, so that "this" holds when the template passes it on as a value. The inputs
   * are read at the moment of the pick, not when the dialog is built.
   */
  protected readonly moveItem = ({ id: toGroupId }: FleetGroup): Promise<boolean> => {
    const fromGroupId = this.fromGroup();
    return this.commonService.carryOut(
      this.type() === 'user'
        ? this.groups.moveUserToAnotherGroup({ fromGroupId, toGroupId, fleetManagerId: this.fleetManagerId() })
        : this.groups.moveVehicleToAnotherGroup(fromGroupId, toGroupId, this.vehicleId()),
    );
  };
}
