import type { Id } from './records';

export type CardStatus = 'ACTIVE' | 'UNLOCKED' | 'LOCKED' | 'BLOCKED';

/** A card of either platform. Amounts of cards, wallets and groups are in rupees. */
export interface IssuedCard {
  /** Names the card in the backend's records. Lists of cards need not tell it, but those of auto-recharge do. */
  id?: Id;
  /** Names the cardholder on the platform, and `userId` in the backend. */
  entityId: string;
  /** Lists need not tell this either. */
  userId?: Id;
  customerName: string;
  maskedCardNumber: string;
  balance: number;
  cardStatus: CardStatus;
}

export interface PrepaidCard extends IssuedCard {
  /** Names the card on its platform. */
  kitNumber: string;
}

export interface PineLabsCard extends IssuedCard {
  /** Names the card on its platform. */
  referenceNumber: string;
  /** What the platform says; null where it said nothing, and `balance` counts. */
  pinelabBalance: number | null;
  /** What may still be loaded this month. */
  monthlyReloadableAmount: number;
  /** On the owner's own card only. */
  cardDetails?: { balance?: number } | null;
}

export interface CardLock {
  entityId: string;
  kitNo: string;
  /** L locks, UL unlocks. */
  flag: 'L' | 'UL';
  reason: string;
}

export interface CardBlock {
  entityId: string;
  kitNo: string;
  flag: 'BL';
  reason: string;
  otp: string;
}

export interface CardSpendSummary {
  dailyBalance: number;
  monthlyBalance: number;
  yearlyBalance: number;
  monthlyLimitLeft: number;
  yearlyLimitLeft: number;
}

/** Online payments a day: their amount and number, as decimal texts. */
export interface CardPreference {
  limitConfig?: { dailyLimitValue?: string; dailyLimitCnt?: string }[];
}

export interface CardPreferenceRequest {
  entityId: string;
  ecom: string;
  txnType: string;
  dailyLimitValue: number | string;
  dailyLimitCnt: number | string;
}

/** A card whose balance falls below `threshold` is filled up to `rechargeUpto`; with 0 it is not. */
export interface CardAutoRecharge {
  threshold: number;
  rechargeUpto: number;
  configId?: Id;
  kitNumber: string;
  balance: number;
}

/** One rule for several cards. The list tells their number, the details name them. */
export interface AutoRechargeConfig<Card = PrepaidCard> {
  id: Id;
  threshold: number;
  rechargeUpto: number;
  totalCards?: number;
  cards?: Card[];
  /** In place of `cards` where another provider issued them. */
  plCards?: Card[];
}

export interface AutoRechargeRequest {
  threshold: number | string;
  rechargeUpto: number | string;
  /** Empty for a new configuration. */
  configId?: Id | null;
}

/** The account that funds a corporate's cards. */
export interface CorporateWallet {
  balance: number;
  name: string;
  accountNumber: string;
  ifscCode: string;
  cashbackInfo?: string | number;
}

export interface ExpenseWalletSummary {
  walletBalance: { currentBalance: number; walletId: Id };
}

export type KycStatus = 'FULL' | 'PENDING' | 'CALL_NOT_COMPLETE' | 'REJECTED' | 'CALL_COMPLETED';

export interface ExpenseGroup {
  groupName: string;
  groupDesc?: string;
  currentBalance: number;
  managerCount: number;
  vehicleCount: number;
  transactionCount: number;
}

export interface GroupTransaction {
  transactionId: string;
  transactionDate: string;
  transactionTime: string;
  amount: number;
  closingBalance: number;
  txnType: string;
  cardHolderName?: string;
  cardNo?: string;
  merchantName?: string;
  narration?: string;
  vehicleNumber?: string;
}

export interface WalletThresholds {
  /** The FASTag balance is filled up to `rechargeLimit` when it falls below. */
  threshholdLimit: number | string;
  rechargeLimit: number | string;
  /** Below this the expense account's owner is notified. */
  groupThreshholdLimit: number | string;
}

/** What is recharged: an expense account, or one group of it. */
export type RechargeKind = 'expense-account' | 'non-assign-group' | 'main-group' | 'group' | 'assign-group';

export type CardReportName =
  | 'personal_prepaid_card_transaction'
  | 'prepaid_txns_under_corporate'
  | 'm2p_corporate_wallet_transaction'
  | 'expense_wallet_transactions_corporate'
  | 'expense_wallet_transactions_employee';

export interface TxnReportQuery {
  name: CardReportName;
  userId?: Id;
  /** The column that the newest rows are found by. */
  sortName: string;
  startDate?: string | Date | null;
  endDate?: string | Date | null;
  txnType?: 'CREDIT' | 'DEBIT' | '' | null;
  /** From 0. */
  page?: number;
  /** Ten rows a page in place of twenty. */
  count?: boolean | number;
  /** The whole result as a CSV text. */
  download?: boolean;
}

export type PineReportName = 'pinelab_corporate_wallet_transaction' | 'pinelab_personal_prepaid_card_transaction';

/** Which platforms a company's cards are on. */
export interface CardPlatformAvailability {
  isM2pAvailable: boolean;
  isPineLabAvailable: boolean;
}

export interface ProviderCardDetails {
  /** Any other text counts as none of these. */
  kycStatus: 'PENDING' | 'INITIATED' | 'FULL' | (string & {});
  cardNumber: string;
  cardHolderName: string;
}

/** The signed-in user's own card on each platform. */
export interface WalletProviderDetail {
  cardHolderName: string;
  m2pCardDetailsDto?: ProviderCardDetails | null;
  pineLabCardDetailsDto?: ProviderCardDetails | null;
}

/** The issuer's page for the video call, as a browser and as a phone opens it. */
export interface VideoKycLink {
  vcWebLink: string;
  vcMobileLink: string;
}

/** The signed-in cardholder's own card. */
export interface PineCard {
  referenceNumber: string;
  userId: Id;
  maskedCardNumber: string;
  customerName: string;
  balance: number;
  cardStatus: string;
  /** The issuer's page that shows the whole card. */
  cardViewLink: string;
}

/** Online payments a day and a month: their amount and number. */
export interface CardOnlineLimits {
  dailyLimit: number | string;
  dailyCount: number | string;
  monthlyLimit: number | string;
  monthlyCount: number | string;
}
