import { computed } from '@angular/core';
import type { PagedList } from './paged-list';

/** Whether any value within, at any depth, contains the text; capitals do not matter. */
export function contains(value: unknown, text: string): boolean {
  if (value === null || value === undefined) return false;
  if (typeof value === 'object') return Object.values(value).some((part) => contains(part, text));
  return String(value).toLowerCase().includes(text.trim().toLowerCase());
}

/** The same list with only the loaded rows that `keep` lets through. */
export function narrowed<T>(list: PagedList<T>, keep: (row: T) => boolean): PagedList<T> {
  return {
    ...list,
    rows: computed(() => list.rows()?.filter(keep)),
    pages: computed(() => list.pages().map((rows) => rows.filter(keep))),
  };
}
