/*
 * Shows the home page at the empty path and sends `profile` to `/profile`.
 */
import type { Routes } from '@angular/router';
import { HomePage } from './home.page';

export const routes: Routes = [
  { path: '', component: HomePage },
  { path: 'profile', redirectTo: '/profile' },
];
