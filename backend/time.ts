const INDIA = 5.5 * 3_600_000;
export const DAY = 86_400_000;

/** "YYYY-MM-DD HH:mm:ss" on an Indian clock, wherever the server runs. */
export function stamp(at: number | Date): string {
  return new Date(Number(at) + INDIA).toISOString().slice(0, 19).replace('T', ' ');
}

/** The moment that an Indian clock text means; a day alone is its midnight. */
export function moment(text: string): number {
  const [day, time = '00:00:00'] = text.trim().split(/[ T]/);
  return Date.parse(`${day}T${time.replace('Z', '')}Z`) - INDIA;
}

/** Midnight in India, `back` days ago. */
export function midnight(back = 0): number {
  return moment(stamp(Date.now()).slice(0, 10)) - back * DAY;
}
