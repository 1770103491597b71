import { CARDS, PERSONAS } from './fleet.ts';
import { OTP } from './sessions.ts';

/** What a person needs to know to sign in. */
export const guide = `Sign in with any mobile number and the code ${OTP}. Each number has a fleet of its own; its last digit says whose:
${PERSONAS.map(({ label }, digit) => `  982000000${digit}  ${label}`).join('\n')}
A 9 before the last digit (9820000091): the same person, with nothing to list yet.
The other digits in that place say which prepaid cards there are:
${CARDS.slice(0, -1)
  .map(({ label }, digit) => `  98200000${digit}1  ${label}`)
  .join('\n')}
`;
