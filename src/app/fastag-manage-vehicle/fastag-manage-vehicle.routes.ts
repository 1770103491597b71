import type { Routes } from '@angular/router';

/** They stand at the top of the client's addresses, so the table itself comes with the first screen. */
export const fastagRoutes: Routes = [
  {
    path: 'fastag-vehicle-li',
    loadComponent: () => import('./fastag-vehicle-list.page').then((file) => file.FastagVehicleListPage),
  },
  {
    path: 'fastag-add-vehicle',
    loadComponent: () => import('./fastag-add-vehicle.page').then((file) => file.FastagAddVehiclePage),
  },
  {
    path: 'fastag-vehicle-details/:id',
    loadComponent: () => import('./fastag-vehicle-details.page').then((file) => file.FastagVehicleDetailsPage),
  },
  {
    path: 'fastag-recharge/:id',
    loadComponent: () => import('./fastag-recharge.page').then((file) => file.FastagRechargePage),
  },
  {
    path: 'fastag-response',
    loadComponent: () => import('./fastag-response.page').then((file) => file.FastagResponsePage),
  },
];
