import type { Routes } from '@angular/router';

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./ticket.page').then((file) => file.TicketPage) },
  {
    path: 'helpdesk-list',
    loadComponent: () => import('./helpdesk-list/helpdesk-list.page').then((file) => file.HelpdeskListPage),
  },
];
