/*
 * Maps the addresses below the ticket tab to their pages, each brought in by a dynamic import of
 * its own. Only add-ticket has a guard: it lets the user in when MyEvent holds a topic and
 * otherwise returns the address of the ticket page, which the router follows instead.
 */
import { inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { MyEvent } from '../../services/myevent.services';

/**
 * An empty path is a prefix of every address, so 'full' limits the first route to the bare tab
 * address.
 */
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
  {
    path: 'dispute-list',
    loadComponent: () => import('./dispute-list/dispute-list.page').then((file) => file.DisputeListPage),
  },
  {
    path: 'success',
    loadComponent: () => import('./success/success.component').then((file) => file.SuccessComponent),
  },
  { path: 'failed', loadComponent: () => import('./failed/failed.component').then((file) => file.FailedComponent) },
];
