import type { Id } from './records';

export type TagStatus =
  | 'ALL'
  | 'ACTIVE'
  | 'LOW_BALANCE'
  | 'KYC_PENDING'
  | 'TAG_ALLOCATION_PENDING'
  | 'BLACKLIST'
  | 'HOTLIST'
  | 'CLOSED'
  | 'EXEMPT';

/** Without a status or a number, the vehicles of every one. */
export interface TagVehicleQuery {
  tagStatus?: TagStatus | '';
  vehicleNumber?: string;
  /** From 0. */
  pageNo?: number;
}

/** A vehicle in the list by tag status. */
export interface TagVehicleRow {
  vrn: string;
  /** For display, such as "Active" or "KYC Pending". */
  tag_status: string;
  tag_id: string | null;
  barcode?: string | null;
  tag_class?: string;
  issuer_ts?: string | null;
  is_commercial?: string | boolean;
  chassisNo?: string;
  /** The vehicle has no limits of its own to show. */
  lowBalance?: boolean;
}

/** A vehicle in a fleet manager's list. */
export interface FleetVehicleRow {
  vehicleNumber: string;
  /** For display, such as "Active". */
  tagStatus: string;
  tagClass?: string;
  iscommercial?: string | boolean;
  creationDate?: string;
}

/** How many of the customer's vehicles have a tag status. */
export interface VehicleStatusCount {
  status: string;
  count: number;
}

/** Amounts in rupees. */
export interface LowBalance {
  vehicleNumber: string;
  /** 0: no threshold is set. */
  thresholdLimit: number;
  balance: number;
}

export interface VehicleVerification {
  verifyBy: 'VEHICAL_USING_VEHICAL_NUMBER' | 'VEHICAL_USING_ENGIN_NUMBER' | 'VEHICAL_USING_CHASSIS_NUMBER';
  /** The number that `verifyBy` names. */
  vehicleData: string;
}

/** What the vehicle registry knows. It goes back whole when the vehicle is added. */
export interface VehicleRegistryRecord {
  vehicleNumber?: string;
  engineNumber?: string;
  chassisNumber?: string;
  vehicleClass?: string;
  vehicleBrand?: string;
  vehicleModel?: string;
  vehicleVariant?: string;
  vehicleFuelType?: string;
  vehicleColor?: string;
  grossWeight?: string;
  cubicCapacity?: string;
  wheelBase?: string;
  registrationDate?: string;
  registrationUpto?: string;
  purchaseDate?: string;
  manufactureMonthAndDate?: string;
  insuranceCompany?: string;
  insuranceExpiry?: string;
  policyNumber?: string;
  financer?: string;
}

export interface VehicleAddRequest {
  vehicleNumber: string;
  engineNumber: string;
  chassisNumber: string;
  /** The class that the user chose, not the registry's. */
  vehicleClass: string;
  vehicleCommercial: 'T' | 'F';
  ulipVehicleVerificationResponse?: VehicleRegistryRecord;
  /** Of a vehicle whose tag another bank issued. */
  rcDocId?: Id | null;
  vehicleFrontDocId?: Id | null;
  vehicleBackDocId?: Id | null;
  vehicleOtherDocId?: Id | null;
}

export interface VehicleDocumentEntry {
  docId: Id;
  docUrl: string;
  orginalName: string;
}

/** The documents of a vehicle whose tag another bank issued. */
export interface VehicleDocumentSet {
  vehicleId: Id;
  vehicleRcDoc?: VehicleDocumentEntry;
  vehicleFrontDoc?: VehicleDocumentEntry;
  vehicleBackDoc?: VehicleDocumentEntry;
  vehicleOtherDoc?: VehicleDocumentEntry;
}

export interface VehicleDocumentIds {
  vehicleId: Id;
  rcDocId?: Id;
  vehicleFrontDocId?: Id;
  vehicleBackDocId?: Id;
  vehicleOtherDocId?: Id;
}
