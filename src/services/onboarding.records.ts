import type { Id } from './records';

/** What global init tells about the service. Its switches are the texts "true" and "false". */
export interface GlobalInit {
  /** Address of the log-in service. */
  login: string;
  /** Base of the legacy fleet API. */
  apibase: string;
  /** Whether a number that is not registered may start self-onboarding. */
  selfonboard: string;
  /** Whether an update must be installed. */
  force: string;
  appversion: string;
  iosversion: string;
  /** Whether an update that is due ends the session. */
  logout?: string;
}

export interface LoginOtpRequest {
  /** The ten digits of the mobile number. */
  recipient: string;
  /** Lets the phone read the code from the message. */
  otpHashCode?: string;
}

export interface LoginOtpCheck {
  otp: string;
  mobileNumber: string;
  /** The phone's registration for push notifications. */
  token?: string;
  deviceId?: string;
}

/** `owner`: the request adds an owner profile to the signed-in user in place of a new user. */
interface ForOwner {
  owner?: boolean;
}

export interface SignupOtpRequest extends ForOwner {
  /** M: mobile number, E: e-mail address. */
  otpMode: 'M' | 'E';
  recipient: string;
}

export interface SignupOtpCheck extends ForOwner {
  otp: string;
  recipient: string;
}

export interface SignupRequest extends ForOwner {
  userName: string;
  corporateName: string;
  mobNo: string;
  email: string;
  userType: string;
}

export interface SignedIn {
  authToken: string;
}

export interface IncompleteOnboarding {
  customerId?: Id;
}
