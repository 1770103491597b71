import { daysAgo } from '../text/dates';
import { sessionStore } from './session-store';

/** Ends a postponement whose day has come, and keeps whether an update may be postponed at all. */
export function checkLapse(force: string | undefined): void {
  const until = sessionStore.get('lapseTime');
  if (until !== undefined && until <= daysAgo(0)) sessionStore.remove('timeLapse');
  if (force === 'false') sessionStore.set('ignore', 'true');
  if (force === 'true') sessionStore.remove('ignore', 'timeLapse');
}

/** Until tomorrow. */
export function putUpdateOff(): void {
  sessionStore.set('timeLapse', 'true');
  sessionStore.set('lapseTime', daysAgo(-1));
}
