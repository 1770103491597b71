import { addDays, differenceInCalendarDays } from 'date-fns';
import { dateTimeText, toDate } from '../../services/core/text/dates';

/** As the platform's pickers give it: "2024-07-09", or "2024-07-09T19:05". An open end is empty. */
export interface DateWindow {
  from: string;
  to: string;
}

export interface WindowRules {
  /** The longest window, in days. */
  days?: number;
  tooLong?: string;
  reversed?: string;
  /** Both ends at the same moment are refused. */
  unequal?: boolean;
}

/** What is wrong with a window. One that lacks an end is not wrong yet. */
export function windowProblem({ from, to }: DateWindow, rules: WindowRules = {}): string | undefined {
  if (!from || !to) return undefined;
  if (from > to || (rules.unequal && from === to))
    return rules.reversed ?? 'End Date should be greater than Start Date.';
  const tooLong = rules.days !== undefined && differenceInCalendarDays(toDate(to), toDate(from)) > rules.days;
  return tooLong ? (rules.tooLong ?? `Please select date range within ${rules.days} days`) : undefined;
}

/** The window put right after one end moved: "to" not before "from", and the other end at most so many days away. */
export function pulled({ from, to }: DateWindow, moved: keyof DateWindow, days?: number): DateWindow {
  if (!from || !to) return { from, to };
  if (to < from) return { from, to: from };
  if (days === undefined) return { from, to };
  const far = (end: string, by: number): string => (end.length > 10 ? `${day(end, by)}T00:00` : day(end, by));
  if (moved === 'from') return { from, to: to > day(from, days) + from.slice(10) ? far(from, days) : to };
  const first = far(to, -days);
  return { from: from < first ? first : from, to };
}

const day = (end: string, by: number): string => dateTimeText(addDays(toDate(end.slice(0, 10)), by)).slice(0, 10);

/** The present moment in a picker's form. */
export const pickerNow = (): string => dateTimeText(new Date()).slice(0, 16).replace(' ', 'T');
