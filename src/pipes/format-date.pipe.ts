import { Pipe, type PipeTransform } from '@angular/core';
import { MONTHS, toDate, type DateValue } from '../services/core/dates';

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
    return `${hour % 12 || 12}:${two(date.getUTCMinutes())} ${hour < 12 ? 'AM' : 'PM'}`;
  },
  dateTime: (date: Date) => `${date.getUTCDate()} ${MONTHS[date.getUTCMonth()]} ${date.getUTCFullYear()}`,
};

const FORMS: Readonly<Record<string, (date: Date) => string>> = { ...LOCAL, ...UTC };

@Pipe({ name: 'formatDate' })
export class FormatDatePipe implements PipeTransform {
  transform(value: DateValue | null | undefined, form: keyof typeof LOCAL | keyof typeof UTC): string | undefined {
    if (value === null || value === undefined) return undefined;
    const date = toDate(value, form in UTC ? 'Z' : '');
    return Number.isNaN(date.getTime()) ? undefined : FORMS[form]?.(date);
  }
}
