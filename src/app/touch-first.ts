import { inject } from '@angular/core';
import { type Route, Router } from '@angular/router';
import { drawn } from '../services/core/page/drawn';

let waits: { navigation?: number; until?: Promise<boolean> } = {};

/** A screen is built after the touch that opens it has been drawn, not within it. */
async function touchDrawn(): Promise<boolean> {
  const router = inject(Router);
  if (!router.navigated) return true; // at the start nobody has touched anything
  const navigation = router.getCurrentNavigation()?.id;
  if (waits.navigation !== navigation) waits = { navigation, until: drawn().then(() => true) };
  return waits.until ?? true;
}

export const touchFirst = (route: Route): Route =>
  route.redirectTo === undefined
    ? {
        ...route,
        canActivate: [touchDrawn, ...(route.canActivate ?? [])],
        canActivateChild: [touchDrawn, ...(route.canActivateChild ?? [])],
      }
    : route;
