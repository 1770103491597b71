import { Service } from '@angular/core';
import { BehaviorSubject, filter, type OperatorFunction } from 'rxjs';
import { environment } from '../environments/environment';
import { ApiService, enc } from './api.service';
import { CONSTANTS as C } from './constants';
import { Guarded } from './core/faults';
import { onSessionEnd } from './core/session';
import type {
  GlobalInit,
  IncompleteOnboarding,
  LoginOtpCheck,
  LoginOtpRequest,
  SignedIn,
  SignupOtpCheck,
  SignupOtpRequest,
  SignupRequest,
} from './onboarding.records';
import type { StatusReply, SuccessReply } from './replies';

/** A record or a bare word that one screen leaves for another. */
export type ChannelValue = object | string;

/**
 * All areas share the channel, so a receiver takes only what carries its own marker:
 * `dataToSend.pipe(marked<KycHandoff>({ fromPage: 'home' }))`.
 */
export function marked<T extends object>(marker: Partial<T>): OperatorFunction<ChannelValue, T> {
  return filter((value): value is T =>
    Object.entries(marker).every(([name, word]) => (value as Record<string, unknown>)[name] === word),
  );
}

/** Sign-in, sign-up, onboarding of customers and their vehicles, and the channel between screens. */
@Service()
@Guarded('onboarding.service')
export class onboardingService extends ApiService {
  /** Replays its last value to each new listener. */
  readonly dataToSend = new BehaviorSubject<ChannelValue>({});

  constructor() {
    super();
    onSessionEnd(() => this.dataToSend.next({}));
  }

  // Global init, sign-in and sign-up

  globalAPI() {
    return this.send<StatusReply<GlobalInit>>('post', C.GLOBAL_INIT_URL, { package_id: environment.packageId });
  }

  loginGenOtpService(request: LoginOtpRequest) {
    return this.send<SuccessReply>('post', C.LOGIN_GEN_OPT_API, request);
  }

  loginVerifyOtpService({ otp, mobileNumber, token, deviceId }: LoginOtpCheck) {
    const body = { otp, recipient: mobileNumber, token, deviceId };
    return this.send<SuccessReply<SignedIn>>('post', C.LOGIN_VERIFY_OPT_API, body);
  }

  generateOtpService({ otpMode, recipient, owner }: SignupOtpRequest) {
    const url = owner ? C.SIGNUP_GEN_OTP_OWNER_PROFILE : C.SIGNUP_GEN_OTP_API;
    return this.send<SuccessReply>('post', url, { otpMode, recipient });
  }

  verifyOtpService({ otp, recipient, owner }: SignupOtpCheck) {
    const url = owner ? C.SIGNUP_VERIFY_OTP_OWNER_PROFILE : C.SIGNUP_VERIFY_OTP_API;
    return this.send<SuccessReply>('post', url, { otp, recipient });
  }

  signupService({ userName, corporateName, mobNo, email, userType, owner }: SignupRequest) {
    const url = owner ? C.SIGNUP_OWNER_PROFILE : C.SIGNUP_API;
    const body = { userName, corporateName, mobileNo: mobNo, emailId: email, userType };
    return this.send<SuccessReply<SignedIn>>('post', url, body);
  }

  tagSeqFix() {
    return this.get<SuccessReply<string>>(C.TAG_SEQ_FIX_API);
  }

  checkIncompleteOnboarding(mobileNumber: string) {
    return this.get<SuccessReply<IncompleteOnboarding>>(C.CHECK_INCOMPLETE_ONBOARDING_API + enc(mobileNumber));
  }
}
