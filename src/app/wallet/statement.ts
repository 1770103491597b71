/*
 * Holds the statement's filter, its paged rows and the balance. A changed filter reads the balance
 * and restarts the list; the list builds its requests from the applied filter and passes replies
 * to hear(), which settles whether an export is offered. The field unanswered ties apply() to the
 * request that follows, so that a freshly applied filter can be told from a mere refresh.
 */
import { computed, inject, Service, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import type { RespDataReply } from '../../services/records/replies';
import type { TxnType, WalletStatementRecord } from '../../services/records/wallet.records';
import { WalletService } from '../../services/wallet.service';
import { pagedList } from '../../ui/lists/paged-list';
import { chipsOf, type FilterRules, type WalletFilter, walletFilter, windowOf } from '../../ui/ledger/filter';
import { statementLine } from './lines';

/** The wallet's balance and statement, which are read together. */
@Service({ autoProvided: false })
@Guarded('statement')
export class Statement {
  private readonly commonService = inject(CommonService);
  private readonly walletService = inject(WalletService);

  readonly rules = {
    days: 90,
    tooLong: 'Please enter date between three month',
    reversed: 'Start date cannot be greater than end date',
    kinds: [
      { value: 'DEBIT', text: 'Debit' },
      { value: 'CREDIT', text: 'Credit' },
    ],
    placeholder: 'Select transaction type',
  } satisfies FilterRules;
  readonly filter = walletFilter(() => {
    void this.checkBalance();
    void this.list.restart();
  });
  readonly list = pagedList({
    // error is true just for page 0 of the filter last applied, as long as no reply has come. The
    // comparison is by identity, so the new filter made by clearing a chip does not match.
    ask: (pageNo) =>
      this.walletService.getAll({
        ...this.query(),
        pageNo,
        reportFormat: 'VIEW',
        error: pageNo === 0 && this.unanswered === this.filter.applied(),
      }),
    rows: ({ respData }) => respData ?? [],
    row: statementLine,
    came: (reply) => this.hear(reply),
    // The list ends with the first empty page, so finding the end takes one more request.
    last: (rows) => !rows.length,
  });
  readonly chips = computed(() => chipsOf(this.filter, this.list.rows()));
  readonly exportable = signal(true);

  readonly walletData = fetched(() =>
    this.commonService.request(this.walletService.checkBalance({ mode: 'BAL' })).then(withData),
  );
  /** Nothing after a failure: an old figure would tell that a top-up was lost. */
  readonly balance = computed(() => {
    // Undefined stands for no usable reply, null for a reply without a balance. A balance of 0
    // passes through, as ?? replaces only null and undefined.
    const reply = this.walletData.value();
    return !reply || this.walletData.failed() ? undefined : (reply.data.balance ?? null);
  });

  /** The filter that was applied last, until its first reply. */
  private unanswered?: WalletFilter;

  /** Money may have moved since: the balance before would pass for the present one. */
  async readAgain(): Promise<void> {
    this.walletData.clear();
    await Promise.all([this.checkBalance(), this.list.reload()]);
  }

  async checkBalance(): Promise<void> {
    // Taken before the loading and asked after it: the failure is shown only if waits() then
    // agrees.
    const waits = this.commonService.patience();
    await this.walletData.load();
    const failure = this.walletData.failure();
    if (failure && waits()) await this.commonService.errorToast(failure);
  }

  apply(): void {
    // Has to come before filter.apply(), which restarts the list: its first request already
    // compares the applied filter with this one.
    this.unanswered = this.filter.draft();
    this.filter.apply();
  }

  async download(): Promise<void> {
    const asked = this.walletService.getAll({ ...this.query(), pageNo: 0, reportFormat: 'DOWNLOAD' });
    const reply = await this.commonService.attempt(asked);
    if (reply) await this.commonService.saveCsv(reply, 'walletStatement.csv');
  }

  /**
   * Reads the applied filter and not the draft, so half-made edits reach neither the list nor the
   * download.
   */
  private query() {
    const [fromDate, toDate] = windowOf(this.filter, this.rules);
    const { kind, vrn } = this.filter.applied();
    return { fromDate, toDate, txnType: kind as TxnType | '', vrn };
  }

  private hear(reply: RespDataReply<WalletStatementRecord[]>): void {
    this.unanswered = undefined;
    // Set anew with each reply: '000' turns the export off, and a later '0000' turns it on again.
    this.exportable.set(reply.errorCode !== '000');
    if (!this.exportable()) void this.commonService.simpleToast(reply.humanMessage);
  }
}
