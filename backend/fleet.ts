import { type Random, randomFor } from './random.ts';

export type Role = 'CORPORATE_CUSTOMER' | 'FLEET_MANAGER' | 'DRIVER' | 'CHANNEL_PARTNER' | 'SALES_AGENT';

export interface Persona {
  readonly label: string;
  readonly roles: readonly Role[];
  /** No vehicles, no money moved, nothing to list. */
  readonly empty?: boolean;
  readonly rejected?: boolean;
  /** The number has no account until it signs up. */
  readonly unknown?: boolean;
  /** It began to sign up once and can go on. */
  readonly unfinished?: boolean;
  /** Transactions in the wallet's statement. */
  readonly transactions?: number;
  /** Vehicles with tags of any bank. */
  readonly vehicles?: number;
}

/** Who signs in: the mobile number's last digit decides. */
export const PERSONAS: readonly Persona[] = [
  {
    label: 'customer with 1,000 transactions and 5,000 vehicles',
    roles: ['CORPORATE_CUSTOMER'],
    transactions: 1000,
    vehicles: 5000,
  },
  { label: 'customer', roles: ['CORPORATE_CUSTOMER'] },
  { label: 'fleet manager', roles: ['FLEET_MANAGER'] },
  { label: 'driver', roles: ['DRIVER'] },
  { label: 'channel partner', roles: ['CHANNEL_PARTNER'] },
  { label: 'sales representative', roles: ['SALES_AGENT'] },
  { label: 'customer and fleet manager', roles: ['CORPORATE_CUSTOMER', 'FLEET_MANAGER'] },
  { label: 'customer with nothing yet', roles: ['CORPORATE_CUSTOMER'], empty: true },
  { label: 'customer whose application was rejected', roles: ['CORPORATE_CUSTOMER'], empty: true, rejected: true },
  { label: 'no account yet', roles: ['CORPORATE_CUSTOMER'], empty: true, unknown: true },
];

/** How far somebody is with a card platform: none of it, or the KYC that its card waits for. */
export type CardState = 'NONE' | 'PENDING' | 'CALL_NOT_COMPLETE' | 'REJECTED' | 'CALL_COMPLETED' | 'INITIATED' | 'FULL';

export interface CardHolding {
  readonly label: string;
  readonly m2p: CardState;
  readonly pine: CardState;
  /** Agreed to the terms of prepaid cards. */
  readonly consent: boolean;
}

const holding = (label: string, m2p: CardState, pine: CardState, consent = true) => ({ label, m2p, pine, consent });

/** Which prepaid cards somebody has: the digit before the last decides. */
export const CARDS: readonly CardHolding[] = [
  holding('cards of M2P and Pine Labs', 'FULL', 'FULL'),
  holding('cards of M2P', 'FULL', 'NONE'),
  holding('cards of Pine Labs', 'NONE', 'FULL'),
  holding('M2P, terms not accepted and KYC pending', 'PENDING', 'NONE', false),
  holding('M2P, KYC call cut off', 'CALL_NOT_COMPLETE', 'NONE'),
  holding('M2P, KYC rejected', 'REJECTED', 'NONE'),
  holding('M2P, KYC call being checked', 'CALL_COMPLETED', 'NONE'),
  holding('Pine Labs, KYC pending', 'NONE', 'PENDING'),
  holding('Pine Labs, card on its way', 'NONE', 'INITIATED'),
  holding('no cards', 'NONE', 'NONE'),
];

/** A 9 before the last digit leaves the same person with nothing to list. */
function personaOf(mobile: string): Persona {
  const persona = PERSONAS[Number(mobile.at(-1))];
  if (mobile.at(-2) !== '9') return persona;
  return persona.unknown ? { ...persona, unfinished: true } : { ...persona, empty: true };
}

export interface Fleet {
  readonly mobile: string;
  readonly persona: Persona;
  readonly cards: CardHolding;
  readonly id: number;
  readonly customerId: string;
  userName: string;
  corporateName: string;
  email: string;
  /** Has an account: everyone but a persona that is unknown and has not signed up. */
  registered: boolean;
}

const fleets = new Map<string, Fleet>();

export const isMobile = (text: unknown): text is string => /^[6-9]\d{9}$/.test(String(text));

export function fleetOf(mobile: string): Fleet {
  const known = fleets.get(mobile);
  if (known) return known;

  const random = randomFor(mobile);
  const persona = personaOf(mobile);
  const [first, last] = [random.pick(FIRST_NAMES), random.pick(LAST_NAMES)];
  const fleet: Fleet = {
    mobile,
    persona,
    cards: CARDS[persona.empty ? 9 : Number(mobile.at(-2))],
    id: random.int(10_000, 99_999),
    customerId: `KC${random.digits(8)}`,
    userName: `${first} ${last}`,
    corporateName: `${last} ${random.pick(['Roadlines', 'Logistics', 'Transport Co', 'Carriers', 'Freight Movers'])}`,
    email: `${first}.${last}@example.in`.toLowerCase(),
    registered: !persona.unknown,
  };
  fleets.set(mobile, fleet);
  return fleet;
}

/** The fleet of a customer id that was told before. */
export const customerOf = (customerId: unknown): Fleet | undefined =>
  [...fleets.values()].find((fleet) => fleet.customerId === customerId);

/**
 * What one area keeps for each fleet, made when it is first asked for. Every area draws from its own run of random
 * values, so a change in one never moves the data of another.
 */
export function perFleet<T>(name: string, make: (fleet: Fleet, random: Random) => T): (fleet: Fleet) => T {
  const kept = new WeakMap<Fleet, { value: T }>();
  return (fleet) => {
    let entry = kept.get(fleet);
    if (!entry) kept.set(fleet, (entry = { value: make(fleet, randomFor(`${fleet.mobile} ${name}`)) }));
    return entry.value;
  };
}

export const FIRST_NAMES = `Rajesh Sunita Imran Lakshmi Gurpreet Anil Fatima Suresh Kavita Mahesh Deepak Meena
  Arjun Pooja Vikram Shabana Harish Geeta Santosh Rekha`.split(/\s+/);
export const LAST_NAMES = `Sharma Patil Khan Reddy Singh Yadav Shaikh Naidu Joshi Verma Nair Das Chauhan Gowda
  Mishra Pawar`.split(/\s+/);
