/*
 * Gathers the addresses of the backend calls and the app's settings in one flat object, built once
 * when the module loads. Three groups differ in how complete their values are: `LEGACY` holds bare
 * paths whose base is known only at run time, `CURRENT` gets the backend host put in front by
 * `onHost`, and `OUTSIDE` takes its hosts from the environment. The merge into `CONSTANTS` hides
 * that difference, so the group in which a new key is placed decides how callers must use it.
 * `LegacyKey` keeps the first group apart for the compiler.
 */
import { environment } from '../environments/environment';
import { SETTINGS } from './settings';

/** Paths of the legacy fleet API. They follow the API base that global init delivers. */
const LEGACY = {
  // FASTag wallet top-up and virtual wallet
  WALLET_TOPUP_BAL_ENQ: '/pgtopup/check',
  WALLET_TOPUP_BEGIN: '/pgtopup/begin',
  PG_TRANSACTION_END: '/pgtopup/end',
  WALLET_DISPUTE_STATUS: '/disputes/check/',
  VIRTUAL_WALLET_LIST_API: '/reports/run',
  VIRTUAL_WALLET_PARENTCHILD_API: '/partners/getdetails',

  // helpdesk tickets and disputes
  SERVICE_REQUEST_API: '/tickets/topics',
  SERVICE_REQUEST_TICKETS_API: '/reports/run',
  HELPDESK_BY_CUSTID_API: '/tickets/getbycustomer',
  TICKET_BY_ID_API: '/tickets/getbyid/',
  ADD_TICKET_API: '/tickets/add',
  TICKET_DOC_TYPE_API: '/tickets/docs/types',
  TICKET_DOC_UPLOAD_API: '/tickets/attachfile/',
  ADD_DISPUTE_API: '/disputes/raise',
  DISPUTE_DOC_TYPE_API: '/disputes/docs/types',
  DISPUTE_TICKET_DOC_UPLOAD_API: '/disputes/docs/upload/',
  DISPUTE_TICKET_ATTACHMENT_LISTS_API: '/disputes/docs/list/',
  POTENTIAL_DISPUTE_API: '/disputes/getdoubledebit',
  GET_DD_COUNT: '/disputes/getDDCount',
  RAISE_SINGLE_DOUBLEDISPUTE: '/disputes/raise',
  RAISE_BULK_DOUBLEDISPUTE: '/disputes/raisebulk',
  INVALID_DOUBLE_DISPUTE: '/disputes/updatedd',

  // vehicles
  VEHICLE_STATUS_COUNT: '/vehicles/summary',
  ACTIVE_VEHICLE_API: '/lookup/tagvehicles',
  VEHICLE_CLASS_API: '/lookup/vehicleclass',
  VEHICLE_DOC_TYPE_API: '/vehicles/docs/types',
  VEHICLE_DOC_UPLOAD_API: '/vehicles/docs/upload/',
  VEHICLE_ATTACHMENT_LISTS_API: '/vehicles/docs/list/',
  VEHICLE_SUSPEND_API: '/vehicles/suspend/',
  VEHICLE_UNSUSPEND_API: '/vehicles/unsuspend/',
  DEL_VEHICLE_API: '/enrollment/vehicle',
  VEHICLE_GENERATE_CHALLAN_PDF_API: '/vehicles/challanpdf',
  VEHICLE_DOWNLOAD_CHALLAN_PDF_API: '/files/download',

  CLOSE_TICKET_API: '/tickets/close',
  TICKET_STATUS_CNT_API: '/tickets/summary',
  TICKET_ATTACHMENT_LISTS_API: '/tickets/docs/list/',
} as const;

/** Paths of the current API, below the backend host. */
const CURRENT = {
  GLOBAL_URL: '/talesoapp/',

  // Sign-in, sign-up and linked owner profiles
  LOGIN_GEN_OPT_API: '/talesoapp/generateLoginOTP',
  LOGIN_VERIFY_OPT_API: '/talesoapp/verifyLoginOTP',
  SIGNUP_GEN_OTP_API: '/talesoapp/generateOTP',
  SIGNUP_VERIFY_OTP_API: '/talesoapp/verifyOTP',
  SIGNUP_API: '/talesoapp/signup',
  SIGNUP_GEN_OTP_OWNER_PROFILE: '/talesoapp/profile/generate-otp',
  SIGNUP_VERIFY_OTP_OWNER_PROFILE: '/talesoapp/profile/verify-otp',
  SIGNUP_OWNER_PROFILE: '/talesoapp/profile/signup',
  CHECK_INCOMPLETE_ONBOARDING_API: '/talesoapp/customer-self-onboarding/check-incomplete-onboarding?custMobileNo=',
  TAG_SEQ_FIX_API: '/talesoapp/customer-onboarding/tag-sequence-prefix',
  OWNER_PROFILE_LIST: '/talesoapp/profile/switch-profile',
  SWITCH_PROFILE: '/talesoapp/profile/switch-profile/',
  REMOVE_PROFILE: '/talesoapp/profile/remove-profile/',
  LOGIN_GEN_OPT_OWNER_PROFILE: '/talesoapp/profile/generate-login-otp',
  LOGIN_VERIFY_OPT_OWNER_PROFILE: '/talesoapp/profile/verify-login-otp',

  // Profile, server menu, content pages and notifications
  PROFILE_DETAILS: '/talesoapp/user-details',
  DYNAMIC_MENU_API: '/talesoapp/menu?entityName=MOBILE_APP',
  TERMS_CONDITION: '/talesoapp/content?templateName=',
  NOTIFICATION: '/talesoapp/notifications?',

  // Fleet vehicles, thresholds and vehicle reports
  FETCH_VEHICLE_LIST: '/talesoapp/fleet/vehicles-list?',
  VEHICLE_BY_TAG_STATUS: '/talesoauth/mobile/api/vehicles/tag?',
  VEHICLE_TAG_STATUS_FOR_ISSUER: '/talesoauth/mobile/api/vehicles/tag-status?vehicleNumber=',
  GET_VEHICLE_CLASS: '/talesoauth/mobile/api/vehicles/tag?tagStatus=ALL&vehicleNumber=',
  GET_VEHICLE_NUMBER: '/talesoapp/fleet/get-vehicle-number/',
  WALLET_BALANCE_FOR_DRIVER: '/talesoapp/fleet/wallet-balance',
  GET_BALANCE: '/talesoapp/fleet/show-wallet-balance',
  SUSPEND_UNSUSPEND_VEHICLE: '/talesoapp/manage-vehicle/suspend-unsuspend/',
  CHANGE_STATUS: '/talesoapp/update-vehicle-status?vehicleId=',
  CHANGE_FASTAG: '/talesoapp/update-vehicle-fastag?vehicleId=',
  VEHICLE_VERIFICATION: '/talesoapp/vehicle-data/verify-vehicle-details',
  CONFIRM_ADD_VEHICLE: '/talesoapp/fleet/add-vehicle',
  CONFIRM_ADD_VEHICLE_RESELLER: '/talesoapp/customer-onboarding/add-vehicle-info',
  VEHICLE_FOR_NONVIVA: '/talesoapp/fleet/get-vehicle-documents?vehicleId=',
  ADD_VEHICLE_FOR_NONVIVA: '/talesoapp/fleet/save-vehicle-documents',
  DELETE_NONVIVA_DOC: '/talesoapp/fleet/delete-vehicle-document?vehicleId=',
  SET_LOW_BALANCE_LIMIT: '/talesoapp/fleet/add-low-balance',
  GET_LOW_BALANCE_LIMIT: '/talesoapp/fleet/get-low-balance/',
  DOWNLOAD_VEHICLE_THRESHOLD: '/talesoapp/manage-vehicle/download-vehicle-threshold',
  UPLOAD_VEHICLE_THRESHOLD: '/talesoapp/manage-vehicle/upload-vehicle-threshold',
  RUN_A_REPORT_API: '/talesoapp/reports/run',

  // FASTag wallet statement, exports and payment reports, and the bill-payment status
  GET_ALL: '/talesoauth/mobile/api/taleso/fastag/wallet-statement-report?',
  DOWNLOAD_PDF_API: '/talesoauth/mobile/api/taleso/fastag/statement-report?',
  DOWNLOAD_PDF_API_IOS: '/talesoauth/mobile/api/taleso/fastag/statement-report/',
  DOWNLOAD_CONSOLIDATED_API: '/talesoauth/mobile/api/reports/run',
  PG_TRANSACTION_REPORT: '/talesoauth/mobile/api/reports/run',
  DOWNLOAD_TRANSACTION_RECEIPT: '/talesoauth/mobile/api/download-transaction-receipt/',
  STATUS_ENQUIRY_API: '/bbps-api/statusEnquery',

  // Virtual account and UPI
  GET_VIRTUAL_DETAILS: '/talesoapp/customer-virtual-account',
  GET_VIRTUAL_LIST: '/talesoapp/reports/run',
  VIRTUAL_ACCOUNT_REPORT_DOWNLOAD: '/talesoauth/mobile/api/reports/run',
  DOWNLOAD_VIRTUAL_DATA: '/talesoauth/mobile/api/reports/run',
  GET_VIRTUAl: '/talesoapp/pgtopup//check-parent-wallet',
  GET_URL: '/talesoapp/pgtopup/virtualaccount-upi-recharge?txnAmount=',
  GET_STATUS: '/talesoapp/pgtopup/virtualaccount-txn-status/',

  // Customer onboarding by sales agents and channel partners
  GET_COUNT_API: '/talesoapp/customer-onboarding/dashboard?role=',
  GET_CUSTOMER_LIST: '/talesoapp/customer-onboarding/get-customer-list?',
  GET_AGENT_LIST: '/talesoapp/customer-onboarding/get-sales-agent-list?',
  SALES_AGENT_DROPDOWN: '/talesoapp/customer-onboarding/sales-agent-dropdown?',
  DOWNLOAD_CUSTOMER_DETAILS: '/talesoapp/customer-onboarding/export-customer-details?',
  ADD_BASIC_INFO_API: '/talesoapp/customer-onboarding/add-basic-info',
  CHECK_MoE_API: '/talesoapp/customer-onboarding/validate-mobile-and-email?',
  CHECK_PAN_NO_API: '/talesoapp/customer-onboarding/validate-pan-number?',
  CHECK_PAN: '/talesoapp/customer-onboarding/pan-details-validation',
  ADD_ACC_INFO_API: '/talesoapp/customer-onboarding/add-account-info',
  CHECK_ACC_NO_API: '/talesoapp/customer-onboarding/validate-account-number?',
  GET_CUSTOMER_DETAIL_API: '/talesoapp/customer-onboarding/get-customer-details?customerId=',
  ADD_DOCUMENT_API: '/talesoapp/customer-onboarding/upload-document',
  ADD_DOCUMENTS_API: '/talesoapp/customer-onboarding/save-corporate-documents',
  VIEW_DOCUMENT_API: '/talesoapp/customer-onboarding/download-document?documentId=',
  ADD_VEHICLE_INFO_API: '/talesoapp/customer-onboarding/add-vehicle-info',
  CHECK_VEHICLE_API: '/talesoapp/customer-onboarding/validate-vehicle-number?',
  CHECK_CHASSIS_ENGINE_API: '/talesoapp/customer-onboarding/validate-engine-chasis-number?',
  GET_VEHICLE_DETAIL_API: '/talesoapp/customer-onboarding/get-customer-vehicle-details?vehicleId=',
  GET_VEHICLE_LIST: '/talesoapp/customer-onboarding/get-customer-vehicle-list?',
  GET_ISSUER_LIST: '/talesoapp/customer-onboarding/get-issuer-customer-list?',
  GET_ISSUER_VEHICLE_LIST: '/talesoapp/customer-onboarding/get-issuer-customer-vehicles?',
  CHECK_ADD_VEHICLE: '/talesoapp/customer-onboarding/check-add-vehicle-access?',
  GET_PENDING_VEHICLE_LIST: '/talesoapp/customer-onboarding/get-customer-unapproved-vehicles?',

  // Customer self-onboarding
  CHECK_MoE_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/validate-mobile-and-email?',
  CHECK_PAN_NO_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/validate-pan-number?',
  CHECK_ACC_NO_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/validate-account-number?',
  ADD_BASIC_INFO_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/add-basic-info',
  ADD_ACC_INFO_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/add-account-info',
  GET_CUSTOMER_DETAIL_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/get-customer-details?customerId=',
  ADD_DOCUMENT_SELF_ONBOARDING: '/talesoapp/upload-document',
  ADD_DOCUMENTS_SELF_ONBOARDING_API: '/talesoapp/customer-self-onboarding/save-corporate-documents',
  DELETE_DOCUMENT: '/talesoapp/customer-self-onboarding/delete-customer-document?',

  // State and city lookups
  GET_STATE_API: '/talesoapp/get-state?',
  GET_CITY_API: '/talesoapp/get-city?',

  // Vehicles of other issuers, thresholds, toll lists and e-challans
  GET_NON_VIVA_VEHICLE_LIST: '/talesoapp/vehicles?',
  GET_VEHICLE_REQUEST_DETAILS: '/talesoapp/vehicle-detail?vehicleNumber=',
  GET_THRESHOLD_DATA: '/talesoapp/threshold-data?vehicleId=',
  UPDATE_THRESHOLD_DATA: '/talesoapp/setup-threshold',
  GET_MIN_RECHARGE: '/talesoapp/fetch-fastag-parameters',
  CHANGE_FASTAG_NON: '/talesoapp/update-vehicle-fastag',
  ADD_DOCUMENTS: '/talesoapp/upload-document',
  DOWNLOAD_NON_VIVA_DOCUMENT: '/talesoapp/download-document?documentId=',
  FASTAG_TOLL_VEHICLE_LIST: '/talesoapp/vehicles?',
  FASTAG_VEHICLE_TRANSACTION_LIST: '/talesoapp/vehicle-data/get-fastag-transaction?',
  E_CHALLAN_VEHICLE_LIST: '/talesoapp/fleet/vehicles?',
  E_CHALLAN_LIST: '/talesoapp/vehicle-data/get-challan?',
  E_CHALLAN_DOWNLOAD: '/talesoapp/vehicle-data/get-challan-pdf',

  // FASTag vehicles of any issuer and tag recharge
  FASTAG_VEHICLE_LIST: '/talesoapp/manage-vehicle/vehicles',
  FASTAG_VEHICLE_DETAILS: '/talesoapp/manage-vehicle/vehicle/',
  FASTAG_TRANSACTIONS: '/talesoapp/manage-vehicle/transactions?vehicleId=',
  FASTAG_RECHARGE_DETAILS: '/talesoapp/manage-vehicle/recharge/',
  FASTAG_VEHICLE_DOCS: '/talesoapp/manage-vehicle/get-documents?vehicleId=',
  FASTAG_VEHICLE_CLASS: '/talesoapp/manage-vehicle/vehicle-class',
  FASTAG_PROVIDERS_LIST: '/talesoapp/manage-vehicle/billers',
  FASTAG_ADD_VEHICLE: '/talesoapp/manage-vehicle',
  FASTAG_PREVIEW_DOCS: '/talesoapp/manage-vehicle/upload-document?documentType=',
  FASTAG_VEHICLE_DOCS_UPLOAD: '/talesoapp/manage-vehicle/save-documents',
  FASTAG_DELETE_VEHICLE: '/talesoapp/manage-vehicle/delete-vehicle/',
  FASTAG_CHANGE_FASTAG: '/talesoapp/manage-vehicle/',
  MAKE_PAYMENT_API: '/talesoapp/manage-vehicle/make-payment?vehicleId=',
  RESPONSE_API: '/talesoapp/manage-vehicle/make-payment-end',
  CHECK_PREPAID_CARD: '/talesoapp/prepaid/prepaid-card-allocated',

  // Disputes on the current API
  GET_DISPUTE_LIST: '/talesoauth/mobile/api/dispute/analytics',
  DOWNLOAD_DISPUTE_LIST: '/talesoauth/mobile/api/dispute/data',

  // Fleet users and groups
  GROUP_lIST: '/talesoapp/fleet/group-list?fleetType=ALL&moduleName=FLEET_MANAGEMENT',
  WITHOUT_USER: '/talesoapp/fleet/group-list/',
  WITHOUT_VEHICLE: '/talesoapp/fleet/group-list/',
  CREATE_GROUP: '/talesoapp/fleet/group',
  ALREADY_EXISTS_GROUP_NAME: '/talesoapp/fleet/group-validate',
  VEHICLE_MANAGER_BY_GROUPID: '/talesoapp/fleet/group',
  USER_MANAGER: '/talesoapp/fleet/user?onboardUserType=FLEET_MANAGER',
  VEHICLE_IN_GROUP: '/talesoapp/fleet/vehicles/with/drivers',
  UNASSIGNED_MANG_LIST: '/talesoapp/fleet/participant',
  UNASSIGNED_Vehicle_LIST: '/talesoapp/fleet/vehicle',
  GROUP_PARTICIPANT: '/talesoapp/fleet/group',
  MOVE_FLEET_MANAGER: '/talesoapp/fleet/group/move-fleetmanager',
  REMOVE_USER_FROM_GROUP: '/talesoapp/fleet/group/remove-fleetmanager',
  REMOVE_VEHICLE_FROM_GROUP: '/talesoapp/fleet/vehicles/groups/mapping',
  USER_LIST: '/talesoapp/fleet/user',
  Add_PARTICIPANT: '/talesoapp/fleet/user',
  DETAILS_PARTICIPANT: '/talesoapp/fleet/user/',
  ALREADY_EXISTS_Mob: '/talesoapp/fleet/user-validate?recipientMode=M&recipient=',
  ALREADY_EXISTS_Mail: '/talesoapp/fleet/user-validate?recipientMode=E&recipient=',
  VERIFY_DRIVER: '/talesoapp/vehicle-data/verify-driver-details',
  DETAILS_VEHICLE: '/talesoapp/fleet/vehicles/',
  VEHICLES_WITHOUT_DRIVERS: '/talesoapp/fleet/vehicles/without/drivers',
  DRIVER_WITHOUT_VEHICLE: '/talesoapp/fleet/drivers/without/vehicles',
  VEHICLES_DRIVER_MAPPING: '/talesoapp/fleet/vehicles/drivers/mapping',

  // Trips
  GET_TRIP_COUNT: '/talesoapp/trip/trip-count',
  GET_ALL_TRIPS: '/talesoapp/trip?',
  GET_FILTER_TRIP: '/talesoapp/trip?',
  GET_TRIP_BY_ID: '/talesoapp/trip/',
  CREATE_TRIP: '/talesoapp/trip',
  EDIT_TRIP: '/talesoapp/trip/',
  CREATE_CLONE_TRIP: '/talesoapp/trip/clone-trip/',
  DELETE_TRIP: '/talesoapp/trip/',
  DELETE_ACTIVE_TRIPS: '/talesoapp/trip/end-trip/',
  GET_VEHICLE: '/talesoapp/trip/vehicles?',
  VALIDATE_DATE: '/talesoapp/trip/validate-date/',
  GET_VEHICLE_CHECK_BALANCE: '/talesoapp/trip/vehicle-check-balance/',
  ESTIMATE_TRIP: '/talesoapp/trip/estimate-trip',
  TRIP_REPORT_API: '/talesoapp/reports/tripreport',
  DOWNLOAD_REPORT: '/talesoapp/trip/trip-report/',

  // Prepaid cards (M2P)
  GET_CARD_LIST: '/talesoapp/prepaid/cards?cardListFlag=',
  GET_CARD_DETAILS_OWNER: '/talesoapp/prepaid/card?kitNumber=',
  GET_CARD_DETAILS_EMPLOYEES: '/talesoapp/prepaid/card',
  GET_CHECK_PREPAID_CARD: '/talesoapp/prepaid/check-prepaid-card',
  CARD_LOCK_UNLOCK: '/talesoapp/prepaid/card/lockUnlock',
  GET_CARD_WIDGET: '/talesoapp/prepaid/card/widget/',
  PREPAID_GET_EXHAUST_LIMIT: '/talesoapp/prepaid/get-expense?kitNumber=',
  GET_PREFERENCE_API: '/talesoapp/prepaid/card/fetchPreference',
  SET_PREFERENCE: '/talesoapp/prepaid/card/setPreference',
  GEN_OTP_FOR_BLOCK_CARD: '/talesoapp/prepaid/generate-block-card-otp?kitNumber=',
  GEN_BLOCK_CARD: '/talesoapp/prepaid/verify-block-card-otp',
  Prepaid_Fund: '/talesoapp/prepaid/transfer-to-corporate/',

  // Prepaid corporate wallet and transfers (M2P)
  CHECK_MANAGER_ASSIGNED_API: '/talesoapp/prepaid/isGroupAssigned',
  GET_MANAGER_TRANS_LISTING_API: '/talesoapp/prepaid/wallet/taleso/transactions?',
  GET_OWNER_WALLET_DETAILS: '/talesoapp/prepaid/wallet/corporate',
  GET_OWNER_CARD_LIST: '/talesoapp/prepaid/cards?cardListFlag=ALL&cardStatus=ACTIVE',
  TRANSFER_MONEY_API: '/talesoapp/prepaid/wallet/corporate/',

  // Expense groups (M2P)
  CHECK_WALLET_EXIST: '/talesoapp/prepaid/check-taleso-wallet',
  GET_PREPAID_WALLET: '/talesoapp/prepaid/wallet/taleso/transactions',
  GET_GROUP_BY_ID: '/talesoapp/fleet/group-details/',
  GET_GROUP_TRANSACTION: '/talesoapp/prepaid/group/transactions/',
  GET_GROUP_THRESHOLD: '/talesoapp/prepaid/wallet',
  GET_SAVE_THRESHOLD: '/talesoapp/prepaid/wallet',
  GET_CUSTOM_GROUP_THRESHOLD: '/talesoapp/prepaid/wallet/group/threshhold/',
  GET_SAVE_CUSTOME_GROUP_THRESHOLD: '/talesoapp/prepaid/wallet/group/threshhold/',
  BEGIN_RECHARGE: '/talesoapp/pgtopup/begin',
  Prepaid_DOWNLOAD_REPORT: '/talesoapp/reports/run',

  // Pine Labs cards
  CORPORATE_CARD_DATA: '/talesoapp/menu/check-wallet-menu',
  EMPLOYEE_CARD_DATA: '/talesoapp/menu/get-wallet-provider-detail',
  KYC_STATUS: '/talesoapp/pinelab/check-plkyc-status',
  CHECK_KYC_STATUS: '/talesoapp/pinelab/check-plkyc-status',
  V_KYC_DATA: '/talesoapp/pinelab/vkycLink',
  CARD_DETAILS: '/talesoapp/pinelab/card',
  CARD_TRANSACTIONS: '/talesoapp/reports/run',
  GET_ADVANCE_SETTING_DATA: '/talesoapp/pinelab/get-card-limit',
  POST_ADVANCE_SETTING_DATA: '/talesoapp/pinelab/update-card-limit',
  OWNER_CARD_DETAILS: '/talesoapp/pinelab/wallet/corporate',
  OWNER_CARD_TRANSACTIONS: '/talesoapp/reports/run',
  OWNER_CARDS: '/talesoapp/pinelab/cards?cardListFlag=ALL&cardStatus=ACTIVE',
  GET_PINELAB_MANAGER: '/talesoapp/pinelab/cards?cardListFlag=',
  GET_PINELAB_OWN_CARD: '/talesoapp/pinelab/cards?cardListFlag=',
  CARD_TRANSFER_MONEY: '/talesoapp/pinelab/wallet/corporate/',
  CARD_BALANCE_TRANSFER_MONEY: '/talesoapp/pinelab/get-card-balance?cardRefNo=',
  PINELAB_AUTO_RECHARGE: '/talesoapp/pinelab/auto-recharge/config-exists',
  PINELAB_AUTO_RECHARGE_LIST: '/talesoapp/pinelab/auto-recharge/config',
} as const;

/**
 * These bring their own host, so they stay out of `onHost`, which would put the backend host in
 * front of an address that already has one. The two payment pages share a path and differ only in
 * the host; both are present in every build, and whoever opens the page picks the key, since
 * nothing here looks at the kind of build. The path starts with a slash and is joined as plain
 * text, so neither host setting may end with one: a host 'P' gives 'P/fleetui/processmtopup.jsp',
 * while 'P/' would give two slashes in a row.
 */
const OUTSIDE = {
  GET_BANK_DETAILS_API: environment.ifscLookup,
  PG_KORDIN_PROD_URL: `${environment.paymentPageHost}/fleetui/processmtopup.jsp`,
  PG_KORDIN_UAT_URL: `${environment.paymentTestPageHost}/fleetui/processmtopup.jsp`,
} as const;

/**
 * Gives a new object with the same keys and leaves the given one as it is. The returned type keeps
 * the key names, so a misspelt key fails to compile, but widens each value from its literal path
 * to `string`, because the text is no longer the one written in the table. It takes any record of
 * texts and checks none of them: a path without its leading slash would run straight into the host
 * name. Passing `LEGACY` through it would tie those paths to the wrong base and make `legacy()`
 * put a second base in front.
 */
function onHost<T extends Record<string, string>>(paths: T): { readonly [K in keyof T]: string } {
  // Joins host and path as plain text, with no slash added and nothing encoded. With a host 'H',
  // `GLOBAL_URL` becomes 'H/talesoapp/', and the auto-recharge service builds
  // 'H/talesoapp/prepaid/auto-recharge/config-exists' on it, which is why that path ends with a
  // slash. The ends of the other paths matter in the same way: after '?' the caller adds whole
  // pairs, after '=' a single value, after '/' a path segment, each encoded by the caller.
  // Changing such an ending changes every caller of the key. The cast is needed because
  // `Object.fromEntries` forgets which keys went in.
  return Object.fromEntries(Object.entries(paths).map(([key, path]) => [key, environment.backendHost + path])) as {
    [K in keyof T]: string;
  };
}

/** Keys whose value is a path only: join them with `legacy()` of the API services. */
export type LegacyKey = keyof typeof LEGACY;

/**
 * Later groups win: a key in `SETTINGS` that repeats the name of a path replaces it, and the
 * compiler does not complain about that in a spread, so a new name has to be unique over all four.
 * Legacy values come out without a host. With a base 'B' in the session,
 * `legacy('WALLET_TOPUP_BEGIN')` gives 'B/pgtopup/begin', whereas `CONSTANTS.WALLET_TOPUP_BEGIN`
 * alone is just '/pgtopup/begin', which a browser would resolve against the app's own origin.
 * Several keys hold the same path, such as `ADD_DISPUTE_API` and `RAISE_SINGLE_DOUBLEDISPUTE`;
 * when an endpoint moves, each of them has to change.
 */
export const CONSTANTS = { ...LEGACY, ...onHost(CURRENT), ...OUTSIDE, ...SETTINGS };

/**
 * Exported by itself and not merged into `CONSTANTS`, so it is imported by this name. Like the
 * addresses above, it is read from the environment once, when the module loads: a later change to
 * `environment` would not reach it.
 */
export const SHARE_LINK = environment.storeListings;
