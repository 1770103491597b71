import { inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { SETTINGS } from '../../services/settings';
import { pagedList, type PagedList } from './paged-list';

/** The lists of customers, their vehicles and agents: a short first page may still be followed by another. */
export function salesList<R, T>(options: Parameters<typeof pagedList<R, T>>[0]): PagedList<T> {
  const common = inject(CommonService);
  return pagedList({
    last: (rows, page) => page > 0 && rows.length < 20,
    atEnd: () => common.simpleToast(SETTINGS.NO_RECORD),
    ...options,
  });
}
