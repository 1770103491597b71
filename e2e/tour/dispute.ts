/*
 * Leads a customer from the wallet through the details to the form of a dispute.
 */
import { openDetails, openForm } from '../pages/dispute.page.ts';
import type { Stop } from './stop.ts';

export const stops: Stop[] = [
  {
    screen: 'app-dispute',
    as: 'customer',
    at: '/tabs/wallet',
    steps: [(page) => openDetails(page, 'Dispute'), (page) => openForm(page, 'Dispute')],
  },
];
