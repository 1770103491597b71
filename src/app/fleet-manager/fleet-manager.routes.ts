import type { Routes } from '@angular/router';
import { transactionDetails } from '../../ui/threshold-ledger/transaction-details.route';

export const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./fleet-manager.page').then((file) => file.FleetManagerPage),
  },
  transactionDetails('/tabs/fleet-manager-vehicle'),
];
