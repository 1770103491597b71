import { inject, Service, type Signal, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { onEnter } from './page-life';
import { onSessionEnd } from '../session/session';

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

  /** Opens a page with a value for it, and for this opening alone. It takes it with `received`. */
  openWith(path: string, value: unknown): Promise<boolean> {
    return this.router.navigateByUrl(path, { info: new Given(value) });
  }

  /** Unlike the slot, a value in the address outlives a reload of the browser. */
  routeToPage(path: string, value: unknown): void {
    const target = `/${path.replace(/^(\.{0,2}\/)+/, '')}`;
    void this.router.navigate([target], { queryParams: { data: JSON.stringify(value) } });
  }
}

class Given {
  constructor(readonly value: unknown) {}
}

/**
 * The value that `openWith` gave to this page: kept when the user comes back to it, replaced when it is opened with
 * another, and nothing when it was opened without one. `once`: coming back to the page without a value empties it too,
 * which suits pages that no other page returns to. For a page's constructor.
 */
export function received<T>({ once = false } = {}): Signal<T | undefined> {
  const router = inject(Router);
  const value = signal<T | undefined>(undefined);
  const take = (): void => {
    const given: unknown = router.currentNavigation()?.extras.info;
    if (given instanceof Given) value.set(given.value as T);
    else if (once) value.set(undefined);
  };
  take();
  onEnter(take);
  return value.asReadonly();
}

/** The same for a page that is nothing without its value: opened without one, as after a reload, it gives way to `back`. */
export function receivedOrBack<T>(back: string): Signal<T | undefined> {
  const nav = inject(NavController);
  const value = received<T>();
  onEnter(() => value() === undefined && nav.navigateBack(back));
  return value;
}

/** The value that `routeToPage` gave to this page; empty without one. For a page's constructor. */
export function routeData<T extends object>(): Partial<T> {
  try {
    return (JSON.parse(inject(ActivatedRoute).snapshot.queryParams['data']) as Partial<T> | null) ?? {};
  } catch {
    return {};
  }
}
