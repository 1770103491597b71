import type { Id } from './records';

/** A vehicle of the customer whose tag any bank may have issued. */
export interface FastagVehicle {
  id: Id;
  vrn: string;
  vehicleClass?: Id | null;
  billerName?: string | null;
  /** In the list. */
  billerLogo?: string;
  /** Of a vehicle asked for by itself. */
  logo?: string;
}

/** A bank that issues tags, as the bill-payment network knows it. */
export interface FastagBiller {
  billerId: Id;
  billerName: string;
  billerLogo?: string;
}

export interface FastagVehicleClass {
  id: Id;
  vehicleClass: Id;
  vehicleDesc: string;
}

export interface FastagDocument {
  docId: Id;
  /** Open to everybody who knows it: it is read without the session's token. */
  docUrl: string;
}

export interface FastagVehicleDocuments {
  docsExist?: boolean;
  vehicleRcDoc?: FastagDocument | null;
  vehicleFrontDoc?: FastagDocument | null;
  vehicleBackDoc?: FastagDocument | null;
}

/** "SUCCESS", "PENDING", "FAILED" or "CANCELLED"; anything else says nothing yet. */
interface FastagStates {
  /** Of the payment at the bank. */
  pgTransactionStatus?: string | null;
  /** Of the tag's recharge in the bill-payment network. */
  bbpsTransactionStatus?: string | null;
}

export interface FastagPaymentStatus extends FastagStates {
  transactionId?: Id | null;
  amount?: number | string | null;
  transactionDate?: string | null;
  transactionTime?: string | null;
  cardNumber?: string | null;
  cardName?: string | null;
  cardHolderName?: string | null;
}

/** One recharge in a vehicle's history. */
export interface FastagTransaction extends FastagPaymentStatus {
  description?: string | null;
}

/** What the tag's issuer says before a recharge. Most of it goes back unchanged with the payment. */
export interface FastagBillDetails {
  vehicleId: Id;
  vrn?: string;
  billerId: Id;
  billerName?: string;
  billerLogo?: string;
  availableBalance?: number | string | null;
  netAmount?: number | string | null;
  /** "Y": the user names the amount; "N": it is the net amount. */
  partialPay?: string;
  /** Whether the net amount is the least ("GREATEROREQUAL") or the most ("LESSOREQUAL") that can be paid. */
  partialPayAmount?: string | null;
  validationid?: string;
  validationDate?: string;
  validationUntil?: string;
  additionalDetails?: { label: string; value: string }[] | null;
}

export interface FastagPayment {
  vehicleId: Id;
  billerId: Id;
  /** With two decimals. */
  amount: string;
  billerName?: string;
  validationId?: string;
  validationDate?: string;
  validationUntil?: string;
  netAmount?: number | string | null;
}

/** What the bank's page is opened with. */
export interface FastagPaymentBegun {
  bbpsTransId?: string;
  mId?: string;
  encData?: string;
}
