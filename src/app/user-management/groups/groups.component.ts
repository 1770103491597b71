/*
 * Lists the groups with their vehicle and manager counts, searchable by name, and leads to a
 * group's details or to the form for a new one. Both ways first put a value into dataToPass and
 * then navigate, because the next page looks there for what it should show. A tapped group is
 * passed as its whole record, a new one as the marker 'addGrp'. A count that is null or undefined
 * appears as a dash, while 0 is shown as a number.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import type { FleetGroup } from '../../../services/records/fleet.records';
import { GroupsService } from '../../../services/groups.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import { wholeList } from '../../../ui/lists/whole-list';
import { LocalListComponent } from '../../../ui/lists/local-list.component';
import { fleetRights } from '../fleet-rights';
import { localList } from '../../../ui/lists/local-list';

/**
 * Shared by the list's form option and by add(), so both name the same address.
 */
const FORM = '/tabs/fleet-management/add-group';

@Component({
  selector: 'app-groups',
  imports: [BadgeRowComponent, LocalListComponent, IonIcon],
  styles: `
    .counts {
      display: grid;
      gap: 4px;
      font: var(--t-strong);
    }
    .counts span {
      display: flex;
      gap: 6px;
      align-items: center;
      justify-content: end;
    }
    ion-icon {
      font-size: 22px;
      color: var(--ink-soft);
    }
  `,
  template: `
    <app-local-list
      label="Search by group name"
      empty="No groups available."
      failed="Your groups could not be loaded"
      [list]="list"
      [addLabel]="rights().create && 'Add group'"
      (added)="add()"
    >
      @for (page of list.shown.pages(); track $index) {
        <div class="rows">
          @for (group of page; track group.id) {
            <button
              appBadgeRow
              type="button"
              [name]="group.groupName"
              [note]="group.groupDesc"
              (click)="getDetails(group)"
            >
              <span class="counts">
                <span>
                  {{ group.vehicleCount ?? '–' }}<ion-icon name="truck-outline" role="img" aria-label="vehicles" />
                </span>
                <span>
                  {{ group.managerCount ?? '–' }}<ion-icon name="person-outline" role="img" aria-label="managers" />
                </span>
              </span>
            </button>
          }
        </div>
      }
    </app-local-list>
  `,
})
@Guarded('groups.component')
export class GroupsComponent {
  private readonly nav = inject(NavController);
  private readonly groups = inject(GroupsService);
  /**
   * Without the right to create, the label bound in the template is falsy instead of a text.
   */
  protected readonly rights = fleetRights();
  protected readonly list = localList(
    wholeList(() => this.groups.getGroupList()),
    ({ groupName }) => groupName,
    { form: FORM },
  );

  constructor() {
    addVehicleIcons();
    addIcons({ personOutline });
  }

  /**
   * With the record passed on, the details page can show the name without first reading the list
   * of groups. The id in the address is still needed: that page accepts the record only if the two
   * agree, and after a browser reload the address is all it has.
   */
  protected getDetails(group: FleetGroup): void {
    this.groups.dataToPass.set(group);
    void this.nav.navigateForward(`/tabs/fleet-management/group-details/${group.id}`);
  }

  /**
   * Replaces the record of a group that was tapped earlier. For this string passedGroup gives
   * undefined, so a reader that uses it does not take the old group for the one to be edited.
   */
  protected add(): void {
    this.groups.dataToPass.set('addGrp');
    void this.nav.navigateForward(FORM);
  }
}
