/*
 * Lists the stops around signing in and choosing a profile, each opened by address alone; those
 * without `as` need a signed-out visitor.
 */
import type { Stop } from './stop.ts';

export const stops: readonly Stop[] = [
  { screen: 'app-login', at: '/login' },
  { screen: 'app-customer-type', still: true, as: 'customerAndManager', at: '/customer-type' },
  { screen: 'app-register', at: '/register' },
  { screen: 'app-profile-list', as: 'customer', at: '/profile/profile-list' },
  { screen: 'app-switch-profile', still: true, as: 'customer', at: '/profile/switch-profile' },
];
