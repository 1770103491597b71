import { computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { momentText } from '../../../services/core/text/date-text';
import { received } from '../../../services/core/page/hand-off';
import { onEnter, onHardwareBack } from '../../../services/core/page/page-life';
import { PrepaidCardGroupService } from '../../../services/prepaid-card-group.service';
import { accountList, ENTRY_TYPES, type ListQuery, plainTime } from '../../ledger/account-list';
import {
  CARD_TRANSACTIONS,
  cardReports,
  type CardTransaction,
  type StatementHandoff,
  transactionDetails,
  transactionLine,
  type TransactionKind,
} from './transactions';

/**
 * A whole statement of a card or an account, for the ledger's page. `home`: where the page leads that was opened without
 * one. `issuer`: lines show what the card's issuer tells of them; `notes`: what they show below the description, where
 * that is not the same as on the page before. For a page's construction.
 */
export function cardStatement(
  home: () => string,
  { issuer = false, notes }: { issuer?: boolean; notes?: TransactionKind['notes'] } = {},
) {
  const commonService = inject(CommonService);
  const groups = inject(PrepaidCardGroupService);
  const nav = inject(NavController);
  const ask = cardReports();
  const opened = received<StatementHandoff>();
  const kind = computed((): TransactionKind => {
    const asked = opened()?.kind ?? CARD_TRANSACTIONS.card;
    const shown = { ...asked, notes: notes ?? asked.notes };
    return issuer ? { ...shown, details: 'issuer', timed: false, plain: false } : shown;
  });
  const back = computed(() => opened()?.from ?? home());
  const exportable = signal(true);
  /** The issuer's reports take a moment to the minute, as its field holds it. */
  const moment = (text: string): string => (issuer ? text.slice(0, 16) : plainTime(text));
  const query = ({ from, to, kind: type }: ListQuery) => ({
    userId: opened()!.userId,
    from: moment(from),
    to: moment(to),
    type: type as 'CREDIT' | 'DEBIT' | '',
  });

  const list = accountList<CardTransaction>({
    heading: 'All transactions',
    about: issuer ? 'Card Transaction Details' : 'Transaction details',
    kinds: ENTRY_TYPES,
    placeholder: 'Select transaction type',
    rules: {
      pull: false,
      note: '',
      // The issuer's reports want a type, and a whole window or none. Elsewhere either will do, and beside a type the
      // window may lack its end: it lasts until now.
      ready: ({ from, to, kind: type }) => (issuer ? !!type && !from === !to : (!!from || !to) && (!!type || !!to)),
    },
    windowText: ({ from, to }) => `From ${momentText(plainTime(from))} To ${momentText(plainTime(to))}`,
    noMatch: 'No transactions found.',
    size: 10, // the backend's own mark of the last page, whatever was asked for
    ask: (asked, _offset, page) => ask(kind(), { ...query(asked), page }),
    line: (row) => ({
      ...transactionLine(row, kind()),
      heading: row.txn_description ?? '',
      details: transactionDetails(row, kind()),
    }),
    csv: { name: () => kind().file, ask: (asked) => ask(kind(), { ...query(asked), download: true }) },
    exportable,
  });

  let shown: StatementHandoff | undefined;
  onHardwareBack(() => nav.navigateBack(back()));
  onEnter(async () => {
    const statement = opened();
    if (!statement) return nav.navigateBack(home());
    if (statement !== shown)
      list.filter.clear(); // reads the list too
    else await list.list.reload();
    shown = statement;
    exportable.set(statement.kind.details !== 'expense');
    if (exportable()) return undefined;
    const answer = await commonService.request(groups.checkWalletExistService());
    exportable.set(!answer.ok || answer.reply.data === true);
    return undefined;
  });

  return { lists: [list], back };
}
