/*
 * Lists the screens under /card-data: CardsDataPage comes along with this list, the other pages
 * are fetched on demand.
 */
import type { Routes } from '@angular/router';
import { CardsDataPage } from './cards-data.page';

export const routes: Routes = [
  { path: '', pathMatch: 'full', component: CardsDataPage },
  {
    path: 'pine-kyc',
    loadComponent: () => import('./pine-kyc/pine-kyc.component').then((file) => file.PineKycComponent),
  },
  {
    path: 'pine-cards-transaction',
    // CardsDataPage and PineAdvanceSettingComponent write this address out in full as
    // /card-data/pine-cards-transaction, so a new path here means changing both.
    loadComponent: () =>
      import('./pine-cards-transaction/pine-cards-transaction.component').then(
        (file) => file.PineCardsTransactionComponent,
      ),
  },
  {
    path: 'pine-all-transaction',
    loadComponent: () =>
      import('./pine-all-transaction/pine-all-transaction.component').then((file) => file.PineAllTransactionComponent),
  },
  {
    path: 'advance-setting',
    loadComponent: () =>
      import('./pine-advance-setting/pine-advance-setting.component').then((file) => file.PineAdvanceSettingComponent),
  },
];
