import { computed, signal, untracked } from '@angular/core';

/** The full-screen loaders of the root view. Shows are not counted: one hide ends them all. */
export const loaders = {
  custom: signal(false),
  fastag: signal(false),
  challan: signal(false),
};

export type Loader = keyof typeof loaders;

/** Whether one of them covers the screen: what lies beneath takes no taps and no keys then. */
export const covered = computed(() => Object.values(loaders).some((loader) => loader()));

/** What the user waits for beneath a loader. */
export type Wait = 'reading' | 'saving' | 'upload';

const wait = signal<Wait>('reading');
/** Of the loader that covers the screen. */
export const waitsFor = wait.asReadonly();

let era = {};

/** Also ends what requests under way still have to do with the loaders: the next one belongs to another page. */
export function hideAllLoaders(): void {
  era = {};
  for (const loader of Object.values(loaders)) loader.set(false);
}

/** Covers the screen; gives what uncovers it. */
export function cover(loader: Loader, what: Wait = 'reading'): () => void {
  const own = era;
  if (what === 'saving' || !untracked(covered)) wait.set(what);
  loaders[loader].set(true);
  return () => {
    if (own === era) loaders[loader].set(false);
  };
}

/** Covers the screen until the work has ended, however it ends. */
export async function coverWhile<T>(work: T | Promise<T>, what?: Wait): Promise<T> {
  const uncover = cover('custom', what);
  try {
    return await work;
  } finally {
    uncover();
  }
}
