import { sessionStore } from './session-store';

/** Ends a postponement whose day has come, and keeps whether an update may be postponed at all. */
export function checkLapse(force: string | undefined): void {
  const now = new Date();
  const today = [now.getFullYear(), now.getMonth() + 1, now.getDate()].map((n) => String(n).padStart(2, '0')).join('-');
  const until = sessionStore.get('lapseTime');
  if (until !== undefined && until <= today) sessionStore.remove('timeLapse');
  if (force === 'false') sessionStore.set('ignore', 'true');
  if (force === 'true') sessionStore.remove('ignore', 'timeLapse');
}
