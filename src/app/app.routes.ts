import type { Routes } from '@angular/router';

const landing = () => import('./landing-screen/landing-screen.page').then((file) => file.LandingScreenPage);

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: landing },
  { path: 'tabs', loadChildren: () => import('./tabs/tabs.routes').then((file) => file.routes) },
  { path: 'landing-screen', loadComponent: landing },
  { path: 'login', loadComponent: () => import('./onboarding/login/login.page').then((file) => file.LoginPage) },
  {
    path: 'customer-type',
    loadComponent: () => import('./onboarding/customer-type/customer-type.page').then((file) => file.CustomerTypePage),
  },
  {
    path: 'register',
    loadComponent: () => import('./onboarding/register/register.page').then((file) => file.RegisterPage),
  },
  {
    path: 'profile/profile-list',
    loadComponent: () => import('./profile/profile-list.page').then((file) => file.ProfileListPage),
  },
  {
    path: 'profile/switch-profile',
    loadComponent: () => import('./profile/switch-profile.page').then((file) => file.SwitchProfilePage),
  },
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
    loadComponent: () => import('./bbps-response/bbps-response.page').then((file) => file.BbpsResponsePage),
  })),
  { path: 'success', loadComponent: () => import('./success/success.page').then((file) => file.SuccessPage) },
  ...(ngDevMode
    ? [{ path: 'gallery', loadChildren: () => import('./gallery/gallery.routes').then((file) => file.galleryRoutes) }]
    : []),
];
