import { Location } from '@angular/common';
import { inject } from '@angular/core';
import { CommonService } from '../services/common.service';
import { homeRoute } from '../services/core/session/home-route';
import { sessionStore } from '../services/core/session/session-store';

/** Where payments end: what has become of the money comes before everything else. */
const RESULTS = [
  '/payment-response',
  '/bbps-response',
  '/bbps-response/bbps-response',
  '/grp-payment-response',
  '/fastag-response',
  '/tabs/virtual-wallet/upi',
  '/tabs/virtual-wallet/response-upi',
];

/** Addresses that a signed-in user may return to. */
const STAY = [...RESULTS, '/tabs/tab4', '/customer-type'];

/** Runs before the router looks at the address: showing "/" first would sign the user out. */
export function openFirstScreen(): void {
  inject(CommonService); // sets the theme
  const path = location.pathname;
  const target = firstScreen(path);
  if (target) inject(Location).replaceState(target);
}

/** Where the client starts, or nothing when the address is to be shown as it is. */
export function firstScreen(path: string): string | undefined {
  const signedIn = sessionStore.get('mobNo') !== undefined;
  const hasToken = sessionStore.get('authToken') !== undefined;
  if (path !== '/payment-response' && !(signedIn && hasToken)) return '/landing-screen';
  if (signedIn && !RESULTS.includes(path) && isRejected()) return '/login';
  if (signedIn && homeRoute() === '/driver-profile' && path !== '/tabs/tab4') return '/driver-profile';
  return STAY.includes(path) ? undefined : '/tabs/home';
}

/** Who signed in with a rejected application: the sign-in page leads on to the resubmission. A linked profile has its home. */
function isRejected(): boolean {
  if (sessionStore.get('linkedProfile') !== undefined) return false;
  try {
    return !!sessionStore.getJson('userDetails')?.rejectionDetails?.rejectedCustomer;
  } catch {
    return false;
  }
}
