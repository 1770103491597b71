import { sessionStore } from '../../services/core/session-store';
import type { FastagParameterRequest, FastagVehicleRow } from '../../services/onboarding.records';

/** Asks a vehicle's issuer for the balance of its tag, and for the smallest recharge. */
export const parametersOf = (vehicle: FastagVehicleRow): FastagParameterRequest => ({
  billerId: vehicle.billerId,
  parameterName: vehicle.parameterName,
  vrn: vehicle.vehicleNumber,
  customerId: sessionStore.getJson('userDetails')?.customerId,
});
