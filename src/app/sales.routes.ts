/*
 * Maps the addresses of the sales pages to their components. Each page is loaded with a dynamic
 * import when its route is first opened, so none of them weighs on the start of the client. No two
 * entries share a path and none has a parameter or a wildcard, so their order decides nothing.
 */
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
    // The vehicle list goes back to this address by its literal text, so the two have to change
    // together.
    loadComponent: () =>
      import('./sales-representative-manager/customer-info/customer-info.page').then((file) => file.CustomerInfoPage),
  },
  {
    path: 'approved-customers',
    // The pending vehicles go back here, also when they are opened without a customer.
    loadComponent: () =>
      import('./sales-representative-manager/customer-info-list/customer-info-list.page').then(
        (file) => file.CustomerInfoListPage,
      ),
  },
  {
    path: 'vehicle-list',
    // The path differs from the name of the page's folder; links go by the path.
    loadComponent: () =>
      import('./sales-representative-manager/vehicle-management/vehicle-management.page').then(
        (file) => file.VehicleManagementPage,
      ),
  },
  {
    path: 'add-vehicle',
    loadComponent: () =>
      import('./sales-representative-manager/add-vehicle/add-vehicle.page').then((file) => file.AddVehiclePage),
  },
  {
    path: 'issuer-vehicle-list',
    loadComponent: () =>
      import('./sales-representative-manager/issuer-vehicle-list/issuer-vehicle-list.page').then(
        (file) => file.IssuerVehicleListPage,
      ),
  },
  {
    path: 'issuer-add-vehicle',
    loadComponent: () =>
      import('./sales-representative-manager/issuer-add-vehicle/issuer-add-vehicle.page').then(
        (file) => file.IssuerAddVehiclePage,
      ),
  },
  {
    path: 'pending-vehicle-list',
    // This page needs a customer handed over. Opened by its address alone, it leaves for the
    // approved customers at once.
    loadComponent: () =>
      import('./sales-representative-manager/pending-vehicle-list/pending-vehicle-list.page').then(
        (file) => file.PendingVehicleListPage,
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
