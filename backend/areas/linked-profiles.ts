/*
 * Lets a user move between profiles that are linked to each other, giving out a session token for
 * the chosen one. Each fleet has a set of linked mobile numbers; a profile gets in from the
 * starting set or by proving a login code, and switching is allowed only to numbers in the set.
 */
import { type Fleet, fleetOf, perFleet } from '../fleet.ts';
import { successReply } from '../replies.ts';
import { route } from '../router.ts';
import { newToken } from '../sessions.ts';
import { checkCode, registered, sendCode } from './sign-in.ts';

/** At first a customer and one with two roles; their numbers differ from the own one in the first and last digit. */
const linked = perFleet('linked profiles', ({ mobile, persona }) => {
  // Drops the user's own first digit so that neither number can equal it: a number starting with 7
  // gets 8 and 6, one starting with 9 gets 7 and 8.
  const [first, second] = ['7', '8', '6'].filter((digit) => digit !== mobile[0]);
  return new Set(persona.empty ? [] : [`${first}${mobile.slice(1, -1)}1`, `${second}${mobile.slice(1, -1)}6`]);
});

/**
 * Writes both directions, so each side can switch to the other. Sets make repeated linking
 * harmless, and a fleet is never linked to itself.
 */
export function link(one: Fleet, other: Fleet): void {
  if (one === other) return;
  linked(one).add(other.mobile);
  linked(other).add(one.mobile);
}

route('GET', '/talesoapp/profile/switch-profile', ({ fleet }) =>
  successReply([...linked(fleet)].map(fleetOf).map(({ mobile, userName }) => ({ mobileNumber: mobile, userName }))),
);

route('GET', '/talesoapp/profile/switch-profile/:mobile', ({ fleet, params }) => {
  const mobile = params['mobile'];
  // This test must come before newToken, since the number is taken straight from the path.
  if (!linked(fleet).has(mobile)) {
    return { success: false, data: { message: 'This profile is no longer linked to yours.' }, message: 'Failed' };
  }
  // The starting numbers are known on one side only; linking again here adds the way back.
  link(fleet, fleetOf(mobile));
  return successReply({ authToken: newToken(mobile) });
});

route('PUT', '/talesoapp/profile/remove-profile/:mobile', ({ fleet, params }) => {
  linked(fleet).delete(params['mobile']);
  return successReply(null, 'Profile removed successfully');
});

route<{ recipient: string }>('POST', '/talesoapp/profile/generate-login-otp', ({ body }) =>
  sendCode(registered(body.recipient)),
);

route<{ recipient: string; otp: string }>('POST', '/talesoapp/profile/verify-login-otp', ({ fleet, body }) => {
  const other = registered(body.recipient);
  // The result is not used, so a wrong code can stop the request only by throwing. It has to run
  // before the link and the token.
  checkCode(other, body.otp);
  link(fleet, other);
  return successReply({ authToken: newToken(other.mobile) });
});
