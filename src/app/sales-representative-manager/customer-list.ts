import { computed, signal, type Signal } from '@angular/core';
import { momentText } from '../../services/core/text/date-text';
import { onEnter } from '../../services/core/page/page-life';
import type { DateWindow } from '../../ui/forms/date-window';
import type { Option, OptionSource } from '../../ui/forms/picker-field.component';
import { salesList } from '../../ui/lists/filtered-list';

/** What narrows either list of customers. */
export interface CustomerFilter extends DateWindow {
  name: string;
  type: string;
  /** The customer's mobile number or id, whichever the list can be searched by. */
  number: string;
  agent: string;
  status: string;
}

const NONE: CustomerFilter = { name: '', type: '', number: '', agent: '', status: '', from: '', to: '' };

/** The agents among whom a partner chooses. They are asked for when the filter is opened. */
export interface AgentChoices {
  options: Signal<Option<string>[]>;
  source: OptionSource;
}

export type CustomerList<T = unknown> = ReturnType<typeof customerList<unknown, T>>;

/** Customers with their filter. For a page's constructor. */
export function customerList<R, E>({
  agents,
  ...options
}: Parameters<typeof salesList<CustomerFilter, R, E>>[1] & { agents: AgentChoices }) {
  const tray = signal<'' | 'filter'>('');
  const found = salesList<CustomerFilter, R, E>(NONE, options);
  onEnter(() => {
    tray.set('');
    return found.list.reload(); // whoever comes back from a customer finds the place in the list again
  });
  return {
    ...found,
    tray,
    agents,
    chips: computed(() => {
      const { name, type, number, agent, status, from, to } = found.filter.applied();
      return found.filter.chips(
        [name, 'name'],
        [type, 'type'],
        [number, 'number'],
        [agents.options().find(({ value }) => value === agent)?.text, 'agent'],
        [status, 'status'],
        [from && to && `${momentText(from)} To ${momentText(to)}`, 'from', 'to'],
      );
    }),
    openFilter(): void {
      found.filter.edit();
      tray.set('filter');
    },
    filterData(): void {
      tray.set('');
      found.filter.apply();
    },
  };
}

/** What is asked for. The backend wants both ends of a window or none, to the minute. */
export function customerQuery({ name, type, from, to }: CustomerFilter) {
  const text = (picked: string) => picked.replace('T', ' ');
  return { customerName: name, customerType: type, ...(from && to && { fromDate: text(from), toDate: text(to) }) };
}
