/*
 * Maps two paths to pages, each imported lazily so that its code is not part of the initial load.
 */
import type { Routes } from '@angular/router';

export const ulipChallanRoutes: Routes = [
  {
    path: 'ulip-challan-vehicle-list',
    loadComponent: () => import('./ulip-challan-vehicle-list.page').then((file) => file.UlipChallanVehicleListPage),
  },
  {
    path: 'ulip-challan-list',
    loadComponent: () => import('./ulip-challan-list.page').then((file) => file.UlipsChallanListPage),
  },
];
