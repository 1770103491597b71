/*
 * Settings with which the shared add-vehicle route is opened for fleet managers: sample numbers,
 * the message for a bad vehicle number, switches and document types.
 */
import { VEHICLE_DOCUMENTS } from '../../services/customer-vehicle';
import type { AddVehicleRules } from '../../ui/add-vehicle/add-vehicle.route';

export const addVehicleRules: AddVehicleRules = {
  examples: { vehicle: 'RJ14ZX5820', engine: '7T2KRDA41C5093816', chassis: '9W4LPNC27E518306' },
  problems: { vehicle: 'Enter valid vehicle number (eg.- UP32QW7415)' },
  commercialOnly: true,
  keyFromReply: true,
  documentTypeList: VEHICLE_DOCUMENTS,
};
