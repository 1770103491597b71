/** Amounts in rupees. */
export interface WalletBalance {
  balance: number;
  /** The largest top-up that is accepted now. */
  suggested_amount: number;
  customer_id: string;
}
