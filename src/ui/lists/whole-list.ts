import type { Observable } from 'rxjs';
import type { SuccessReply } from '../../services/records/replies';
import { pagedList, type PagedList } from './paged-list';

/** A list that the backend sends whole. */
export const wholeList = <R, T = R>(
  ask: () => Observable<SuccessReply<R[] | null>>,
  toRows: (records: R[]) => T[] = (records) => records as unknown as T[],
): PagedList<T> => pagedList({ ask, rows: ({ data }) => toRows(data ?? []), last: () => true });
