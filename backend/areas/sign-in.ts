import { type Fleet, fleetOf, perFleet } from '../fleet.ts';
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

export function checkCode(fleet: Fleet, otp: string): void {
  const wrong = wrongCodes(fleet);
  if (wrong.count >= TRIES) throw new Refusal('AP210', 'Too many wrong attempts. Please request a new OTP.');
  if (otp === OTP) return;
  wrong.count++;
  throw new Refusal('AP204', 'The OTP you entered is incorrect.');
}

interface Sent {
  recipient: string;
}
interface Typed extends Sent {
  otp: string;
}

export function account(mobile: string): Fleet {
  const fleet = /^[6-9]\d{9}$/.test(mobile) ? fleetOf(mobile) : undefined;
  if (!fleet?.registered) throw new Refusal('AP101', 'This mobile number is not registered with us.');
  return fleet;
}

const requestCode = ({ body }: OpenCall<Sent>) => sendCode(account(body.recipient));
const signIn = ({ body }: OpenCall<Typed>) => {
  checkCode(account(body.recipient), body.otp);
  return successReply({ authToken: newToken(body.recipient) });
};

openRoute('POST', '/talesoapp/generateLoginOTP', requestCode);
openRoute('POST', '/talesoapp/verifyLoginOTP', signIn);

openRoute('GET', '/talesoapp/customer-self-onboarding/check-incomplete-onboarding', ({ query }) => {
  const { persona, customerId } = fleetOf(query['custMobileNo'] ?? '');
  return persona.unfinished
    ? successReply({ customerId })
    : { success: false, data: null, message: 'No incomplete onboarding' };
});

route('GET', '/talesoapp/customer-onboarding/tag-sequence-prefix', () => successReply('34161FA820328E'));

route('GET', '/fleetapi/tickets/docs/types', () =>
  statusReply({
    RC: 'Registration certificate',
    VEHICLE_PHOTO: 'Vehicle photo',
    RECEIPT: 'Toll receipt',
    OTHER: 'Other',
  }),
);
route('GET', '/fleetapi/vehicles/docs/types', () =>
  statusReply({
    RC: 'Registration certificate',
    INSURANCE: 'Insurance',
    PERMIT: 'Permit',
    FITNESS: 'Fitness certificate',
    VEHICLE_PHOTO: 'Vehicle photo',
  }),
);
route('GET', '/fleetapi/disputes/docs/types', () =>
  statusReply({ RECEIPT: 'Toll receipt', RC: 'Registration certificate', VEHICLE_PHOTO: 'Vehicle photo' }),
);
