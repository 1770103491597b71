import { inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { MyEvent } from '../../services/myevent.services';

export const routes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./ticket.page').then((file) => file.TicketPage) },
  {
    path: 'add-ticket',
    // A reload of the browser forgets the topic.
    canActivate: [() => !!inject(MyEvent).getSelectedCate() || inject(Router).parseUrl('/tabs/ticket')],
    loadComponent: () => import('./add-tickets/add-tickets.component').then((file) => file.AddTicketsComponent),
  },
  {
    path: 'helpdesk-list',
    loadComponent: () => import('./helpdesk-list/helpdesk-list.page').then((file) => file.HelpdeskListPage),
  },
];
