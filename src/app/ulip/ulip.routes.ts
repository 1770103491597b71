/*
 * Ties three FASTag paths to pages whose code is loaded when the route is opened. The transaction
 * list names '/fastag-toll-list' as its way back, so renaming that path breaks it.
 */
import type { Routes } from '@angular/router';

export const ulipRoutes: Routes = [
  {
    path: 'fastag-toll-list',
    loadComponent: () => import('./fastag-toll-list.page').then((file) => file.FastagTollListPage),
  },
  {
    path: 'fastag-auto-rechage-list',
    loadComponent: () => import('./fastag-auto-rechage-list.page').then((file) => file.FastagAutoRechageListPage),
  },
  {
    path: 'fastag-transaction-list',
    loadComponent: () => import('./fastag-transaction-list.page').then((file) => file.FastagTransactionListPage),
  },
];
