import { inject, Service } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session-store';
import type { LocalReply, StatusReply } from '../../services/replies';
import { VehicleService } from '../../services/vehicle.service';

/** What the lists of vehicles leave in the session for other screens. */
@Service()
export class VehicleLookups {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);

  /** For the forms for tickets, documents and new vehicles. */
  refresh(): void {
    const keep = async (
      key: 'activeVehicle' | 'vehicleClass' | 'vehicleDocTypeList',
      asked: Observable<StatusReply<Record<string, unknown>> | LocalReply>,
    ): Promise<void> => {
      const answer = await this.commonService.request(asked);
      if (answer.ok) sessionStore.setJson(key, answer.reply.data);
    };
    void keep('activeVehicle', this.vehicleService.activeVehicle());
    void keep('vehicleClass', this.vehicleService.vehicleClass());
    void keep('vehicleDocTypeList', this.vehicleService.getVehicleDocList());
  }

  /** The newest vehicles, as the backend sent them. */
  keepVehicles<Row extends object>(rows: readonly Row[], vrnOf: (row: Row) => string): void {
    sessionStore.setJson('vehicleList', Object.fromEntries(rows.map((row) => [vrnOf(row), row])));
    sessionStore.setJson('vehicleListSorted', [...rows]);
    sessionStore.set('vehicleUpdateTime', this.commonService.getTimestamp());
  }
}
