/*
 * Lists the vehicles of the fleet with a search by vehicle number, and marks for each whether it
 * has a driver. `list` gets its rows from the groups service and is handed to the list component,
 * which deals with the search and the empty and failed states; the template draws the pages that
 * `list` exposes. A tap stores the vehicle in the groups service and opens its details.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import type { FleetVehicle } from '../../../services/records/fleet.records';
import { GroupsService } from '../../../services/groups.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import { wholeList } from '../../../ui/lists/whole-list';
import { LocalListComponent } from '../../../ui/lists/local-list.component';
import { localList } from '../../../ui/lists/local-list';

@Component({
  selector: 'app-vehicle',
  imports: [BadgeRowComponent, LocalListComponent, IonIcon],
  styles: `
    .driver {
      display: grid;
      justify-items: center;
      color: var(--ink-soft);
      font: var(--t-note);
    }
    .driver.assigned {
      color: var(--accent);
    }
    ion-icon {
      font-size: 24px;
    }
  `,
  template: `
    <app-local-list
      capitals
      label="Search by vehicle number"
      empty="No vehicles available."
      failed="Your vehicles could not be loaded"
      [list]="list"
    >
      @for (page of list.shown.pages(); track $index) {
        <div class="rows">
          @for (vehicle of page; track vehicle.id) {
            <button
              appBadgeRow
              plate
              type="button"
              icon="truck-outline"
              [name]="vehicle.vehicleNumber"
              [note]="'Vehilce Class: ' + (vehicle.vehicleClass ?? '')"
              (click)="vehicleDetails(vehicle)"
            >
              <span class="driver" [class.assigned]="vehicle.driverAssigned">
                <ion-icon name="person-outline" aria-hidden="true" />
                {{ vehicle.driverAssigned ? 'Driver' : 'No driver' }}
              </span>
            </button>
          }
        </div>
      }
    </app-local-list>
  `,
})
@Guarded('vehicle.component')
export class VehicleComponent {
  private readonly nav = inject(NavController);
  /**
   * Has two uses here: it supplies the vehicles, and it carries the chosen one over to the details
   * page.
   */
  private readonly groups = inject(GroupsService);
  /**
   * The second function names the text that the search looks at. Unlike the user list, this one
   * has no filter and leaves the order of the rows as it is given.
   */
  protected readonly list = localList(
    wholeList(() => this.groups.getVehicleInGroup()),
    ({ vehicleNumber }) => vehicleNumber,
  );

  constructor() {
    // Registers the vehicle icons for the rows; the driver's icon is added separately below.
    addVehicleIcons();
    addIcons({ personOutline });
  }

  protected vehicleDetails(vehicle: FleetVehicle): void {
    // Comes before the navigation because the path holds no id. The whole vehicle is stored, and
    // the details page takes the id from it.
    this.groups.dataToPass.set(vehicle);
    // The promise is dropped on purpose with `void`, as nothing here depends on the end of the
    // navigation.
    void this.nav.navigateForward('/tabs/fleet-management/vehicle-details');
  }
}
