import { environment } from '../environments/environment';

/** What the core itself needs. The long table of addresses stays out of the first screen's script. */
export const SETTINGS = {
  GLOBAL_INIT_URL: `${environment.backendHost}/svclocator/globalinit`,
  ROW_COUNT: 20,
  /** Milliseconds, for a request and for the bank's page alike. */
  API_TIMEOUT: 300_000,
  FILESIZE_LIMIT_IN_MB: 5,
  OFFLINE_MSG: 'Please check your internet connection',
  SESSION_ALERT_MSG: 'Your session has timed out. Please log in again.',
  API_TIMEOUT_MSG: 'Please logout and login again.',
  NO_WORDS_MSG: 'Something went wrong. Please try again.',
  INVALID_FILESIZE_ALERT_MSG: 'File size is more than 5MB..! Please try again.',
  PG_TIMEOUT_MESSAGE: 'Payment time expires',
  TICKET_ALERT_MSG: 'Ticket has been successfully created with ticket ID #',
  DISPUTE_ALERT_MSG: 'A dispute has been raised with id #',
  GIVEN_UP_MSG: 'Not uploaded, because you went back. Please choose the file again.',
  NO_RECORD: 'No records to load',
  FORMLY_PLACEHOLDER_TEXT: 'Maximum character limit is 50',
  FORMLY_PLACEHOLDER_TEXT_PHONE: 'Maximum number length is 10',
  SHARE_TOP_HEADER: 'Sent via KORDIN',
  SHARE_FOOTER_NOTE:
    'Install KORDIN Taleso app and move fast using the app, pay for tolls, manage trips expenses and track all your support requests using our elegant and speedy interface.',
} as const;

/** Column names of reports, each mapped to the name that records carry. */
export const COLUMNS: Readonly<Record<string, string>> = Object.fromEntries(
  `id WALLET_TXN_ID REF_TXN_ID WALLET_ID TXN_TYPE OPENING_BALANCE TXN_AMOUNT CLOSING_BALANCE SECURITY_DEPOSIT NARRATION TXN_DATE PAY_MODE PARTNER_ID PARTNER_REF_NO UDF1 UDF2 UDF3 UDF4 UDF5 UDF6 UDF7 UDF8 CREATED_ON CREATED_BY SOURCE_CHANNEL SOURCE_CHANNEL_IP reader_ts req_pay_id user_id remarks data status admin_remark created_by created_on last_updated_by last_updated_on category_id category_desc vehicle_id vehicle_number cust_id vehicle_class_id tag_class_id engine_number chassis_number is_commercial is_deleted rodt sms_flag tid tag_id customer_id tag_status signature_data barcode_data tag_pwd kill_pwd rfu1 rfu2 rfu3 exe_code vrn barcode tag_class issuer_ts company_name customer_type email faillogin_count full_name kyc_type last_login_ts notification_settings password_change_ts phone preferences primary_address role role_id user_type wallet_id`
    .split(/\s+/)
    .map((name) => [name, name.toLowerCase()]),
);
