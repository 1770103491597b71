/** Records that the backend sends and several areas read. */

export type Id = string | number;

export type Role =
  'CORPORATE_CUSTOMER' | 'FLEET_MANAGER' | 'CHANNEL_PARTNER' | 'SALES_AGENT' | 'DRIVER' | 'INDIVIDUAL_CUSTOMER';

export interface UserDetails {
  id: Id;
  userName?: string;
  mobileNo?: string;
  emailId?: string;
  userType?: string;
  customerId?: Id;
  corporateName?: string;
  channelPartnerName?: string;
  roleList?: { id?: Id; roleName: Role }[];
  /** Of a self-onboarded customer whose application was turned down. */
  rejectionDetails?: { rejectedCustomer?: boolean; customerBasicId?: Id; rejectionRemarks?: string };
  /** A notice for the dashboard. */
  message?: string;
  accountDetail?: { accountNumber?: Id; ifscCode?: string; accountName?: string };
}

export interface VirtualAccount {
  currentBalance: number;
  lowBalance?: number;
  lowBalanceDateTime?: string | number | null;
  accountNumber?: string;
}

export interface DeviceInfo {
  platform: 'web' | 'android' | 'ios';
  [field: string]: unknown;
}

/** Node of the menu that the backend sends per role: sections, and in them the tiles. */
export interface MenuNode {
  menuName?: string;
  name?: string;
  menuUrl?: string;
  menuIcon?: string;
  feature?: string[];
  childMenus?: MenuNode[];
}

/** A customer's vehicle as sales agents and the issuer's staff save it. */
export interface CustomerVehicleRequest {
  customerId?: Id;
  /** Of a vehicle that is changed. */
  vehicleId?: Id;
  vehicleNumber?: string;
  tagClassId?: string;
  engineNumber?: string | null;
  chasisNumber?: string | null;
  isCommercial?: boolean;
  /** A save carries one new document; the others are null. */
  rcDocId?: Id | null;
  frontImgDocId?: Id | null;
  rearImgDocId?: Id | null;
  additionalDocId?: Id | null;
  fastagImgDocId?: Id | null;
  /** Digits after the bank's own prefix. */
  tagSequenceNumber?: string | null;
  /** The registry's record, as received. */
  ulipVehicleVerificationResponse?: object;
}

/** Profile page and linked profiles hand each other whose profiles are listed. */
export interface ProfileHandoff {
  name?: string;
  mobNo?: string;
  email?: string;
}

/** Signing in and self-onboarding hand each other a number without a finished account. */
export interface SelfOnboardingHandoff {
  mobileNumber: string;
  customerId?: Id;
  rejectedCustomer?: boolean;
  /** Comes back from self-onboarding. */
  newOnboard?: boolean;
}

/** Whom the sign-up page is opened for. `owner`: a further profile of the signed-in owner. */
export interface SignupHandoff {
  mobNo: string;
  owner?: boolean;
}

/** Where the backend's services lie, and what it wants of this app. Flags are the texts "true" and "false". */
export interface GlobalInitData {
  login?: string;
  apibase?: string;
  /** Whether an unknown number may open an account itself. */
  selfonboard?: string;
  /** Whether an update must not be put off. */
  force?: string;
  /** Versions in the Android and the iOS store. */
  appversion?: string;
  iosversion?: string;
  /** Whether a due update ends the session. */
  logout?: string;
}
