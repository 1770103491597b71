/*
 * Turns a date value into a short text whose form is chosen by name. The forms stand in two
 * tables, one reading local time and one reading UTC, and the table also decides in which zone a
 * day without a time begins. Missing and unreadable values give undefined, which the joined moment
 * text turns into an empty string.
 */
import { type DateValue, MONTHS, toDate } from './dates';

const two = (number: number): string => String(number).padStart(2, '0');

const day = (date: Date): string => `${date.getDate()} ${MONTHS[date.getMonth()]} ${date.getFullYear()}`;
const time = (date: Date): string => `${date.getHours()}:${two(date.getMinutes())}`;

const LOCAL = {
  short: day,
  date: day,
  time,
  timeSec: (date: Date) => `${time(date)}:${two(date.getSeconds())}`,
};

/** For records that carry their wall-clock time marked as UTC. */
const UTC = {
  timeInSec: (date: Date) => date.toISOString().slice(11, 19),
  shortTime: (date: Date) => {
    const hour = date.getUTCHours();
    // Hours 0 and 12 both leave 0, which becomes 12: 0:05 is "12:05 AM", 12:05 is "12:05 PM" and
    // 13:05 is "1:05 PM".
    return `${hour % 12 || 12}:${two(date.getUTCMinutes())} ${hour < 12 ? 'AM' : 'PM'}`;
  },
  dateTime: (date: Date) => `${date.getUTCDate()} ${MONTHS[date.getUTCMonth()]} ${date.getUTCFullYear()}`,
};

const FORMS: Readonly<Record<string, (date: Date) => string>> = { ...LOCAL, ...UTC };

export type DateForm = keyof typeof LOCAL | keyof typeof UTC;

/** A day or a time as the client writes them; nothing for what is no date. */
export function dateText(value: DateValue | null | undefined, form: DateForm): string | undefined {
  if (value === null || value === undefined) return undefined;
  // A bare day must be parsed in the zone it is read in: in India local midnight of 9 July is
  // 18:30 UTC on 8 July, so a UTC form would show the day before.
  const date = toDate(value, form in UTC ? 'Z' : '');
  // The check has to come before the form is applied, because toISOString throws on an invalid
  // date.
  return Number.isNaN(date.getTime()) ? undefined : FORMS[form]?.(date);
}

/** "9 Sep 2024 9:05" */
export const momentText = (value: DateValue | null | undefined): string =>
  [dateText(value, 'short'), dateText(value, 'time')].join(' ').trim();
