import type { FleetGroup, FleetVehicle } from '../../services/fleet.records';
import type { FleetHandOff } from '../../services/groups.service';
import type { Id } from '../../services/records';

/** Each reader takes only what is meant for it: pages stay alive, and the value may be another page's by now. */
export const passedGroup = (passed: FleetHandOff): FleetGroup | undefined =>
  typeof passed === 'object' && 'groupName' in passed ? (passed as FleetGroup) : undefined;

export const passedVehicle = (passed: FleetHandOff): FleetVehicle | undefined =>
  typeof passed === 'object' && 'vehicleNumber' in passed ? (passed as FleetVehicle) : undefined;

export const passedUser = (passed: FleetHandOff): Id | undefined =>
  typeof passed === 'object' || passed === 'addGrp' ? undefined : passed;
