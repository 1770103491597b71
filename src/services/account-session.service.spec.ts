/*
 * Checks where an account starts and what signing in leaves in storage. The backend calls are
 * stubbed, while `request` and the session store are the real ones, so the cases follow an answer
 * from the stub through `open` to `localStorage`. The order matters throughout: the new account's
 * record must arrive before anything of the former one is touched. The cases that fail or are
 * given up therefore look for the old values, and those that succeed for the new.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, of, throwError } from 'rxjs';
import { AccountSession, startRoute } from './account-session.service';
import { CommonService } from './common.service';
import { request } from './core/request/answer';
import { onSessionEnd } from './core/session/session';
import { sessionStore } from './core/session/session-store';
import { onboardingService } from './onboarding.service';
import { ProfileService } from './profile.service';
import type { Role, UserDetails } from './records/records';
import type { StatusReply, SuccessReply } from './records/replies';

const roles = (...names: Role[]): UserDetails['roleList'] => names.map((roleName) => ({ roleName }));
const user: UserDetails = { id: 7, mobileNo: '9820000002', userType: 'X', roleList: roles('FLEET_MANAGER') };

// The number of roles is looked at before the user type: a DRIVER with two roles goes to the
// choice, with one to the driver's profile. A record without a role list counts as having none and
// starts at home.
it.each<[string, UserDetails]>([
  ['/tabs/home', user],
  ['/tabs/home', { id: 1 }],
  ['/driver-profile', { id: 1, userType: 'DRIVER', roleList: roles('DRIVER') }],
  ['/customer-type', { id: 1, userType: 'DRIVER', roleList: roles('DRIVER', 'FLEET_MANAGER') }],
])('starts at %s: %j', (route, record) => expect(startRoute(record)).toBe(route));

describe('AccountSession', () => {
  const getProfileDetails = vi.fn<() => Observable<SuccessReply<UserDetails>>>();
  const fetchData = vi.fn<() => Observable<StatusReply>>();
  const ask = vi.fn<() => Promise<boolean>>();
  let session: AccountSession;
  let waits: boolean;

  beforeEach(() => {
    // This drops the return values too, including any `Once` answer left over, so every stub has
    // to be given its answer again below. `ask` gets none and so counts as a no.
    vi.resetAllMocks();
    waits = true;
    getProfileDetails.mockReturnValue(of({ success: true, data: user }));
    fetchData.mockReturnValue(of({ status: true, data: { RC: 'Registration certificate' } }));
    // `patience` hands out a function that reads `waits` when it is called, so a case can still
    // change it after this setup. `fetchData` supplies all three document tables with the same
    // reply.
    TestBed.configureTestingModule({
      providers: [
        { provide: CommonService, useValue: { request, ask, fetchData, patience: () => () => waits } },
        { provide: ProfileService, useValue: { getProfileDetails } },
        { provide: onboardingService, useValue: { tagSeqFix: () => of({ success: true, data: '34161' }) } },
      ],
    });
    session = TestBed.inject(AccountSession);
  });

  it('writes what every screen reads', async () => {
    await expect(session.open('T', '9820000002')).resolves.toBe(user);
    // The token is handed over with the call because it is not stored until the record has come.
    expect(getProfileDetails).toHaveBeenCalledWith('Bearer T');
    // `open` returns without waiting for this value or for the tables, so they may arrive after it
    // has resolved.
    await vi.waitFor(() => expect(sessionStore.get('tagSeqFix')).toBe('34161'));
    expect({ ...localStorage }).toMatchObject({
      authToken: 'Bearer T',
      mobNo: '9820000002',
      login: 'true',
      prepaidCardUserId: '7',
      userType: 'X',
      userDetails: JSON.stringify(user),
      customerType: 'FLEET_MANAGER',
      versionWeb: '1.1',
      packageIdWeb: 'in.mobilekordin.fleet.prod',
      ticketDocTypeList: '{"RC":"Registration certificate"}',
      vehicleDocTypeList: '{"RC":"Registration certificate"}',
      disputeDocTypeList: '{"RC":"Registration certificate"}',
    });
  });

  it('keeps the tables that it has where newer ones come empty', async () => {
    fetchData.mockReturnValue(of({ status: true, data: null }));
    // Stored before `open`, so the table also has to outlast the forgetting of the former account.
    sessionStore.setJson('ticketDocTypeList', { RC: 'Registration certificate' });
    await session.open('T', '9820000002');
    // No change is expected that could be waited for. A timer runs after the promises already
    // pending, so a wrong overwrite would have happened by then.
    await new Promise((done) => setTimeout(done));
    expect(sessionStore.getJson('ticketDocTypeList')).toEqual({ RC: 'Registration certificate' });
    expect(sessionStore.getJson('disputeDocTypeList')).toBeUndefined();
  });

  it('leaves nothing of the former account to the next', async () => {
    const memory = vi.fn();
    // Stands for state kept outside storage, which has to be told when the session ends.
    onSessionEnd(memory);
    sessionStore.setJson('menuList', []);
    sessionStore.set('customer_id', 5);
    sessionStore.set('customerType', 'CORPORATE_CUSTOMER');
    sessionStore.set('avatar', 'a.png');
    // With a role in the record, `open` would write a new `customerType` and hide whether the old
    // one was removed. `avatar` is the one entry here that stays.
    getProfileDetails.mockReturnValue(of({ success: true, data: { ...user, roleList: [] } }));
    await session.open('T', '9820000002');
    expect(['menuList', 'customer_id', 'customerType', 'avatar'].map((key) => localStorage.getItem(key))).toEqual([
      null,
      null,
      null,
      'a.png',
    ]);
    expect(memory).toHaveBeenCalled();
  });

  // In the first case a good record arrives but is thrown away, since nobody waits for it. In the
  // second the record is missing, the user is asked, and the unanswered question ends the attempt.
  it.each<[string, () => void]>([
    ['the page was left', () => (waits = false)],
    ['the record is empty', () => getProfileDetails.mockReturnValue(of({ success: true, data: null as never }))],
  ])('stays with the former account when %s', async (_, happen) => {
    sessionStore.set('authToken', 'Bearer old');
    happen();
    await expect(session.open('T', '9820000002')).resolves.toBeUndefined();
    expect(sessionStore.get('authToken')).toBe('Bearer old');
  });

  it('stays with the former account when the new one cannot be read', async () => {
    sessionStore.set('authToken', 'Bearer old');
    sessionStore.set('mobNo', '9820000001');
    sessionStore.setJson('menuList', []);
    const before = { ...localStorage };
    // Storage is compared at the moment of each request: a look at the end alone would miss values
    // written too early and put back after the failure.
    getProfileDetails.mockImplementation(() => {
      expect({ ...localStorage }, 'closed now, the client starts with the former account').toEqual(before);
      return throwError(() => new Error());
    });
    // The first answer sends the loop round again and the second ends it, hence two requests.
    ask.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
    await expect(session.open('T', '9820000002')).resolves.toBeUndefined();
    expect(getProfileDetails).toHaveBeenCalledTimes(2);
    expect({ ...localStorage }).toEqual(before);
  });
});
