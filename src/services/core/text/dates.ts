export type DateValue = string | number | Date;

export const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/**
 * Reads what pickers and the backend give. A day without a time begins at local midnight, where the platform takes it for
 * 05:30 in India; `dayZone` "Z" lets it begin at UTC midnight. A blank before the time is more than some phones can read.
 */
export function toDate(value: DateValue, dayZone: '' | 'Z' = ''): Date {
  if (typeof value !== 'string') return new Date(value);
  return new Date(value.replace(/^([\d-]{10})$/, `$1T00:00${dayZone}`).replace(/^([\d-]{10}) /, '$1T'));
}

/** Local time as reports expect it: "YYYY-MM-DD HH:mm:ss". */
export function dateTimeText(value: DateValue): string {
  const date = toDate(value);
  const shifted = new Date(date.getTime() - date.getTimezoneOffset() * 60_000);
  return shifted.toISOString().slice(0, 19).replace('T', ' ');
}

/** Whether the window is wrong because its start lies after its end; no answer while one of them is missing. */
export const dateValidation = (start?: DateValue | null, end?: DateValue | null): boolean | undefined =>
  start && end ? toDate(start) > toDate(end) : undefined;

/** The local day that a "day/month/year" text names. */
export function convertDate(text?: string | null): Date | undefined {
  if (!text) return undefined;
  const [day = NaN, month = NaN, year = NaN] = text.split('/').map(Number);
  return new Date(year, month - 1, day);
}

export const getTimestamp = (): string => new Date().toISOString();

/** The local day that many days ago, "YYYY-MM-DD". */
export function daysAgo(days: number): string {
  const date = new Date();
  date.setDate(date.getDate() - days);
  return dateTimeText(date).slice(0, 10);
}

/** "9 Jul 2024, 19:05", for shared texts. They write September with four letters. */
export function getDisplayDtTm(value: DateValue): string {
  const date = toDate(value);
  const month = MONTHS[date.getMonth()]?.replace('Sep', 'Sept');
  const minutes = String(date.getMinutes()).padStart(2, '0');
  return month ? `${date.getDate()} ${month} ${date.getFullYear()}, ${date.getHours()}:${minutes}` : '';
}
