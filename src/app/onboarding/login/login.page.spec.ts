/*
 * Tests the login page through its rendered form, with the backend, navigation, global init, SMS
 * codes and account session replaced by mocks. `show` prepares the injector and the hand-off and
 * then opens the route; `type` and `press` act as the user would. `CommonService` is real except
 * for `tell`, so what the page hands to the next page can be read back. The cases cover numbers
 * without an account, rejected customers, codes taken from a message and users who are signed in
 * already.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Capacitor } from '@capacitor/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, of, throwError } from 'rxjs';
import { SmsCodes } from '../../../platform/sms-codes';
import { AccountSession } from '../../../services/account-session.service';
import { CommonService } from '../../../services/common.service';
import { GlobalInit } from '../../../services/global-init';
import { sessionStore } from '../../../services/core/session/session-store';
import { onboardingService } from '../../../services/onboarding.service';
import type { UserDetails } from '../../../services/records/records';
import { LoginPage } from './login.page';

const MOBILE = '9820000001';
const sent = { success: true, data: null };
/**
 * Emitted as an ordinary value with `of`, not thrown: the page has to recognise the refusal by its
 * content. AP101 is the code for which it offers sign-up or self-onboarding.
 */
const unknownNumber = {
  error: new HttpErrorResponse({ status: 400, error: { statusCode: 'AP101', message: 'Not registered' } }),
  d_type: 'local',
};
/**
 * `rejectedCustomer` is what the page tests for. The markup in the remarks shows whether they
 * reach the dialog unchanged.
 */
const rejected: UserDetails = {
  id: 1,
  mobileNo: MOBILE,
  rejectionDetails: { rejectedCustomer: true, customerBasicId: 'KC1', rejectionRemarks: 'Not <b>readable</b>' },
};

describe('LoginPage', () => {
  const backend = {
    loginGenOtpService: vi.fn<(body: object) => Observable<unknown>>(),
    loginVerifyOtpService: vi.fn<(body: object) => Observable<unknown>>(),
    checkIncompleteOnboarding: vi.fn<() => Observable<unknown>>(),
  };
  const nav = { navigateRoot: vi.fn(), navigateForward: vi.fn() };
  const init = { ask: vi.fn() };
  const sms = { appHash: vi.fn<SmsCodes['appHash']>(), next: vi.fn<SmsCodes['next']>() };
  const open = vi.fn<AccountSession['open']>();
  const reread = vi.fn<AccountSession['reread']>();
  const tell = vi.fn<CommonService['tell']>();
  let page: HTMLElement;
  let harness: RouterTestingHarness;

  // The hand-off is what a previous page would have left behind; without one the page opens as on
  // a plain visit.
  async function show(handOff?: object): Promise<void> {
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: 'login', component: LoginPage }]),
        { provide: onboardingService, useValue: backend },
        { provide: NavController, useValue: nav },
        { provide: GlobalInit, useValue: init },
        { provide: SmsCodes, useValue: sms },
        { provide: AccountSession, useValue: { open, reread } },
      ],
    });
    // Replaced on the real instance before the page exists, so hand-offs, requests and patience
    // run their real code while no dialog opens.
    Object.assign(TestBed.inject(CommonService), { tell });
    // Must come before the navigation, because the page takes the hand-off on entry.
    TestBed.inject(CommonService).dataSent(handOff);
    harness = await RouterTestingHarness.create('/login');
    page = harness.fixture.nativeElement;
    await harness.fixture.whenStable();
  }

  async function type(text: string): Promise<void> {
    const field = page.querySelector('ion-input')!;
    field.value = text;
    // Setting `value` from code fires no `ionInput`, so the event is sent by hand.
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: field.value } }));
    await harness.fixture.whenStable();
  }

  async function press(label: string): Promise<void> {
    const button = [...page.querySelectorAll('ion-button')].find((one) => one.textContent.trim() === label);
    // An `ion-button` is not a native submit button, so the form is submitted directly to run its
    // submit handler.
    if (button?.getAttribute('type') === 'submit') page.querySelector('form')!.requestSubmit();
    else button!.click();
    // A timer task runs after the pending promise callbacks, which gives the page's chains of
    // awaits time to finish before the view is checked.
    await new Promise((done) => setTimeout(done));
    await harness.fixture.whenStable();
  }

  // Takes the hand-off as the next page would.
  const handedOver = (): unknown => TestBed.inject(CommonService).dataReceive();

  beforeEach(() => {
    // The reset also drops the return values, so the defaults follow it. `appHash` and `next` then
    // give undefined, which means no code arrives by message unless a test says so.
    vi.resetAllMocks();
    backend.loginGenOtpService.mockReturnValue(of(sent));
    init.ask.mockResolvedValue({ selfonboard: 'true' });
  });
  // Puts back the real `getPlatform` after the tests that spy on it.
  afterEach(() => vi.restoreAllMocks());

  // With 'false' the page does not ask about a begun registration: it shows the refusal under the
  // field and adds the Signup button.
  it('leads a number without an account to sign-up where self-onboarding is off', async () => {
    init.ask.mockResolvedValue({ selfonboard: 'false' });
    backend.loginGenOtpService.mockReturnValue(of(unknownNumber));
    await show();
    await type(MOBILE);
    await press('Continue');
    expect(page.querySelector('ion-input')!.errorText).toBe('Not registered');
    await press('Signup');
    expect(handedOver()).toEqual({ mobNo: MOBILE });
    expect(nav.navigateForward).toHaveBeenCalledWith('/register');
  });

  // The three replies lead to three ways on: customer id 5 gives a button that continues with this
  // id, a success without an id gives a plain Continue, and no success goes on without a button.
  it.each([
    ['a registration that was begun', { success: true, data: { customerId: 5 } }, 'Continue Registration', 5],
    ['one without a customer id', { success: true, data: {} }, 'Continue', undefined],
    ['none begun', { success: false, data: null }, undefined, undefined],
  ])('leads a number without an account to self-onboarding: %s', async (_, reply, button, customerId) => {
    backend.loginGenOtpService.mockReturnValue(of(unknownNumber));
    backend.checkIncompleteOnboarding.mockReturnValue(of(reply));
    await show();
    await type(MOBILE);
    await press('Continue');
    if (button) {
      // Where a button is offered, the page must wait for it to be pressed.
      expect(nav.navigateForward).not.toHaveBeenCalled();
      await press(button);
    }
    expect(handedOver()).toEqual({ mobileNumber: MOBILE, customerId });
    expect(nav.navigateForward).toHaveBeenCalledWith('/customer-self-onboarding');
  });

  // Each list holds the answers of global init in the order they are asked for. An empty object
  // stands for an answer without `selfonboard`, which must not erase a value known from before; a
  // promise that never settles must not block who already has one.
  it.each<[string, object[]]>([
    ['fails on the way back from a registration', [{ selfonboard: 'true' }, {}]],
    ['hangs on the way back from it', [{ selfonboard: 'true' }, new Promise(() => undefined)]],
    ['fails at first', [{}, { selfonboard: 'true' }]],
  ])('a new company can register though global init %s', async (_, replies) => {
    for (const reply of replies) init.ask.mockReturnValueOnce(Promise.resolve(reply));
    // Further questions get no value either, so the result depends on the listed replies.
    init.ask.mockResolvedValue({});
    sessionStore.set('apiBaseURL', 'https://api.example');
    backend.loginGenOtpService.mockReturnValue(of(unknownNumber));
    backend.checkIncompleteOnboarding.mockReturnValue(of({ success: false, data: null }));
    await show();
    // Another query on the same route starts a new navigation while the router reuses the
    // component, so `onboard` still holds 'true' from the first visit. In the third case the first
    // answer is empty, and the second comes when the code is requested.
    if ('selfonboard' in replies[0]) await harness.navigateByUrl('/login?again');
    await type(MOBILE);
    await press('Continue');
    expect(nav.navigateForward).toHaveBeenCalledWith('/customer-self-onboarding');
  });

  // He came back with the first number. Typing it again brings the rejection dialog and the stored
  // id KC1; typing another must carry over neither, as the stored rejection belongs to the first.
  it.each([
    ['the own number', MOBILE, 'Resubmit', true, { customerId: 'KC1', rejectedCustomer: true }],
    ['another number', '9820000002', 'Continue', false, { customerId: undefined }],
  ])('resubmits the application of who comes back only under %s', async (_, mobileNumber, button, told, record) => {
    backend.loginGenOtpService.mockReturnValue(of(unknownNumber));
    backend.checkIncompleteOnboarding.mockReturnValue(of({ success: true, data: {} }));
    sessionStore.setJson('userDetails', rejected);
    // Entry begins with `setAppVersion`, and another version would empty the store, including the
    // user details set above.
    sessionStore.set('appVersion', 'v1.1');
    await show({ mobileNumber: MOBILE, rejectedCustomer: true, newOnboard: true });
    await type(mobileNumber);
    await press('Continue');
    await press(button);
    expect(tell.mock.calls.length > 0).toBe(told);
    expect(handedOver()).toEqual({ mobileNumber, ...record });
  });

  it('says so when it cannot find out about a registration', async () => {
    backend.loginGenOtpService.mockReturnValue(of(unknownNumber));
    // This failure is thrown, unlike the refusals, and status 0 means that no HTTP response was
    // received.
    backend.checkIncompleteOnboarding.mockReturnValue(throwError(() => new HttpErrorResponse({ status: 0 })));
    await show();
    await type(MOBILE);
    await press('Continue');
    expect(page.querySelector('ion-input')!.errorText).toBe('Please check your internet connection');
  });

  it('sends the mark for the message, takes its code, and leads a rejected customer to resubmission', async () => {
    sms.appHash.mockResolvedValue('HASH');
    // The first call belongs to the reading that starts with the page once the hash is known, the
    // second to the one that starts with the code request. The code 123456 therefore arrives after
    // the request, and Submit sends it without any typing.
    sms.next.mockResolvedValueOnce(undefined).mockResolvedValueOnce('123456');
    backend.loginVerifyOtpService.mockReturnValue(of({ success: true, data: { authToken: 'T' } }));
    open.mockResolvedValue(rejected);
    await show();
    await type(MOBILE);
    await press('Continue');
    expect(backend.loginGenOtpService).toHaveBeenCalledWith({ otpHashCode: 'HASH', recipient: MOBILE });
    await press('Submit');
    expect(backend.loginVerifyOtpService).toHaveBeenCalledWith({ otp: '123456', mobileNumber: MOBILE });
    expect(tell.mock.lastCall?.[0]).toContain('Rejection remarks : Not <b>readable</b>');
    expect(handedOver()).toEqual({ mobileNumber: MOBILE, customerId: 'KC1', rejectedCustomer: true });
  });

  // Covers who opens the login page with a session. Without a rejection, iOS goes straight home;
  // with one, the account is read again and the fresh answer decides. Who returns from
  // self-onboarding stays on the form with his number filled in.
  it.each([
    ['ios', 'goes home', { id: 1 } as UserDetails, undefined, ['/tabs/home'], false],
    ['ios', 'shows the rejection', rejected, undefined, undefined, true],
    ['ios', 'keeps the number of who comes back from self-onboarding', rejected, MOBILE, undefined, false],
    ['web', 'goes home once the rejection is over', rejected, undefined, ['/tabs/home'], false],
  ])('on %s, signed in already, %s', async (platform, _, user, mobileNumber, home, told) => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    // Rows that end at home get an account without a rejection. In the last row the stored user is
    // still rejected, so going home proves that the reread counts and not the store.
    reread.mockResolvedValue(home ? { id: 1 } : user);
    sessionStore.set('login', 'true');
    sessionStore.set('appVersion', 'v1.1');
    sessionStore.setJson('userDetails', user);
    await show(mobileNumber ? { mobileNumber, rejectedCustomer: true, newOnboard: true } : undefined);
    // `lastCall` is undefined when nothing was called, so an undefined `home` asserts that the
    // page did not navigate to a new root.
    expect(nav.navigateRoot.mock.lastCall).toEqual(home);
    expect(tell.mock.calls.length > 0).toBe(told);
    expect(page.querySelector('ion-input')!.value).toBe(mobileNumber ?? '');
  });
});
