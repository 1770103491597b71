import { keyValueStore } from '../../../platform/key-value-store';
import type { HelpdeskTopicEntry, HelpdeskTopicGroup } from '../../records/helpdesk.records';
import type { DeviceInfo, MenuNode, UserDetails } from '../../records/records';
import type { OpenPayment } from './open-payment';
import type { OpenTransfer } from './open-transfers';
import type { PerOwner } from './per-owner';

/** Entries kept as plain text. */
interface SessionTexts {
  mobNo: string;
  authToken: string;
  platformDetail: string;
  apiBaseURL: string;
  loginURL: string;
  appVersion: string;
  globalInitURL: string;
  globalInitTimeStamp: string;
  packageId: string;
  theme: string;
  vehicleUpdateTime: string;
  pg_txn_id: string;
  pg_txn_resp: string;
  pg_txn_redirect: string;
  login: string;
  userType: string;
  customerType: string;
  customerTypeValue: string;
  /** There while the session is with a linked profile, not with the one that signed in. */
  linkedProfile: string;
  prepaidCardUserId: string;
  tagSeqFix: string;
  versionWeb: string;
  packageIdWeb: string;
  userId: string;
  avatar: string;
  customer_id: string;
  appUpdateCheck: string;
  timeLapse: string;
  lapseTime: string;
  ignore: string;
  upiTxnId: string;
  ifsc: string;
  customerSalesList: string;
  onboardCustomerId: string;
}

/** Entries kept as JSON. */
interface SessionRecords {
  userDetails: UserDetails;
  deviceInfo: DeviceInfo;
  menuList: MenuNode[];
  subCat: HelpdeskTopicGroup[];
  ticketDocTypeList: Record<string, string>;
  vehicleDocTypeList: Record<string, string>;
  disputeDocTypeList: Record<string, string>;
  activeVehicle: Record<string, unknown>;
  /** Class codes with their descriptions. */
  vehicleClass: Record<string, string>;
  vehicleList: Record<string, unknown>;
  vehicleListSorted: unknown[];
  tagVehicles: Record<string, unknown>;
  IdBasedCat: Record<string, HelpdeskTopicEntry>;
  customerIdFromAddVehicle: unknown;
  openPayments: PerOwner<OpenPayment>;
  openTransfers: PerOwner<OpenTransfer>;
}

export type SessionTextKey = keyof SessionTexts;
export type SessionRecordKey = keyof SessionRecords;

/** What the backend gives again whenever it is missing; the largest first. */
export const TABLES: readonly SessionRecordKey[] = [
  'vehicleListSorted',
  'vehicleList',
  'tagVehicles',
  'activeVehicle',
  'vehicleClass',
  'disputeDocTypeList',
  'vehicleDocTypeList',
  'ticketDocTypeList',
];

/** Where a browser's storage is full, each table makes room for those after it, and for all that is no table. */
function write(key: SessionTextKey | SessionRecordKey, text: string): void {
  const store = keyValueStore();
  for (const table of TABLES) {
    try {
      return store.setItem(key, text);
    } catch {
      store.removeItem(table);
      if (table === key) return;
    }
  }
  store.setItem(key, text);
}

let session = {};

/** Gives whether the session is still the one of now: a reply to an earlier one must leave nothing in the next. */
export function sameSession(): () => boolean {
  const own = session;
  return () => own === session;
}

export const nextSession = (): object => (session = {});

/** The session on this device. It lives until sign-out, an expired session or another version of the app clears it. */
export const sessionStore = {
  get(key: SessionTextKey): string | undefined {
    return keyValueStore().getItem(key) ?? undefined;
  },
  /** Throws when the stored text is not JSON. */
  getJson<K extends SessionRecordKey>(key: K): SessionRecords[K] | undefined {
    const text = keyValueStore().getItem(key);
    return text === null ? undefined : (JSON.parse(text) as SessionRecords[K]);
  },
  /** Storing nothing keeps the text "null": the result pages take it for "no payment under way". */
  set(key: SessionTextKey, value: string | number | boolean | null | undefined): void {
    write(key, String(value ?? null));
  },
  setJson<K extends SessionRecordKey>(key: K, value: SessionRecords[K]): void {
    write(key, JSON.stringify(value));
  },
  remove(...keys: (SessionTextKey | SessionRecordKey)[]): void {
    for (const key of keys) keyValueStore().removeItem(key);
  },
  /** Leaves only the money whose fate nobody knows yet: whoever signs in again must not pay twice. */
  clear(): void {
    const open = (['openPayments', 'openTransfers'] as const).map(
      (key) => [key, keyValueStore().getItem(key)] as const,
    );
    keyValueStore().removeItem('authToken'); // by its name, or the browser's other windows would not know what is gone
    keyValueStore().clear();
    nextSession();
    for (const [key, text] of open) if (text !== null) keyValueStore().setItem(key, text);
  },
};
