/*
 * Loads the disputes page, the details of one debit and the confirmation on demand, and sends
 * whoever opens the confirmation without a stored dispute back to the disputes page.
 */
import { inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { PotentialDisputeService } from '../../services/potential-dispute.service';

/**
 * The empty path needs the full match, because an empty prefix fits every address, 'details/7'
 * included.
 */
export const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./potential-disputes.page').then((file) => file.PotentialDisputesPage),
  },
  {
    path: 'details/:id',
    loadComponent: () =>
      import('./dispute-details/dispute-details.component').then((file) => file.DisputeDetailsComponent),
  },
  {
    path: 'successful',
    // Without a dispute there is nothing to confirm.
    canActivate: [
      () => !!inject(PotentialDisputeService).passData().dispute || inject(Router).parseUrl('/tabs/potential-dispute'),
    ],
    loadComponent: () =>
      import('./dispute-success/dispute-success.component').then((file) => file.DisputeSuccessComponent),
  },
];
