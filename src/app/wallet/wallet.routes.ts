/*
 * Maps the wallet's paths to screens that are imported on demand. The dispute path opens only
 * while MyEvent holds a dispute; otherwise its guard gives back the URL /tabs/wallet in place of
 * true, and the router goes there instead.
 */
import { inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { MyEvent } from '../../services/myevent.services';

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./wallet.page').then((file) => file.WalletPage) },
  {
    path: 'filter',
    loadComponent: () => import('../../ui/ledger/filter.component').then((file) => file.FilterComponent),
  },
  {
    path: 'recharge',
    loadComponent: () => import('./recharge/recharge.component').then((file) => file.RechargeComponent),
  },
  {
    path: 'dispute',
    // A reload of the browser forgets the transaction.
    canActivate: [() => !!inject(MyEvent).getRaiseDispute() || inject(Router).parseUrl('/tabs/wallet')],
    loadComponent: () => import('./dispute/dispute.component').then((file) => file.DisputeComponent),
  },
];
