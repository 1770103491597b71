import { computed, signal, type Signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { systemException } from '../../services/core/faults';
import { onStale } from '../../services/core/page/page-life';
import { request } from '../../services/core/request/answer';
import type { LocalReply } from '../../services/records/replies';
import { SETTINGS } from '../../services/settings';

type Reply<R> = Exclude<R, LocalReply>;

export interface ListOptions<R, E, T = E> {
  /**
   * Asks for one page; the first is 0. `offset`: how many entries came before it. The applied filter is read here, so that
   * all pages answer one question.
   */
  ask: (page: number, offset: number) => Observable<R> | Promise<R> | undefined;
  /** The entries that came. Null stands for a record that the backend could not give: it counts, but is not shown. */
  rows: (reply: Reply<R>) => readonly (E | null)[];
  /** What the screen shows of an entry, where that is not the entry itself. */
  row?: (entry: E) => T;
  /** For what else the page learns from a reply, once its rows are there. */
  came?: (reply: Reply<R>, page: number) => void;
  size?: number;
  /** Whether this page was the last one: by default when it is not full. */
  last?: (entries: readonly unknown[], page: number, reply: Reply<R>) => boolean;
  /** For the toast that tells somebody who scrolled for more that this was the last page. */
  atEnd?: () => unknown;
  /** What is said while the first page loads, where that takes long. */
  waiting?: string;
}

export interface PagedList<T> {
  /** Nothing until the first page is there. */
  rows: Signal<T[] | undefined>;
  /** The same rows by page, for `.rows` blocks: what is out of sight then costs nothing, however many there are. */
  pages: Signal<T[][]>;
  /** What the server said when the last request failed; it may be empty. */
  failure: Signal<string | undefined>;
  loading: Signal<boolean>;
  waiting?: string;
  /** The page asked for last. */
  page: Signal<number>;
  done: Signal<boolean>;
  /** The first page again; the old rows stay until it is there. */
  refresh: () => Promise<void>;
  /** After a change: all pages that are there again, exchanged in one go, so that the user keeps the place. */
  reload: () => Promise<void>;
  /** After a change whose outcome is known: rows are exchanged for what `change` makes of them, and nothing is read. */
  update(change: (row: T) => T): void;
  /**
   * The filter changed: the old rows answer another question, so they go at once. For who has pulled for new ones (`pulled`)
   * they go when those are there.
   */
  restart: (pulled?: boolean) => Promise<void>;
  /** The next page. It may come before the user scrolled: the end of the list is then no news. */
  more: (scrolled?: boolean) => Promise<void>;
  /** What failed, again. */
  retry: () => Promise<void>;
}

/** An end for `last`, for lists whose first page may hold fewer rows than were asked for. */
export const shortAfterFirst =
  (full = 20) =>
  (rows: readonly unknown[], page: number): boolean =>
    page > 0 && rows.length < full;

/**
 * The engine of every list: the newest question wins, and a failed page keeps the rows. What may have grown old it reads
 * again by itself. For a page's field, or another injection context.
 */
export function pagedList<R, E, T = E>(options: ListOptions<R, E, T>): PagedList<T> {
  const { size = 20, last = (entries) => entries.length < size, row = (entry: E) => entry as unknown as T } = options;
  const pages = signal<T[][] | undefined>(undefined);
  /** How many entries each page brought. */
  let lengths: number[] = [];
  const failure = signal<string | undefined>(undefined);
  const loading = signal(false);
  const asked = signal(0);
  const done = signal(false);
  let latest = 0;

  /** Reads pages one after the other and shows them once the last is there. Gives whether it came so far. */
  async function load(first: number, count = 1): Promise<boolean> {
    const run = ++latest;
    const read: T[][] = [];
    const came = lengths.slice(0, first);
    const replies: Reply<R>[] = [];
    let end = false;
    let problem: string | undefined;
    const before = (): T[][] => pages()?.slice(0, first) ?? [];
    asked.set(first);
    loading.set(true);
    failure.set(undefined);
    try {
      while (read.length < count && !end && problem === undefined) {
        const page = first + read.length;
        const answer = await request(
          options.ask(
            page,
            came.reduce((sum, length) => sum + length, 0),
          ),
        );
        if (run !== latest) return false;
        if (answer.ok) {
          // This is how the backend says that there are none.
          const none = (answer.reply as { data?: unknown }).data === null;
          const entries = none ? [] : options.rows(answer.reply);
          end = none || last(entries, page, answer.reply);
          came.push(entries.length);
          read.push(unseen(entries.filter((entry) => entry !== null).map(row), [...before(), ...read]));
          replies.push(answer.reply);
        } else problem = answer.text;
      }
    } catch (error) {
      systemException({ fileName: 'paged-list', functionName: 'load()', error });
      problem = SETTINGS.NO_WORDS_MSG; // an empty text would blame the network
    }
    if (run !== latest) return false;
    if (problem === undefined) {
      done.set(end);
      pages.set([...before(), ...read]);
      lengths = came;
      replies.forEach((reply, at) => options.came?.(reply, first + at));
    }
    failure.set(problem);
    loading.set(false);
    return problem === undefined;
  }

  const reload = async (): Promise<void> => void (await load(0, pages()?.length || 1));
  onStale(() => {
    const run = latest;
    queueMicrotask(() => run && run === latest && reload()); // unless the page itself has begun to read it anew
  });
  const more = async (scrolled = true): Promise<void> => {
    if (loading() || done()) return;
    const came = await load(pages()?.length ?? 0);
    if (came && done() && scrolled) options.atEnd?.();
  };

  return {
    rows: computed(() => pages()?.flat()),
    pages: computed(() => pages() ?? []),
    failure: failure.asReadonly(),
    loading: loading.asReadonly(),
    waiting: options.waiting,
    page: asked.asReadonly(),
    done: done.asReadonly(),
    refresh: async () => void (await load(0)),
    reload,
    update: (change) => pages.update((old) => old?.map((rows) => rows.map(change))),
    restart: async (pulled) => {
      if (!pulled || !pages()?.flat().length) pages.set(undefined);
      const reading = load(0);
      const run = latest;
      await reading;
      if (run === latest && failure() !== undefined) pages.set(undefined);
    },
    more,
    retry: () => (asked() ? more() : reload()),
  };
}

/** New entries push old ones onto the next page, where they would be shown twice. Other rows may share an id. */
function unseen<T>(rows: T[], pages: T[][]): T[] {
  const seen = new Set(pages.flat().map((row) => JSON.stringify(row)));
  return rows.filter((row) => !seen.has(JSON.stringify(row)));
}
