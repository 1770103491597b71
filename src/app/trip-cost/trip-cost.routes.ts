/*
 * Maps the addresses of the trip pages to their components, each of which is imported only when
 * its address is visited. The lists share one page, while the other addresses load a component of
 * their own.
 */
import type { Routes } from '@angular/router';
import { TRIP_LISTS } from './trip-rows';

/**
 * The first entry has an empty path, so it is tried for every address. One that none of its
 * children match, such as view-details, goes on to the entries after it.
 */
export const routes: Routes = [
  {
    path: '',
    loadComponent: () => import('./trip-cost.page').then((file) => file.TripCostPage),
    // The page itself shows the list that the address names, so that rows outlive a change of tabs.
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'active-trips' },
      ...TRIP_LISTS.map(({ path }) => ({ path, children: [] })),
    ],
  },
  {
    path: 'view-details',
    loadComponent: () => import('./view-details/view-details.component').then((file) => file.ViewDetailsComponent),
  },
  {
    path: 'clone-trip',
    loadComponent: () => import('./clone-trip/clone-trip.page').then((file) => file.CloneTripPage),
  },
  ...['new-trip', 'edit-trip'].map((path) => ({
    path,
    // Both addresses open the same component.
    loadComponent: () => import('./new-trip/new-trip.component').then((file) => file.NewTripComponent),
  })),
  {
    path: 'new-trip-vrn',
    loadComponent: () => import('./new-trip-vrn/new-trip-vrn.component').then((file) => file.NewTripVrnComponent),
  },
  {
    path: 'new-trip-map',
    loadComponent: () => import('./new-trip-map/new-trip-map.component').then((file) => file.NewTripMapComponent),
  },
  {
    path: 'new-trip-save',
    loadComponent: () => import('./new-trip-save/new-trip-save.component').then((file) => file.NewTripSaveComponent),
  },
];
