/*
 * Lists the tour's stops for tickets, documents and disputes. Many screens open by their address
 * alone, while the ones that depend on a choice are reached by tapping through segments, rows and
 * buttons in order.
 */
import type { Stop } from './stop.ts';

/**
 * The page takes its input as JSON within the query, so quotes and braces must be encoded: for
 * MH12AB4471 and vehicles the value begins with %7B%22id%22%3A%22MH12AB4471.
 */
const documents = (id: string, op: string) => `/document-list?data=${encodeURIComponent(JSON.stringify({ id, op }))}`;

/**
 * The success screen of a dispute is reached by raising one from the first row of potential double
 * debits. Its last step does nothing, yet still counts as a step of its own.
 */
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
  { screen: 'app-dispute-list', as: 'customer', at: '/tabs/ticket/dispute-list' },
  { screen: 'app-potential-disputes', as: 'customer', at: '/tabs/potential-dispute' },
  {
    screen: 'app-double-debits',
    as: 'customer',
    at: '/tabs/potential-dispute',
    steps: [(page) => page.locator('ion-segment-button', { hasText: 'Potential' }).click()],
  },
  { screen: 'app-dispute-details', as: 'customer', at: '/tabs/potential-dispute/details/503' },
  {
    screen: 'app-dispute-success',
    still: true,
    as: 'customer',
    at: '/tabs/potential-dispute',
    steps: [
      (page) => page.locator('ion-segment-button', { hasText: 'Potential' }).click(),
      (page) => page.locator('app-double-debits .row button').first().click(),
      (page) => page.getByRole('button', { name: 'Raise Dispute' }).click(),
      async () => undefined, // it asks for nothing
    ],
  },
  { screen: 'app-ticket-success', still: true, as: 'customer', at: '/tabs/ticket/success' },
  { screen: 'app-ticket-failed', still: true, as: 'customer', at: '/tabs/ticket/failed' },
  { screen: 'app-raise-dispute', still: true, as: 'customer', at: '/raise-dispute' },
];
