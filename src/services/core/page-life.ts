import { DestroyRef, inject, Service } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { filter } from 'rxjs';

const pathOf = (url: string): string => url.replace(/[?#].*/, '');

/**
 * Runs `work` each time the page is shown. For a page's constructor: Ionic keeps pages alive, and its own event for this
 * does not fire inside the tab shell when the user returns from outside it.
 */
export function onEnter(work: () => unknown): void {
  const router = inject(Router);
  let own: string | undefined;
  const shown = router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe((end) => {
    const path = pathOf(end.urlAfterRedirects);
    own ??= path;
    if (path === own) work();
  });
  inject(DestroyRef).onDestroy(() => shown.unsubscribe());
}

/** What the phone's back button does while the page is shown. For a page's constructor. */
export function onHardwareBack(work: () => unknown): void {
  const registry = inject(BackButtons);
  let leave: (() => void) | undefined;
  const router = inject(Router);
  const named = router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe((end) => {
    leave = registry.add(pathOf(end.urlAfterRedirects), work);
    named.unsubscribe();
  });
  inject(DestroyRef).onDestroy(() => {
    named.unsubscribe();
    leave?.();
  });
}

/** The UI kit runs only the newest of several handlers, so all pages share this one. */
@Service()
class BackButtons {
  private readonly router = inject(Router);
  private readonly handlers = new Map<string, (() => unknown)[]>();

  constructor() {
    inject(Platform).backButton.subscribeWithPriority(10, (next) => {
      const handler = this.handlers.get(pathOf(this.router.url))?.at(-1);
      if (handler) handler();
      else next();
    });
  }

  add(path: string, work: () => unknown): () => void {
    const handlers = this.handlers.get(path) ?? [];
    this.handlers.set(path, [...handlers, work]);
    return () =>
      this.handlers.set(
        path,
        (this.handlers.get(path) ?? []).filter((other) => other !== work),
      );
  }
}
