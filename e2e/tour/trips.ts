import type { Stop } from './stop.ts';

const at = '/trip-management';

export const stops: Stop[] = [
  { screen: 'app-trip-cost', as: 'customer', at },
  { screen: 'app-new-trip', as: 'customer', at: `${at}/new-trip` },
  {
    screen: 'app-view-details',
    as: 'customer',
    at,
    steps: [(page) => page.locator('.trip').first().waitFor(), (page) => page.locator('.trip').first().click()],
  },
];
