import type { Routes } from '@angular/router';
import { addVehicle } from '../../ui/add-vehicle/add-vehicle.route';
import { bulkThreshold } from '../../ui/bulk-threshold/bulk-threshold.route';
import { transactionDetails } from '../../ui/threshold-ledger/transaction-details.route';
import { addVehicleRules } from './add-vehicle';

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./tab3.page').then((file) => file.Tab3Page) },
  addVehicle(addVehicleRules),
  bulkThreshold('/tabs/vehicle'),
  transactionDetails('/tabs/vehicle'),
];
