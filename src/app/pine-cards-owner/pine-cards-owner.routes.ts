/*
 * Maps the addresses of the pine cards area to its screens. Two of them are children of the tab
 * page, while the others stand beside it and open without the tabs. Apart from the tab page
 * itself, each component is loaded when its route is first visited.
 */
import type { Routes } from '@angular/router';
import { PineCardsOwnerPage } from './pine-cards-owner.page';

/**
 * The first route's empty path fits any address, but the router moves on to the siblings when no
 * child matches. The redirect needs pathMatch 'full', as an empty path would otherwise be a prefix
 * of every child address.
 */
export const routes: Routes = [
  {
    path: '',
    component: PineCardsOwnerPage,
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'owner-account' },
      {
        path: 'owner-account',
        // The import path must stay a literal, so that the build can split the component into a
        // chunk of its own.
        loadComponent: () =>
          import('./owner-account/owner-account.component').then((file) => file.OwnerAccountComponent),
      },
      {
        path: 'owner-card',
        loadComponent: () => import('./owner-cards/owner-cards.component').then((file) => file.OwnerCardsComponent),
      },
    ],
  },
  {
    path: 'money-transfer',
    loadComponent: () =>
      import('./card-money-transfer/card-money-transfer.component').then((file) => file.CardMoneyTransferComponent),
  },
  {
    path: 'card-details',
    loadComponent: () =>
      import('./owner-pine-card-details/owner-pine-card-details.component').then(
        (file) => file.OwnerPineCardDetailsComponent,
      ),
  },
  {
    path: 'pine-auto-recharge-configuration-list',
    loadComponent: () =>
      import('./pine-auto-recharge-configuration-list/pine-auto-recharge-configuration-list.component').then(
        (file) => file.PineAutoRechargeConfigurationListComponent,
      ),
  },
  {
    path: 'pine-auto-recharge-unassigned-card-list',
    loadComponent: () =>
      import('./pine-auto-recharge-unassigned-card-list/pine-auto-recharge-unassigned-card-list.component').then(
        (file) => file.PineAutoRechargeUnassignedCardListComponent,
      ),
  },
  {
    path: 'pine-auto-recharge-configuration-details',
    loadComponent: () =>
      import('./pine-auto-recharge-configuration-details/pine-auto-recharge-configuration-details.component').then(
        (file) => file.PineAutoRechargeConfigurationDetailsComponent,
      ),
  },
];
