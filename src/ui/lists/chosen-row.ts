import { linkedSignal, type WritableSignal } from '@angular/core';

/** The row whose details are open. It stays so when its list is read again, though all rows are new ones then. */
export const chosenRow = <T>(rows: () => T[] | undefined): WritableSignal<T | undefined> =>
  linkedSignal<T[] | undefined, T | undefined>({
    source: rows,
    computation: (now, before) => {
      const chosen = before?.value;
      const text = chosen && JSON.stringify(chosen);
      return (text && now?.find((row) => JSON.stringify(row) === text)) || chosen;
    },
  });
