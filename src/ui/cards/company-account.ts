import { computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onStale, pathOf } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import type { CardPlatform } from './card-platform';
import { recentTransactions } from './statement/recent-transactions';
import type { StatementHandoff, TransactionKind } from './statement/transactions';

/** Opens a whole statement, and comes back from it to the page that shows now. For a page's construction. */
export function statementOpener(path: string) {
  const commonService = inject(CommonService);
  const router = inject(Router);
  return (kind: TransactionKind): void => {
    const userId = sessionStore.get('prepaidCardUserId') ?? '';
    void commonService.openWith(path, { kind, userId, from: pathOf(router.url) } satisfies StatementHandoff);
  };
}

/** The account that funds a company's cards, read again each time the page is shown. For a page's construction. */
export function companyAccount(platform: CardPlatform) {
  const commonService = inject(CommonService);
  const open = statementOpener(platform.paths.transactions);
  const recent = recentTransactions(platform.statement);
  const reply = fetched(() => commonService.request(platform.account()).then(withData));
  const wallet = computed(() => reply.value()?.data);
  const tray = signal('');
  const load = (): Promise<unknown> => Promise.all([reply.load(), recent.load(sessionStore.get('prepaidCardUserId'))]);
  onEnter(() => {
    tray.set('');
    return load();
  });
  onStale(load);
  return {
    platform,
    wallet,
    /** Undefined while it is being read: after a transfer the one before would pass for the present one. */
    balance: computed(() => (reply.loading() ? undefined : (wallet()?.balance ?? null))),
    /** What it holds is not known: an old figure would hide a transfer. */
    failed: reply.failed,
    failure: reply.failure,
    recent,
    tray,
    load,
    viewAll: () => open(platform.statement),
  };
}

export type CompanyAccount = ReturnType<typeof companyAccount>;
