import { SETTINGS } from '../../settings';
import { environment } from '../../../environments/environment';
import { sessionStore } from '../session/session-store';

/** Stands for the base of the fleet's services where signing in has failed to bring it: it is asked for before the request. */
export const MISSING_BASE = 'fleet:';

/** Nothing where the text is no whole address. */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text.trim());
  } catch {
    return undefined;
  }
}

/** Scheme, host and port. */
export const originOf = (address = ''): string | undefined => parseAddress(address)?.origin;

/** Whether a request may carry the session token: only the backend's own hosts see it. */
export function takesToken(address: string): boolean {
  const trimmed = address.trim();
  if (trimmed === SETTINGS.GLOBAL_INIT_URL || trimmed === sessionStore.get('loginURL')) return false;
  const target = originOf(trimmed);
  return (
    !!target && [environment.backendHost, sessionStore.get('apiBaseURL')].some((host) => originOf(host) === target)
  );
}
