import { inject } from '@angular/core';
import { type Route, Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import type { LedgerVehicle } from './threshold-ledger.component';

/** The ledger below a list of vehicles. Without a vehicle handed over, as after a reload, the list shows instead. */
export const transactionDetails = (list: string): Route => ({
  path: 'transaction-details',
  data: { back: list },
  canActivate: [
    () => {
      const vehicle = inject(CommonService).dataReceive<Partial<LedgerVehicle>>();
      return vehicle?.vehicle_number ? true : inject(Router).parseUrl(list);
    },
  ],
  loadComponent: () => import('./transaction-details.page').then((file) => file.TransactionDetailsPage),
});
