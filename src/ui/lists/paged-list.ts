import { computed, signal, type Signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { systemException } from '../../services/core/faults';
import { onStaleReading } from '../../services/core/page/page-life';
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
  /** The same, but only where he scrolls on to the end of that page. */
  pastEnd?: () => unknown;
  /** What is said while the first page loads, where that takes long. */
  waiting?: string;
}

export interface PagedList<T> {
  /** Nothing until the first page is there. */
  rows: Signal<T[] | undefined>;
  /** The same rows by page, for `.rows` blocks: what is out of sight then costs nothing, however many there are. */
  pages: Signal<T[][]>;
  failed: Signal<boolean>;
  /** What the server said when the last request failed; it may be empty, so ask `failed` whether it did. */
  failure: Signal<string | undefined>;
  loading: Signal<boolean>;
  waiting?: string;
  /** What was asked for last takes the place of rows that are there; else it comes after them. */
  again: Signal<boolean>;
  done: Signal<boolean>;
  pastEnd?: () => unknown;
  /** The first page again; the old rows stay until it is there. */
  refresh: () => Promise<void>;
  /**
   * The pages down to the one in sight again, exchanged in one go, so that the user keeps the place. Those below it go:
   * scrolling brings them back.
   */
  reload: () => Promise<void>;
  /** For the frame around the rows: it can tell how far down the user is, as a part of them all. */
  place: (part: () => number) => void;
  /**
   * After a change whose outcome is known: rows are exchanged for what `change` makes of them, or go where it gives nothing,
   * and nothing is read. Those that are on their way were asked for before, and are exchanged as well.
   */
  update(change: Change<T>): void;
  /**
   * The filter changed: the old rows answer another question, so they go at once. For who has pulled for new ones (`pulled`)
   * they go when those are there.
   */
  restart: (pulled?: boolean) => Promise<void>;
  /** The next page. It may come before the user scrolled: the end of the list is then no news. */
  more: (scrolled?: boolean) => Promise<void>;
  /** Goes on with the page that failed. */
  retry: () => Promise<void>;
}

type Change<T> = (row: T) => T | undefined;

interface Page<T> {
  rows: T[];
  /** How many entries it brought, shown or not. */
  entries: number;
}

/** An end for `last`, for lists whose first page may hold fewer rows than were asked for. */
export const shortAfterFirst =
  (full = 20) =>
  (rows: readonly unknown[], page: number): boolean =>
    page > 0 && rows.length < full;

/** An end for `last`, for lists that tell how many pages they have; where one does not, a page that is not full ends it. */
export const lastOfPages =
  (size: number) =>
  (rows: readonly unknown[], page: number, reply: { data?: { pageData?: { totalPages?: number } } | null }): boolean =>
    page + 1 >= (reply.data?.pageData?.totalPages ?? (rows.length < size ? 0 : Infinity));

/**
 * The engine of every list: the newest question wins, and a failed page keeps the rows. What may have grown old it reads
 * again by itself. For a page's field, or another injection context.
 */
export function pagedList<R, E, T = E>(options: ListOptions<R, E, T>): PagedList<T> {
  const { size = 20, last = (entries) => entries.length < size, row = (entry: E) => entry as unknown as T } = options;
  const pages = signal<Page<T>[] | undefined>(undefined);
  const failure = signal<string | undefined>(undefined);
  const loading = signal(false);
  const asked = signal(0);
  const done = signal(false);
  let latest = 0;
  /** Made since the newest question was put. */
  let changes: Change<T>[] = [];
  let place = (): number => 1;
  /** Goes on with what was asked for last. */
  let retry = (): Promise<void> => read(0);

  /** Reads from the page `first` on, and shows what came once there are as many pages as wanted. */
  function read(first: number, wanted = () => first + 1, scrolled = false): Promise<void> {
    const came: Page<T>[] = [];
    const replies: Reply<R>[] = [];
    const all = (): Page<T>[] => [...(pages() ?? []).slice(0, first), ...came];
    const exchange = (): void => {
      for (const page of came) page.rows = changes.reduce(changed, page.rows);
      changes = [];
    };

    retry = async () => {
      const run = ++latest;
      exchange();
      let end = false;
      let problem: string | undefined;
      loading.set(true);
      failure.set(undefined);
      try {
        do {
          const before = all();
          asked.set(before.length);
          const answer = await request(
            options.ask(
              before.length,
              before.reduce((sum, { entries }) => sum + entries, 0),
            ),
          );
          if (run !== latest) return;
          if (answer.ok) {
            // This is how the backend says that there are none.
            const none = (answer.reply as { data?: unknown }).data === null;
            const entries = none ? [] : options.rows(answer.reply);
            end = none || last(entries, before.length, answer.reply);
            const rows = entries.filter((entry) => entry !== null).map(row);
            came.push({ rows: unseen(rows, before), entries: entries.length });
            replies.push(answer.reply);
          } else problem = answer.text;
        } while (!end && problem === undefined && all().length < wanted());
      } catch (error) {
        systemException({ fileName: 'paged-list', functionName: 'read()', error });
        problem = SETTINGS.NO_WORDS_MSG; // an empty text would blame the network
      }
      if (run !== latest) return;
      if (problem === undefined) {
        done.set(end);
        exchange();
        pages.set(all());
        replies.forEach((reply, at) => options.came?.(reply, first + at));
        if (end && scrolled) options.atEnd?.();
      }
      failure.set(problem);
      loading.set(false);
    };
    return retry();
  }

  const reload = (): Promise<void> => read(0, () => Math.ceil(place() * (pages()?.length ?? 0)));
  onStaleReading(() => latest, reload);

  return {
    rows: computed(() => pages()?.flatMap(({ rows }) => rows)),
    pages: computed(() => pages()?.map(({ rows }) => rows) ?? []),
    failed: computed(() => failure() !== undefined),
    failure: failure.asReadonly(),
    loading: loading.asReadonly(),
    waiting: options.waiting,
    again: computed(() => asked() < (pages()?.length ?? 0)),
    done: done.asReadonly(),
    pastEnd: options.pastEnd,
    refresh: () => read(0),
    reload,
    place: (part) => (place = part),
    update: (change) => {
      changes.push(change);
      pages.update((old) => old?.map((page) => ({ ...page, rows: changed(page.rows, change) })));
    },
    restart: async (pulled) => {
      if (!pulled || !pages()?.some(({ rows }) => rows.length)) pages.set(undefined);
      const reading = read(0);
      const run = latest;
      await reading;
      if (run === latest && failure() !== undefined) pages.set(undefined);
    },
    more: async (scrolled = true) => {
      if (!loading() && !done()) await read(pages()?.length ?? 0, undefined, scrolled);
    },
    retry: () => retry(),
  };
}

const changed = <T>(rows: T[], change: Change<T>): T[] => rows.map(change).filter((row) => row !== undefined);

/** New entries push old ones onto the next page, where they would be shown twice. Other rows may share an id. */
function unseen<T>(rows: T[], pages: Page<T>[]): T[] {
  const seen = new Set(pages.flatMap((page) => page.rows.map((row) => JSON.stringify(row))));
  return rows.filter((row) => !seen.has(JSON.stringify(row)));
}
