import type { FastagVehicleRow } from '../../services/records/tolls-and-challans.records';
import type { ListedVehicle } from './vehicle-card.component';

/** A vehicle with a tag of any issuing bank, as the lists show it. Its page shows the icons of `addVehicleIcons`. */
export interface TaggedVehicle extends ListedVehicle {
  row: FastagVehicleRow;
}

export const taggedVehicle = (row: FastagVehicleRow): TaggedVehicle => ({
  row,
  vrn: row.vehicleNumber,
  plate: row.vehicleNumber,
  commercial: row.commercialVehicleFlag ?? undefined,
  icon: row.commercialVehicleFlag ? 'truck-outline' : 'car-outline',
  status: row.customerVehicleStatus ?? '',
});
