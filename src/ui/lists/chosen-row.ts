import { linkedSignal, type WritableSignal } from '@angular/core';
import type { Id } from '../../services/records/records';

/**
 * The row whose details are open. It stays so when its list is read again, though all rows are new ones then. `idOf`: for
 * rows that may have changed by then, as a payment that was pending.
 */
export function chosenRow<T>(
  rows: () => T[] | undefined,
  idOf: (row: T) => Id | null | undefined = () => undefined,
): WritableSignal<T | undefined> {
  const textOf = (row: T): Id => idOf(row) ?? JSON.stringify(row);
  return linkedSignal<T[] | undefined, T | undefined>({
    source: rows,
    computation: (now, before) => {
      const chosen = before?.value;
      const text = chosen && textOf(chosen);
      return (text && now?.find((row) => textOf(row) === text)) || chosen;
    },
  });
}
