import { computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onStale, pathOf } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import { PrepaidCardGroupService } from '../../services/prepaid-card-group.service';
import type { ExpenseWalletSummary, RechargeKind } from '../../services/records/prepaid.records';
import type { Id } from '../../services/records/records';
import type { SuccessReply } from '../../services/records/replies';
import { statementOpener } from '../../ui/cards/company-account';
import { recentTransactions } from '../../ui/cards/statement/recent-transactions';
import type { TransactionKind } from '../../ui/cards/statement/transactions';

/** What the recharge page is opened with. */
export interface RechargeHandoff {
  id: Id;
  kind: RechargeKind;
  /** Where the page leads back to, and the bank's result too. */
  back: string;
  result?: string;
}

interface Options {
  kind: TransactionKind;
  recharge: RechargeKind;
  /** The page with its whole statement. */
  statement: string;
  /** Whether there is one. */
  check?: () => Observable<SuccessReply>;
  read: () => Observable<SuccessReply<ExpenseWalletSummary>>;
  settings?: () => unknown;
}

/** The account for tolls and what was paid from it, read again each time the tab is shown. For a page's construction. */
export function expenseAccount({ kind, recharge, statement, check: ask, read, settings }: Options) {
  const commonService = inject(CommonService);
  const groups = inject(PrepaidCardGroupService);
  const router = inject(Router);
  const open = statementOpener(statement);
  const recent = recentTransactions(kind);
  const check = fetched(() => commonService.request(ask?.() ?? groups.checkWalletExistService()), { still: true });
  const summary = fetched(() => commonService.request(read()).then(withData), { still: true });
  /** Undefined while nobody knows. An old no is none: the account may have been made since. */
  const exists = computed(() => {
    if (check.value()?.data === true) return true;
    return !check.value() || check.loading() || check.failed() ? undefined : false;
  });
  const wallet = computed(() => summary.value()?.data?.walletBalance);
  const walletId = computed(() => wallet()?.walletId);
  const tray = signal('');

  const load = async (): Promise<void> => {
    await check.load();
    if (exists()) await Promise.all([summary.load(), recent.load(sessionStore.get('prepaidCardUserId'))]);
  };
  onEnter(() => {
    tray.set('');
    return load();
  });
  onStale(load); // whether there is an account comes first, also then

  return {
    exists,
    failed: check.failed,
    failure: check.failure,
    /** Undefined while it is being read: after a payment the one before would pass for the present one. */
    balance: computed(() => (check.loading() || summary.loading() ? undefined : (wallet()?.currentBalance ?? null))),
    unread: summary.failure,
    /** A payment must name it. */
    walletId,
    recent,
    tray,
    load,
    settings,
    viewAll: () => open(kind),
    loadMoney(): void {
      const opened: RechargeHandoff = { id: walletId()!, kind: recharge, back: pathOf(router.url) };
      void commonService.openWith('/o-recharge', opened);
    },
  };
}

export type ExpenseAccount = ReturnType<typeof expenseAccount>;
