import type { Persona } from '../fixtures.ts';
import type { Stop } from './stop.ts';

/** Screens that are there when their address is opened, by who opens them. */
const opened: [Persona, Record<string, string>][] = [
  [
    'customer',
    {
      'app-o-wallets': '/tabs/prepaid-cards-owner/wallet',
      'app-o-cards': '/tabs/prepaid-cards-owner/cards',
      'app-o-groups': '/tabs/prepaid-cards-owner/groups',
      'app-transfer-money': '/transfer-money',
      'app-auto-recharge-configuration-list': '/auto-recharge-configuration-list',
      'app-auto-recharge-unassigned-card-list': '/auto-recharge-unassigned-card-list',
    },
  ],
  ['fleetManager', { 'app-e-cards': '/home/cards', 'app-e-wallets': '/home/wallet', 'app-cards': '/pre-cards' }],
  ['ownerWithoutConsent', { 'app-intro-prepaid-cards': '/tabs/intro-prepaid-cards', 'app-kyc': '/tabs/prepaid-kyc' }],
  ['ownerOfBoth', { 'app-cards-data': '/card-data' }],
  [
    'pineOwner',
    {
      'app-owner-account': '/pine-cards-owner/owner-account',
      'app-owner-cards': '/pine-cards-owner/owner-card',
      'app-card-money-transfer': '/pine-cards-owner/money-transfer',
      'app-pine-auto-recharge-configuration-list': '/pine-cards-owner/pine-auto-recharge-configuration-list',
      'app-pine-auto-recharge-unassigned-card-list': '/pine-cards-owner/pine-auto-recharge-unassigned-card-list',
    },
  ],
  ['pineManager', { 'app-pine-cards-transaction': '/card-data/pine-cards-transaction' }],
  ['pineManagerWithKycPending', { 'app-pine-kyc': '/card-data/pine-kyc' }],
];

export const stops: Stop[] = opened.flatMap(([as, screens]) =>
  Object.entries(screens).map(([screen, at]) => ({ screen, as, at })),
);
