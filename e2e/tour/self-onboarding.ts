/*
 * Lists the self-onboarding stops: one goes through the login page with a number whose
 * registration was begun, the others open directly for a signed-in customer.
 */
import { LoginScreen } from '../pages/login.page.ts';
import type { Stop } from './stop.ts';

export const stops: Stop[] = [
  {
    screen: 'app-self-onboarding',
    at: '/login',
    steps: [
      (page) => new LoginScreen(page).askCode('9820000099'), // began to register once
      (page) => page.getByRole('button', { name: 'Continue Registration' }).click(),
    ],
  },
  { screen: 'app-non-viva-vehicle-list', as: 'customer', at: '/fastag-vehicle-list' },
  { screen: 'app-non-viva-add-vehicle', as: 'customer', at: '/fastag-vehicle-add' },
];
