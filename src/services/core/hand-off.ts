import { inject, Service } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { onSessionEnd } from './session';

/** One value for the next screen; reading leaves it in place. */
@Service()
export class HandOff {
  private readonly router = inject(Router);
  private value: unknown;

  constructor() {
    onSessionEnd(() => (this.value = undefined));
  }

  dataSent(value: unknown): void {
    this.value = value;
  }

  dataReceive<T = unknown>(): T | undefined {
    return this.value as T | undefined;
  }

  /** Unlike the slot, a value in the address outlives a reload of the browser. */
  routeToPage(path: string, value: unknown): void {
    const target = `/${path.replace(/^(\.{0,2}\/)+/, '')}`;
    void this.router.navigate([target], { queryParams: { data: JSON.stringify(value) } });
  }
}

/** The value that `routeToPage` gave to this page; empty without one. For a page's constructor. */
export function routeData<T extends object>(): Partial<T> {
  try {
    return (JSON.parse(inject(ActivatedRoute).snapshot.queryParams['data']) as Partial<T> | null) ?? {};
  } catch {
    return {};
  }
}
