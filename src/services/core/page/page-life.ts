import { DestroyRef, effect, inject, Service, signal } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { filter, firstValueFrom, Subject } from 'rxjs';
import { covered, hideAllLoaders, waitsFor } from '../loaders';

export const pathOf = (url: string): string => url.replace(/[?#].*/, '');

/**
 * Runs `work` each time the page is shown. For a page's constructor: Ionic keeps pages alive, and its own event for this
 * does not fire inside the tab shell when the user returns from outside it. `from`: the path of the page that was shown in
 * between; the first time there is none.
 */
export function onEnter(work: (from?: string) => unknown): void {
  const router = inject(Router);
  let own: string | undefined;
  let before: string | undefined;
  const shown = router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe((end) => {
    const path = pathOf(end.urlAfterRedirects);
    own ??= path;
    if (path === own) work(before);
    before = path;
  });
  inject(DestroyRef).onDestroy(() => shown.unsubscribe());
}

/**
 * Runs `work` where what the page has read may no longer be so: a change that nobody waited for has come to its end, or the
 * user finds the page again after a long time. Lists and fetched values do so by themselves. For the constructor of a page,
 * or of a part that comes later.
 */
export function onStale(work: () => unknown): void {
  const stale = inject(Visits).stale.subscribe(whileShown(work));
  inject(DestroyRef).onDestroy(() => stale.unsubscribe());
}

/**
 * The same for what is read by a unit of its own, unless its page has begun to read it anew. `run` names the last reading;
 * nothing where there is nothing to read again.
 */
export function onStaleReading(run: () => unknown, readAgain: () => unknown): void {
  onStale(() => {
    const last = run();
    queueMicrotask(() => last && last === run() && readAgain());
  });
}

/** The work, but not while another page lies over this one. */
function whileShown(work: () => unknown): () => void {
  const router = inject(Router);
  const own = pathOf(router.url);
  return () => void (own === pathOf(router.url) && work());
}

/** After so many milliseconds out of sight, what a page shows of money may be long past. */
const LONG_AWAY = 5 * 60_000;

/** Knows what the user still waits for, and when what he sees may have grown old. */
@Service()
export class Visits {
  private readonly router = inject(Router);
  /** See `onStale`. */
  readonly stale = new Subject<void>();
  private readonly leaving = new Subject<void>();
  /** The user waits no longer: see `patience`. */
  readonly gaveUp = new Subject<void>();
  private now = {};
  private before = this.now;
  private wait = {};

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart && pathOf(event.url) !== pathOf(this.router.url)) {
        this.now = {};
        hideAllLoaders();
        this.leaving.next();
      } else if (event instanceof NavigationEnd) {
        if (this.now !== this.before) this.gaveUp.next();
        this.before = this.now;
      }
      if (event instanceof NavigationCancel || event instanceof NavigationError) this.now = this.before;
    });
    this.watchReturn();
  }

  /** In other apps, or with a dark screen, the user was away as well. */
  private watchReturn(): void {
    let left = Infinity;
    const look = (): void => {
      if (document.hidden) left = Math.min(left, Date.now());
      else if (navigator.onLine) {
        const away = Date.now() - left;
        left = Infinity;
        if (away > LONG_AWAY) this.stale.next();
      }
    };
    document.addEventListener('visibilitychange', look);
    window.addEventListener('online', look); // a phone that wakes up has no network at first
    inject(DestroyRef).onDestroy(() => {
      document.removeEventListener('visibilitychange', look);
      window.removeEventListener('online', look);
    });
  }

  /** Shows a dialog that has no meaning without its page: it closes, without a result, when the user goes to another. */
  async present(dialog: Pick<HTMLIonModalElement, 'present' | 'dismiss' | 'onDidDismiss'>): Promise<void> {
    const closing = this.leaving.subscribe(() => void dialog.dismiss());
    void dialog.onDidDismiss().then(() => closing.unsubscribe());
    await dialog.present();
  }

  /** Whether the page before was that one, in this run of the client. */
  isBackFrom(path: string): boolean {
    const before = this.router.lastSuccessfulNavigation()?.previousNavigation?.finalUrl;
    return !!before && pathOf(String(before)) === path;
  }

  /** Whether the user is still on the page, and has not been away from it. Most work asks for his `patience` instead. */
  visit(): () => boolean {
    const own = this.now;
    return () => own === this.now;
  }

  /**
   * Whether the user still waits for what begins now: he has not left the page, gone back from beneath the loader, or
   * turned to something else. Ask for it before waiting; where he does not, what comes late closes, fills and opens nothing.
   */
  patience(): () => boolean {
    const [here, own] = [this.visit(), this.wait];
    return () => here() && own === this.wait;
  }

  /** For a button that serves more than this work: it is free again when the user no longer waits. */
  async whileAwaited(work: () => Promise<unknown>): Promise<void> {
    const gaveUp = firstValueFrom(this.gaveUp);
    await Promise.race([work(), gaveUp]);
  }

  /** The user does something else on the page: he waits for nothing older. */
  moveOn(): void {
    hideAllLoaders();
    this.wait = {};
    this.gaveUp.next();
  }

  /** Uncovers the page for a user who wants to go back from beneath a loader. Gives whether there was one. */
  giveUp(): boolean {
    const under = covered();
    if (under) this.moveOn();
    return under;
  }
}

const DIALOG = 'ion-alert:not(.overlay-hidden), ion-modal:not(.overlay-hidden)';

type BackHandler = (uncovered: boolean) => unknown;

/** After so many milliseconds beneath a loader the user wants a way on; not every phone has a back button. */
const LONG_COVERED = 10_000;

/** Leads back from a page. The one beside a mobile number may close the app. */
const ARROW = 'ion-header ion-buttons[slot="start"] ion-button:not(.exit)';

/**
 * What the phone's back button does while the page is shown. `uncovered`: it has just taken a loader away, which is enough
 * where the next step back would close the app. For a page's constructor.
 */
export function onHardwareBack(work: BackHandler): void {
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

/**
 * The UI kit runs only the newest of several handlers, so all pages share this one. From a page without a handler it leads
 * to the one beneath; after a payment there is none. Made with the root view: not every page that may be the first has one.
 */
@Service()
export class BackButtons {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly visits = inject(Visits);
  private readonly handlers = new Map<string, BackHandler[]>();
  /** The loader has a button of its own by now that leads back. */
  readonly offered = signal(false);

  constructor() {
    const { backButton } = inject(Platform);
    let uncovered = false;
    effect((ended) => {
      if (!covered()) return;
      const timer = setTimeout(() => this.offered.set(true), LONG_COVERED);
      ended(() => {
        clearTimeout(timer);
        this.offered.set(false);
      });
    });
    // Beneath a loader nobody would see a dialog, a tray or a step of the page give way. What is being saved keeps the user:
    // he would take it for given up, and do it again.
    backButton.subscribeWithPriority(101, (next) => {
      if (covered() && waitsFor() === 'saving' && !this.offered()) return;
      uncovered = this.visits.giveUp();
      next();
    });
    // The UI kit closes dialogs before this, but none that has a toast above it. Beneath one that only its buttons close,
    // nothing may move.
    backButton.subscribeWithPriority(99, (next) => {
      const dialog = [...document.querySelectorAll<HTMLIonAlertElement | HTMLIonModalElement>(DIALOG)].at(-1);
      if (!dialog) next();
      else if (dialog.backdropDismiss) void dialog.dismiss();
    });
    backButton.subscribeWithPriority(10, async () => {
      const handler = this.handlers.get(pathOf(this.router.url))?.at(-1);
      if (handler) handler(uncovered);
      else if (!(await this.nav.pop())) this.followArrow();
    });
  }

  /** Leads back as the arrow of the page that is shown does, also from under a loader. Home has none, and is just uncovered. */
  followArrow(): void {
    this.visits.giveUp();
    const arrows = [...document.querySelectorAll<HTMLElement>(ARROW)].filter((arrow) => arrow.getClientRects().length);
    arrows.at(-1)?.click();
  }

  add(path: string, work: BackHandler): () => void {
    const handlers = this.handlers.get(path) ?? [];
    this.handlers.set(path, [...handlers, work]);
    return () =>
      this.handlers.set(
        path,
        (this.handlers.get(path) ?? []).filter((other) => other !== work),
      );
  }
}
