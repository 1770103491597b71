import { signal, type Signal, type WritableSignal } from '@angular/core';

export interface Chip {
  text: string;
  clear: () => unknown;
}

export interface FilterState<F extends object> {
  /** What the list is filtered by: requests, pages and exports read this one only. */
  applied: Signal<F>;
  /** What is being chosen; a form may edit it. */
  draft: WritableSignal<F>;
  /** Starts over from the applied filter, with something suggested where that is empty. */
  edit: (suggested?: Partial<F>) => void;
  /** Takes over what was chosen; or changes only these, whatever is being chosen. */
  apply: (part?: Partial<F>) => void;
  /** Empties these, or all. */
  clear: (...keys: (keyof F)[]) => void;
  /** The same without reading the list. Gives whether that changes what the list is asked for. */
  forget: (...keys: (keyof F)[]) => boolean;
  /** Chips from their texts and the keys each of them clears. One without a text is left out. */
  chips: (...chips: [text: string | null | undefined, ...keys: (keyof F)[]][]) => Chip[];
}

/** A filter as it is chosen and as it is in force, apart: closing a panel without applying changes nothing. */
export function filterState<F extends object>(none: F, changed: () => unknown): FilterState<F> {
  const applied = signal(none);
  const draft = signal(none);
  const put = (filter: F): void => {
    applied.set(filter);
    draft.set(filter);
  };
  const set = (filter: F): void => {
    put(filter);
    changed();
  };
  const without = (keys: (keyof F)[]): F => {
    const kept = { ...applied() };
    for (const key of keys) kept[key] = none[key];
    return keys.length ? kept : none;
  };
  const clear = (...keys: (keyof F)[]): void => set(without(keys));
  return {
    applied: applied.asReadonly(),
    draft,
    edit: (suggested = {}) => {
      const filter = { ...applied() };
      for (const key of Object.keys(suggested) as (keyof F)[])
        if (filter[key] === none[key]) filter[key] = suggested[key] as F[keyof F];
      draft.set(filter);
    },
    apply: (part) => set(part ? { ...applied(), ...part } : draft()),
    clear,
    forget: (...keys) => {
      const before = JSON.stringify(applied());
      put(without(keys));
      return before !== JSON.stringify(applied());
    },
    chips: (...chips) => chips.flatMap(([text, ...keys]) => (text ? [{ text, clear: () => clear(...keys) }] : [])),
  };
}
