import { inject, Injector, type Type } from '@angular/core';
import { quiet } from './quiet';

/**
 * A service whose script comes after the first screen, or with its first use. Unlike the framework's own way to do this,
 * a script that was lost on the way is asked for again the next time.
 */
export function later<T>(load: () => Promise<Type<T>>): () => Promise<T> {
  const injector = inject(Injector);
  let service: Promise<T> | undefined;
  const get = (): Promise<T> =>
    (service ??= load().then(
      (type) => injector.get(type),
      (lost: unknown) => {
        service = undefined;
        throw lost;
      },
    ));
  void quiet()
    .then(get)
    .catch(() => undefined);
  return get;
}
