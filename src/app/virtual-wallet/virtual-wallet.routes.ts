/*
 * Maps the paths under the virtual wallet to their components, each behind a dynamic import, so
 * its code is fetched only when the route is needed.
 */
import type { Routes } from '@angular/router';

export const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./virtual-wallet.page').then((file) => file.VirtualWalletPage),
  },
  {
    path: 'filter',
    // Comes from the shared ledger code, unlike the other pages, which lie beside this list.
    loadComponent: () => import('../../ui/ledger/filter.component').then((file) => file.FilterComponent),
  },
  { path: 'upi', loadComponent: () => import('./upi.page').then((file) => file.UpiPage) },
  { path: 'response-upi', loadComponent: () => import('./response.page').then((file) => file.ResponsePage) },
  {
    path: 'dispute',
    loadComponent: () => import('./dispute/dispute.component').then((file) => file.DisputeComponent),
  },
  {
    path: 'recharge',
    loadComponent: () => import('./recharge/recharge.component').then((file) => file.RechargeComponent),
  },
];
