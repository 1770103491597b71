/*
 * Assigns the addresses of the signed-in areas to their pages, all drawn inside the outlet of one
 * shell. The home page is part of this bundle, while the others are fetched when first visited.
 * Larger areas bring route lists of their own through loadChildren, and single pages come through
 * loadComponent.
 */
import type { Routes } from '@angular/router';
import { HomePage } from '../home/home.page';
import { TabsPage } from './tabs.page';

/**
 * The full match on "home" leaves longer addresses such as "home/profile" to their own entries.
 * The closing redirect needs it too, since an empty path would otherwise match as the prefix of
 * any address.
 */
export const routes: Routes = [
  {
    path: '',
    component: TabsPage,
    children: [
      { path: 'home', pathMatch: 'full', component: HomePage }, // where nearly everybody begins: it comes with the shell
      ...['tab4', 'home/tab4'].map((path) => ({
        path,
        // Two addresses lead to the same page, "tab4" and "home/tab4", each with its own route
        // entry.
        loadComponent: () => import('../tab4/tab4.page').then((file) => file.Tab4Page),
      })),
      {
        path: 'home/profile',
        loadComponent: () => import('../profile/profile.page').then((file) => file.ProfilePage),
      },
      { path: 'wallet', loadChildren: () => import('../wallet/wallet.routes').then((file) => file.routes) },
      { path: 'vehicle', loadChildren: () => import('../tab3/tab3.routes').then((file) => file.routes) },
      {
        path: 'fleet-manager-vehicle',
        loadChildren: () => import('../fleet-manager/fleet-manager.routes').then((file) => file.routes),
      },
      {
        path: 'potential-dispute',
        loadChildren: () => import('../potential-disputes/potential-disputes.routes').then((file) => file.routes),
      },
      { path: 'ticket', loadChildren: () => import('../ticket/ticket.routes').then((file) => file.routes) },
      {
        path: 'fleet-management',
        loadChildren: () => import('../user-management/user-management.routes').then((file) => file.routes),
      },
      {
        path: 'virtual-wallet',
        loadChildren: () => import('../virtual-wallet/virtual-wallet.routes').then((file) => file.routes),
      },
      {
        path: 'customer-virtual-wallet',
        loadComponent: () =>
          import('../virtual-wallet/non-viva-virtual-wallet.page').then((file) => file.NonVivaVirtualWalletPage),
      },
      {
        path: 'prepaid-cards-owner',
        // This entry and the next load the same file but take different route lists from it. Paths
        // are compared by whole segments, so "prepaid-cards" does not catch "prepaid-cards-owner".
        loadChildren: () => import('../prepaid-cards/prepaid-cards.routes').then((file) => file.ownerRoutes),
      },
      {
        path: 'prepaid-cards',
        loadChildren: () => import('../prepaid-cards/prepaid-cards.routes').then((file) => file.employeeRoutes),
      },
      {
        path: 'intro-prepaid-cards',
        loadComponent: () =>
          import('../prepaid-cards/kyc/intro-prepaid-cards/intro-prepaid-cards.component').then(
            (file) => file.IntroPrepaidCardsComponent,
          ),
      },
      {
        path: 'prepaid-kyc',
        loadComponent: () => import('../prepaid-cards/kyc/kyc.component').then((file) => file.KycComponent),
      },
      { path: '', pathMatch: 'full', redirectTo: '/tabs/home' },
    ],
  },
];
