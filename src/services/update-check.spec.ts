/*
 * Tests when `UpdateCheck` opens the update page, and when it also ends the session. The
 * navigation and the request gateway are replaced by mocks, while the code between them, including
 * the snooze and the version comparison, runs for real. Each case goes through `check`, which sets
 * the platform, the stored values and the server's answer before it runs the check once.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { environment } from '../environments/environment';
import type { GlobalInitData } from './records/records';
import { RequestGateway } from './core/request/request-gateway';
import { UpdateCheck } from './update-check';
import { putUpdateOff } from './core/session/update-snooze';

/**
 * Gives a local calendar date as `YYYY-MM-DD`, the given number of days from today. `setDate`
 * rolls over month ends by itself: the 31st of January plus 2 becomes the 2nd of February.
 */
const day = (offset: number): string => {
  const date = new Date();
  date.setDate(date.getDate() + offset);
  return `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, '0')}-${String(date.getDate()).padStart(2, '0')}`;
};

describe('UpdateCheck', () => {
  const navigateForward = vi.fn();
  const fetchData = vi.fn();

  // Stored values are added to what local storage already holds, so a second call within one test
  // still sees the entries of the first.
  async function check(platform: string, data: GlobalInitData, stored: Record<string, string> = {}): Promise<void> {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
    fetchData.mockReturnValue(of({ status: true, data }));
    await TestBed.inject(UpdateCheck).checkUpdate();
  }

  // The resetting comes first, so neither calls nor replies carry over from the test before.
  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: NavController, useValue: { navigateForward } },
        { provide: RequestGateway, useValue: { fetchData } },
      ],
    });
    // The table's versions make sense only against an installed 1.1. When the app's version moves
    // on, this line fails first and says why the cases no longer fit.
    expect([environment.appVersion, environment.iosVersion]).toEqual(['v1.1', 'v1.1']);
  });

  const snoozed = { timeLapse: 'true', lapseTime: day(2) }; // still to come where a midnight passes meanwhile

  // The first row needs a comparison by parts: 1.10 is newer than 1.1 because 10 is greater than
  // 1, though as decimals they would be equal. A postponement whose date is today counts as over,
  // and `force` overrides one that is still running.
  it.each<[string, string, GlobalInitData, Record<string, string>, boolean]>([
    ['a newer version', 'android', { appversion: '1.10' }, {}, true],
    ['the same version', 'android', { appversion: '1.1' }, {}, false],
    ["the other store's version", 'android', { appversion: '1.1', iosversion: '1.2' }, {}, false],
    ['a newer version', 'ios', { appversion: '1.1', iosversion: '1.2' }, {}, true],
    ["the other store's version", 'ios', { appversion: '1.2', iosversion: '1.1' }, {}, false],
    ['no version', 'android', {}, {}, false],
    ['an update put off', 'android', { appversion: '1.2', force: 'false' }, snoozed, false],
    ['an update put off until today', 'android', { appversion: '1.2' }, { ...snoozed, lapseTime: day(0) }, true],
    ['an update put off, now forced', 'android', { appversion: '1.2', force: 'true' }, snoozed, true],
  ])('%s on %s', async (_case, platform, said, stored, opens) => {
    await check(platform, said, stored);
    expect(navigateForward.mock.calls).toEqual(opens ? [['/update-app']] : []);
  });

  it('asks nothing in a browser', async () => {
    await check('web', { appversion: '1.2' });
    expect(fetchData).not.toHaveBeenCalled();
  });

  // In the first check the postponement still holds, so the method returns before it reaches the
  // session. The second relies on `mobNo` being left in storage, and with `force` the session is
  // emptied before the page opens. The single navigation is counted over both checks.
  it('ends the session only when told to and an update is due', async () => {
    const session = { mobNo: '9000000001', authToken: 'Bearer x', ...snoozed };
    await check('android', { appversion: '1.2', logout: 'true', force: 'false' }, session);
    expect(localStorage.getItem('authToken')).toBe('Bearer x');

    await check('android', { appversion: '1.2', logout: 'true', force: 'true' });
    expect(localStorage.getItem('authToken')).toBeNull();
    expect(navigateForward).toHaveBeenCalledExactlyOnceWith('/update-app');
  });

  it('comes back the day after it was put off', async () => {
    // Only `Date` is faked, so promises and timers run as usual. Month 0 is January: the clock
    // stands ten minutes before the end of the month, and it must be set before `putUpdateOff`
    // reads the date.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 31, 23, 50) });
    putUpdateOff();
    await check('android', { appversion: '1.2', force: 'false' });
    expect(navigateForward).not.toHaveBeenCalled();

    // Twenty minutes later, but on the next calendar day and in the next month: days count here,
    // not elapsed hours.
    vi.setSystemTime(new Date(2027, 1, 1, 0, 10));
    await check('android', { appversion: '1.2', force: 'false' });
    expect(navigateForward).toHaveBeenCalledOnce();
    vi.useRealTimers();
  });
});
