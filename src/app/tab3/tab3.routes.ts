/*
 * Lays out the vehicle area: the list page loads on demand at the empty path, and the threshold
 * and transaction routes are given this area's own address.
 */
import type { Routes } from '@angular/router';
import { addVehicle } from '../../ui/add-vehicle/add-vehicle.route';
import { bulkThreshold } from '../../ui/thresholds/bulk-threshold.route';
import { transactionDetails } from '../../ui/thresholds/transaction-details.route';
import { addVehicleRules } from './add-vehicle';

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./tab3.page').then((file) => file.Tab3Page) },
  addVehicle(addVehicleRules),
  bulkThreshold('/tabs/vehicle'),
  transactionDetails('/tabs/vehicle'),
];
