/*
 * Drives `OtpForm` without a template or a network: the road's functions are mocks that give
 * replies as Observables, while `request` is the real one, so the path from a raw reply to
 * `answer.code` and `answer.text` is tested too. The stub of `CommonService` reads the flags
 * `here` and `waits` at the moment they are asked for, so a test can change them after the form
 * was made. Most tests ask for a code first, since verification follows from there.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { of, Subject, type Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { request } from '../../services/core/request/answer';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { OtpForm, type OtpRoad } from './otp-form';

type Reply = SuccessReply<{ authToken?: string }> | LocalReply;

/**
 * Serves both questions: asking for a code needs just the success, verifying also needs the token.
 */
const accepted: Reply = { success: true, data: { authToken: 'T' } };
/**
 * An empty `error` makes the reply of a device without a network, an `HttpErrorResponse` that of a
 * server which refused.
 */
const local = (error: LocalReply['error']): Reply => ({
  error,
  d_type: 'local',
  status: false,
  count: 0,
  data: [],
  message: error ? 'Please logout and login again.' : 'You are offline',
});
/**
 * The text is built from the code, so an expectation shows which reply it came from: AP101 gives
 * "text of AP101".
 */
const refusal = (statusCode: string): Reply =>
  local(
    new HttpErrorResponse({ status: 400, error: { success: false, statusCode, message: `text of ${statusCode}` } }),
  );

describe('OtpForm', () => {
  const generate = vi.fn<(mobNo: string) => Observable<Reply>>();
  const verify = vi.fn<(otp: string, mobNo: string) => Observable<Reply>>();
  const tell = vi.fn<CommonService['tell']>();
  const open = vi.fn<OtpRoad['accepted']>();
  const unknownNumber = vi.fn<NonNullable<OtpRoad['unknownNumber']>>();
  let form: OtpForm;
  let here: boolean;
  let waits: boolean;

  beforeEach(() => {
    // Takes away return values and implementations as well as calls, so the defaults below must
    // come after it.
    vi.resetAllMocks();
    here = true;
    waits = true;
    generate.mockReturnValue(of(accepted));
    // Hands the text back, as a road does that has something to say; `refused` then shows it for
    // AP101.
    unknownNumber.mockImplementation(async (_, text) => text);
    TestBed.configureTestingModule({
      providers: [
        {
          provide: CommonService,
          useValue: { request, tell, visit: () => () => here, patience: () => () => waits },
        },
      ],
    });
    const road: OtpRoad = { generate, verify, accepted: open, unknownNumber, leave: vi.fn() };
    // The form calls `inject` in its field initialisers, which throws outside an injection
    // context.
    form = TestBed.runInInjectionContext(() => new OtpForm(road));
    form.numberChanged('9820000001');
  });

  it('asks for a code only with ten digits', async () => {
    form.numberChanged('982000');
    await form.loginGenOtp();
    expect(generate).not.toHaveBeenCalled();
    expect(form.refused()?.text).toBe('Please enter your 10 digit mobile number.');
  });

  it.each([
    ['AP101', refusal('AP101'), 'text of AP101', '9820000001'],
    ['AP201', refusal('AP201'), 'text of AP201', '9820000001'],
    ['another code', refusal('XX1'), 'text of XX1', '9820000001'],
    ['no network', local(''), 'You are offline', '9820000001'],
    ['AP209, told in an alert', refusal('AP209'), undefined, ''],
  ])('stays at the number after %s', async (_, reply, text, mobNo) => {
    generate.mockReturnValue(of(reply));
    await form.loginGenOtp();
    expect(form.loginForm()).toBe('loginMobForm');
    expect(form.refused()?.text).toBe(text);
    expect(form.mobNo()).toBe(mobNo);
    // A row without a text is the one told in an alert: `openMobForm` has emptied the number and
    // `refused`, and `tell` alone carries the words.
    expect(tell.mock.calls).toEqual(text ? [] : [['text of AP209']]);
  });

  it.each([
    ['AP204', refusal('AP204'), 'text of AP204', 'loginOtpForm'],
    ['no network', local(''), 'You are offline', 'loginOtpForm'],
    ['no token', { success: true, data: {}, message: 'Locked' } as Reply, 'Locked', 'loginOtpForm'],
    [
      'nothing',
      { success: true, data: null } as unknown as Reply,
      'Something went wrong. Please try again.',
      'loginOtpForm',
    ],
    ['AP210, told in an alert', refusal('AP210'), '', 'loginMobForm'],
  ])('keeps the number after a verification that ended with %s', async (_, reply, text, shown) => {
    verify.mockReturnValue(of(reply));
    await form.loginGenOtp();
    form.otpValue('123456');
    await form.loginVerifyOtp();
    expect(open).not.toHaveBeenCalled();
    // AP210 goes through `showNumber`, which clears code and message but leaves the number, unlike
    // AP209 above.
    expect([form.loginVerifyMsg(), form.loginForm(), form.mobNo()]).toEqual([text, shown, '9820000001']);
    expect(tell.mock.calls).toEqual(text ? [] : [['text of AP210']]);
  });

  it('opens the account, and begins anew where that fails', async () => {
    verify.mockReturnValue(of(accepted));
    // False means that the account did not open; as the answer is still awaited, the form returns
    // to the number.
    open.mockResolvedValue(false);
    await form.loginGenOtp();
    form.otpValue('123456');
    await form.loginVerifyOtp();
    expect(open).toHaveBeenCalledWith('T', '9820000001', expect.any(Function));
    expect(form.loginForm()).toBe('loginMobForm');
  });

  it('hears no late answer once another number is asked about', async () => {
    // Subjects keep both questions open until the test answers them, after the user has moved on.
    const [code, account] = [new Subject<Reply>(), new Subject<Reply>()];
    generate.mockReturnValueOnce(code);
    const asking = form.loginGenOtp();
    // Replaces `question`, so the success that arrives next no longer counts and the code's field
    // stays away.
    form.numberChanged('9820000002');
    code.next(accepted);
    await asking;
    expect(form.loginForm()).toBe('loginMobForm');

    await form.loginGenOtp();
    form.otpValue('123456');
    verify.mockReturnValue(account);
    const verifying = form.loginVerifyOtp();
    form.backToLogin();
    // Going back alone leaves `question` as it was; asking again replaces it, and so the token
    // that comes afterwards opens nothing.
    await form.loginGenOtp();
    account.next(accepted);
    await verifying;
    expect(open).not.toHaveBeenCalled();
  });

  it('shows the code’s field to who has gone back from the loader, but leads him nowhere else', async () => {
    waits = false;
    // The first answer is a refusal, which is dropped before `unknownNumber` is asked; the second
    // is the default success, which is handled before patience is looked at.
    generate.mockReturnValueOnce(of(refusal('AP101')));
    await form.loginGenOtp();
    expect(unknownNumber).not.toHaveBeenCalled();
    await form.loginGenOtp();
    expect(form.loginForm()).toBe('loginOtpForm');
  });

  it('opens no account for somebody who has left meanwhile', async () => {
    verify.mockReturnValue(of(accepted));
    await form.loginGenOtp();
    form.otpValue('123456');
    // `visit` is called after this, but its result is read once the answer is there, and then says
    // that the user is gone.
    here = false;
    await form.loginVerifyOtp();
    expect(open).not.toHaveBeenCalled();
  });

  it('goes back with the number, and starts over without it', async () => {
    await form.loginGenOtp();
    form.backToLogin();
    expect([form.loginForm(), form.mobNo()]).toEqual(['loginMobForm', '9820000001']);
    await form.loginGenOtp();
    form.openMobForm();
    expect([form.loginForm(), form.mobNo()]).toEqual(['loginMobForm', '']);
  });
});
