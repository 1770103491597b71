import type { Id } from './records';

export interface FleetGroup {
  id: Id;
  groupName: string;
  groupDesc?: string;
  vehicleCount?: number;
  managerCount?: number;
}

export type FleetUserType = 'FLEET_MANAGER' | 'DRIVER';

/** What joins a group. */
export type MemberKind = 'FLEET_MANAGER' | 'VEHICLE';

/** A fleet manager or a driver. */
export interface FleetParticipant {
  id: Id;
  participantName?: string;
  userType?: FleetUserType;
  /** In the list of all users: the driver has a vehicle. */
  isAssigned?: boolean;
}

export interface FleetParticipantDetails extends FleetParticipant {
  participantEmailId?: string;
  mobileNumber?: string;
  dlNumber?: string;
  dlStatus?: string;
  state?: string;
  /** Number of the driver's vehicle. */
  vehicleName?: string;
  vehicleId?: Id;
  totalGroupCount?: number;
  totalAssignedDriversCount?: number;
  totalVehicleCount?: number;
}

export interface FleetVehicle {
  id: Id;
  vehicleNumber: string;
  vehicleClass?: string;
  driverAssigned?: boolean;
  userType?: string;
}

export interface FleetVehicleDetails {
  /** For assignments; the record itself is asked for by the `id` of its row. */
  vehicleId: Id;
  vehicleNumber?: string;
  vehicleClassId?: string;
  chassisNumber?: string;
  engineNumber?: string;
  commercial?: string;
  driverAssigned?: boolean;
  driverId?: Id;
  driverName?: string;
  driverNumber?: string;
}

/** What the registry tells of a driving licence. A record without any of it is none, whatever else it holds. */
export const LICENCE_FIELDS = [
  'name',
  'drivingLicenceNo',
  'drivingLicenceType',
  'cov',
  'covDesc',
  'dlIssueDate',
  'dlRtoCode',
  'dlStatus',
  /** The holder's photograph, a JPEG in base64. */
  'image',
  'omRtoShortName',
  'stateName',
  'validTill',
] as const;

/** The registry's record goes back whole with the new driver. */
export type ulipDriverDetails = Partial<Record<(typeof LICENCE_FIELDS)[number], string | null>>;

export interface GroupRequest {
  groupName: string;
  groupDesc: string;
  fleetManagerIds: Id[];
  fleetVehicleIds: Id[];
}

export type GroupTexts = Pick<GroupRequest, 'groupName' | 'groupDesc'>;

export interface MoveFleetManagerRequest {
  fromGroupId: Id;
  toGroupId: Id;
  fleetManagerId: Id;
}

export interface GroupVehicleMappingRequest {
  actionType: 'REMOVE' | 'MOVE';
  vehicleIds: Id[];
  groupId: Id;
  /** Where the vehicles move to. */
  newGroupId?: Id;
}

export interface ParticipantRequest {
  userName: string;
  mobileNo: string;
  emailId: string;
  userType: FleetUserType;
  groupIds: Id[];
  ulipDriverDetails?: ulipDriverDetails;
}

export interface DriverVerifyRequest {
  /** With one blank after the fourth character. */
  dlNumber: string;
  /** As "yyyy-MM-dd". */
  dob: string;
}

export interface VehicleDriverMappingRequest {
  actionType: 'ADD' | 'REMOVE';
  driverId: Id;
  vehicleId: Id;
}
