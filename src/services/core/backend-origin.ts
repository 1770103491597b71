import { SETTINGS } from '../settings';
import { environment } from '../../environments/environment';
import { sessionStore } from './session-store';

/** Scheme, host and port; nothing where the text is no address. */
export const originOf = (address: string | undefined): string | undefined =>
  address && URL.canParse(address.trim()) ? new URL(address.trim()).origin : undefined;

/** Whether a request may carry the session token: only the backend's own hosts see it. */
export function takesToken(address: string): boolean {
  const trimmed = address.trim();
  if (trimmed === SETTINGS.GLOBAL_INIT_URL || trimmed === sessionStore.get('loginURL')) return false;
  const target = originOf(trimmed);
  return (
    !!target && [environment.backendHost, sessionStore.get('apiBaseURL')].some((host) => originOf(host) === target)
  );
}
