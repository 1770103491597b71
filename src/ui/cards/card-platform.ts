import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { AutoRechargeService } from '../../services/auto-recharge.service';
import { CommonService } from '../../services/common.service';
import type { Amount } from '../../services/core/text/amounts';
import { needsData } from '../../services/core/request/answer';
import { sessionStore } from '../../services/core/session/session-store';
import { PineCardsOwnerService } from '../../services/pine-cards-owner.service';
import { PrepaidCardWalletService } from '../../services/prepaid-card-wallet.service';
import { PrepaidCardsCardService } from '../../services/prepaid-cards-card.service';
import type {
  AutoRechargeConfig,
  CorporateWallet,
  IssuedCard,
  PineLabsCard,
  PrepaidCard,
} from '../../services/records/prepaid.records';
import type { Id } from '../../services/records/records';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { CardWays, type KycHandoff } from './card-ways';
import { CARD_TRANSACTIONS, type TransactionKind } from './statement/transactions';

type Read<T> = Observable<SuccessReply<T>>;
type Reply<T = unknown> = Observable<SuccessReply<T> | LocalReply>;

/** All that sets a card platform apart: the owner's screens are the same for both. Methods take the platform's own cards. */
export interface CardPlatform<Card extends IssuedCard = IssuedCard> {
  readonly name: 'm2p' | 'pine';
  /** What names the card in requests for money and locks. */
  keyOf(card: Card): string;
  /** The balance to show; undefined where it is not known. */
  balanceOf(card: Card): Amount;

  /** The account that funds the cards. */
  account(): Read<CorporateWallet>;
  ownCards(): Read<Card[]>;
  employeeCards(): Read<Card[]>;
  /** Those that can take money. */
  activeCards(): Read<Card[]>;
  transfer(card: Card, amount: string): Reply;
  /** What the card holds now, where the platform can be asked. */
  liveBalance?(card: Card): Reply<{ availableAmount: number; monthlyReloadableAmount: number }>;
  /** What may still be loaded this month, where the platform says so. */
  loadable?(card: Card): Amount;
  lock(card: Card, flag: 'L' | 'UL'): Reply;
  /** The account earns cashback. */
  readonly cashback?: boolean;
  /** A blocked card can be unlocked again. */
  readonly unblocks?: boolean;

  /** The owner has one card there, and does not lock it. */
  readonly single?: boolean;
  /** The identity check that brings the owner a card. */
  readonly kyc: {
    readonly name: string;
    status(): Read<CheckState>;
    isDue(status?: string): boolean;
    open(state: CheckState): Promise<unknown>;
  };

  readonly autoRecharge: AutoRechargeService<Card>;
  cardsOf(config: AutoRechargeConfig<Card>): Card[];
  /** The least and the most that a threshold can be; any whole number without it. */
  readonly threshold?: { readonly min: number; readonly max: number };

  readonly paths: Readonly<
    Record<'account' | 'cards' | 'card' | 'transfer' | 'transactions' | 'configs' | 'config' | 'unassigned', string>
  >;
  readonly statement: TransactionKind;
  readonly cardStatement: TransactionKind;
  /** The file with what went through all cards. */
  readonly report: TransactionKind;
  /** Whose report it is: one platform takes the id as the user's record has it, the other as a text. */
  reportUser(): Id | undefined;
  /** Names the account in "… in your …". */
  readonly accountName: string;
  /** Who issued the cards, below lists of them. */
  readonly footer?: string;
}

interface CheckState {
  kycStatus: string;
  message?: string;
}

/** Sent with every lock and unlock. */
const LOCK_REASON = 'mgdh lju ygglrsa';

/** For the construction of the host of a shared screen. */
export function m2pCards(): CardPlatform<PrepaidCard> {
  const commonService = inject(CommonService);
  const ways = inject(CardWays);
  const cards = inject(PrepaidCardsCardService);
  const wallet = inject(PrepaidCardWalletService);
  return {
    name: 'm2p',
    cashback: true,
    keyOf: ({ kitNumber }) => kitNumber,
    balanceOf: ({ balance }) => balance ?? undefined,
    account: () => wallet.getOwnerWalletDetailService(),
    ownCards: () => cards.getCardsList('CORPORATE_CUSTOMER').pipe(needsData()),
    employeeCards: () => cards.getCardsList('EMPLOYEES'),
    activeCards: () => wallet.getOwnerCardListService(),
    transfer: ({ kitNumber }, amount) => wallet.transferMoneyService(kitNumber, amount),
    lock: ({ entityId, kitNumber: kitNo }, flag) =>
      cards.cardLockUnlock({ entityId, flag, kitNo, reason: LOCK_REASON }),
    kyc: {
      name: 'Video-KYC',
      status: () => wallet.checkKYCStatusService(),
      isDue: () => true,
      open: async (state) => {
        const failure = await ways.goToKyc(state as KycHandoff);
        if (failure) await commonService.errorToast(failure);
      },
    },
    autoRecharge: cards,
    cardsOf: (config) => config.cards ?? [],
    threshold: { min: 500, max: 150_000 },
    paths: {
      account: '/tabs/prepaid-cards-owner/wallet',
      cards: '/tabs/prepaid-cards-owner/cards',
      card: '/owner-cards-details',
      transfer: '/transfer-money',
      transactions: '/o-all-transaction',
      configs: '/auto-recharge-configuration-list',
      config: '/auto-recharge-configuration-details',
      unassigned: '/auto-recharge-unassigned-card-list',
    },
    statement: CARD_TRANSACTIONS.corporate,
    cardStatement: CARD_TRANSACTIONS.card,
    report: CARD_TRANSACTIONS.allCards,
    reportUser: () => commonService.getUserDetails()?.id,
    accountName: 'Taleso corporate account',
  };
}

/** For the construction of the host of a shared screen. */
export function pineCards(): CardPlatform<PineLabsCard> {
  const commonService = inject(CommonService);
  const owner = inject(PineCardsOwnerService);
  const locks = inject(PrepaidCardsCardService);
  return {
    name: 'pine',
    keyOf: ({ referenceNumber }) => referenceNumber,
    balanceOf: ({ pinelabBalance, balance, cardDetails }) =>
      pinelabBalance === null ? (cardDetails?.balance ?? balance ?? undefined) : pinelabBalance,
    account: () => owner.getOwnerCardDetails(),
    ownCards: () => owner.getMyCards('CORPORATE_CUSTOMER').pipe(needsData()),
    employeeCards: () => owner.getCardsList('EMPLOYEES'),
    activeCards: () => owner.getOwnerCardListService(),
    transfer: ({ referenceNumber }, amount) => owner.transferMoneyService(referenceNumber, amount),
    liveBalance: ({ referenceNumber }) => owner.cardBalanceAfterTransfer(referenceNumber),
    loadable: ({ monthlyReloadableAmount }) => monthlyReloadableAmount ?? 0,
    lock: ({ entityId, referenceNumber: kitNo }, flag) =>
      locks.cardLockUnlock({ entityId, flag, kitNo, reason: LOCK_REASON }),
    unblocks: true,
    single: true,
    kyc: {
      name: 'Full KYC',
      status: () => owner.checkKYCStatus(),
      isDue: (status) => status === 'PENDING',
      open: () => commonService.openWith('/card-data/pine-kyc', { fromPage: 'home-owner-cards' }),
    },
    autoRecharge: owner,
    cardsOf: (config) => config.plCards ?? [],
    paths: {
      account: '/pine-cards-owner/owner-account',
      cards: '/pine-cards-owner/owner-card',
      card: '/pine-cards-owner/card-details',
      transfer: '/pine-cards-owner/money-transfer',
      transactions: '/card-data/pine-all-transaction',
      configs: '/pine-cards-owner/pine-auto-recharge-configuration-list',
      config: '/pine-cards-owner/pine-auto-recharge-configuration-details',
      unassigned: '/pine-cards-owner/pine-auto-recharge-unassigned-card-list',
    },
    statement: CARD_TRANSACTIONS.pineCorporate,
    cardStatement: CARD_TRANSACTIONS.pineCard,
    // The one that names the cards of all holders: the other knows a single card.
    report: CARD_TRANSACTIONS.pineCorporate,
    reportUser: () => sessionStore.get('prepaidCardUserId'),
    accountName: 'PineLabs pool account',
    footer: 'Issued By PineLabs',
  };
}
