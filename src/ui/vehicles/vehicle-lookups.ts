import { inject, Service } from '@angular/core';
import { getTimestamp } from '../../services/core/text/dates';
import { keepTable } from '../../services/core/request/kept-tables';
import { sessionStore } from '../../services/core/session/session-store';
import { VehicleService } from '../../services/vehicle.service';

/** What the lists of vehicles leave in the session for other screens. */
@Service()
export class VehicleLookups {
  private readonly vehicleService = inject(VehicleService);

  /** For the forms for tickets, documents and new vehicles. */
  refresh(): void {
    void keepTable('activeVehicle', this.vehicleService.activeVehicle());
    void keepTable('vehicleClass', this.vehicleService.vehicleClass());
    void keepTable('vehicleDocTypeList', this.vehicleService.getVehicleDocList());
  }

  /** The newest vehicles, as the backend sent them. */
  keepVehicles<Row extends object>(sent: readonly (Row | null)[], vrnOf: (row: Row) => string): void {
    const rows = sent.filter((row) => row !== null);
    sessionStore.setJson('vehicleList', Object.fromEntries(rows.map((row) => [vrnOf(row), row])));
    sessionStore.setJson('vehicleListSorted', rows);
    sessionStore.set('vehicleUpdateTime', getTimestamp());
  }
}
