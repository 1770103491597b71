import { daysAgo } from '../../services/core/text/dates';
import type { DateWindow, WindowRules } from '../forms/date-window';
import { type Chip, type FilterState, filterState } from '../lists/filter-state';
import type { Option } from '../forms/picker-field.component';

/** What a list of the wallet is narrowed to. Without days it shows its usual window, which moves on with the calendar. */
export interface WalletFilter extends DateWindow {
  kind: string;
  vrn: string;
}

export interface FilterRules extends WindowRules {
  /** Chosen to the minute. */
  time?: boolean;
  /** Moving one end past the other takes that along, in place of a complaint. */
  pull?: boolean;
  kinds: readonly Option<string>[];
  placeholder: string;
  /** By default what the wallet's report says of itself. */
  note?: string;
  button?: string;
  /** The button waits for it. Without it, a tap tells when only one end of the window is there. */
  ready?: (filter: WalletFilter) => boolean;
}

export const walletFilter = (changed: () => unknown): FilterState<WalletFilter> =>
  filterState({ from: '', to: '', kind: '', vrn: '' }, changed);

export const lastDays = (days: number): DateWindow => ({
  from: daysAgo(days),
  to: daysAgo(0),
});

/** The window in force, as the backend wants it. */
export function windowOf(filter: FilterState<WalletFilter>, { days }: { days: number }): [from: string, to: string] {
  const applied = filter.applied();
  const { from, to } = applied.from ? applied : lastDays(days);
  return [`${from} 00:00:00`, `${to} 23:59:59`];
}

export function chipsOf(filter: FilterState<WalletFilter>, rows: readonly unknown[] | undefined): Chip[] {
  const { from, to, kind, vrn } = filter.applied();
  const chips = filter.chips([from && `from ${from} to ${to}`, 'from', 'to'], [kind, 'kind'], [vrn, 'vrn']);
  if (chips.length && rows?.length === 0) chips.push({ text: 'No record found', clear: () => filter.clear() });
  return chips;
}
