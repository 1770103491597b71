import type { Routes } from '@angular/router';
import { transactionDetails } from '../../ui/threshold-ledger/transaction-details.route';

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/tabs/home' },
  transactionDetails('/tabs/vehicle'),
];
