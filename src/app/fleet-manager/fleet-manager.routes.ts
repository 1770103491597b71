/*
 * Routes of the fleet manager's area: the vehicle page loads on demand, and shared builders supply
 * the rest. The address given to two of them is the one the page uses as its own.
 */
import type { Routes } from '@angular/router';
import { addVehicle } from '../../ui/add-vehicle/add-vehicle.route';
import { bulkThreshold } from '../../ui/thresholds/bulk-threshold.route';
import { transactionDetails } from '../../ui/thresholds/transaction-details.route';
import { addVehicleRules } from './add-vehicle';

export const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./fleet-manager.page').then((file) => file.FleetManagerPage),
  },
  addVehicle(addVehicleRules),
  bulkThreshold('/tabs/fleet-manager-vehicle'),
  transactionDetails('/tabs/fleet-manager-vehicle'),
];
