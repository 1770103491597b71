/*
 * Checks the three lists of the virtual account against a mocked wallet service: what is asked for
 * each page and file, and which rows come of the replies. Each test sets the replies, builds a
 * list in an injection context and drives it by refresh, more, retry or the filter. Only Date is
 * faked, so real timers go on running, which waitFor relies on. The expected windows follow from
 * the fixed clock.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session/session-store';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import type { AccountList } from '../../ui/ledger/account-list';
import { customerLedger, partnerLedger, upiTopUps } from './lists';

/**
 * Replies carry column names and rows of bare values. Txn Id here is read as Txn_Id by the list.
 */
const columns = ['Txn Id', 'Txn Type', 'Txn Amount', 'Inserted On', 'narration', 'Opening Balance', 'Closing Balance'];
/**
 * The second argument carries the numbering on across pages: entries(3, 20) gives T20, T21 and
 * T22.
 */
const entries = (count: number, from = 0) =>
  Array.from({ length: count }, (_, at) => [`T${from + at}`, 'DEBIT', 95.5, '2027-01-01T00:40:10Z', 'Toll', 100, 4.5]);

describe('lists of the virtual account', () => {
  const service = {
    getWalletList: vi.fn(),
    getCustomerWalletList: vi.fn(),
    getTransactionList: vi.fn(),
    downloadReport: vi.fn(),
  };
  const saveCsv = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2027, 0, 1, 0, 45), toFake: ['Date'] }); // the day before, by UTC, in India
    sessionStore.setJson('userDetails', { id: 7 });
    TestBed.configureTestingModule({ providers: [{ provide: VirtualWalletService, useValue: service }] });
    // Replaced on the real CommonService, so that the arguments can be read while the rest of it
    // works as usual.
    Object.assign(TestBed.inject(CommonService), { saveCsv });
  });
  // The mocks are shared by the tests, so replies set in one have to be dropped before the next.
  afterEach(() => {
    vi.useRealTimers();
    vi.resetAllMocks();
  });

  const make = (list: () => AccountList) => TestBed.runInInjectionContext(list);

  it('shows entries with the time that the backend wrote', async () => {
    service.getWalletList.mockReturnValue(of({ status: true, columns, data: entries(1) }));
    const { list } = make(partnerLedger);
    await list.refresh();
    expect(list.rows()).toEqual([
      expect.objectContaining({ heading: 'T0', type: 'DEBIT', amount: '₹95.50', date: '1 Jan 2027 00:40:10' }),
    ]);
    // 182 days before 1 January 2027 is 3 July 2026. The window opens at second 1 of that day and
    // closes at second 59 of the present minute.
    expect(service.getWalletList).toHaveBeenCalledExactlyOnceWith({
      startDate: '2026-07-03T00:00:01',
      endDate: '2027-01-01T00:45:59',
      txnType: '',
      offset: 0,
    });
  });

  it('asks every page and file by the filter that was applied, not by the one being chosen', async () => {
    // Offset 0 gets a full page of 20, a later one only 3 rows, and that short page ends the list
    // at 23.
    service.getWalletList.mockImplementation(({ offset }) =>
      of({ status: true, columns, data: entries(offset ? 3 : 20, offset) }),
    );
    service.downloadReport.mockReturnValue(of({ status: true, column_labels: 'a,b\n', data: 'a,b\n1,2' }));
    const ledger = make(partnerLedger);
    ledger.openFilter();
    // The empty end stands for the present and becomes 00:45:59, while the chosen start gets 00
    // for its seconds.
    ledger.filter.draft.update((draft) => ({ ...draft, from: '2026-12-01T10:30', to: '', kind: 'DEBIT' }));
    ledger.apply();
    await vi.waitFor(() => expect(ledger.list.rows()).toHaveLength(20));

    // The draft changes but is not applied, so CREDIT must not turn up in the next page, the chips
    // or the file.
    ledger.openFilter();
    ledger.filter.draft.update((draft) => ({ ...draft, kind: 'CREDIT' }));
    await ledger.list.more();
    expect(ledger.list.rows()).toHaveLength(23);
    expect(ledger.list.done()).toBe(true);
    const window = ['2026-12-01T10:30:00Z', '2027-01-01T00:45:59'];
    expect(service.getWalletList.mock.lastCall).toEqual([
      { startDate: window[0], endDate: window[1], txnType: 'DEBIT', offset: 20 },
    ]);
    expect(ledger.chips().map(({ text }) => text)).toEqual(['1 Dec 2026 10:30:00 To 1 Jan 2027 00:45:59', 'DEBIT']);

    await ledger.downloadCsv();
    expect(service.downloadReport).toHaveBeenCalledExactlyOnceWith({
      reportStartDate: window[0],
      reportEndDate: window[1],
      txnType: 'DEBIT',
      userId: 7,
    });
    // The data already begins with the heading line, so the labels have to be empty or the file
    // would have it twice.
    expect(saveCsv).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ column_labels: '', data: 'a,b\n1,2' }),
      'virtual-account-report.csv',
    );
  });

  it.each([130, 10])("goes on after a customer's first reply, though it held %i entries, to the end", async (count) => {
    const names = columns.map((name) => name.toLowerCase());
    service.getCustomerWalletList
      .mockReturnValueOnce(of({ status: true, columns: names, data: entries(count) }))
      .mockReturnValue(of({ status: true, columns: names, data: [] }));
    const { list } = make(customerLedger);
    await list.refresh();
    await list.more();
    await list.more();
    expect(list.rows()).toHaveLength(count);
    // Neither 130 nor 10 entries end the list; the empty second reply does, so the last call of
    // more asks nothing. The second offset is the number of rows received.
    expect(service.getCustomerWalletList.mock.calls.map(([{ startDate, offset }]) => [startDate, offset])).toEqual([
      ['2026-07-03 00:00:01', 0],
      ['2026-07-03 00:00:01', count],
    ]);
  });

  it('asks a failed page of the top-ups again instead of skipping it', async () => {
    const row = (at: number) => [`U${at}`, 'PENDING'];
    const page = {
      status: true,
      columns: ['Txn ID', 'Txn Status'],
      data: Array.from({ length: 20 }, (_, at) => row(at)),
    };
    service.getTransactionList
      .mockReturnValueOnce(of(page))
      .mockReturnValueOnce(of({ status: false, message: 'Busy' }))
      .mockReturnValue(of({ ...page, data: [row(20)] }));
    const { list } = make(upiTopUps);
    await list.refresh();
    await list.more();
    expect(list.failure()).toBe('Busy');
    await list.retry();
    expect(list.rows()).toHaveLength(21);
    // The failed page does not move the offset: 0, then 20, then 20 again, which makes 20 + 1 = 21
    // rows.
    expect(service.getTransactionList.mock.calls.map(([query]) => query.row_offset)).toEqual([0, 20, 20]);
    expect(service.getTransactionList.mock.lastCall![0].filterparams.txn_status).toEqual([null]);
  });
});
