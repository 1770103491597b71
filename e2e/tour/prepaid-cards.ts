/*
 * Lists the tour's stops for prepaid cards, wallets and their settings, for owners and managers of
 * different kinds. Screens that need no more than an address stand in a table by persona, from
 * which plain stops are made. The rest are written out with steps, built from a few small
 * functions that each tap one thing. Steps run in the order given, and each relies on the screen
 * the one before has opened.
 */
import type { Page } from '@playwright/test';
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

/** Sample rows, a choice, and a text. */
const STILL = ['app-cards', 'app-cards-data', 'app-pine-kyc'];

/**
 * For buttons whose whole name is known. Exact, so that "Recharge" does not also find "Recharge up
 * to".
 */
const press = (name: string) => (page: Page) => page.getByRole('button', { name, exact: true }).click();
/**
 * Rows are found by an attribute in the markup, as their names depend on the data. The first one
 * will do for the tour, and there has to be at least one.
 */
const openFirst = (page: Page) => page.locator('button[appCardRow]').first().click();
/**
 * Told apart from openFirst by the attribute alone: on the same list of cards, this one leads to
 * app-prepaid-card and the other to app-o-cards-details.
 */
const openOwn = (page: Page) => page.locator('button[appCardFace]').first().click();
const openTransaction = (page: Page) => page.locator('button[appTransactionRow]').first().click();

/**
 * Unlike press, this one is content with part of the name, so a button may say more than the
 * setting's title.
 */
const setting = (name: string) => (page: Page) => page.getByRole('button', { name }).click();
/**
 * Several rules can begin with the same words, hence the first.
 */
const openRule = (page: Page) => page.getByRole('button', { name: 'Recharge up to' }).first().click();

/**
 * Start of several stops, which differ only in what they tap from there on.
 */
const m2pCards = '/tabs/prepaid-cards-owner/cards';
const pineCards = '/pine-cards-owner/owner-card';

/**
 * The table is flattened into one stop for each screen: fleetManager with 'app-e-cards':
 * '/home/cards' becomes { screen: 'app-e-cards', still: false, as: 'fleetManager', at:
 * '/home/cards' }. STILL is compared with whole names, so 'app-cards' there does not cover
 * 'app-cards-data', which has its own entry. As screens are the keys of a record, a persona can
 * list each only once there; a second visit, or one with steps, belongs below.
 */
export const stops: Stop[] = [
  ...opened.flatMap(([as, screens]) =>
    Object.entries(screens).map(([screen, at]) => ({ screen, still: STILL.includes(screen), as, at })),
  ),
  { screen: 'app-company-cards .tray', as: 'customer', at: m2pCards, steps: [press('Download')] },
  { screen: 'app-o-cards-details', as: 'customer', at: m2pCards, steps: [openFirst] },
  { screen: 'app-prepaid-card', as: 'customer', at: m2pCards, steps: [openOwn] },
  { screen: 'app-advance-setting', as: 'customer', at: m2pCards, steps: [openFirst, press('Advanced settings')] },
  {
    screen: 'app-card-limits',
    as: 'customer',
    at: m2pCards,
    steps: [openFirst, press('Advanced settings'), setting('Online payments')],
  },
  {
    screen: 'app-tray[name=withdrawal]',
    as: 'customer',
    at: m2pCards,
    steps: [openFirst, press('Advanced settings'), setting('Withdraw funds')],
  },
  { screen: 'app-owner-pine-card-details', as: 'pineOwner', at: pineCards, steps: [openFirst] },
  { screen: 'app-money-transfer .sheet', as: 'pineOwner', at: '/pine-cards-owner/money-transfer', steps: [openFirst] },
  {
    screen: 'app-auto-recharge-configuration-details',
    as: 'customer',
    at: '/auto-recharge-configuration-list',
    steps: [openRule],
  },
  {
    screen: 'app-pine-auto-recharge-configuration-details',
    as: 'pineOwner',
    at: '/pine-cards-owner/pine-auto-recharge-configuration-list',
    steps: [openRule],
  },
  {
    screen: 'app-o-all-transaction',
    as: 'customer',
    at: '/tabs/prepaid-cards-owner/wallet',
    steps: [press('View all')],
  },
  { screen: 'app-e-all-transaction', as: 'fleetManager', at: '/home/wallet', steps: [press('View all')] },
  {
    screen: 'app-pine-all-transaction',
    as: 'pineOwner',
    at: '/pine-cards-owner/owner-account',
    steps: [press('View all')],
  },
  {
    screen: 'app-tray[name=load]',
    as: 'pineOwner',
    at: '/pine-cards-owner/owner-account',
    steps: [press('Load money')],
  },
  {
    screen: 'app-o-recharge',
    still: true,
    as: 'customer',
    at: '/tabs/prepaid-cards-owner/groups',
    steps: [press('Recharge')],
  },
  {
    screen: 'app-threshold-setting',
    as: 'customer',
    at: '/tabs/prepaid-cards-owner/groups',
    steps: [press('Settings of the expense account')],
  },
  { screen: 'app-o-group-details', as: 'customer', at: '/o-group-details/41' },
  { screen: 'app-transaction-tray .tray', as: 'fleetManager', at: '/home/cards', steps: [openTransaction] },
  {
    screen: 'app-transaction-tray .tray',
    as: 'pineManager',
    at: '/card-data/pine-cards-transaction',
    steps: [openTransaction],
  },
  {
    screen: 'app-pine-advance-setting',
    as: 'pineManager',
    at: '/card-data/pine-cards-transaction',
    steps: [press('Advanced Settings')],
  },
  {
    screen: 'app-card-limits',
    as: 'pineManager',
    at: '/card-data/pine-cards-transaction',
    steps: [press('Advanced Settings'), setting('Online payments')],
  },
];
