import { FormatDatePipe } from '../../pipes/format-date.pipe';
import type { DateWindow } from '../../ui/forms/date-window';
import type { Chip, FilterState } from '../../ui/lists/filter-state';

/** What narrows either list of customers. */
export interface CustomerFilter extends DateWindow {
  name: string;
  type: string;
  /** The customer's mobile number or id, whichever the list can be searched by. */
  number: string;
  agent: string;
  status: string;
}

export const NO_FILTER: CustomerFilter = { name: '', type: '', number: '', agent: '', status: '', from: '', to: '' };

export function customerChips(
  filter: FilterState<CustomerFilter>,
  agentName: (agent: string) => string | undefined = (name) => name,
): Chip[] {
  const { name, type, number, agent, status, from, to } = filter.applied();
  return filter.chips(
    [name, 'name'],
    [type, 'type'],
    [number, 'number'],
    [agent && agentName(agent), 'agent'],
    [status, 'status'],
    [from && to && `${moment(from)} To ${moment(to)}`, 'from', 'to'],
  );
}

function moment(picked: string): string {
  const text = new FormatDatePipe();
  return `${text.transform(picked, 'short')} ${text.transform(picked, 'time')}`;
}

/** What is asked for. The backend wants both ends of a window or none, to the minute. */
export function customerQuery({ name, type, from, to }: CustomerFilter) {
  const text = (picked: string) => picked.replace('T', ' ');
  return { customerName: name, customerType: type, ...(from && to && { fromDate: text(from), toDate: text(to) }) };
}
