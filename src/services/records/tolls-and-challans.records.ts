import type { Id } from './records';

/** A vehicle with a tag of any issuing bank. */
export interface FastagVehicleRow {
  vehicleId: Id;
  vehicleNumber: string;
  chassisNumber?: string;
  engineNumber?: string;
  vehicleClass?: string;
  commercialVehicleFlag?: boolean | null;
  masterVehicleFlag?: boolean;
  customerVehicleStatus?: string;
  isCommercial?: boolean;
  active?: boolean;
  billerId?: Id;
  billerIinNumber?: string;
  billerName?: string;
  billerLogo?: string;
  parameterName?: string;
}

export interface FastagVehicles {
  vehicleList: FastagVehicleRow[] | null;
  vehicleCount: number;
}

/** An issuing bank. */
export interface Biller {
  billerId: Id;
  /** Names the bank in requests. */
  billerIinNumber: string;
  billerName: string;
  parameterName?: string;
}

export interface VehicleBillers {
  billerData?: Biller[];
  message?: string;
  /** The banks are found by the chassis number only. */
  retryWithChassisNumber?: boolean;
}

/** Rupees. */
export interface ThresholdSetupRequest {
  vehicleId: Id;
  minThreshold: number;
  maxThreshold: number;
  minimumRechargeAmount?: number;
  masterVehicleFlag?: boolean;
  billerIinNumber?: string;
}

/** Rupees; 0 means not set. */
export interface Threshold {
  minThreshold: number;
  maxThreshold: number;
  fastagBalance?: number;
}

export interface FastagParameterRequest {
  billerId?: Id;
  parameterName?: string;
  vrn: string;
  customerId?: Id;
}

export interface FastagParameters {
  minimumRechargeAmount?: number;
  fastagWalletBalance?: number;
}

export interface FastagTransactionRow {
  tollPlazaName: string;
  vehicleType?: string;
  readerReadTime: string;
}

export interface ChallanVehicleRow {
  vehicleNumber: string;
  chassisNumber?: string;
  engineNumber?: string;
  vehicleClass?: string;
  tagClass?: string;
  isCommercial?: boolean;
  creationDate?: string;
  active?: boolean;
}

/** All members are ready for display; the backend wants every one back when it is asked for the PDF. */
export interface ChallanRecord {
  challan_no: string;
  challan_date_time?: string;
  challan_place?: string;
  /** "Pending" or "Disposed". */
  challan_status?: string;
  fineImposedDecimal?: string | number;
  offence_details?: string[];
  vehicle_no?: string;
  state_code?: string;
  rto_distric_name?: string;
  department?: string;
  owner_name?: string;
  name_of_violator?: string;
  driver_name?: string;
  dl_no?: string;
  document_impounded?: string;
  sent_to_reg_court?: string;
  received_amount?: string | number;
  receipt_no?: string;
  remark?: string;
}

export interface Challans {
  Pending_data: ChallanRecord[];
  Disposed_data: ChallanRecord[];
  /** "ERROR": the lookup failed, though the request succeeded. */
  responseStatus?: string;
}
