/*
 * Shows one of two lists, depending on modalFor: vehicles without drivers for 'user', and drivers
 * without vehicles for anything else, undefined included. The id of the picked row is joined with
 * the id that the opener passed in and sent as an 'ADD' mapping through carryOut, whose boolean
 * goes back to the list.
 */
import { Component, computed, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { CommonService } from '../services/common.service';
import { Guarded } from '../services/core/faults';
import type { Id } from '../services/records/records';
import { UsersService } from '../services/users.service';
import { PickOneComponent } from '../ui/lists/pick-one.component';
import { addVehicleIcons } from '../ui/vehicles/vehicle-icon';
import { wholeList } from '../ui/lists/whole-list';

/** Gives a vehicle to a driver, or a driver to a vehicle. Closes with "confirm" once that is done. */
@Component({
  selector: 'app-vehicle-driver',
  imports: [PickOneComponent],
  template: `
    @if (forDriver()) {
      <app-pick-one
        once
        plate
        heading="Assign Vehicle"
        icon="truck-outline"
        empty="No vehicles found."
        failed="The vehicles could not be loaded"
        [list]="vehicleList"
        [take]="assignVehicle"
      />
    } @else {
      <app-pick-one
        once
        heading="Assign Driver"
        icon="person-outline"
        empty="No driver found."
        failed="The drivers could not be loaded"
        [list]="driverList"
        [take]="assignDriver"
      />
    }
  `,
})
@Guarded('vehicle-driver.component')
export class VehicleDriverComponent {
  private readonly commonService = inject(CommonService);
  private readonly users = inject(UsersService);
  /** For whom something is chosen. */
  readonly modalFor = input<'user' | 'vehicle'>();
  /**
   * Read only when a vehicle is picked for a driver; vehicleId is read only in the opposite case.
   */
  readonly userId = input<Id>('');
  readonly vehicleId = input<Id>('');
  protected readonly forDriver = computed(() => this.modalFor() === 'user');

  /**
   * The row's value is the bare id, since that is what assignVehicle takes; driverList does the
   * same for assignDriver.
   */
  protected readonly vehicleList = wholeList(
    () => this.users.getVehiclesWithoutDrivers(),
    ({ id, vehicleNumber }) => ({ id, name: vehicleNumber, value: id }),
  );
  protected readonly driverList = wholeList(
    () => this.users.getDriversWithoutVehicles(),
    ({ id, participantName }) => ({ id, name: participantName, value: id }),
  );

  constructor() {
    addVehicleIcons();
    addIcons({ personOutline });
  }

  protected readonly assignVehicle = (vehicleId: Id): Promise<boolean> =>
    this.commonService.carryOut(
      this.users.VehicleDriverMapping({ actionType: 'ADD', driverId: this.userId(), vehicleId }),
    );

  protected readonly assignDriver = (driverId: Id): Promise<boolean> => {
    // Turns the id into a number whether it came as text or not: '42' and 42 both give 42. The
    // default '' would give NaN, so an opener that wants a driver picked must pass vehicleId.
    const vehicleId = Number.parseInt(String(this.vehicleId()), 10);
    return this.commonService.carryOut(this.users.assignDriverService({ actionType: 'ADD', driverId, vehicleId }));
  };
}
