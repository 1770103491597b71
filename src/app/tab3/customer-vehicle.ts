/*
 * Turns a row of the backend's vehicle list into the data of a vehicle card.
 */
import { dateText } from '../../services/core/text/date-text';
import { plateText } from '../../services/customer-vehicle';
import type { TagVehicleRow } from '../../services/records/vehicle.records';
import type { ListedVehicle } from '../../ui/vehicles/vehicle-card.component';

export interface CustomerVehicle extends ListedVehicle {
  barcode?: string;
  issued?: string;
  /** Its threshold and what is left of it are not for this customer to see. */
  withoutLimits: boolean;
}

/**
 * The key joins registration and tag because a vehicle can be listed with several tags:
 * "MH12AB4471 T1" and "MH12AB4471 T0" stay apart. A missing `is_commercial` gives undefined and
 * not false, so unknown is not shown as No.
 */
export const customerVehicle = (row: TagVehicleRow): CustomerVehicle => ({
  vrn: row.vrn,
  plate: plateText(row.vrn, row.chassisNo),
  key: `${row.vrn} ${row.tag_id}`,
  commercial: { Yes: true, No: false }[String(row.is_commercial)],
  status: row.tag_status,
  tagClass: row.tag_class,
  tagId: row.tag_id ?? undefined,
  barcode: row.barcode ?? undefined,
  issued: dateText(row.issuer_ts, 'short'),
  withoutLimits: row.lowBalance === true,
});
