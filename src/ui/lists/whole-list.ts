import type { Observable } from 'rxjs';
import type { SuccessReply } from '../../services/records/replies';
import { pagedList, type PagedList } from './paged-list';

/** A list that the backend sends whole. `row`: what the screen shows of a record. */
export const wholeList = <R, T = R>(
  ask: () => Observable<SuccessReply<R[] | null>>,
  row?: (record: R) => T,
): PagedList<T> => pagedList({ ask, rows: ({ data }) => data ?? [], row, last: () => true });
