import type { Routes } from '@angular/router';

const landing = () => import('./landing-screen/landing-screen.page').then((file) => file.LandingScreenPage);

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: landing },
  { path: 'tabs', loadChildren: () => import('./tabs/tabs.routes').then((file) => file.routes) },
  { path: 'landing-screen', loadComponent: landing },
  ...(ngDevMode
    ? [{ path: 'gallery', loadChildren: () => import('./gallery/gallery.routes').then((file) => file.galleryRoutes) }]
    : []),
];
