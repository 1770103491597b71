import type { Routes } from '@angular/router';
import { transactionDetails } from '../../ui/threshold-ledger/transaction-details.route';

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./tab3.page').then((file) => file.Tab3Page) },
  transactionDetails('/tabs/vehicle'),
];
