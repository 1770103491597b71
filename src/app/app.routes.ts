/*
 * Maps the addresses of the application to its screens. The landing page is imported at the top
 * and so arrives with this list, while the entries with import() fetch their code when the router
 * or a preloader asks. The router tries the entries from top to bottom, and the lists spread in
 * from other files become part of this one level. An entry with loadChildren fixes the beginning
 * of an address and leaves the rest to the list it loads.
 */
import type { Routes } from '@angular/router';
import { fastagRoutes } from './fastag-manage-vehicle/fastag-manage-vehicle.routes';
import { LandingScreenPage } from './landing-screen/landing-screen.page';
import { ulipChallanRoutes } from './ulip-challan/ulip-challan.routes';
import { ulipRoutes } from './ulip/ulip.routes';
import { cardRoutes } from './prepaid-cards/card.routes';
import { salesRoutes } from './sales.routes';

/** In the order in which a new user meets the screens: they are loaded ahead one after the other. */
export const routes: Routes = [
  { path: '', pathMatch: 'full', component: LandingScreenPage },
  { path: 'landing-screen', component: LandingScreenPage },
  {
    path: 'about-taleso',
    // A file that cannot be fetched rejects here and fails the navigation, which the handler set
    // in appConfig then receives. then() picks the class by name, so renaming the export means
    // changing this line as well.
    loadComponent: () => import('./about-taleso/about-taleso.page').then((file) => file.AboutTalesoPage),
  },
  {
    path: 'intro-slider',
    loadComponent: () => import('./onboarding/intro-slider/intro-slider.page').then((file) => file.IntroSliderPage),
  },
  { path: 'login', loadComponent: () => import('./onboarding/login/login.page').then((file) => file.LoginPage) },
  { path: 'tabs', loadChildren: () => import('./tabs/tabs.routes').then((file) => file.routes) },
  {
    path: 'driver-profile',
    loadComponent: () => import('./driver-profile/driver-profile.page').then((file) => file.DriverProfilePage),
  },
  {
    path: 'customer-type',
    loadComponent: () => import('./onboarding/customer-type/customer-type.page').then((file) => file.CustomerTypePage),
  },
  {
    path: 'register',
    loadComponent: () => import('./onboarding/register/register.page').then((file) => file.RegisterPage),
  },
  {
    path: 'customer-self-onboarding',
    loadChildren: () => import('./self-onboarding/self-onboarding.routes').then((file) => file.routes),
  },
  {
    path: 'update-app',
    loadComponent: () => import('./onboarding/update-app/update-app.page').then((file) => file.UpdateAppPage),
  },
  {
    path: 'profile/profile-list',
    // The 'profile' entry below has no children, so it matches the bare address alone. That is why
    // profile/profile-list and profile/switch-profile need entries of their own with the full
    // path.
    loadComponent: () => import('./profile/profile-list.page').then((file) => file.ProfileListPage),
  },
  {
    path: 'profile/switch-profile',
    loadComponent: () => import('./profile/switch-profile.page').then((file) => file.SwitchProfilePage),
  },
  { path: 'profile', loadComponent: () => import('./profile/profile.page').then((file) => file.ProfilePage) },
  { path: 'static', loadChildren: () => import('./static/static.routes').then((file) => file.routes) },
  { path: 'trip-management', loadChildren: () => import('./trip-cost/trip-cost.routes').then((file) => file.routes) },
  {
    path: 'payment-response',
    loadComponent: () => import('./payment-response/payment-response.page').then((file) => file.PaymentResponsePage),
  },
  {
    path: 'grp-payment-response',
    loadComponent: () =>
      import('./grp-payment-resp/grp-payment-resp.component').then((file) => file.GrpPaymentRespComponent),
  },
  ...['bbps-response', 'bbps-response/bbps-response'].map((path) => ({
    path,
    // map turns the two paths into two entries for one page: /bbps-response and
    // /bbps-response/bbps-response both open BbpsResponsePage, and the query parameters reach it
    // either way.
    loadComponent: () => import('./bbps-response/bbps-response.page').then((file) => file.BbpsResponsePage),
  })),
  {
    path: 'document-list',
    loadComponent: () => import('./document-list/document-list.page').then((file) => file.DocumentListPage),
  },
  ...fastagRoutes,
  ...ulipRoutes,
  ...ulipChallanRoutes,
  {
    path: 'raise-dispute',
    // The three lists spread in above are tried before this entry, so the same path in one of them
    // would win over the one here.
    loadComponent: () => import('./raise-dispute/raise-dispute.page').then((file) => file.RaiseDisputePage),
  },
  { path: 'success', loadComponent: () => import('./success/success.page').then((file) => file.SuccessPage) },
  {
    path: 'fastag-vehicle-list',
    loadComponent: () =>
      import('./self-onboarding/non-viva-vehicle-list/non-viva-vehicle-list.page').then(
        (file) => file.NonVivaVehicleListPage,
      ),
  },
  {
    path: 'fastag-vehicle-add',
    loadComponent: () =>
      import('./self-onboarding/non-viva-add-vehicle/non-viva-add-vehicle.page').then(
        (file) => file.NonVivaAddVehiclePage,
      ),
  },
  ...salesRoutes,
  { path: 'card-data', loadChildren: () => import('./cards-data/cards-data.routes').then((file) => file.routes) },
  {
    path: 'pine-cards-owner',
    loadChildren: () => import('./pine-cards-owner/pine-cards-owner.routes').then((file) => file.routes),
  },
  {
    path: 'o-home',
    // The owner and employee addresses share one file: o-home takes ownerRoutes from it and home
    // takes employeeRoutes. Whichever is opened second finds the file already loaded.
    loadChildren: () => import('./prepaid-cards/prepaid-cards.routes').then((file) => file.ownerRoutes),
  },
  {
    path: 'home',
    loadChildren: () => import('./prepaid-cards/prepaid-cards.routes').then((file) => file.employeeRoutes),
  },
  ...cardRoutes,
];
