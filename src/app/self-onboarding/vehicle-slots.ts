import type { VehicleDocumentIds, VehicleDocumentSet } from '../../services/records/vehicle.records';

export interface VehicleSlot {
  label: string;
  /** The kind under which the file goes up; only the id tells the two pictures apart. */
  type: 'RCBOOK' | 'VEHICLEIMAGE' | 'VEHICLE_OTHER_DOC';
  /** Where the vehicle's documents have it. */
  entry: Exclude<keyof VehicleDocumentSet, 'vehicleId'>;
  id: Exclude<keyof VehicleDocumentIds, 'vehicleId'>;
}

/** The documents that are kept of a vehicle whose tag another bank issued. */
export const VEHICLE_SLOTS: readonly VehicleSlot[] = [
  { label: 'Registration Certificate', type: 'RCBOOK', entry: 'vehicleRcDoc', id: 'rcDocId' },
  { label: 'Vehicle Front Picture', type: 'VEHICLEIMAGE', entry: 'vehicleFrontDoc', id: 'vehicleFrontDocId' },
  { label: 'Vehicle Side Picture', type: 'VEHICLEIMAGE', entry: 'vehicleBackDoc', id: 'vehicleBackDocId' },
  { label: 'Other Document', type: 'VEHICLE_OTHER_DOC', entry: 'vehicleOtherDoc', id: 'vehicleOtherDocId' },
];
