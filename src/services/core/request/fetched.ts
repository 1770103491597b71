import { computed, signal } from '@angular/core';
import type { Answer } from './answer';
import { SETTINGS } from '../../settings';
import { systemException } from '../faults';
import { onStaleReading } from '../page/page-life';

/**
 * One value that a screen shows, its failure and the way to ask again. The newest question wins; a failure keeps the value.
 * What may have grown old it reads again by itself, unless it is `still`: what fills a form, or hardly ever changes. For a
 * page's field, or another injection context.
 */
export function fetched<T>(ask: () => Promise<Answer<T>>, { still = false } = {}) {
  const value = signal<T | undefined>(undefined);
  const failure = signal<string | undefined>(undefined);
  const loading = signal(false);
  const readAt = signal<Date | undefined>(undefined);
  let latest = 0;
  let wanted = false;
  let reading: Promise<void> | undefined;
  let end = (): void => undefined;

  /** Ends with the newest reading: who waits for the value has it then, also where a later question took the place of his. */
  function load(): Promise<void> {
    reading ??= new Promise((done) => (end = done));
    const own = reading;
    void read();
    return own;
  }

  function ended(): void {
    loading.set(false);
    reading = undefined;
    end();
  }

  async function read(): Promise<void> {
    const run = ++latest;
    wanted = true;
    loading.set(true);
    failure.set(undefined);
    let answer: Answer<T> | undefined;
    try {
      answer = await ask();
    } catch (error) {
      systemException({ fileName: 'fetched', functionName: 'load()', error });
    }
    if (run !== latest) return;
    if (answer?.ok) {
      value.set(answer.reply);
      readAt.set(new Date());
    } else failure.set(answer?.text ?? SETTINGS.NO_WORDS_MSG);
    ended();
  }

  if (!still) onStaleReading(() => wanted && latest, load);

  return {
    value: value.asReadonly(),
    failed: computed(() => failure() !== undefined),
    /** The text of the last question's failure; it may be empty, so ask `failed` whether there is one. */
    failure: failure.asReadonly(),
    loading: loading.asReadonly(),
    /** When the value came. */
    readAt: readAt.asReadonly(),
    load,
    /** Forgets the value, and the reply that is still on its way. */
    clear(): void {
      latest++;
      wanted = false;
      value.set(undefined);
      failure.set(undefined);
      ended();
    },
  };
}

export type Fetched<T> = ReturnType<typeof fetched<T>>;
