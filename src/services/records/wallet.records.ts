import type { Id } from './records';

/** Amounts in rupees. */
export interface WalletBalance {
  balance: number | null;
  /** The largest top-up that is accepted now. */
  suggested_amount: number;
  customer_id: string;
}

export type TxnType = 'DEBIT' | 'CREDIT';

/** Dates as "YYYY-MM-DD HH:mm:ss". */
export interface StatementQuery<Format extends 'VIEW' | 'DOWNLOAD' = 'VIEW' | 'DOWNLOAD'> {
  /** From 0, ten records each. */
  pageNo: number;
  fromDate: string;
  toDate: string;
  /** Records to show, or the text of a CSV file. */
  reportFormat: Format;
  vrn?: string | null;
  txnType?: TxnType | '' | null;
  /** Set on the first request after the user chose other dates. */
  error?: boolean;
}

export interface WalletStatementRecord {
  id: Id;
  walletId: Id;
  walletTxnId: string;
  txnDate: string;
  /** All but "DEBIT" is money that came in. */
  txnType: string;
  txnAmount: number;
  /** "TOLLTXN" marks a toll, which may be disputed. */
  paymentMode: string;
  vehicleNo?: string;
  partnerRefNo: string;
  narration?: string;
  securityDeposit: number;
  openingBalance: number;
  closingBalance: number;
  tollPlazaName?: string;
  tollPLazaReaderTime?: string;
}

/** Dates as "YYYY-MM-DD HH:mm:ss". */
export interface PdfStatementQuery {
  fromDate: string;
  toDate: string;
  vrnNo?: string | null;
  platform?: string;
}

/** How a payment begins: what the bank's page is opened with. */
export interface PgBeginData {
  txn_id: string;
  merchant_id: string;
  pg_request_enc: string;
  pg_url: string;
}

/** A top-up through the bank's page, as its report lists it. */
export interface PgTxnRecord {
  Date: string;
  Amount: number | string;
  PGReferenceID: string;
  BankReferenceID: string;
  ResponseDate: string;
  TransactionID: string;
  Status: string;
}

/** What the bank answered to a group's recharge. */
export interface GroupPayment {
  /** "Ok" when the money arrived. */
  trans_status: string;
  resp_message?: string;
  txn_amount?: string | number;
  txn_date_time?: string;
}
