import { inject, PendingTasks, type Signal, signal } from '@angular/core';

/**
 * Resolves when the browser has drawn what has changed so far. To be awaited between a touch and something heavy: the user
 * sees at once that the touch was felt.
 */
export function drawn(): Promise<void> {
  return new Promise((done) => {
    const late = setTimeout(done, 100); // a window in the background draws nothing
    requestAnimationFrame(() => {
      clearTimeout(late);
      setTimeout(done);
    });
  });
}

/** False until what is being built has been drawn once. For the heavy parts of a component, in its constructor. */
export function drawnOnce(): Signal<boolean> {
  const once = signal(false);
  void inject(PendingTasks).run(() => drawn().then(() => once.set(true)));
  return once;
}
