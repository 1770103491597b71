/*
 * Drives Statement and TopUps against a faked WalletService and a fixed clock, and checks the
 * queries they send and what they make of the replies. The fakes are shared by the tests and reset
 * before each one, so a test has to give its replies before it makes a list ask.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { WalletService } from '../../services/wallet.service';
import { Statement } from './statement';
import { TopUps } from './top-ups';

describe('the lists of the wallet', () => {
  const getAll = vi.fn();
  const getPGTransaction = vi.fn();
  const simpleToast = vi.fn();
  // The default '0000' is not the '000' that turns the export off.
  const reply = (errorCode = '0000') => of({ errorCode, humanMessage: `Said ${errorCode}`, respData: [] });

  beforeEach(() => {
    // Half past midnight, local time: east of Greenwich a day taken from UTC would still be 31
    // December. Only Date is faked, so real timers keep waitFor going.
    vi.useFakeTimers({ now: new Date(2027, 0, 1, 0, 30), toFake: ['Date'] });
    for (const fake of [getAll, getPGTransaction, simpleToast]) fake.mockReset();
    // The balance never answers, so reading it along with a filter adds no toast.
    const walletService = { getAll, getPGTransaction, checkBalance: () => NEVER };
    TestBed.configureTestingModule({
      providers: [Statement, TopUps, { provide: WalletService, useValue: walletService }],
    });
    // Only the toast is replaced; the rest of CommonService stays real.
    Object.assign(TestBed.inject(CommonService), { simpleToast });
  });

  afterEach(() => vi.useRealTimers());

  it('reach to the end of the local day, and only a newly applied filter says so', async () => {
    getAll.mockReturnValue(reply());
    const statement = TestBed.inject(Statement);
    // Ninety days before 1 January 2027 is 3 October 2026.
    const usual = { fromDate: '2026-10-03 00:00:00', toDate: '2027-01-01 23:59:59' };

    await statement.list.refresh();
    // Only a draft so far: the refresh after it must still ask with the usual window.
    statement.filter.draft.set({ from: '2026-12-01', to: '2026-12-31', kind: 'DEBIT', vrn: 'MH12AB4471' });
    await statement.list.refresh();
    statement.apply();
    // apply() gives back no promise, so the end of loading is polled.
    await vi.waitFor(() => expect(statement.list.loading()).toBe(false));
    // Clearing the dates asks a fourth time, with type and vehicle kept and error false, since the
    // applied filter has had its reply.
    statement.filter.clear('from', 'to');

    const applied = { fromDate: '2026-12-01 00:00:00', toDate: '2026-12-31 23:59:59', txnType: 'DEBIT' };
    expect(getAll.mock.calls.map(([query]) => query)).toEqual([
      expect.objectContaining({ ...usual, txnType: '', error: false }),
      expect.objectContaining({ ...usual, txnType: '', error: false }),
      expect.objectContaining({ ...applied, vrn: 'MH12AB4471', error: true }),
      expect.objectContaining({ ...usual, txnType: 'DEBIT', vrn: 'MH12AB4471', error: false }),
    ]);
  });

  it('offer no export where the server has none, and say why', async () => {
    const statement = TestBed.inject(Statement);
    getAll.mockReturnValueOnce(reply('000')).mockReturnValueOnce(reply());
    await statement.list.refresh();
    expect(statement.exportable()).toBe(false);
    expect(simpleToast).toHaveBeenCalledExactlyOnceWith('Said 000');
    await statement.list.refresh();
    expect(statement.exportable()).toBe(true);
  });

  it('end with the page that the report names as the last one', async () => {
    const topUps = TestBed.inject(TopUps);
    getPGTransaction.mockImplementation(({ row_offset }) =>
      of({
        status: true,
        columns: ['TransactionID', 'Date'],
        data: [
          [`PG${row_offset}`, '2026-12-25 00:05:34'],
          [`PG${row_offset + 1}`, ''],
        ],
        paginationCount: 2,
      }),
    );
    // Five tries make three requests: pages 0, 1 and 2, at offsets 0, 20 and 40, because
    // paginationCount 2 names page 2 as the last.
    for (let page = 0; page < 5; page++) await topUps.list.more();
    expect(getPGTransaction.mock.calls.map(([query]) => query.row_offset)).toEqual([0, 20, 40]);
    expect(getPGTransaction.mock.lastCall?.[0]).toMatchObject({
      filterparams: { date_time: ['2026-07-03 00:00:00', '2027-01-01 23:59:59'], txn_status: [null] },
    });
    // Each page brings one dated row and one with an empty date, which stays empty.
    expect(topUps.list.rows()?.map(({ date }) => date)).toEqual(Array(3).fill(['25 Dec 2026 00:05:34', '']).flat());
  });
});
