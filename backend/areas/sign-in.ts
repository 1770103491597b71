/*
 * Signs a registered mobile number in with a one-time code and serves the start-up settings and
 * document type labels. A login calls sendCode, which resets the count of wrong codes, then
 * checkCode, and only then gets a token for the number. The count is kept per fleet and shared by
 * everything that uses these two functions.
 */
import { type Fleet, fleetOf, isMobile, perFleet } from '../fleet.ts';
import { Refusal, statusReply, successReply } from '../replies.ts';
import { type OpenCall, openRoute, route } from '../router.ts';
import { OTP, newToken } from '../sessions.ts';

openRoute('POST', '/svclocator/globalinit', ({ origin }) =>
  statusReply({
    login: `${origin}/talesoapp/login`,
    apibase: `${origin}/fleetapi`,
    selfonboard: 'true',
    force: 'false',
    appversion: '1.1',
    iosversion: '1.1',
    logout: 'false',
  }),
);

const TRIES = 5;
const wrongCodes = perFleet('wrong codes', () => ({ count: 0 }));

/** Sends nothing: the code is always the same. */
export function sendCode(fleet: Fleet) {
  wrongCodes(fleet).count = 0;
  return successReply(null, 'OTP sent successfully');
}

/**
 * The limit is tested before the code, so after five wrong tries even the right code is refused
 * until sendCode resets the count. The fifth wrong try still gets AP204; the next one gets AP210.
 */
export function checkCode(fleet: Fleet, otp: string): void {
  const wrong = wrongCodes(fleet);
  if (wrong.count >= TRIES) throw new Refusal('AP210', 'Too many wrong attempts. Please request a new OTP.');
  if (otp === OTP) return;
  wrong.count++;
  throw new Refusal('AP204', 'The OTP you entered is incorrect.');
}

/**
 * A malformed number and an unregistered one get the same refusal.
 */
export function registered(mobile: string): Fleet {
  const fleet = isMobile(mobile) ? fleetOf(mobile) : undefined;
  if (!fleet?.registered) throw new Refusal('AP101', 'This mobile number is not registered with us.');
  return fleet;
}

interface Sent {
  recipient: string;
}
interface Typed extends Sent {
  otp: string;
}

openRoute('POST', '/talesoapp/generateLoginOTP', ({ body }: OpenCall<Sent>) => sendCode(registered(body.recipient)));

openRoute('POST', '/talesoapp/verifyLoginOTP', ({ body }: OpenCall<Typed>) => {
  checkCode(registered(body.recipient), body.otp);
  return successReply({ authToken: newToken(body.recipient) });
});

route('GET', '/talesoapp/customer-onboarding/tag-sequence-prefix', () => successReply('34161FA820328E'));

route('GET', '/fleetapi/tickets/docs/types', () =>
  statusReply({
    RCBOOK: 'Registration certificate',
    FRONTPIC: 'Front picture',
    RECEIPT: 'Toll receipt',
    OTHER: 'Other',
  }),
);
route('GET', '/fleetapi/vehicles/docs/types', () =>
  statusReply({ RCBOOK: 'Registration certificate', FRONTPIC: 'Front picture', BACKPIC: 'Back picture' }),
);
route('GET', '/fleetapi/disputes/docs/types', () =>
  statusReply({ RCBOOK: 'Registration certificate', FRONTPIC: 'Front picture', BACKPIC: 'Back picture' }),
);
