/*
 * Holds the tab routes of the owner and of the cardholder, each a parent page with its tabs as
 * children. Every page is imported only when its route is loaded. The redirects are relative, so
 * the same list works under both of its addresses.
 */
import type { Routes } from '@angular/router';

/** The owner's tabs. They have two addresses: inside the shell of the signed-in areas, and on their own. */
export const ownerRoutes: Routes = [
  {
    path: '',
    // The empty child path matches in full only: as a mere prefix it would match every address and
    // send the other tabs to the wallet too.
    loadComponent: () => import('./owner/o-home/o-home.page').then((file) => file.OHomePage),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'wallet' },
      {
        path: 'wallet',
        loadComponent: () => import('./owner/o-wallets/o-wallets.component').then((file) => file.OWalletsComponent),
      },
      {
        path: 'cards',
        loadComponent: () => import('./owner/o-cards/o-cards.component').then((file) => file.OCardsComponent),
      },
      {
        path: 'groups',
        loadComponent: () => import('./owner/o-groups/o-groups.component').then((file) => file.OGroupsComponent),
      },
    ],
  },
];

/** The cardholder's tabs, with two addresses too. */
export const employeeRoutes: Routes = [
  {
    path: '',
    // Here the empty address leads to the cards, not to the wallet.
    loadComponent: () => import('./employee/home/home.page').then((file) => file.HomePage),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'cards' },
      {
        path: 'cards',
        loadComponent: () => import('./employee/e-cards/e-cards.component').then((file) => file.ECardsComponent),
      },
      {
        path: 'wallet',
        loadComponent: () => import('./employee/e-wallets/e-wallets.component').then((file) => file.EWalletsComponent),
      },
    ],
  },
];
