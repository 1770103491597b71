import type { Routes } from '@angular/router';

export const routes: Routes = [
  {
    path: 'recharge',
    loadComponent: () => import('./recharge/recharge.component').then((file) => file.RechargeComponent),
  },
];
