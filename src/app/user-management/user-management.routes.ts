/*
 * Maps the addresses of the fleet section to pages whose code is fetched only when a route is
 * first used. The three lists and one address of the add form are children of UserManagementPage
 * and appear inside it; the other routes stand beside it and show without its tabs. Order matters
 * for the two edit-participant routes, as the router takes the first that matches.
 */
import type { Route, Routes, UrlSegment } from '@angular/router';
import { UserManagementPage } from './user-management.page';

/**
 * Kept in one place because three routes open this form, among them the fallback for
 * edit-participant.
 */
const addParticipant = () => import('./user/add-participant.component').then((file) => file.AddParticipantComponent);

export const routes: Routes = [
  {
    path: '',
    component: UserManagementPage,
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'groups' },
      { path: 'groups', loadComponent: () => import('./groups/groups.component').then((file) => file.GroupsComponent) },
      { path: 'user', loadComponent: () => import('./user/user.component').then((file) => file.UserComponent) },
      { path: 'user/add-participant', loadComponent: addParticipant },
      {
        path: 'vehicle',
        loadComponent: () => import('./vehicle/vehicle.component').then((file) => file.VehicleComponent),
      },
    ],
  },
  ...['add-group', 'add-group/:id'].map((path) => ({
    path,
    // With or without an id in the address, the same component is opened.
    loadComponent: () => import('./groups/add-group.component').then((file) => file.AddGroupComponent),
  })),
  {
    path: 'add-user',
    loadComponent: () => import('./groups/add-user.component').then((file) => file.AddUserComponent),
  },
  {
    path: 'group-details/:id',
    loadComponent: () => import('./groups/group-details.component').then((file) => file.GroupDetailsComponent),
  },
  { path: 'add-participant', loadComponent: addParticipant },
  {
    path: 'edit-participant/:id',
    canMatch: [(_route: Route, segments: UrlSegment[]) => Number(segments[1].path) > 0],
    // Reached only with a positive number as the second segment: edit-participant/12 gives 12 > 0
    // and matches. For 0, or for text that becomes NaN, the guard is false and the router goes on
    // to the later route with the same path, which opens the add form.
    loadComponent: () => import('./user/edit-participant.component').then((file) => file.EditParticipantComponent),
  },
  { path: 'edit-participant/:id', loadComponent: addParticipant },
  {
    path: 'user-details',
    loadComponent: () => import('./user/user-details.component').then((file) => file.UserDetailsComponent),
  },
  {
    path: 'manager-details',
    loadComponent: () => import('./user/manager-details.component').then((file) => file.ManagerDetailsComponent),
  },
  {
    path: 'vehicle-details',
    loadComponent: () => import('./vehicle/vehicle-details.component').then((file) => file.VehicleDetailsComponent),
  },
];
