/*
 * Holds the filter and the paged list of top-ups and saves them as CSV. Both the list and the
 * download go through getAllTransaction, so they follow the same applied filter. The report
 * answers with column names and bare arrays, which become records first and display lines after
 * that.
 */
import { computed, inject, Service } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { mapColData, report } from '../../services/core/request/report-runner';
import { sessionStore } from '../../services/core/session/session-store';
import type { PgTxnRecord } from '../../services/records/wallet.records';
import { WalletService } from '../../services/wallet.service';
import { pagedList } from '../../ui/lists/paged-list';
import { chipsOf, type FilterRules, walletFilter, windowOf } from '../../ui/ledger/filter';
import { topUpLine } from './lines';

/** The top-ups through the bank's payment page. */
@Service({ autoProvided: false })
@Guarded('top-ups')
export class TopUps {
  private readonly commonService = inject(CommonService);
  private readonly walletService = inject(WalletService);

  /**
   * The window reaches back 182 days when no dates are chosen: on 1 January 2027 it starts on 3
   * July 2026.
   */
  readonly rules = {
    days: 182,
    tooLong: 'Please enter date between six month',
    reversed: 'Start date cannot be greater than end date',
    kinds: [
      { value: 'SUCCESS', text: 'Success' },
      { value: 'FAILED', text: 'Failed' },
      { value: 'PENDING', text: 'Pending' },
    ],
    placeholder: 'Select transaction status',
  } satisfies FilterRules;
  /**
   * The list is created after the filter, so the callback must look it up when it runs and not
   * before.
   */
  readonly filter = walletFilter(() => void this.list.restart());
  readonly list = pagedList({
    ask: (page) => this.getAllTransaction({ page, format: '' }),
    rows: ({ columns, data }) => mapColData<PgTxnRecord>(columns, data),
    row: topUpLine,
    // Pages count from 0 and paginationCount names the last one: 2 means pages 0, 1 and 2. Without
    // a count, only an empty page ends the list.
    last: (rows, page, reply) => !rows.length || page >= (reply.paginationCount ?? Infinity),
  });
  readonly chips = computed(() => chipsOf(this.filter, this.list.rows()));
  readonly exportable = computed(() => !!this.list.rows()?.length);

  apply(): void {
    this.filter.apply();
  }

  async download(): Promise<void> {
    const reply = await this.commonService.attempt(this.getAllTransaction({ format: 'csv' }));
    if (reply) await this.commonService.saveCsv(reply, 'PGreport');
  }

  private getAllTransaction(part: { page?: number; format: '' | 'csv' }) {
    const query = report({
      name: 'pgtxnreport',
      params: { user_id: sessionStore.get('prepaidCardUserId') },
      filters: {
        date_time: windowOf(this.filter, this.rules),
        txn_status: [this.filter.applied().kind || null],
      },
      sort: { date_time: 'desc' },
      rows: 20,
      ...part,
    });
    return this.walletService.getPGTransaction(query);
  }
}
