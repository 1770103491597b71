import { computed, signal } from '@angular/core';
import { onEnter } from '../../services/core/page/page-life';
import { contains, narrowed } from './narrowed';
import type { PagedList } from './paged-list';
import { sliced } from './sliced';

/**
 * The list of a tab: read anew and whole each time the tab is shown, and searched by name on the device. `keep` narrows it
 * further; `reset` ends that when the list starts over. For a page's constructor.
 */
export function localList<T>(
  list: PagedList<T>,
  nameOf: (row: T) => string | undefined,
  { keep = () => true, reset }: { keep?: (row: T) => boolean; reset?: () => void } = {},
) {
  const text = signal('');
  const refresh = (): Promise<void> => {
    text.set('');
    reset?.();
    return list.refresh();
  };
  onEnter(refresh);
  return {
    text,
    refresh,
    shown: sliced(
      narrowed(list, (row) => keep(row) && contains(nameOf(row) ?? '', text())),
      text,
    ),
    /** There is something to search. */
    filled: computed(() => !!list.rows()?.length),
  };
}

export type LocalList<T> = ReturnType<typeof localList<T>>;
