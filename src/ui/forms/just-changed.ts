import { effect, type Signal, signal } from '@angular/core';

/**
 * Whether what is shown has changed a moment ago: the second tap of two would hit what came in beneath the finger. For an
 * injection context.
 */
export function justChanged(shown: () => unknown): Signal<boolean> {
  const changed = signal(false);
  effect((onCleanup) => {
    shown();
    changed.set(true);
    const timer = setTimeout(() => changed.set(false), 600);
    onCleanup(() => clearTimeout(timer));
  });
  return changed.asReadonly();
}
