/*
 * Turns what the sign-in, sign-up, onboarding, FASTag and challan screens ask for into backend
 * requests and hands back typed reply streams. Most methods follow one path: pick an endpoint
 * constant, rename or default the arguments, add the page size or the role from the session store
 * where the endpoint takes them, and pass the result to the inherited `get`, `send` or `upload`.
 * The only state held here is the last value on `dataToSend`, which screens read through `marked`
 * and which is emptied when the session ends. Helpers below the class read the session and build
 * the text for sharing a customer.
 */
import type { HttpErrorResponse } from '@angular/common/http';
import { Service } from '@angular/core';
import { BehaviorSubject, catchError, filter, map, of, type OperatorFunction } from 'rxjs';
import { environment } from '../environments/environment';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS as C } from './constants';
import { currencyFormatter } from './core/text/amounts';
import { getDisplayDtTm } from './core/text/dates';
import { Guarded } from './core/faults';
import { saidByData } from './core/request/answer';
import type { GlobalInitData } from './records/records';
import { onSessionEnd } from './core/session/session';
import { sessionStore } from './core/session/session-store';
import { shareText } from './core/text/share-text';
import { withoutNulls } from './core/request/without-nulls';
import type {
  AccountInfoRequest,
  AgentDocumentsRequest,
  BankBranch,
  BasicInfoRequest,
  City,
  CorporateDocumentsRequest,
  CustomerListItem,
  CustomerListQuery,
  CustomerOnboardingRecord,
  CustomerVehicleRecord,
  CustomerVehicleRow,
  DuplicateCheck,
  IssuerCustomerListItem,
  IssuerCustomerListQuery,
  IssuerVehicleRow,
  LoginOtpCheck,
  LoginOtpRequest,
  OnboardingCounts,
  Pagination,
  PanCheck,
  SalesAgentChoice,
  SalesAgentRow,
  Saved,
  SignedIn,
  SignupOtpCheck,
  SignupOtpRequest,
  SignupRequest,
  State,
  UploadedDocument,
  VehiclePage,
  ViewedDocument,
} from './records/onboarding.records';
import type {
  ChallanRecord,
  Challans,
  ChallanVehicleRow,
  FastagParameterRequest,
  FastagParameters,
  FastagTransactionRow,
  FastagVehicles,
  Threshold,
  ThresholdSetupRequest,
  VehicleBillers,
} from './records/tolls-and-challans.records';
import type { CustomerVehicleRequest, Id } from './records/records';
import type { StatusReply, SuccessReply } from './records/replies';

/** A record or a bare word that one screen leaves for another. */
export type ChannelValue = object | string;

/**
 * All areas share the channel, so a receiver takes only what carries its own marker:
 * `dataToSend.pipe(marked<KycHandoff>({ fromPage: 'home' }))`.
 */
export function marked<T extends object>(marker: Partial<T>): OperatorFunction<ChannelValue, T> {
  // Each pair of the marker must match by strict equality, so a nested object matches only by
  // reference. The `{}` that the channel starts with, and returns to when the session ends, fails
  // a marker such as `{ fromPage: 'home' }`, because its `fromPage` is undefined. A bare string
  // fails it for the same reason. An empty marker lets every value through, so give at least one
  // property that sets the sender apart.
  return filter((value): value is T =>
    Object.entries(marker).every(([name, word]) => (value as Record<string, unknown>)[name] === word),
  );
}

/** Only in the record: a null in place of the backend's yes says that there is none. */
const plainRecord = (reply: SuccessReply<CustomerOnboardingRecord>): typeof reply => ({
  ...reply,
  data: withoutNulls(reply.data),
});

/** Sign-in, sign-up, onboarding of customers and their vehicles, and the channel between screens. */
@Service()
@Guarded('onboarding.service')
export class onboardingService extends ApiService {
  /** Replays its last value to each new listener. */
  readonly dataToSend = new BehaviorSubject<ChannelValue>({});

  /**
   * The subject replays its last value, so without this reset a screen opened after the next
   * sign-in would receive what the previous user left there. Current listeners get the `{}` as
   * well and need a marker, or a check of their own, to ignore it.
   */
  constructor() {
    super();
    onSessionEnd(() => this.dataToSend.next({}));
  }

  // Global init, sign-in and sign-up

  globalAPI() {
    return this.send<StatusReply<GlobalInitData>>('post', C.GLOBAL_INIT_URL, { package_id: environment.packageId });
  }

  loginGenOtpService(request: LoginOtpRequest) {
    return this.send<SuccessReply>('post', C.LOGIN_GEN_OPT_API, request);
  }

  /**
   * The mobile number goes out as `recipient`; the other three fields keep their names.
   */
  loginVerifyOtpService({ otp, mobileNumber, token, deviceId }: LoginOtpCheck) {
    const body = { otp, recipient: mobileNumber, token, deviceId };
    return this.send<SuccessReply<SignedIn>>('post', C.LOGIN_VERIFY_OPT_API, body);
  }

  /**
   * `owner` only chooses the endpoint and is left out of the body. `verifyOtpService` and
   * `signupService` branch on the same flag, so a caller must carry one value through all three
   * steps to stay with one set of endpoints.
   */
  generateOtpService({ otpMode, recipient, owner }: SignupOtpRequest) {
    const url = owner ? C.SIGNUP_GEN_OTP_OWNER_PROFILE : C.SIGNUP_GEN_OTP_API;
    return this.send<SuccessReply>('post', url, { otpMode, recipient });
  }

  verifyOtpService({ otp, recipient, owner }: SignupOtpCheck) {
    const url = owner ? C.SIGNUP_VERIFY_OTP_OWNER_PROFILE : C.SIGNUP_VERIFY_OTP_API;
    return this.send<SuccessReply>('post', url, { otp, recipient });
  }

  /**
   * The body uses other names than the form: `mobNo` becomes `mobileNo` and `email` becomes
   * `emailId`. As with the two OTP steps, `owner` selects the URL and is not sent.
   */
  signupService({ userName, corporateName, mobNo, email, userType, owner }: SignupRequest) {
    const url = owner ? C.SIGNUP_OWNER_PROFILE : C.SIGNUP_API;
    const body = { userName, corporateName, mobileNo: mobNo, emailId: email, userType };
    return this.send<SuccessReply<SignedIn>>('post', url, body);
  }

  tagSeqFix() {
    return this.get<SuccessReply<string>>(C.TAG_SEQ_FIX_API).pipe(saidByData());
  }

  checkIncompleteOnboarding(mobileNumber: string) {
    return this.get<SuccessReply<{ customerId?: Id }>>(C.CHECK_INCOMPLETE_ONBOARDING_API + enc(mobileNumber));
  }

  /**
   * The role is read when the method is called, not when the result is subscribed to. After a
   * change of role, call it again; subscribing again to an old result would still ask for the
   * former role.
   */
  getCount() {
    return this.get<SuccessReply<OnboardingCounts>>(C.GET_COUNT_API + enc(role()));
  }

  // Checks and lookups of both wizards. A customer or vehicle id keeps a record from being its own duplicate.

  checkMoE(customerMobile: string, customerEmail: string, customerId?: Id) {
    // `|| undefined` folds an empty string or a 0 into "no id", which is the case of a new
    // customer. The account number checks below differ: there a missing id is passed to `query` as
    // an empty string.
    const pairs = { customerMobile, customerEmail, customerId: customerId || undefined };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_MoE_API + query(pairs));
  }

  checkMoESelfOnboarding(customerMobile: string, customerEmail: string, customerId?: Id) {
    const pairs = { customerMobile, customerEmail, customerId: customerId || undefined };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_MoE_SELF_ONBOARDING_API + query(pairs));
  }

  checkPanNo(customerPanNumber: string, customerId?: Id) {
    const pairs = { customerPanNumber, customerId: customerId || undefined };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_PAN_NO_API + query(pairs));
  }

  checkPanNoSelfOnboarding(customerPanNumber: string, customerId?: Id) {
    const pairs = { customerPanNumber, customerId: customerId || undefined };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_PAN_NO_SELF_ONBOARDING_API + query(pairs));
  }

  /**
   * The default applies only when the id is left out or undefined; a 0 or an empty string goes to
   * `query` as it is.
   */
  checkAccNo(customerAccNumber: string, customerId: Id = '') {
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_ACC_NO_API + query({ customerAccNumber, customerId }));
  }

  checkAccNoSelfOnboarding(customerAccNumber: string, customerId: Id = '') {
    const pairs = { customerAccNumber, customerId };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_ACC_NO_SELF_ONBOARDING_API + query(pairs));
  }

  checkVehicleNo(vehicleNumber: string, vehicleId?: Id) {
    const pairs = { vehicleNumber, vehicleId: vehicleId || undefined };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_VEHICLE_API + query(pairs));
  }

  checkNo(type: 'engine' | 'chassis', number: string, vehicleId?: Id) {
    // The name of the parameter carries the kind of number, since both kinds share one endpoint.
    // `checkNo('engine', 'E1')` builds `{ vehicleEngineNumber: 'E1', vehicleId: undefined }`. The
    // spelling `Chasis` is part of the request, so it can't be changed on this side alone.
    const name = type === 'engine' ? 'vehicleEngineNumber' : 'vehicleChasisNumber';
    const pairs = { [name]: number, vehicleId: vehicleId || undefined };
    return this.get<SuccessReply<DuplicateCheck>>(C.CHECK_CHASSIS_ENGINE_API + query(pairs));
  }

  /**
   * Unlike the duplicate checks on a PAN, this one sends the number, name and birth date in a POST
   * body, which keeps them out of the URL.
   */
  checkPan(panNumber: string, name: string, dob: string) {
    return this.send<SuccessReply<PanCheck>>('post', C.CHECK_PAN, { panNumber, name, dob });
  }

  /** Three blanks find every state. */
  getStateList(name = '   ') {
    return this.get<SuccessReply<State[]>>(C.GET_STATE_API + query({ name }));
  }

  getCityList(rtoCode: string) {
    return this.get<SuccessReply<City[]>>(C.GET_CITY_API + query({ rtoCode })).pipe(saidByData());
  }

  /** A public service. A code that it does not know has a branch without a name. */
  getBankDetails(ifsc: string) {
    return this.get<BankBranch>(C.GET_BANK_DETAILS_API + enc(ifsc)).pipe(
      catchError((failure: HttpErrorResponse) => {
        // Only a 404 becomes a normal answer with blank fields, so the caller can test for an
        // empty `BRANCH`. Anything else, such as a 500 or a lost connection, is thrown again and
        // reaches the subscriber's error handler; otherwise an outage would look like an unknown
        // code.
        if (failure.status !== 404) throw failure;
        return of({ BANK: '', BRANCH: '', ADDRESS: '' });
      }),
    );
  }

  // Customers onboarded by sales agents

  addBasicInfo(request: BasicInfoRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_BASIC_INFO_API, request);
  }

  addAccInfo(request: AccountInfoRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_ACC_INFO_API, request);
  }

  addDocuments(request: AgentDocumentsRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_DOCUMENTS_API, request);
  }

  addDocument(file: File, documentType: string) {
    return this.upload<SuccessReply<UploadedDocument>>(C.ADD_DOCUMENT_API, { file, documentType });
  }

  viewDocument(documentId: Id) {
    return this.send<SuccessReply<ViewedDocument>>('post', C.VIEW_DOCUMENT_API + enc(documentId), {});
  }

  getDetails(customerId: Id) {
    const url = C.GET_CUSTOMER_DETAIL_API + enc(customerId);
    // The order matters: `saidByData` sees the reply as it came, and only then does `plainRecord`
    // swap in the cleaned `data`. The other fields of the reply are kept.
    return this.get<SuccessReply<CustomerOnboardingRecord>>(url).pipe(saidByData(), map(plainRecord));
  }

  /**
   * Gives the reply untouched, nulls included. `getDetailsSelfOnboarding` builds on this same
   * request and adds the two steps that `getDetails` has.
   */
  checkId(customerId: Id) {
    return this.get<SuccessReply<CustomerOnboardingRecord>>(
      C.GET_CUSTOMER_DETAIL_SELF_ONBOARDING_API + enc(customerId),
    );
  }

  /**
   * Dates are sent only as a pair; with one missing, the spread adds nothing and neither is sent.
   * They are expected without seconds: a range from 10:00 to 10:30 becomes 10:00:00 to 10:30:59,
   * so the whole last minute counts. `salesAgentName` uses `||` rather than `??`, so that an empty
   * name gives way to the agent's id: name '' with id 7 sends 7.
   */
  getCustomerList({ pageNo, fromDate, toDate, ...filter }: CustomerListQuery) {
    const pairs = {
      page: pageNo,
      size: C.ROW_COUNT,
      role: role(),
      customerName: filter.customerName ?? '',
      customerType: filter.customerType ?? '',
      mobileNumber: filter.mobileNumber ?? '',
      status: filter.status ?? '',
      salesAgentName: filter.salesAgentName || filter.salesAgentId || '',
      ...(fromDate && toDate && { fromDate: `${fromDate}:00`, toDate: `${toDate}:59` }),
    };
    return this.get<SuccessReply<Pagination & { customers: CustomerListItem[] }>>(C.GET_CUSTOMER_LIST + query(pairs));
  }

  /**
   * Here the dates go out as given, with no seconds added, though still only as a pair. The mobile
   * number comes from `userNumber`. The rows sit one level deeper than in `getCustomerList`: in
   * `data.data`, with the total in `data.count`.
   */
  getIssuerList({ pageNo, fromDate, toDate, ...filter }: IssuerCustomerListQuery) {
    const pairs = {
      page: pageNo,
      size: C.ROW_COUNT,
      mobileNumber: filter.userNumber ?? '',
      userType: filter.userType ?? '',
      customerName: filter.customerName ?? '',
      customerType: filter.customerType ?? '',
      ...(fromDate && toDate && { fromDate, toDate }),
      salesAgentId: filter.salesAgentId || undefined,
      customerId: filter.customerId || undefined,
    };
    return this.get<SuccessReply<{ data: IssuerCustomerListItem[]; count: number }>>(C.GET_ISSUER_LIST + query(pairs));
  }

  getAgentList({ pageNo, AgentName }: { pageNo: number; AgentName?: string }) {
    const pairs = { page: pageNo, size: C.ROW_COUNT, role: role(), name: AgentName ?? '' };
    return this.get<SuccessReply<Pagination & { salesAgents: SalesAgentRow[] }>>(C.GET_AGENT_LIST + query(pairs));
  }

  /** All agents at once, for a filter. */
  getSalesAgentList() {
    // Uses the endpoint of `getAgentList` but asks for one page of up to 100000 rows, so the
    // caller needs no paging.
    const pairs = { page: 0, size: 100000, role: role() };
    return this.get<SuccessReply<{ salesAgents: SalesAgentRow[] }>>(C.GET_AGENT_LIST + query(pairs));
  }

  getSalesAgentDropdown() {
    return this.get<SuccessReply<SalesAgentChoice[]>>(C.SALES_AGENT_DROPDOWN + query(user()));
  }

  /** The CSV text comes in `message`. */
  downloadCsv() {
    return this.get<SuccessReply>(C.DOWNLOAD_CUSTOMER_DETAILS + query(user()));
  }

  // Their vehicles

  addVehicle(request: CustomerVehicleRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_VEHICLE_INFO_API, request);
  }

  /**
   * The record does not pass through `plainRecord`, so a caller must be ready for null fields,
   * unlike with `getDetails`.
   */
  getVehicleDetails(vehicleId: Id) {
    return this.get<SuccessReply<CustomerVehicleRecord>>(C.GET_VEHICLE_DETAIL_API + enc(vehicleId)).pipe(saidByData());
  }

  getVehicleList({ pageNo, customerId, vehicleNumber }: VehiclePage & { customerId: Id }) {
    const pairs = { page: pageNo, size: C.ROW_COUNT, customerId, vehicleNumber: vehicleNumber || undefined };
    return this.get<SuccessReply<Pagination & { vehicles: CustomerVehicleRow[] }>>(C.GET_VEHICLE_LIST + query(pairs));
  }

  /** The vehicles that the issuing bank has. `userId` is the customer's id. */
  getIssuerVehicleList({ pageNo, userId, vehicleNumber }: VehiclePage & { userId: Id }) {
    const pairs = { page: pageNo, size: C.ROW_COUNT, userId, vehicleNumber: vehicleNumber || undefined };
    return this.get<SuccessReply<IssuerVehicleRow[]>>(C.GET_ISSUER_VEHICLE_LIST + query(pairs));
  }

  /** The vehicles that the issuing bank has not approved yet. `mobNo` is the customer's. */
  getPendingVehicleList({ pageNo, mobNo, vehicleNumber }: VehiclePage & { mobNo: string }) {
    // `sentToIssuer` is fixed to false, and the customer is identified by mobile number, where the
    // other two vehicle lists take an id.
    const pairs = {
      page: pageNo,
      size: C.ROW_COUNT,
      custMobileNumber: mobNo,
      sentToIssuer: false,
      vehicleNumber: vehicleNumber || undefined,
    };
    return this.get<SuccessReply<{ vehicles: CustomerVehicleRow[] }>>(C.GET_PENDING_VEHICLE_LIST + query(pairs));
  }

  /** Whether vehicles may be added for the customer, and under which id. */
  checkAddVehicle(customerMobile: string) {
    return this.get<SuccessReply<{ customerId?: Id }>>(C.CHECK_ADD_VEHICLE + query({ customerMobile }));
  }

  /** False for the placeholder of a vehicle without a registration number. */
  vehNoPro(vehicleNumber?: string | null): boolean {
    // The match is case-sensitive and looks only at the start: 'XXXX1234' gives false. A null,
    // undefined or empty number gives true, so true does not prove that there is a number to show.
    return !vehicleNumber?.startsWith('XXXX');
  }

  /**
   * Returns the same text that `shareFunction` and `copyFunction` use, but leaves the sharing to
   * the caller.
   */
  shareMessageFormat(customer: IssuerCustomerListItem) {
    return { message: summary(customer), subject: '', file: '', url: '' };
  }

  async shareFunction(customer: IssuerCustomerListItem): Promise<void> {
    await this.commonService.share(summary(customer));
  }

  async copyFunction(customer: IssuerCustomerListItem): Promise<void> {
    await this.commonService.copy(summary(customer), 'Information Copied');
  }

  // Customers who register themselves

  addBasicInfoSelfOnboarding(request: BasicInfoRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_BASIC_INFO_SELF_ONBOARDING_API, request);
  }

  addAccInfoSelfOnboarding(request: AccountInfoRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_ACC_INFO_SELF_ONBOARDING_API, request);
  }

  addDocumentSelfOnboarding(file: File, documentType: string) {
    return this.upload<SuccessReply<UploadedDocument>>(C.ADD_DOCUMENT_SELF_ONBOARDING, { file, documentType });
  }

  addCorpDocumentSelfOnboarding(request: CorporateDocumentsRequest) {
    return this.send<SuccessReply<Saved>>('post', C.ADD_DOCUMENTS_SELF_ONBOARDING_API, request);
  }

  getDetailsSelfOnboarding(customerId: Id) {
    return this.checkId(customerId).pipe(saidByData(), map(plainRecord));
  }

  /**
   * Nothing is deleted until the result is subscribed to, and each further subscription sends the
   * request again.
   */
  deleteDocument(documentId: Id, customerId: Id) {
    return this.http.delete<SuccessReply>(C.DELETE_DOCUMENT + query({ documentId, customerId }));
  }

  // Vehicles with a tag of any issuing bank

  getNonVivaVehicleList(page: VehiclePage) {
    return this.get<SuccessReply<FastagVehicles>>(C.GET_NON_VIVA_VEHICLE_LIST + fastagVehicles(page));
  }

  /** Only vehicles with a recharge threshold. */
  getFastagVehicleFastagList(page: VehiclePage) {
    return this.get<SuccessReply<FastagVehicles>>(C.FASTAG_TOLL_VEHICLE_LIST + fastagVehicles(page, true));
  }

  /** Only vehicles without one. */
  getFastagVehicleForNonFastagList(page: VehiclePage) {
    return this.get<SuccessReply<FastagVehicles>>(C.FASTAG_TOLL_VEHICLE_LIST + fastagVehicles(page, false));
  }

  /** The banks that can serve a vehicle, found by its registration or its chassis number. */
  getVehicleRequestDetails(number: string) {
    return this.get<SuccessReply<VehicleBillers>>(C.GET_VEHICLE_REQUEST_DETAILS + enc(number));
  }

  /** `billerId` is the new bank's `billerIinNumber`. */
  changeFastag({ vehicleId, billerId }: { vehicleId: Id; billerId: string }) {
    // The `?` is written here, while the other queries are appended directly to their constants.
    // Moving it into the constant means removing it from this line.
    return this.send<SuccessReply>('post', `${C.CHANGE_FASTAG_NON}?${query({ vehicleId, billerId })}`, {});
  }

  addDocumentforNonViva(file: File, documentType: string) {
    return this.upload<SuccessReply<UploadedDocument>>(C.ADD_DOCUMENTS, { file, documentType });
  }

  /**
   * The id goes out twice, in the URL and as the bare body, whereas `viewDocument` posts an empty
   * object.
   */
  downloadNonVivaDocument(documentId: Id) {
    const url = C.DOWNLOAD_NON_VIVA_DOCUMENT + enc(documentId);
    return this.send<SuccessReply<{ docUrl: string }>>('post', url, documentId);
  }

  getFastagVehicleTransactionList(vehicleNumber: string) {
    const url = C.FASTAG_VEHICLE_TRANSACTION_LIST + query({ vehicleNumber });
    return this.get<SuccessReply<{ txn: FastagTransactionRow[] }>>(url);
  }

  getThresholdData(vehicleId: Id) {
    return this.get<SuccessReply<Threshold>>(C.GET_THRESHOLD_DATA + enc(vehicleId));
  }

  updateThresholdData(request: ThresholdSetupRequest) {
    return this.send<SuccessReply>('post', C.UPDATE_THRESHOLD_DATA, request);
  }

  getVehicleListForMinRecharge(request: FastagParameterRequest) {
    return this.send<SuccessReply<FastagParameters>>('post', C.GET_MIN_RECHARGE, request);
  }

  // E-challans

  /** Pages of 10 vehicles when one is searched for, else of 20. */
  eChallanVehicleList({ pageNo, vehicleNumber }: VehiclePage) {
    // The page size depends on the search, so the same page number covers different rows in the
    // two modes. A caller should go back to the first page when a search starts or is cleared.
    const pairs = vehicleNumber ? { size: 10, vehicleNumber } : { size: C.ROW_COUNT };
    return this.get<SuccessReply<ChallanVehicleRow[]>>(C.E_CHALLAN_VEHICLE_LIST + query({ page: pageNo, ...pairs }));
  }

  eChallanList(vehicleNumber: string) {
    return this.get<SuccessReply<Challans>>(C.E_CHALLAN_LIST + query({ vehicleNumber }));
  }

  /** The PDF comes as base64 text. */
  downloadEChallan(challan: ChallanRecord) {
    return this.send<SuccessReply<string>>('post', C.E_CHALLAN_DOWNLOAD, challan);
  }
}

/** The role that the user has chosen to act in. */
const role = (): string => sessionStore.get('customerType') ?? '';

/**
 * A function rather than a stored object, so each request sees the role and number of the moment.
 * Like the other arrow functions below the class, it exists only once the module has finished
 * loading; methods may use it, but a static initializer of the class could not.
 */
const user = () => ({ userType: role(), mobileNumber: sessionStore.get('mobNo') ?? '' });

/**
 * The flag has three states: true for vehicles with a threshold, false for those without,
 * undefined for no such filter. It is therefore passed on as it is; the `|| undefined` used for
 * the vehicle number would turn false into no filter.
 */
const fastagVehicles = ({ pageNo, vehicleNumber }: VehiclePage, thresholdConfiguredVehicles?: boolean): string =>
  query({ page: pageNo, size: C.ROW_COUNT, vehicleNumber: vehicleNumber || undefined, thresholdConfiguredVehicles });

/**
 * The text for sharing and copying, one line per label, in the order in which the labels are
 * written. The labels are object keys and so must differ: a repeated one would keep only its last
 * value.
 */
function summary(customer: IssuerCustomerListItem): string {
  // A creation date that can't be formatted is shown as it came. The balance is compared with null
  // and undefined explicitly, so that 0 is still formatted as an amount in rupees and only a
  // missing balance falls through to 'NA'.
  const { dateOfWalletCreation: created, walletBalance: balance } = customer;
  const lines = {
    'Customer Name: ': customer.customerName,
    'Customer id: ': customer.customerId,
    'Customer Type: ': customer.customerType,
    'Mobile Number: ': customer.mobileNumber,
    'Sales Agent Id: ': customer.salesAgentId,
    'Sales Agent Name: ': customer.salesAgentName,
    'Date Of Wallet Creation: ': created && (getDisplayDtTm(created) || created),
    'Wallet Balance:': balance === undefined || balance === null ? balance : currencyFormatter(balance, 'INR'),
    'Wallet Id: ': customer.walletId,
    'Wallet Status: ': customer.walletStatus,
    'Sales Agent: ': customer.salesAgentName,
    'Total Vehicles: ': customer.totalVehicleCount,
  };
  // `??` replaces only null and undefined: a count of 0 gives 'Total Vehicles: 0', while a null
  // wallet id gives 'Wallet Id: NA'. An empty string stays empty after its label.
  return shareText(Object.entries(lines).map(([label, value]) => label + (value ?? 'NA')));
}
