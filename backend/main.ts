import { PERSONAS } from './fleet.ts';
import { startBackend } from './server.ts';
import { OTP } from './sessions.ts';

const { url } = await startBackend({ port: Number(process.env['PORT'] ?? 4300) });

console.log(`The stand-in backend answers at ${url}

Sign in with any mobile number and the code ${OTP}. Each number has a fleet of its own; its last digit says whose:
${PERSONAS.map(({ label }, digit) => `  982000000${digit}  ${label}`).join('\n')}
A 9 before the last digit (9820000091): the same person, with nothing to list yet.

Make a number's requests fail, hang or come back empty: see control.ts.
`);
