import { computed, signal, type Signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { request } from '../../services/core/answer';
import { systemException } from '../../services/core/faults';
import type { LocalReply } from '../../services/replies';

type Reply<R> = Exclude<R, LocalReply>;

interface ListOptions<R, T> {
  /** Asks for one page; the first is 0. The applied filter is read here, so that all pages answer one question. */
  ask: (page: number) => Observable<R> | Promise<R> | undefined;
  rows: (reply: Reply<R>) => T[];
  size?: number;
  /** Whether this page was the last one: by default when it is not full. */
  last?: (rows: T[], page: number, reply: Reply<R>) => boolean;
  /** For the toast that tells that a later page was the last one. */
  atEnd?: () => unknown;
  /** What tells rows apart. New entries push old ones onto the next page, where they would be shown twice. */
  key?: (row: T) => unknown;
  /** Covers the screen while the first page loads. */
  loader?: boolean;
}

export interface PagedList<T> {
  /** Nothing until the first page is there. */
  rows: Signal<T[] | undefined>;
  /** The same rows by page, for `.rows` blocks: what is out of sight then costs nothing, however many there are. */
  pages: Signal<T[][]>;
  /** What the server said when the last request failed; it may be empty. */
  failure: Signal<string | undefined>;
  loading: Signal<boolean>;
  /** The page asked for last. */
  page: Signal<number>;
  done: Signal<boolean>;
  /** The first page again; the old rows stay until it is there. */
  refresh: () => Promise<void>;
  /** The filter changed: the old rows answer another question, so they go at once. */
  restart: () => Promise<void>;
  more: () => Promise<void>;
  /** The page that failed, again. */
  retry: () => Promise<void>;
}

/** The engine of every list: the newest question wins, and a failed page keeps the rows. */
export function pagedList<R, T>(options: ListOptions<R, T>): PagedList<T> {
  const { size = 20, last = (rows: T[]) => rows.length < size } = options;
  const pages = signal<T[][] | undefined>(undefined);
  const failure = signal<string | undefined>(undefined);
  const loading = signal(false);
  const asked = signal(0);
  const done = signal(false);
  let latest = 0;

  async function load(page: number): Promise<void> {
    const run = ++latest;
    asked.set(page);
    loading.set(true);
    failure.set(undefined);
    let problem: string | undefined;
    try {
      const answer = await request(options.ask(page), { loader: options.loader && page === 0 });
      if (run !== latest) return;
      if (answer.ok) {
        const rows = options.rows(answer.reply);
        done.set(last(rows, page, answer.reply));
        pages.update((old = []) => [...old.slice(0, page), rows]);
        if (page > 0 && done()) options.atEnd?.();
      } else problem = answer.text;
    } catch (error) {
      systemException({ fileName: 'paged-list', functionName: 'load()', error });
      problem = '';
    }
    if (run !== latest) return;
    failure.set(problem);
    loading.set(false);
  }

  /** Each row where it was seen first. */
  const once = computed(() => {
    const { key } = options;
    const seen = new Set<unknown>();
    return pages()?.map((rows) => (key ? rows.filter((row) => !seen.has(key(row)) && seen.add(key(row))) : rows));
  });

  return {
    rows: computed(() => once()?.flat()),
    pages: computed(() => once() ?? []),
    failure: failure.asReadonly(),
    loading: loading.asReadonly(),
    page: asked.asReadonly(),
    done: done.asReadonly(),
    refresh: () => load(0),
    restart: () => {
      pages.set(undefined);
      return load(0);
    },
    more: async () => {
      if (!loading() && !done()) await load(pages()?.length ?? 0);
    },
    retry: () => load(asked()),
  };
}
