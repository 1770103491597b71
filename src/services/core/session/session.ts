import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { hideAllLoaders } from '../loaders';
import { nextSession, sessionStore } from './session-store';

const carriers = new Set<(signedOut: boolean) => void>();

/**
 * For whatever holds a user's values in memory: the next user must not find them. It is told whether a user has signed
 * out; else the session passes to another account, or there was none.
 */
export function onSessionEnd(empty: (signedOut: boolean) => void): void {
  carriers.add(empty);
}

/** Everything that belonged to the session goes, in the store and in memory. */
export function emptySession(): void {
  const signedOut = sessionStore.get('authToken') !== undefined;
  sessionStore.clear();
  sessionStore.set('theme', 'default');
  hideAllLoaders();
  for (const empty of carriers) empty(signedOut);
}

/** The session passes to another account: the device's and the client's own entries stay, the former account's go. */
export function forgetAccount(): void {
  nextSession();
  sessionStore.remove(
    'customerType',
    'customerTypeValue',
    'linkedProfile',
    'customer_id',
    'pg_txn_id',
    'pg_txn_resp',
    'upiTxnId',
    'menuList',
    'activeVehicle',
    'tagVehicles',
    'vehicleList',
    'vehicleListSorted',
    'vehicleUpdateTime',
    'customerSalesList',
    'onboardCustomerId',
    'customerIdFromAddVehicle',
  );
  for (const empty of carriers) empty(false);
}

@Service()
export class Session {
  private readonly nav = inject(NavController);

  logout(): void {
    emptySession();
    void this.nav.navigateRoot('/landing-screen');
  }
}

/**
 * The windows of a browser share one session. Once another window has signed out or taken another account or role, this
 * one would show the former and act for the new.
 */
export function followOtherWindows(): void {
  const session = inject(Session);
  const follow = ({ key, oldValue }: StorageEvent): void => {
    if ((key !== 'authToken' && key !== 'customerType') || oldValue === null) return;
    if (sessionStore.get('authToken') === undefined) return session.logout();
    removeEventListener('storage', follow); // both may have changed: a window that leaves twice at once can crash
    // There the role has been chosen, or is about to be.
    if (location.pathname === '/customer-type') location.replace('/');
    else location.reload();
  };
  addEventListener('storage', follow);
}
