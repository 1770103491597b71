import { Service } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { onSessionEnd } from './core/session/session';

/** Tells every header that the avatar has changed. A late listener hears the last notice. */
@Service()
export class EventEmitterService {
  private readonly data$ = new BehaviorSubject<unknown>({});
  readonly selectedData$ = this.data$.asObservable();

  constructor() {
    onSessionEnd(() => this.data$.next({}));
  }

  setData(value: unknown): void {
    this.data$.next(value);
  }
}
