/*
 * Registers a new account, either for somebody not yet signed in or as a further profile of the
 * fleet that is signed in. Both ways share the same code and sign-up functions; the profile route
 * also links the two fleets.
 */
import { type Fleet, fleetOf } from '../fleet.ts';
import { Refusal, successReply } from '../replies.ts';
import { openRoute, route } from '../router.ts';
import { OTP, newToken } from '../sessions.ts';
import { link } from './linked-profiles.ts';

interface CodeRequest {
  otpMode: 'M' | 'E';
  recipient: string;
}

/** Any e-mail address is free but those that begin with "taken". */
function sendSignUpCode({ otpMode, recipient }: CodeRequest) {
  // Only e-mail addresses are checked here; a mobile number already in use is refused later, by
  // signUp.
  if (otpMode === 'E' && recipient.startsWith('taken')) {
    throw new Refusal('AP104', 'This email address is already registered with us.');
  }
  return successReply(null, 'Verification code sent successfully');
}

function checkSignUpCode({ otp }: { otp: string }) {
  if (otp !== OTP) throw new Refusal('AP204', 'The verification code you entered is incorrect.');
  return successReply(null, 'Verified successfully');
}

interface NewAccount {
  userName: string;
  corporateName: string;
  mobileNo: string;
  emailId: string;
}

function signUp({ userName, corporateName, mobileNo, emailId }: NewAccount): Fleet {
  const fleet = fleetOf(mobileNo);
  if (fleet.registered) throw new Refusal('AP103', 'This mobile number is already registered with us.');
  // Writes into the fleet object itself, so its `registered` flag also counts wherever else that
  // object is used.
  return Object.assign(fleet, { userName, corporateName, email: emailId, registered: true });
}

openRoute<CodeRequest>('POST', '/talesoapp/generateOTP', ({ body }) => sendSignUpCode(body));
openRoute<{ otp: string }>('POST', '/talesoapp/verifyOTP', ({ body }) => checkSignUpCode(body));
openRoute<NewAccount>('POST', '/talesoapp/signup', ({ body }) =>
  successReply({ authToken: newToken(signUp(body).mobile) }, 'Signed up successfully'),
);

route<CodeRequest>('POST', '/talesoapp/profile/generate-otp', ({ body }) => sendSignUpCode(body));
route<{ otp: string }>('POST', '/talesoapp/profile/verify-otp', ({ body }) => checkSignUpCode(body));
// signUp comes first so that a refused number is never linked. The token is for the added profile,
// not for the fleet that made the call.
route<NewAccount>('POST', '/talesoapp/profile/signup', ({ fleet, body }) => {
  const added = signUp(body);
  link(fleet, added);
  return successReply({ authToken: newToken(added.mobile) }, 'Profile added successfully');
});
