/*
 * Maps addresses to the card pages of owners and employees. Each page comes through a dynamic
 * import, so its code is loaded when its address is first visited and not with the table. The
 * paths are relative to wherever the table is mounted.
 */
import type { Routes } from '@angular/router';

/** The pages that the tabs open. */
export const cardRoutes: Routes = [
  {
    path: 'advance-setting',
    // The import yields the whole module, from which the class is picked by name. As the import is
    // typed, a renamed class shows up when compiling and not first on navigation.
    loadComponent: () =>
      import('./owner/advance-setting/advance-setting.component').then((file) => file.AdvanceSettingComponent),
  },
  {
    path: 'owner-cards-details',
    loadComponent: () =>
      import('./owner/o-cards-details/o-cards-details.component').then((file) => file.OCardsDetailsComponent),
  },
  {
    path: 'transfer-money',
    loadComponent: () => import('./owner/transfer-money/transfer-money.page').then((file) => file.TransferMoneyPage),
  },
  {
    path: 'o-group-details',
    // The same page serves this address and the next; here it is opened without an id in the
    // route.
    loadComponent: () => import('./owner/o-group-details/o-group-details.page').then((file) => file.OGroupDetailsPage),
  },
  {
    path: 'o-group-details/:id',
    // For 'o-group-details/7' the entry above does not fit, since it has no children to take the
    // segment '7'. The router goes on to this one, and the id is the text '7', not a number.
    loadComponent: () => import('./owner/o-group-details/o-group-details.page').then((file) => file.OGroupDetailsPage),
  },
  {
    path: 'o-group-threshold-setting',
    loadComponent: () =>
      import('./owner/threshold-setting/threshold-setting.component').then((file) => file.ThresholdSettingComponent),
  },
  {
    path: 'o-recharge',
    loadComponent: () => import('./owner/o-recharge/o-recharge.component').then((file) => file.ORechargeComponent),
  },
  { path: 'pre-cards', loadComponent: () => import('./cards/cards.component').then((file) => file.CardsComponent) },
  {
    path: 'auto-recharge-configuration-list',
    loadComponent: () =>
      import('./owner/auto-recharge-configuration-list/auto-recharge-configuration-list.page').then(
        (file) => file.AutoRechargeConfigurationListPage,
      ),
  },
  {
    path: 'auto-recharge-configuration-details',
    loadComponent: () =>
      import('./owner/auto-recharge-configuration-details/auto-recharge-configuration-details.page').then(
        (file) => file.AutoRechargeConfigurationDetailsPage,
      ),
  },
  {
    path: 'auto-recharge-unassigned-card-list',
    loadComponent: () =>
      import('./owner/auto-recharge-unassigned-card-list/auto-recharge-unassigned-card-list.page').then(
        (file) => file.AutoRechargeUnassignedCardListPage,
      ),
  },
  {
    path: 'e-all-transaction',
    // The cardholder's card and expense account both name '/e-all-transaction' as the place of
    // their transactions, so a change of this path concerns them too.
    loadComponent: () =>
      import('./employee/e-all-transaction/e-all-transaction.page').then((file) => file.EAllTransactionPage),
  },
  {
    path: 'o-all-transaction',
    loadComponent: () =>
      import('./owner/o-all-transaction/o-all-transaction.page').then((file) => file.OAllTransactionPage),
  },
];
