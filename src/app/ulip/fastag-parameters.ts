import { sessionStore } from '../../services/core/session/session-store';
import type { FastagParameterRequest, FastagVehicleRow } from '../../services/records/tolls-and-challans.records';

/** Asks a vehicle's issuer for the balance of its tag, and for the smallest recharge. */
export const parametersOf = (vehicle: FastagVehicleRow): FastagParameterRequest => ({
  billerId: vehicle.billerId,
  parameterName: vehicle.parameterName,
  vrn: vehicle.vehicleNumber,
  customerId: sessionStore.getJson('userDetails')?.customerId,
});
