import type { Routes } from '@angular/router';

/** What representatives and partners do for their customers. They stand at the top of the client's addresses. */
export const salesRoutes: Routes = [
  {
    path: 'customer-onboarding',
    loadComponent: () =>
      import('./sales-representative-manager/customer-onboarding/customer-onboarding.page').then(
        (file) => file.CustomerOnboardingPage,
      ),
  },
  {
    path: 'customer-info',
    loadComponent: () =>
      import('./sales-representative-manager/customer-info/customer-info.page').then((file) => file.CustomerInfoPage),
  },
  {
    path: 'approved-customers',
    loadComponent: () =>
      import('./sales-representative-manager/customer-info-list/customer-info-list.page').then(
        (file) => file.CustomerInfoListPage,
      ),
  },
  {
    path: 'customer-details',
    loadComponent: () =>
      import('./channel-partner/customer-details/customer-details.page').then((file) => file.CustomerDetailsPage),
  },
  {
    path: 'sales-info',
    loadComponent: () => import('./channel-partner/sales-info/sales-info.page').then((file) => file.SalesInfoPage),
  },
];
