import { createHash } from 'node:crypto';

/** The one-time password that every number gets. */
export const OTP = '123456';

const seal = (text: string) => createHash('sha256').update(`stand-in ${text}`).digest('hex').slice(0, 24);

let last = 0;
const endedAt = new Map<string, number>();

/** Tokens need no memory: a browser that is signed in stays so when the server is started anew. */
export function newToken(mobile: string): string {
  last = Math.max(Date.now(), last + 1);
  const claim = `${mobile}.${last}`;
  return `${claim}.${seal(claim)}`;
}

/** The number that an `Authorization` header speaks for. */
export function numberOfToken(header = ''): string | undefined {
  const [, mobile, issued, mark] = /^Bearer (\d{10})\.(\d+)\.(\w+)$/.exec(header) ?? [];
  if (!mobile || mark !== seal(`${mobile}.${issued}`)) return undefined;
  return Number(issued) > (endedAt.get(mobile) ?? 0) ? mobile : undefined;
}

/** Every token given to the number so far is refused from now on. */
export function endSessions(mobile: string): void {
  endedAt.set(mobile, (last = Math.max(Date.now(), last)));
}
