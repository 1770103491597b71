import { computed, inject, signal, type Signal } from '@angular/core';
import { Router } from '@angular/router';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { type Amount, cardSpace } from '../../services/core/text/amounts';
import { withData } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onStale, pathOf } from '../../services/core/page/page-life';
import { withoutNulls } from '../../services/core/request/without-nulls';
import type { IssuedCard } from '../../services/records/prepaid.records';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { recentTransactions } from './statement/recent-transactions';
import type { StatementHandoff, TransactionKind } from './statement/transactions';

type Reply<T> = Observable<SuccessReply<T> | LocalReply>;
type Shown = Pick<IssuedCard, 'userId' | 'customerName' | 'maskedCardNumber' | 'balance'>;

/** What the page of one card is opened with. */
export interface CardDetailsHandoff<Card> {
  readonly card: Card;
  /** It is the user's own card, not an employee's. */
  readonly own: boolean;
}

export interface CardSource<Card> {
  readonly kind: TransactionKind;
  /** The page that lists them all. */
  readonly list: string;
  /** Where that page leads back to; by default to the card. */
  readonly after?: string;
  /** The card that the page was opened with: it is shown before anything is read. */
  readonly given?: Signal<Card | undefined>;
  /** The card as it is now, if there is one; not needed where `given` tells whose it is, and all that does not change. */
  readonly read?: (given?: Card) => Reply<Card | undefined>;
  /** Asks the platform for the balance, where the backend's record of it lags. */
  readonly live?: (card: Card) => Reply<{ availableAmount: number | null } | null>;
  /** What else the page shows of the card. */
  readonly also?: (card: Card) => Promise<unknown>;
}

/** One card with its balance and newest transactions, read again each time the page is shown. For a page's construction. */
export function cardScreen<Card extends Shown>({ kind, list, after, given, read, live, also }: CardSource<Card>) {
  const commonService = inject(CommonService);
  const router = inject(Router);
  const recent = recentTransactions(kind);
  const tray = signal('');
  const reply = fetched(async () => {
    const answer = await commonService.request(read!(given?.()));
    return given ? withData(answer) : answer; // what the page was opened with may be old by now
  });
  /** Read by its number, a card may come without its names: it keeps those that it was opened with. */
  const card = computed(() => {
    const now = reply.value()?.data;
    return now ? { ...given?.(), ...withoutNulls(now), balance: now.balance } : given?.();
  });
  const amount = fetched(() => commonService.request(live!(card()!)).then(withData));
  /** The user has no card. */
  const none = computed(() => !!reply.value() && !card());
  let opened: Card | undefined;
  let reading: Promise<void> | undefined;

  async function load(): Promise<void> {
    if (opened !== given?.()) {
      opened = given?.();
      reply.clear();
      amount.clear();
      recent.clear();
    }
    if (given && !opened) return;
    reading = read && reply.load();
    if (!card()) await reading;
    const known = card();
    if (known) await Promise.all([readStatement(), live && amount.load(), also?.(known)]);
  }

  /** Where the list did not tell whose card it is, its own record does. */
  async function readStatement(): Promise<void> {
    if (!card()?.userId) await reading;
    await recent.load(card()?.userId);
  }

  onEnter(() => {
    tray.set('');
    return load();
  });
  onStale(load);

  return {
    card,
    /** As the issuer writes it, where the lines show what the issuer tells. */
    number: computed(() => {
      const number = card()?.maskedCardNumber;
      return kind.details === 'issuer' ? number : cardSpace(number);
    }),
    /** Of the card itself. */
    failed: reply.failed,
    failure: reply.failure,
    none,
    /** Undefined while it is being read; null where nobody knows it. */
    balance: computed((): Amount => {
      const platform = amount.value()?.data;
      const source = live ? amount : reply;
      // Read again, it may have changed: the one before would pass for the present one.
      if (!card() || (live && !platform) || (source.value() && source.loading())) return undefined;
      return platform?.availableAmount ?? card()!.balance ?? null;
    }),
    /** Why nobody knows it. */
    balanceFailure: (live ? amount : reply).failure,
    /** There are transactions, or there may be: without its own record nobody knows whose card it is. */
    listed: computed(() => !none() && (!reply.failed() || !!recent.rows() || !!card()?.userId)),
    /** That record is on its way. */
    waiting: computed(() => !card() || reply.loading()),
    recent,
    tray,
    load,
    /** Reads all of it again, and ends with the card's own record. */
    async renew(): Promise<void> {
      void load();
      await reading;
    },
    viewAll(): void {
      const whole: StatementHandoff = { kind, userId: card()!.userId!, from: after ?? pathOf(router.url) };
      void commonService.openWith(list, whole);
    },
  };
}

export type CardScreen = ReturnType<typeof cardScreen>;
