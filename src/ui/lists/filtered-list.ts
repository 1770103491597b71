import { inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { type FilterState, filterState } from './filter-state';
import { type ListOptions, type PagedList, pagedList, shortAfterFirst } from './paged-list';

/** For who pulls for a new list: all of it, without its filter, or without these parts of that. */
export const pulledAnew = <F extends object>(
  filter: Pick<FilterState<F>, 'forget'>,
  list: Pick<PagedList<unknown>, 'refresh' | 'restart'>,
  ...keys: (keyof F)[]
): Promise<void> => (filter.forget(...keys) ? list.restart(true) : list.refresh());

interface FilteredOptions<F, R, E, T> extends Omit<ListOptions<R, E, T>, 'ask'> {
  ask: (page: number, filter: F) => ReturnType<ListOptions<R, E, T>['ask']>;
}

/** A list that the backend narrows, with its filter. `none` is the filter that lets everything through. */
export function filteredList<F extends object, R, E, T = E>(none: F, { ask, ...options }: FilteredOptions<F, R, E, T>) {
  const filter = filterState(none, () => void list.restart());
  const list = pagedList<R, E, T>({ ...options, ask: (page) => ask(page, filter.applied()) });
  return {
    list,
    filter,
    /** Everything, newly read: also the way out of a search that found nothing. */
    refresh: (): Promise<void> => pulledAnew(filter, list),
  };
}

/** The lists of agents and their customers. */
export function salesList<F extends object, R, E, T = E>(none: F, options: FilteredOptions<F, R, E, T>) {
  const common = inject(CommonService);
  return filteredList<F, R, E, T>(none, {
    last: shortAfterFirst(),
    atEnd: () => common.simpleToast('No record found'),
    ...options,
  });
}
