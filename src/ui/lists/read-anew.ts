import { coverWhile } from '../../services/core/loaders';
import { atMost } from '../../services/core/page/in-time';
import type { PagedList } from './paged-list';

/**
 * After a change: the rows take no taps until they have been read anew, which takes long for who is far down. Where they
 * `tell` already what was done (see `update`), he waits for three seconds at most.
 */
export function readAnew({ reload }: Pick<PagedList<unknown>, 'reload'>, tell: boolean): Promise<unknown> {
  const reading = reload();
  return coverWhile(tell ? atMost(reading) : reading);
}
