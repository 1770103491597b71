import type { Routes } from '@angular/router';

/** What representatives and partners do for their customers. They stand at the top of the client's addresses. */
export const salesRoutes: Routes = [
  {
    path: 'sales-info',
    loadComponent: () => import('./channel-partner/sales-info/sales-info.page').then((file) => file.SalesInfoPage),
  },
];
