/** How many of the customer's vehicles have a tag status. */
export interface VehicleCount {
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

/** A vehicle in the list by tag status. */
export interface TagVehicleRow {
  vrn: string;
  /** For display, such as "Active" or "KYC Pending". */
  tag_status: string;
  tag_id: string;
  barcode?: string;
  tag_class?: string;
  issuer_ts?: string;
  is_commercial?: string | boolean;
  chassisNo?: string;
}
