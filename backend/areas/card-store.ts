import { type CardState, type Fleet, perFleet } from '../fleet.ts';
import type { Random } from '../random.ts';
import { Refusal } from '../replies.ts';
import { DAY } from '../time.ts';
import { peopleOf } from './fleet-groups.ts';

export type Platform = 'm2p' | 'pine';

/** A movement of a card or of the account that funds cards. */
export interface Movement {
  readonly id: string;
  readonly at: number;
  readonly type: 'DEBIT' | 'CREDIT';
  readonly amount: number;
  readonly closing: number;
  readonly text: string;
  readonly status: 'SUCCESS' | 'FAILED';
  /** The card that the money came from or went to, and who carries it. */
  readonly cardNo?: string;
  readonly holder?: string;
  readonly vrn?: string;
  /** What the payment gateway keeps. */
  readonly fee?: number;
}

export interface Account {
  balance: number;
  /** Newest first. */
  readonly movements: Movement[];
}

export interface Card extends Account {
  readonly id: number;
  readonly platform: Platform;
  /** Names the card on its platform. */
  readonly key: string;
  readonly entityId: string;
  readonly userId: number;
  readonly holder: string;
  readonly number: string;
  readonly own: boolean;
  /** The backend's own record of the balance, which lags behind the platform. */
  readonly recorded: number;
  /** The platform tells no balance of it. */
  readonly silent: boolean;
  status: 'ACTIVE' | 'UNLOCKED' | 'LOCKED' | 'BLOCKED';
  configId?: number;
  /** Online payments: amounts and numbers, as they were set. */
  limits?: Record<string, string | number>;
}

export interface Config {
  readonly id: number;
  threshold: number;
  rechargeUpto: number;
}

export interface Purse extends Account {
  kyc: CardState;
  readonly accountNumber: string;
  readonly cards: Card[];
  readonly configs: Config[];
}

/** No card, and no account that funds cards, holds more. */
export const MOST = 200_000;
export const masked = (number: string) => `${number.slice(0, 4)}XXXXXXXX${number.slice(-4)}`;
const paise = (rupees: number) => Math.round(rupees * 100) / 100;

type Change = Pick<Movement, 'type' | 'amount' | 'text'> & Partial<Movement>;

export function move(account: Account, { type, amount, ...rest }: Change): void {
  const closing = (account.balance = paise(account.balance + (type === 'DEBIT' ? -amount : amount)));
  const id = `${rest.fee === undefined ? 'CT' : 'ET'}${4_100_000 + account.movements.length}`;
  account.movements.unshift({ id, at: Date.now(), status: 'SUCCESS', type, amount: paise(amount), closing, ...rest });
}

/** An amount that a request asks to move: rupees, and paise at most. */
export function amountIn(value: unknown): number {
  const amount = /^\d+(\.\d{1,2})?$/.test(String(value)) ? Number(value) : 0;
  if (!amount) throw new Refusal('PRE400', 'Please enter a valid amount.', { errors: { amount: 'Not an amount' } });
  return amount;
}

/** Fills an account with a past that ends at the balance wanted. */
function past(
  account: Account,
  random: Random,
  { count, ends, debit, credit }: Record<'debit' | 'credit', () => Change> & { count: number; ends: number },
): void {
  const moments = random.moments(count, 110);
  for (const at of moments) {
    const change = account.balance < 4000 ? credit() : debit();
    move(account, { ...change, amount: Math.min(change.amount, change.type === 'DEBIT' ? account.balance : MOST), at });
  }
  const rest = paise(ends - account.balance);
  if (rest) move(account, { ...(rest > 0 ? credit() : debit()), amount: Math.abs(rest), at: Date.now() - DAY / 12 });
}

const SHOPS = [
  'Diesel, Khed Shivapur',
  'Highway dhaba, Satara',
  'Tyre repair, Karad',
  'Parking, Navi Mumbai',
  'Engine oil',
];

/** The employees' cards: what can be wrong with a card is wrong with one of them. */
const EMPLOYEES: readonly Partial<Pick<Card, 'status' | 'balance' | 'silent' | 'configId'>>[] = [
  { balance: 12_450.75, configId: 61 },
  { balance: 830 }, // carries the name of the first
  { balance: 5200.5, status: 'LOCKED' },
  { balance: 0, status: 'BLOCKED' },
  { balance: 199_750.5 },
  { balance: 0 },
  { balance: 7310.25, silent: true, configId: 61 },
  { balance: 2999.99, configId: 62 },
  { balance: 640 },
];

const purse = (platform: Platform) =>
  perFleet(`${platform} cards`, (fleet, random): Purse => {
    const kyc = fleet.cards[platform];
    const first = platform === 'm2p' ? 900 : 950;
    const made: Purse = {
      kyc,
      accountNumber: `KORDP${random.digits(10)}`,
      balance: 0,
      movements: [],
      cards: [],
      configs: [],
    };
    if (kyc === 'NONE') return made;

    const people = peopleOf(fleet);
    const holders = [
      { userId: fleet.id, holder: fleet.userName, own: true, balance: 18_240.5 },
      ...EMPLOYEES.map((state, at) => {
        const { id, participantName } = people[at];
        return { userId: id, holder: at === 1 ? people[0].participantName : participantName, own: false, ...state };
      }),
    ];
    for (const [at, { balance: ends = 0, ...known }] of holders.entries()) {
      const card: Card = {
        id: first + at,
        platform,
        key: `${platform === 'm2p' ? '11' : '37'}${random.digits(10)}`,
        entityId: `KORD${random.digits(8)}`,
        number: `6${random.digits(15)}`,
        recorded: Math.floor(ends / 2),
        silent: false,
        status: 'ACTIVE',
        balance: 0,
        movements: [],
        ...known,
      };
      past(card, random, {
        count: card.own ? 64 : 12,
        ends,
        debit: () => ({
          type: 'DEBIT',
          amount: random.rupees(40, 2500),
          text: random.pick(SHOPS),
          holder: card.holder,
        }),
        credit: () => ({
          type: 'CREDIT',
          amount: random.int(10, 40) * 500,
          text: 'From the corporate account',
          holder: card.holder,
        }),
      });
      made.cards.push(card);
    }
    made.configs.push(
      { id: 61, threshold: 1000, rechargeUpto: 10_000 },
      { id: 62, threshold: 500, rechargeUpto: 5000 },
    );
    past(made, random, {
      count: 57,
      ends: 86_420.75,
      debit: () => {
        const { number, holder } = random.pick(made.cards);
        const amount = random.int(1, 12) * 500;
        return { type: 'DEBIT', amount, text: 'Transferred to card', cardNo: masked(number), holder };
      },
      credit: () => ({ type: 'CREDIT', amount: random.int(20, 90) * 1000, text: 'Loaded by NEFT' }),
    });
    return made;
  });

const purses = { m2p: purse('m2p'), pine: purse('pine') };

/** A company's corporate account on one platform, with its cards and their rules. */
export const purseOf = (fleet: Fleet, platform: Platform): Purse => purses[platform](fleet);

/** Cards come to their holder with the KYC. */
export const cardsOf = (fleet: Fleet, platform: Platform): Card[] => {
  const { cards, kyc } = purseOf(fleet, platform);
  return cards.filter(({ own }) => !own || kyc === 'FULL');
};

export function cardOf(fleet: Fleet, key: unknown, platforms: readonly Platform[] = ['m2p', 'pine']): Card {
  const card = platforms.flatMap((one) => cardsOf(fleet, one)).find((one) => one.key === String(key));
  if (!card) throw new Refusal('PRE404', 'This card was not found.', { status: 404 });
  return card;
}
