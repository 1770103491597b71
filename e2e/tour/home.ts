/*
 * Lists the tour's stops for the home screen, seen by two personas, and for the dispute card that
 * opens from it.
 */
import type { Stop } from './stop.ts';

/**
 * The card's first step only waits for the button which the second one taps.
 */
export const stops: Stop[] = [
  { screen: 'app-home', as: 'customer', at: '/tabs/home' },
  { screen: 'app-home', as: 'channelPartner', at: '/tabs/home' },
  { screen: 'app-tab4', as: 'customer', at: '/tabs/tab4' },
  {
    screen: 'app-dispute-card',
    as: 'customer',
    at: '/tabs/home',
    steps: [
      (page) => page.getByRole('button', { name: 'Dispute', exact: true }).waitFor(),
      (page) => page.getByRole('button', { name: 'Dispute', exact: true }).click(),
    ],
  },
];
