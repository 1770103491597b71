/*
 * Covers the wallet in three steps: the requests it sends, how replies are judged, and the text it
 * shares. The first suite compares addresses and bodies row by row. The second runs real service
 * calls against a fake backend and turns each answer into an outcome with `paymentOutcome`,
 * `disputeState` or `groupPaymentOutcome`; its main rule is that an unclear answer counts as
 * unknown and not as failed. The third compares complete messages, including heading and closing
 * text. Spies are put on prototypes, so the last two suites restore them after each test.
 */
import { provideHttpClient, withInterceptorsFromDi, HTTP_INTERCEPTORS } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { request } from './core/request/answer';
import { Feedback } from './core/page/feedback';
import { sessionStore } from './core/session/session-store';
import { InterceptorProvider } from './interceptor-provider.interceptor';
import { checkRequests, LEGACY_BASE } from './testing/request-table';
import { disputeState, groupPaymentOutcome, paymentOutcome, WalletService } from './wallet.service';
import type { PgTxnRecord, WalletStatementRecord } from './records/wallet.records';

const mobile = '9876543210';
const window = { fromDate: '2024-03-05 00:00:00', toDate: '2024-03-06 23:59:59' };
/**
 * The encoded form of `window`: a space becomes %20 and a colon %3A. Both have to be changed
 * together.
 */
const windowText = 'fromDate=2024-03-05%2000%3A00%3A00&toDate=2024-03-06%2023%3A59%3A59';
/**
 * Ends in the question mark, whereas `pdf` does not, because one row continues `pdf` with a path
 * segment and two with a query.
 */
const statement = '/talesoauth/mobile/api/taleso/fastag/wallet-statement-report?';
const pdf = '/talesoauth/mobile/api/taleso/fastag/statement-report';
const aReport = { name: 'pgtxnreport', params: { user_id: 7 } };

describe('WalletService', () => {
  beforeEach(() => sessionStore.set('mobNo', mobile));

  // Some arguments are translated on the way: the app name 'web' is sent as 'mweb' and 'ios' as
  // 'mapp'. In `getAll`, an empty `vrn` and a null `txnType` leave no parameter behind, and
  // `error: true` turns `isOnLoad` from true to false. `checkBalance` sends the amount '0'
  // although the caller gives none. The closing array names the methods that build, share or copy
  // a message, which have no request to compare.
  checkRequests(
    WalletService,
    [
      [
        'checkBalance',
        [{ mode: 'BAL' }],
        'gateway POST',
        `${LEGACY_BASE}/pgtopup/check`,
        { customer_id: mobile, amount: '0', mode: 'BAL' },
      ],
      [
        'beginPayment',
        [{ amount: 150.5, mode: 'BAL', appname: 'web' }],
        'gateway POST',
        `${LEGACY_BASE}/pgtopup/begin`,
        { customer_id: mobile, amount: 150.5, mode: 'BAL', appname: 'mweb' },
      ],
      [
        'beginPayment',
        [{ amount: '100', mode: 'BAL', appname: 'ios' }],
        'gateway POST',
        `${LEGACY_BASE}/pgtopup/begin`,
        { customer_id: mobile, amount: '100', mode: 'BAL', appname: 'mapp' },
      ],
      ['getTransactionStatus', [{ txn_id: 'T1' }], 'gateway POST', `${LEGACY_BASE}/pgtopup/end`, { txn_id: 'T1' }],
      ['getGrpTransactionStatus', [{ txn_id: 'T1' }], 'gateway POST', '/talesoapp//pgtopup/end', { txn_id: 'T1' }],
      ['getPGTransaction', [aReport], 'gateway POST', '/talesoauth/mobile/api/reports/run', aReport],
      ['downloadConsolidationService', [aReport], 'gateway POST', '/talesoauth/mobile/api/reports/run', aReport],
      [
        'getAll',
        [{ ...window, pageNo: 2, reportFormat: 'VIEW', vrn: '', txnType: null }],
        'direct GET',
        `${statement}page=2&size=10&${windowText}&reportFormat=VIEW&isOnLoad=true`,
      ],
      [
        'getAll',
        [{ ...window, pageNo: 0, reportFormat: 'DOWNLOAD', vrn: 'MH 12&A', txnType: 'DEBIT', error: true }],
        'direct GET',
        `${statement}page=0&size=10&${windowText}&reportFormat=DOWNLOAD&vehicleNo=MH%2012%26A&txnType=DEBIT&isOnLoad=false`,
      ],
      [
        'sharePDFService',
        [{ ...window, vrnNo: 'MH12AB1234', platform: 'android' }],
        'direct GET',
        `${pdf}?${windowText}&vehicleNo=MH12AB1234&deviceType=android`,
      ],
      [
        'sharePDFIosService',
        [{ ...window, vrnNo: '', platform: 'ios' }],
        'direct GET',
        `${pdf}?${windowText}&deviceType=ios`,
      ],
      ['shareIosPdfService', ['a/b.pdf'], 'direct GET', `${pdf}/a%2Fb.pdf`],
      ['checkDisputeStatus', ['P/1'], 'gateway GET', `${LEGACY_BASE}/disputes/check/P%2F1`],
      ['downloadTransactionReceipt', [5], 'direct GET', '/talesoauth/mobile/api/download-transaction-receipt/5'],
    ],
    ['shareMessageFormat', 'shareMessageFormatT', 'shareFunction', 'shareFunctionT', 'copyFunction'],
  );
});

describe('what the backend said of a payment or a dispute', () => {
  let backend: HttpTestingController;
  let wallet: WalletService;

  beforeEach(() => {
    // `withInterceptorsFromDi` is needed for the `HTTP_INTERCEPTORS` entry to take effect. With
    // `useExisting` the interceptor is the same instance that injection gives elsewhere, and
    // `multi` adds it to the list instead of replacing it.
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(withInterceptorsFromDi()),
        provideHttpClientTesting(),
        { provide: HTTP_INTERCEPTORS, useExisting: InterceptorProvider, multi: true },
      ],
    });
    // Stubbed so that no toast is really shown while failing answers are handled.
    vi.spyOn(Feedback.prototype, 'simpleToast').mockResolvedValue();
    sessionStore.set('apiBaseURL', LEGACY_BASE);
    backend = TestBed.inject(HttpTestingController);
    wallet = TestBed.inject(WalletService);
  });
  // Also puts the real `navigator.onLine` back, which the offline test replaces.
  afterEach(() => vi.restoreAllMocks());

  // One body is sent with status 400, 429 and 500, so the differing outcomes of those rows can
  // come only from the status code.
  const refusal = { success: false, statusCode: 'PG1', message: 'Declined by the bank' };
  // The bank's answer is JSON text inside the JSON reply, so it has to be parsed a second time.
  // That is why a cut text can occur within an otherwise valid reply.
  const group = (payment: unknown) => ({ success: true, data: { pg_response: JSON.stringify(payment) } });

  // After the name and the reply come the expected outcomes of the top-up, the dispute and the
  // group top-up. The same reply can mean different things: `status: true` is 'paid' for a top-up
  // and 'none' for a dispute, but 'unknown' for a group top-up, which looks for the bank's word in
  // `pg_response`. A refusal with 400 is a clear no, whereas 404, 429, 500 and a lost connection
  // leave the outcome open, since the money may have moved.
  it.each<[string, (asked: TestRequest) => void, string, string, string]>([
    ['yes', (r) => r.flush({ status: true }), 'paid', 'none', 'unknown'],
    ['no', (r) => r.flush({ status: false, message: 'No' }), 'failed', 'raised', 'failed'],
    ['a refusal', (r) => r.flush(refusal, { status: 400, statusText: 'Bad Request' }), 'failed', 'raised', 'failed'],
    ['neither yes nor no', (r) => r.flush({ message: 'Try later' }), 'unknown', 'unknown', 'unknown'],
    ['the bank took the money', (r) => r.flush(group({ trans_status: 'Ok' })), 'unknown', 'unknown', 'paid'],
    ['the bank declined', (r) => r.flush(group({ trans_status: 'Failed' })), 'unknown', 'unknown', 'failed'],
    [
      'a cut bank reply',
      (r) => r.flush({ success: true, data: { pg_response: '{"tra' } }),
      'unknown',
      'unknown',
      'unknown',
    ],
    ['a broken server', (r) => r.flush(refusal, { status: 500, statusText: 'Error' }), 'unknown', 'unknown', 'unknown'],
    [
      'too many requests',
      (r) => r.flush(refusal, { status: 429, statusText: 'Busy' }),
      'unknown',
      'unknown',
      'unknown',
    ],
    [
      'a wrong address',
      (r) => r.flush('<html>', { status: 404, statusText: 'Not Found' }),
      'unknown',
      'unknown',
      'unknown',
    ],
    ['a lost connection', (r) => r.error(new ProgressEvent('error')), 'unknown', 'unknown', 'unknown'],
  ])('%s', async (_answer, respond, topUp, dispute, groupTopUp) => {
    // The three calls are started but not awaited yet: their replies come only from the next step,
    // so waiting here would never end.
    const asked = [
      request(wallet.getTransactionStatus({ txn_id: 'T1' })).then(paymentOutcome),
      request(wallet.checkDisputeStatus('P1')).then(disputeState),
      request(wallet.getGrpTransactionStatus({ txn_id: 'T1' })).then((answer) => groupPaymentOutcome(answer).outcome),
    ];
    // Answers all open requests at once with the row's reply. `match` is used because it accepts
    // several requests, where `expectOne` would throw.
    backend.match(() => true).forEach(respond);
    // `Promise.all` keeps the order of `asked`, whichever promise settles first, so the outcomes
    // line up with the table's columns.
    expect(await Promise.all(asked)).toEqual([topUp, dispute, groupTopUp]);
  });

  it('is not known while the phone is offline', async () => {
    // `onLine` is an accessor, so its getter is what gets replaced.
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    // No reply is flushed here, so the answer has to come without the backend; otherwise the test
    // would run into its time limit.
    expect(paymentOutcome(await request(wallet.getTransactionStatus({ txn_id: 'T1' })))).toBe('unknown');
  });
});

describe('a shared wallet record', () => {
  afterEach(() => vi.restoreAllMocks());

  // The empty strings matter: the first makes a blank line before the closing text, the last makes
  // the message end in a line break.
  const frame = (lines: string[]) =>
    [
      'Sent via KORDIN',
      ...lines,
      '',
      'Install KORDIN Taleso app and move fast using the app, pay for tolls, manage trips expenses and track all your support requests using our elegant and speedy interface.',
      '',
    ].join('\n');
  // The fractions show that amounts are cut and not rounded: 1234.56 becomes 1234 and 5000.99
  // becomes 5000.
  const amounts = { txnAmount: 1234.56, securityDeposit: 200, openingBalance: 5000.99, closingBalance: 3766.43 };
  // Carries a partner reference as well as a vehicle and a plaza, so that the tests can show which
  // of them a message leaves out.
  const record: WalletStatementRecord = {
    ...amounts,
    id: 1,
    walletId: 2,
    walletTxnId: 'W77',
    txnDate: '2024-09-05 09:07:00',
    txnType: 'DEBIT',
    paymentMode: 'TOLLTXN',
    vehicleNo: 'MH12AB1234',
    partnerRefNo: 'P9',
    tollPlazaName: 'Khalapur',
  };
  // The amount is text here, unlike in the statement record; '500.00' is shared as 500.
  const topUp: PgTxnRecord = {
    Date: '2024-09-05 09:07:00',
    Amount: '500.00',
    PGReferenceID: 'PG1',
    BankReferenceID: 'B1',
    ResponseDate: '2024-10-15 19:30:10',
    TransactionID: 'T1',
    Status: 'Success',
  };
  const balances = ['Security Deposit:₹ 200', 'Opening Balance:₹ 5000', 'Closing Balance:₹ 3766'];

  // The toll names vehicle and plaza but not the reference; the credit, made from the same record,
  // names the reference alone. The type 'DEBIT' ends the amount with Dr, 'CR' with Cr.
  it.each([
    ['a toll', record, ['Transaction Amount:₹ 1234 Dr', 'VRN: MH12AB1234', 'Toll Plaza: Khalapur', ...balances]],
    ['a credit', { ...record, txnType: 'CR' }, ['Transaction Amount:₹ 1234 Cr', 'Ref ID: P9', ...balances]],
  ])('of %s', (_kind, shared, lines) => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    // The whole object is compared, so `subject`, `file` and `url` must be null and not merely
    // absent. In the date, 09:07 loses the leading zero of its hour but not that of its minutes.
    expect(TestBed.inject(WalletService).shareMessageFormat(shared)).toEqual({
      message: frame([
        'Transaction Date:5 Sept 2024, 9:07',
        ...lines,
        'Transaction ID: W77',
        'Narration: ', // the record has none
      ]),
      subject: null,
      file: null,
      url: null,
    });
  });

  it('goes to the share sheet or the clipboard as a whole', async () => {
    // Both stand in for the device's share sheet and clipboard, and have to be in place before the
    // service calls them.
    const share = vi.spyOn(Feedback.prototype, 'share').mockResolvedValue(true);
    const copy = vi.spyOn(Feedback.prototype, 'copy').mockResolvedValue();
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const wallet = TestBed.inject(WalletService);
    await wallet.shareFunctionT(topUp);
    // The sheet receives just the text, not the object with its null fields. This kind of record
    // has no Dr or Cr after the amount and no balances.
    expect(share).toHaveBeenCalledExactlyOnceWith(
      frame([
        'Transaction Date:5 Sept 2024, 9:07',
        'Transaction Amount:₹ 500',
        'Ref ID: PG1',
        'Bank Ref ID: B1',
        'Response Date:15 Oct 2024, 19:30',
        'Transaction ID: T1',
        'Status Success',
      ]),
    );
    await wallet.copyFunction(record);
    // The expected text comes from the service itself, so this checks that the message is passed
    // on whole; its wording is checked by the test above.
    expect(copy).toHaveBeenCalledExactlyOnceWith(wallet.shareMessageFormat(record).message, 'Information Copied');
  });
});
