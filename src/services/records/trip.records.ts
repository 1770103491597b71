/*
 * Describes trips in their three directions: what lists and single records bring, what saving or
 * cloning one sends, and what a report is asked for. `TripRow` is the base that `TripRecord`
 * extends with status, addresses, expenses and toll data. `TripAddress`, `TripStop`, `RoutePoint`
 * and `TripPlaza` serve both the records read and `TripSaveInput`, so a change to one of them
 * reaches both sides.
 */
import type { Id } from './records';

export type TripStatus = 'ACTIVE' | 'PENDING' | 'COMPLETED' | 'CANCELLED';

/** Coordinates travel as decimal text; some replies carry numbers. */
export interface TripAddress {
  place: string;
  lat: string | number;
  lng: string | number;
  city?: string;
  state?: string;
  country?: string;
}

export interface TripStop extends TripAddress {
  /** Position among the stops, from 1. */
  order: number;
}

/** `x` is the longitude, `y` the latitude. */
export interface RoutePoint {
  x: number;
  y: number;
}

export interface TripPlaza {
  plazaId?: Id;
  plazaName: string;
  city?: string;
  state?: string;
  plazaLatitude: string | number;
  plazaLongitude: string | number;
  /**
   * May be text, like the coordinates: convert it before adding, since '90' + 45 gives '9045'.
   */
  fareAmount?: number | string;
}

export interface TripEstimate {
  route: RoutePoint[];
  plazaDetail: TripPlaza[];
  totalFareAmount: number;
}

/** A plaza that the vehicle passed, or was expected to pass. */
export interface PassedPlaza {
  tollPlazaId?: Id;
  tollPlazaName: string;
  city?: string;
  plazaLatitude: string | number;
  plazaLongitude: string | number;
  estimatedFare?: number;
  actualFare?: number;
  fareDifference?: number;
  reason?: string | null;
}

/** What a list knows of a trip. */
export interface TripRow {
  id: number;
  tripName?: string | null;
  tripdesc?: string | null;
  tripStartDatetime: string;
  tripEndDatetime: string;
  allocatedAmount?: number;
  vehicle?: { vehicleNumber?: string };
}

export interface TripRecord extends TripRow {
  tripStatus: TripStatus;
  lrCode?: string | null;
  lowBalance?: boolean;
  actualExpenseAmount?: number;
  sourceAddress?: TripAddress;
  destinationAddress?: TripAddress;
  tripStopPoints?: TripStop[] | null;
  /**
   * Redeclares the base's `vehicle` with more members. It must stay assignable to the type in
   * `TripRow`, or the `extends` no longer compiles.
   */
  vehicle?: {
    vehicleId?: Id;
    vehicleNumber?: string;
    vehicleClassId?: Id;
    vehicleClassDesc?: string;
    engineNumber?: string;
    chassisNumber?: string;
  };
  expense?: { id?: Id; amount?: number; paymentMode?: string; expenseType?: string }[] | null;
  /**
   * `Partial`, so even when the object is there, the route, the plazas or the total fare can each
   * be absent.
   */
  tripEstimationData?: Partial<TripEstimate> | null;
  /**
   * The passed plazas lie one level down under the same name,
   * `tripActualExpenseData?.tripActualExpenseData`, and either level can be null.
   */
  tripActualExpenseData?: { route?: RoutePoint[] | null; tripActualExpenseData?: PassedPlaza[] | null } | null;
}

export interface TripPage {
  tripDetail?: TripRow[];
  totalTripCount?: number;
  pageData?: { totalPages?: number };
}

/**
 * Cancelled trips have no count here, although `TripStatus` knows them.
 */
export interface TripCounts {
  activeTripCount?: number;
  pendingTripCount?: number;
  completedTripCount?: number;
}

export interface TripVehicle {
  id: Id;
  vehicleNumber: string;
  vehicleClass?: Id;
  vehicleClassDesc?: string;
  engineNumber?: string;
  chassisNumber?: string;
  driverAssigned?: boolean;
  driverName?: string;
}

/**
 * Names differ from those of `TripRecord` (`sourceObj` for `sourceAddress`, `stopPoints` for
 * `tripStopPoints`), so a loaded trip has to be mapped member by member before it is saved.
 */
export interface TripSaveInput {
  /** Of a trip that is changed. */
  tripId?: number;
  sourceObj: TripAddress;
  destObj: TripAddress;
  /** A number as it came, or the text that was typed. */
  amount: number | string;
  totalFareAmount: number | string;
  plannedTripStartTime: string;
  plannedTripEndTime: string;
  tripName: string;
  tripDesc: string | null;
  lrCode?: string | null;
  vehicleId?: Id;
  isLowBalance?: boolean;
  /**
   * Required, unlike in `TripRecord`: a trip without stops carries an empty array, not null.
   */
  stopPoints: TripStop[];
  plazaDetails?: TripPlaza[];
  route?: RoutePoint[];
}

export interface CloneTripRequest {
  tripName: string;
  tripDesc?: string;
  lrCode: string | null;
  expenseAmount: number | string;
  plannedTripStartTime: string;
  plannedTripEndTime: string;
}

export interface TripReportQuery {
  reportStartDate?: string;
  reportEndDate?: string;
  /**
   * Plain text, so the compiler does not hold it to `TripStatus`.
   */
  status?: string;
  lrCode?: string;
  userId?: Id;
  roleId?: Id;
}
