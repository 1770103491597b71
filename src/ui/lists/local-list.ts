import { computed, signal } from '@angular/core';
import { onEnter } from '../../services/core/page/page-life';
import { contains, narrowed } from './narrowed';
import type { PagedList } from './paged-list';
import { sliced } from './sliced';

/**
 * The list of a tab: read anew and whole each time the tab is shown, and searched by name on the device. `keep` narrows it
 * further; `reset` ends that when the list starts over. Who comes from the `form` may have changed a row: the old ones are
 * gone then. For a page's constructor.
 */
export function localList<T>(
  list: PagedList<T>,
  nameOf: (row: T) => string | undefined,
  { keep = () => true, reset, form }: { keep?: (row: T) => boolean; reset?: () => void; form?: string } = {},
) {
  const text = signal('');
  const startOver = (read: () => Promise<void>): Promise<void> => {
    text.set('');
    reset?.();
    return read();
  };
  const refresh = (): Promise<void> => startOver(list.refresh);
  onEnter((from) => (form && from === form ? startOver(list.restart) : refresh()));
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
