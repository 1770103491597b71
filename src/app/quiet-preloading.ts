/*
 * Preloads lazy routes through a single queue, so that they do not compete with each other or with
 * the page in use.
 */
import { Service } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { catchError, concatMap, defer, EMPTY, Observable, Subject, tap } from 'rxjs';
import { quiet } from '../services/core/quiet';

interface Connection {
  saveData?: boolean;
  effectiveType?: string;
}

/** After the first screen the others come one by one, whenever the browser has nothing better to do. */
@Service()
export class QuietPreloading implements PreloadingStrategy {
  private readonly queue = new Subject<Observable<unknown>>();

  constructor() {
    // concatMap starts a load only when the one before has completed, so each must complete, even
    // a failed one.
    this.queue.pipe(concatMap((load) => load)).subscribe();
  }

  preload(_route: Route, load: () => Observable<unknown>): Observable<unknown> {
    // Browsers without this interface give no connection, and preloading goes ahead. Data saving,
    // "2g" and "slow-2g" turn it off.
    const { saveData, effectiveType } = (navigator as { connection?: Connection }).connection ?? {};
    if (saveData || effectiveType?.includes('2g')) return EMPTY;
    return new Observable((loaded) => {
      const work = defer(quiet).pipe(
        concatMap(() => load()),
        tap((config) => loaded.next(config)),
        catchError(() => EMPTY),
        tap({ complete: () => loaded.complete() }),
      );
      // Queued on subscription only. A failed load ends quietly, and the next one gets its turn.
      this.queue.next(work);
    });
  }
}
