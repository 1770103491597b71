import { Service } from '@angular/core';
import { ApiService, enc } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidBy, saidByData } from './core/request/answer';
import type { UserDetails, VirtualAccount } from './records/records';
import type { SuccessReply } from './records/replies';

export type ContentPage = 'FAQ' | 'PRIVACY_POLICY' | 'ABOUT_US' | 'TERMS_AND_CONDITIONS';

/** An owner's profile that the signed-in user may switch to. */
export interface LinkedProfile {
  mobileNumber: string;
  userName: string;
}

export interface OwnerProfileLogin {
  otp: string;
  mobileNumber: string;
  /** Push token and device id: known on phones only. */
  token?: string;
  deviceId?: string;
}

/** The reply to a token request: the token, or why there is none. */
export interface TokenData {
  authToken?: string;
  message?: string;
}

@Service()
@Guarded('profile.service')
export class ProfileService extends ApiService {
  /** Of the signed-in account, or of the one that the token is for. */
  getProfileDetails(token?: string) {
    const headers = token && { Authorization: token };
    return this.http
      .get<SuccessReply<UserDetails>>(CONSTANTS.PROFILE_DETAILS, headers ? { headers } : {})
      .pipe(saidByData());
  }

  /** The page's mark-up is the reply's `message`. */
  contentService(templateName: ContentPage) {
    return this.get<SuccessReply>(CONSTANTS.TERMS_CONDITION + enc(templateName)).pipe(
      saidBy(({ message }) => !!message),
    );
  }

  getOwnerProfileListService() {
    return this.get<SuccessReply<LinkedProfile[]>>(CONSTANTS.OWNER_PROFILE_LIST);
  }

  switchProfileService(mobileNumber: string) {
    return this.get<SuccessReply<TokenData>>(CONSTANTS.SWITCH_PROFILE + enc(mobileNumber));
  }

  removeProfileService(mobileNumber: string) {
    return this.send<SuccessReply>('put', CONSTANTS.REMOVE_PROFILE + enc(mobileNumber), {});
  }

  loginGenOtpService(mobileNumber: string) {
    return this.send<SuccessReply>('post', CONSTANTS.LOGIN_GEN_OPT_OWNER_PROFILE, { recipient: mobileNumber });
  }

  loginVerifyOtpService({ otp, mobileNumber, token, deviceId }: OwnerProfileLogin) {
    const body = { otp, recipient: mobileNumber, token, deviceId };
    return this.send<SuccessReply<TokenData>>('post', CONSTANTS.LOGIN_VERIFY_OPT_OWNER_PROFILE, body);
  }

  getVirtualDetails() {
    return this.get<SuccessReply<VirtualAccount>>(CONSTANTS.GET_VIRTUAL_DETAILS);
  }
}
