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
];
