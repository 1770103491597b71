/*
 * Lists the tour's stops for the landing, profile and fixed text screens. Those without a persona
 * are visited signed out. The profile comes twice, since two personas meet it differently, and the
 * driver's stop also opens the choice of avatars; another stop waits for the article inside a page
 * already listed.
 */
import type { Stop } from './stop.ts';

export const stops: Stop[] = [
  { screen: 'app-landing-screen', at: '/landing-screen' },
  { screen: 'app-about-taleso', at: '/about-taleso' },
  {
    screen: 'app-about-taleso .article',
    at: '/about-taleso',
    steps: [(page) => page.getByRole('button', { name: 'Terms and Conditions' }).click()],
  },
  { screen: 'app-intro-slider', at: '/intro-slider' },
  { screen: 'app-update-app', at: '/update-app' },
  { screen: 'app-profile', still: true, as: 'customerAndManager', at: '/profile' },
  {
    screen: 'app-profile',
    still: true,
    as: 'driver',
    at: '/profile',
    steps: [(page) => page.getByRole('button', { name: 'Change avatar' }).click()],
  },
  { screen: 'app-terms-of-use', as: 'customer', at: '/static/terms-of-use' },
  { screen: 'app-privacy-policy', as: 'customer', at: '/static/privacy-policy' },
  { screen: 'app-about-us', as: 'customer', at: '/static/about-us' },
  { screen: 'app-faqs', as: 'customer', at: '/static/faqs' },
];
