import type { Observable } from 'rxjs';
import { pagedList, type PagedList } from './paged-list';

/** A list that the backend sends whole. `row`: what the screen shows of a record. */
export const wholeList = <R, T = R>(
  ask: () => Observable<{ data: R[] | null }>,
  row?: (record: R) => T,
): PagedList<T> => pagedList({ ask, rows: ({ data }) => data ?? [], row, last: () => true });
