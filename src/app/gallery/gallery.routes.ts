import { Routes } from '@angular/router';

/** The shared blocks in all their states, to judge them by eye. The production build leaves this out. */
export const galleryRoutes: Routes = [
  { path: '', loadComponent: () => import('./gallery.page').then((m) => m.GalleryPage) },
  { path: 'states/:state', loadComponent: () => import('./states.page').then((m) => m.StatesPage) },
  { path: 'list', loadComponent: () => import('./list.page').then((m) => m.ListPage) },
  { path: 'wallet', loadComponent: () => import('./wallet.page').then((m) => m.WalletPage) },
  { path: 'form', loadComponent: () => import('./form.page').then((m) => m.FormPage) },
  { path: 'result/:result', loadComponent: () => import('./result.page').then((m) => m.ResultPage) },
];
