import type { CustomerVehicleRequest, Id } from './records';

export interface LoginOtpRequest {
  /** The ten digits of the mobile number. */
  recipient: string;
  /** Lets the phone read the code from the message. */
  otpHashCode?: string;
}

export interface LoginOtpCheck {
  otp: string;
  mobileNumber: string;
  /** The phone's registration for push notifications. */
  token?: string;
  deviceId?: string;
}

/** `owner`: the request adds an owner profile to the signed-in user in place of a new user. */
interface ForOwner {
  owner?: boolean;
}

export interface SignupOtpRequest extends ForOwner {
  /** M: mobile number, E: e-mail address. */
  otpMode: 'M' | 'E';
  recipient: string;
}

export interface SignupOtpCheck extends ForOwner {
  otp: string;
  recipient: string;
}

export interface SignupRequest extends ForOwner {
  userName: string;
  corporateName: string;
  mobNo: string;
  email: string;
  userType: string;
}

export interface SignedIn {
  authToken: string;
}

export interface CustomerCountSet {
  totalCustomerCount: number;
  approvedCustomerCount: number;
  rejectedCustomerCount: number;
  initiatedCustomerCount: number;
  partialCustomerCount: number;
}

/** Dashboard of sales agents and channel partners. */
export interface OnboardingCounts {
  customerBaseCount: number;
  salesAgentCount: number;
  todaysOnboardedCustomerCount: number;
  totalCustomerCountData: CustomerCountSet;
  monthlyCustomerCountData: CustomerCountSet;
  quaterlyCustomerCountData: CustomerCountSet;
  yearlyCustomerCountData: CustomerCountSet;
}

/** Why a value is refused. Taken already: AM437 PAN, CO121 account, AM473 engine, AM474 chassis. */
export interface DuplicateCheck {
  errorCode?: string;
  message?: string;
}

export interface PanCheck {
  success: boolean;
  message?: string;
  data?: {
    panDetailValidated: boolean;
    factivaStatus: boolean;
    panNoValid: boolean;
    /** "Success" when the PAN passed. */
    message?: string;
  }[];
}

export interface State {
  state: string;
  rtoCode: string;
}

export interface City {
  city: string;
}

export interface BankBranch {
  BANK: string;
  BRANCH: string;
  ADDRESS: string;
}

/** SPF: sole proprietorship, PF: partnership, PLC: company. */
export type EntityType = 'SPF' | 'PF' | 'PLC';

export interface CustomerBasicInfo {
  customerName?: string;
  mobileNumber?: string;
  emailId?: string;
  address?: string;
  /** Its name. */
  state?: string;
  pincode?: string;
  city?: string;
  panNumber?: string;
  panName?: string;
  panDob?: string;
  gstNumber?: string;
  incorporationDate?: string;

  // Asked by sales agents
  lgCode?: string;
  lcCode?: string;
  departmentName?: string;
  panValidationRequired?: boolean;
  factivaStatus?: boolean;
  panCardDocId?: Id;
  gstDocId?: Id;
  cancelledChequeDocId?: Id;
  applicationFormDocId?: Id;

  // Asked of customers who register themselves
  customerType?: string;
  customerCorporateType?: EntityType;
  /** Of a sole proprietorship, as is the date of birth. */
  tradeName?: string;
  dateOfBirth?: string;

  // Only read
  panNumberDocName?: string;
  gstDocName?: string;
  cancelledChequeDocName?: string;
  applicationFormDocName?: string;
  applicationCreationDate?: string;
}

export interface CustomerAccountInfo {
  /** Whether the customer has an account with the issuing bank, which then knows all below the IFSC. */
  vivaAccHolder: boolean | null;
  accNumber: string;
  ifscCode: string;
  bankName: string | null;
  branchName: string | null;
  bankAddress: string | null;
  accType: 'SAVING' | 'CURRENT' | null;
  customerCorporateType: EntityType | null;
}

/** A place for one file. */
export interface CorporateDocumentSlot {
  docId?: Id;
  docOriginalName?: string;
}

/** A document that the backend asks of a company. */
export interface CorporateDocumentEntry {
  corpDocMpgId: Id;
  documentTypeName: string;
  documentNote?: string;
  /** The kinds that are accepted, and the one that was chosen. */
  subDocumentDetails?: { subDocName: string }[];
  corpSubDocName?: string;

  // One file for sales agents
  corpDocumentId?: Id | null;
  corpDocumentOriginalName?: string;

  // Several, and the document's own number, for customers who register themselves
  documents?: CorporateDocumentSlot[];
  multipleDocumentAllowed?: boolean;
  docValue?: string;
  docValueRequired?: boolean;
}

export interface CustomerOnboardingRecord {
  customerId?: Id;
  customerBasicInfoDTO?: CustomerBasicInfo;
  customerAccountInfoDTO?: CustomerAccountInfo;
  customerCorporateDocumentDTO?: { corporateDocDetails?: CorporateDocumentEntry[]; rejected?: boolean };
}

export interface BasicInfoRequest {
  /** Absent on the first save. */
  customerId?: Id;
  customerBasicInfoDTO: CustomerBasicInfo;
}

export interface AccountInfoRequest {
  customerId?: Id;
  customerAccountInfoDTO: CustomerAccountInfo;
}

export interface AgentDocumentsRequest {
  customerId?: Id;
  corporateDocDetails: Pick<CorporateDocumentEntry, 'corpDocMpgId' | 'corpSubDocName' | 'corpDocumentId'>[];
}

export interface CorporateDocumentsRequest {
  customerId?: Id;
  /** The documents of an application that was turned down are sent again. */
  rejected: boolean;
  corporateDocDetails: Pick<CorporateDocumentEntry, 'corpDocMpgId' | 'corpSubDocName' | 'docValue' | 'documents'>[];
}

/** What a step of a wizard answers. */
export interface Saved {
  respMessage?: string;
  customerId?: Id;
}

export interface UploadedDocument {
  docId: Id;
  docUrl: string;
}

export interface ViewedDocument {
  docUrl: string;
  /** Its extension tells the kind of file. */
  orginalName: string;
}

/** A vehicle as it was saved, with the names of its documents. */
export interface CustomerVehicleRecord extends CustomerVehicleRequest {
  rcDocName?: string;
  frontImgDocName?: string;
  rearImgDocName?: string;
  additionalDocName?: string;
  fastagImgDocName?: string;
}

/** A page of a customer's vehicles. Without a number searched for, it holds all. */
export interface VehiclePage {
  pageNo: number;
  vehicleNumber?: string;
}

export interface CustomerVehicleRow {
  vehicleId: Id;
  vehicleNumber: string;
  chasisNumber?: string;
  engineNumber?: string;
  tagSequnceNumber?: string;
  tagClassId?: string;
  /** "Yes" or "No", of vehicles that wait for the issuing bank. */
  is_commercial?: string;
  /** Of all others. */
  isCommercial?: boolean | null;
}

/** A customer's vehicle as the issuing bank knows it. */
export interface IssuerVehicleRow {
  vehicleId?: Id;
  vrn: string;
  /** The chassis number comes under either name. */
  chassisNo?: string;
  chasisNumber?: string;
  engineNumber?: string;
  tag_id?: string;
  barcode?: string;
  tag_class?: string;
  tag_status?: string;
  /** "Yes" or "No". */
  is_commercial?: string;
  active?: boolean;
  rcBookPhoto?: string;
  otherDoc?: string;
  frontPhoto?: string;
  backPhoto?: string;
  fastagPhoto?: string;
}

/** Dates are texts "YYYY-MM-DD HH:mm". */
interface DateWindow {
  fromDate?: string;
  toDate?: string;
}

export interface CustomerListQuery extends DateWindow {
  pageNo: number;
  customerName?: string;
  customerType?: string;
  mobileNumber?: string;
  status?: string;
  /** The agent whose customers were opened. */
  salesAgentName?: string;
  /** The agent chosen in the filter, by name as well. */
  salesAgentId?: string;
}

export type CustomerStatus = 'PARTIAL' | 'INITIATED' | 'APPROVED' | 'REJECTED' | 'PENDING_WITH_BANK';

export interface CustomerListItem {
  customerId: Id;
  customerName: string;
  customerType: 'BANK' | 'NONBANK';
  mobileNumber: string;
  status: CustomerStatus;
  salesAgentName?: string;
  vehicleCount?: number;
  applicationCreationDate?: string;
  applicationModificationDate?: string;
  remarks?: string;
}

export interface IssuerCustomerListQuery extends DateWindow {
  pageNo: number;
  /** Mobile number and role of the signed-in user. */
  userNumber?: string;
  userType?: string;
  customerName?: string;
  customerType?: string;
  salesAgentId?: Id;
  customerId?: string;
}

export interface IssuerCustomerListItem {
  customerId: Id;
  customerName: string;
  customerType?: string;
  mobileNumber?: string;
  salesAgentId?: Id;
  salesAgentName?: string;
  walletId?: Id;
  walletStatus?: string;
  walletBalance?: number | null;
  dateOfWalletCreation?: string | null;
  /** Rupees or "NA". */
  virtualAccountBalance?: number | string;
  kycStatus?: string;
  totalVehicleCount?: number;
}

export interface SalesAgentRow {
  salesAgentId: Id;
  name: string;
  emailId?: string;
  mobileNumber?: string;
  customerCount?: number;
}

export interface SalesAgentChoice {
  salesAgentId: Id;
  salesAgentName: string;
}

export interface Pagination {
  paginations: { totalRecord: number };
}
