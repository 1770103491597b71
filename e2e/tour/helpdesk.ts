import type { Stop } from './stop.ts';

const documents = (id: string, op: string) => `/document-list?data=${encodeURIComponent(JSON.stringify({ id, op }))}`;

export const stops: Stop[] = [
  { screen: 'app-ticket', as: 'customer', at: '/tabs/ticket' },
  {
    screen: 'app-add-tickets',
    as: 'customer',
    at: '/tabs/ticket',
    steps: [
      (page) => page.getByRole('button', { name: 'Request' }).click(),
      (page) => page.getByRole('button', { name: 'Replace a damaged tag' }).click(),
    ],
  },
  { screen: 'app-helpdesk-list', as: 'customer', at: '/tabs/ticket/helpdesk-list' },
  { screen: 'app-document-list', as: 'customer', at: documents('MH12AB4471', 'vehicles') },
];
