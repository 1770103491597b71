import type { FleetGroup, FleetVehicle } from '../../services/records/fleet.records';
import type { FleetHandoff } from '../../services/groups.service';
import type { Id } from '../../services/records/records';

/** Each reader takes only what is meant for it: pages stay alive, and the value may be another page's by now. */
export const passedGroup = (passed: FleetHandoff): FleetGroup | undefined =>
  typeof passed === 'object' && 'groupName' in passed ? (passed as FleetGroup) : undefined;

export const passedVehicle = (passed: FleetHandoff): FleetVehicle | undefined =>
  typeof passed === 'object' && 'vehicleNumber' in passed ? (passed as FleetVehicle) : undefined;

export const passedUser = (passed: FleetHandoff): Id | undefined =>
  typeof passed === 'object' || passed === 'addGrp' ? undefined : passed;
