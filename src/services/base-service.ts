/*
 * Gives the services one way to read and write the session's entries: the methods name a fixed key
 * and pass it to `sessionStore`, so the class keeps no copy and two services see the same values.
 * What one method writes another reads back, such as the theme, the platform or the `pg_txn_`
 * entries. `setAppVersion` may empty the whole store, so whatever has to survive a start is
 * written after it.
 */
import { environment } from '../environments/environment';
import { deviceInfo } from '../platform/device';
import { SETTINGS } from './settings';
import { currencyFormatter } from './core/text/amounts';
import { daysAgo, getDisplayDtTm, getTimestamp } from './core/text/dates';
import { mapColData } from './core/request/report-runner';
import { sessionStore } from './core/session/session-store';
import { sortEntities } from './core/sort-entities';
import { getTicketTags } from './core/helpdesk/ticket-fields';
import type { HelpdeskTopicGroup } from './records/helpdesk.records';
import type { DeviceInfo, UserDetails } from './records/records';

/** What every service offers beside its own operations: the session's entries and a few small helpers. */
export abstract class BaseService {
  getLocalUserId = (): string | undefined => sessionStore.get('mobNo');
  getUserDetails = (): UserDetails | undefined => sessionStore.getJson('userDetails');
  getLocalPlatformDetail = (): string | undefined => sessionStore.get('platformDetail');
  getLocalapiBaseURL = (): string | undefined => sessionStore.get('apiBaseURL');
  /**
   * Falls back to 'default' where no theme is kept, so the caller has a name to apply at once.
   */
  getAppTheme = (): string => sessionStore.get('theme') ?? 'default';
  setAppTheme = (theme: string): void => sessionStore.set('theme', theme);

  async getDeviceInfo(): Promise<DeviceInfo> {
    const info = await deviceInfo();
    // Kept so that `getLocalPlatformDetail` can answer later without waiting for the device.
    sessionStore.set('platformDetail', info.platform);
    return info;
  }

  /** Another version of the app starts from an empty store. */
  setAppVersion(): void {
    const stored = sessionStore.get('appVersion');
    // The first character does not count: 'a2.1' and 'b2.1' are one version, 'a2.1' and 'a2.2' are
    // two. With nothing stored the left side is undefined, which equals no text, so a first start
    // goes on to the write.
    if (stored?.slice(1) === environment.appVersion.slice(1)) return;
    // Clears only where an older version was noted; entries made before the first note stay. It
    // has to come before the write below, which it would otherwise wipe.
    if (stored !== undefined) sessionStore.clear();
    sessionStore.set('appVersion', environment.appVersion);
  }

  // From here on: names that the services have always offered and the client no longer calls. New code asks `sessionStore`,
  // and imports functions from their units.

  readonly getTimestamp = getTimestamp;
  readonly getDisplayDtTm = getDisplayDtTm;
  readonly getLastThreeMonthDate = daysAgo;
  readonly sortEntities = sortEntities;
  readonly currencyFormatter = currencyFormatter;
  readonly getTicketTags = getTicketTags;
  readonly mapColData = mapColData;

  setglobalInitURL(): void {
    // An address already kept wins over a changed setting until the store is cleared.
    if (sessionStore.get('globalInitURL') === undefined) sessionStore.set('globalInitURL', SETTINGS.GLOBAL_INIT_URL);
  }

  setpackageId(): void {
    if (sessionStore.get('packageId') === undefined) sessionStore.set('packageId', environment.packageId);
  }

  isOnLine(): boolean {
    // True means that the device has a network, not that the backend can be reached.
    return navigator.onLine;
  }

  log(value: unknown, type?: 'error' | 'warn'): void {
    // Without a `type` nothing is printed, even in development.
    if (!environment.production && type) console[type](value);
  }

  getLocalAuthToken = (): string | undefined => sessionStore.get('authToken');
  /**
   * A missing entry gives the text 'null', which is truthy: compare with it instead of testing for
   * a value.
   */
  getLocalgetDeviceInfo = (): DeviceInfo | 'null' => sessionStore.getJson('deviceInfo') ?? 'null';
  getLocalloginURL = (): string => sessionStore.get('loginURL') ?? 'null';
  getLocalsubCat = (): HelpdeskTopicGroup[] | undefined => sessionStore.getJson('subCat');

  getLocalvehicleUpdateTime = (): Date | undefined => {
    const time = sessionStore.get('vehicleUpdateTime');
    // `new Date(undefined)` would be an invalid date that still looks like a value, hence the
    // check first.
    return time === undefined ? undefined : new Date(time);
  };

  setTempTransactionID = (id: string | null | undefined): void => sessionStore.set('pg_txn_id', id);
  getTempTransactionID = (): string | undefined => sessionStore.get('pg_txn_id');
  setTempTransactionRespPage = (page: string | null | undefined): void => sessionStore.set('pg_txn_resp', page);
  getTempTransactionRespPage = (): string | undefined => sessionStore.get('pg_txn_resp');
  setTempTransactionRespRedirect = (path: string | null | undefined): void => sessionStore.set('pg_txn_redirect', path);
  getTempTransactionRespRedirect = (): string | undefined => sessionStore.get('pg_txn_redirect');
}
