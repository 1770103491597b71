import { inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { filterState } from './filter-state';
import { pagedList, shortAfterFirst } from './paged-list';

type ListOptions<R, T> = Parameters<typeof pagedList<R, T>>[0];

interface FilteredOptions<F, R, T> extends Omit<ListOptions<R, T>, 'ask'> {
  ask: (page: number, filter: F) => ReturnType<ListOptions<R, T>['ask']>;
}

/** A list that the backend narrows, with its filter. `none` is the filter that lets everything through. */
export function filteredList<F extends object, R, T>(none: F, { ask, ...options }: FilteredOptions<F, R, T>) {
  const filter = filterState(none, () => void list.restart());
  const list = pagedList<R, T>({ ...options, ask: (page) => ask(page, filter.applied()) });
  return {
    list,
    filter,
    /** Everything, newly read: also the way out of a search that found nothing. */
    refresh: (): void | Promise<void> => (filter.applied() === none ? list.refresh() : filter.clear()),
  };
}

/** The lists of agents and their customers. */
export function salesList<F extends object, R, T>(none: F, options: FilteredOptions<F, R, T>) {
  const common = inject(CommonService);
  return filteredList<F, R, T>(none, {
    last: shortAfterFirst(),
    atEnd: () => common.simpleToast('No record found'),
    ...options,
  });
}
