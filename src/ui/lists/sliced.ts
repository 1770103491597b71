import { computed, linkedSignal } from '@angular/core';
import type { PagedList } from './paged-list';

/** What a frame needs to know of its list. */
export type FramedList<T> = Pick<
  PagedList<T>,
  'rows' | 'failed' | 'failure' | 'loading' | 'waiting' | 'again' | 'done' | 'pastEnd' | 'place' | 'more' | 'retry'
>;

type SlicedList<T> = FramedList<T> & Pick<PagedList<T>, 'pages'>;

const STEP = 50;

/**
 * The list for drawing: its rows appear as the user comes to them, since thousands at once stall a slow phone, and each of
 * its `pages` goes into a `.rows` block. It begins anew whenever what is asked of it changes, or its old rows are gone.
 */
export function sliced<T>(list: FramedList<T>, question: () => unknown = () => undefined): SlicedList<T> {
  const there = computed(() => !!list.rows());
  const drawn = linkedSignal({ source: () => [question(), there()], computation: () => STEP });
  const rest = computed(() => (list.rows()?.length ?? 0) > drawn());
  const rows = computed(() => {
    const count = drawn(); // asked for first: it has to see that there are none
    return list.rows()?.slice(0, count);
  });
  return {
    ...list,
    rows,
    pages: computed(() => {
      const all = rows() ?? [];
      return Array.from({ length: Math.ceil(all.length / STEP) }, (_, at) => all.slice(at * STEP, (at + 1) * STEP));
    }),
    done: computed(() => !rest() && list.done()),
    more: async (scrolled) => {
      if (rest()) drawn.update((count) => count + STEP);
      else await list.more(scrolled);
    },
  };
}
