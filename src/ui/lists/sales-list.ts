import { inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { SETTINGS } from '../../services/settings';
import { pagedList, type PagedList } from './paged-list';

const SIZE = 20;

/** The lists of customers, their vehicles and agents: a short first page may still be followed by another. */
export function salesList<R, T>(options: Parameters<typeof pagedList<R, T>>[0]): PagedList<T> {
  const common = inject(CommonService);
  const list: PagedList<T> = pagedList({
    ...options,
    last: (rows, page) => page > 0 && rows.length < SIZE,
    // Below a handful of rows it would read as if they had not been found.
    atEnd: () => list.rows()!.length >= SIZE && common.simpleToast(SETTINGS.NO_RECORD),
  });
  return list;
}
