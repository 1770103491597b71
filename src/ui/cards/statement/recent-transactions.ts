import { computed, inject } from '@angular/core';
import { CommonService } from '../../../services/common.service';
import { fetched } from '../../../services/core/request/fetched';
import { reportRows } from '../../../services/core/request/report-runner';
import type { Id } from '../../../services/records/records';
import { chosenRow } from '../../lists/chosen-row';
import { cardReports, type CardTransaction, type TransactionKind } from './transactions';

/**
 * The ten newest lines of a statement, and the one whose details are open. For a page's construction; the page calls
 * `load` once it knows whose statement it is, and when it reads itself again.
 */
export function recentTransactions(kind: TransactionKind) {
  const commonService = inject(CommonService);
  const ask = cardReports();
  let userId: Id | undefined;
  const reply = fetched(() => commonService.request(ask(kind, { userId: userId!, recent: true })), { still: true });
  const rows = computed(() => {
    const known = reply.value();
    return known && reportRows<CardTransaction>(known).filter((row) => row !== null);
  });

  return {
    kind,
    rows,
    failed: reply.failed,
    failure: reply.failure,
    loading: reply.loading,
    chosen: chosenRow(rows),
    /** Of the user named, or of the one named before. Without either nothing is asked. */
    async load(user = userId): Promise<void> {
      if (user !== userId) reply.clear();
      userId = user;
      if (user) await reply.load();
    },
    /** For another card, until it is known whose that is. */
    clear(): void {
      userId = undefined;
      reply.clear();
    },
  };
}

export type RecentTransactions = ReturnType<typeof recentTransactions>;
