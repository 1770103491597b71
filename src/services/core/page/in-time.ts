import { computed, effect, linkedSignal, untracked } from '@angular/core';
import { onEnter } from './page-life';

/** For so many milliseconds at most, what can be used already waits for something that is still being read. */
export const PATIENCE_MS = 3000;

/** Ends with the work, or when that takes too long. */
export const atMost = (work: Promise<unknown>): Promise<unknown> =>
  Promise.race([work, new Promise((done) => setTimeout(done, PATIENCE_MS))]);

/**
 * For what stands below something that is still being read: it shows once that is `known`, so that nothing moves under the
 * finger, or when that takes too long. Then it stays, until `asked` tells of another question. For a page's construction.
 */
export function inTime(known: () => boolean, asked: () => unknown = () => undefined) {
  const question = computed(asked);
  const whole = computed(known);
  const shown = linkedSignal<{ question: unknown; whole: boolean }, boolean>({
    source: () => ({ question: question(), whole: whole() }),
    computation: (now, before) => now.whole || (!!before && before.source.question === now.question && before.value),
  });
  const late = linkedSignal({ source: question, computation: () => false });

  effect((ended) => {
    question();
    if (shown()) return void (whole() || late.set(true));
    const timer = setTimeout(() => shown.set(true), PATIENCE_MS);
    ended(() => clearTimeout(timer));
  });

  /** The user comes to the page, or has asked for all of it anew: what came late may take its place. */
  const settle = (): void => late.update((still) => still && !untracked(whole));
  onEnter(settle);

  return {
    shown: shown.asReadonly(),
    /** It shows though something above it was missing: that has to make do with the place that it had, or to wait. */
    late: late.asReadonly(),
    settle,
  };
}
