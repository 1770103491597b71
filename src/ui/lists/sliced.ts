import { computed, linkedSignal } from '@angular/core';
import type { PagedList } from './paged-list';

/** What a frame needs to know of its list. */
export type FramedList<T> = Pick<
  PagedList<T>,
  'rows' | 'failed' | 'failure' | 'loading' | 'waiting' | 'again' | 'done' | 'pastEnd' | 'place' | 'more' | 'retry'
>;

const STEP = 50;

/**
 * The list for drawing: its rows appear as the user comes to them, since thousands at once stall a slow phone. It begins
 * anew whenever what is asked of it changes.
 */
export function sliced<T>(list: FramedList<T>, question: () => unknown = () => undefined): FramedList<T> {
  const drawn = linkedSignal({ source: question, computation: () => STEP });
  const rest = computed(() => (list.rows()?.length ?? 0) > drawn());
  return {
    ...list,
    rows: computed(() => list.rows()?.slice(0, drawn())),
    done: computed(() => !rest() && list.done()),
    more: async (scrolled) => {
      if (rest()) drawn.update((count) => count + STEP);
      else await list.more(scrolled);
    },
  };
}
