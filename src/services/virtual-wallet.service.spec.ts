/*
 * Checks the requests, report filters and shared text of the virtual wallet's ledger, and the
 * single status request of `BbpsService`. The table rows feed plain arguments to a method and
 * compare the report that `partnerLedger` or `customerLedger` builds from them. The constants at
 * the top hold the parts that several expected bodies share. The signed-in mobile number comes
 * from the session, so it has to be stored before each row.
 */
import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { BbpsService } from './bbps.service';
import { sessionStore } from './core/session/session-store';
import { checkRequests, LEGACY_BASE } from './testing/request-table';
import { VirtualWalletService } from './virtual-wallet.service';

const mobile = '9876543210';
const [from, to] = ['2024-03-05 00:00:00', '2024-03-06 23:59:59'];
/**
 * The same two moments under two sets of names: the list methods take `startDate` and `endDate`,
 * the CSV downloads `reportStartDate` and `reportEndDate`.
 */
const window = { startDate: from, endDate: to };
const fileWindow = { reportStartDate: from, reportEndDate: to };
/**
 * Leaves `params` out, because the user differs: the list uses the signed-in number, the download
 * the `userId` it is given, 7 in its row.
 */
const ledger = { name: 'partnerledger', sorting: { inserted_on: 'desc' } };
/**
 * Here `params` can be shared, since the list and the download both take the number from the
 * session.
 */
const customerLedger = {
  name: 'customer_virtual_account_ledger_report',
  params: { mobile_number: mobile },
  sorting: { 'ovat.txn_datetime': 'DESC' },
};
const upi = { name: 'pg_upi_transaction_report', row_count: 20, row_offset: 0 };
const pdf = { name: 'partnerledger', format: 'PDF' };

describe('VirtualWalletService', () => {
  beforeEach(() => sessionStore.set('mobNo', mobile));

  // Without a type the two ledgers differ: the partner's has no `txn_type` filter at all, the
  // customer's sends [null]. The customer's first page, at offset 0, carries no `row_count`; at
  // offset 100 it asks for 20 rows.
  checkRequests(
    VirtualWalletService,
    [
      [
        'getWalletList',
        [{ ...window, offset: 40 }],
        'direct POST',
        `${LEGACY_BASE}/reports/run`,
        {
          ...ledger,
          params: { user_id: mobile },
          filterparams: { inserted_on: [from, to] },
          row_count: 20,
          row_offset: 40,
        },
      ],
      [
        'getCustomerWalletList',
        [window],
        'direct POST',
        '/talesoapp/reports/run',
        { ...customerLedger, filterparams: { txn_datetime: [from, to], txn_type: [null] }, row_offset: 0 },
      ],
      [
        'getCustomerWalletList',
        [{ ...window, txnType: 'DEBIT', offset: 100 }],
        'direct POST',
        '/talesoapp/reports/run',
        {
          ...customerLedger,
          filterparams: { txn_datetime: [from, to], txn_type: ['DEBIT'] },
          row_count: 20,
          row_offset: 100,
        },
      ],
      ['getParentChildDetails', [mobile], 'gateway GET', `${LEGACY_BASE}/partners/getdetails/${mobile}`],
      ['getTransactionList', [upi], 'gateway POST', '/talesoapp/reports/run', upi],
      [
        'downloadReport',
        [{ ...fileWindow, txnType: 'CREDIT', userId: 7 }],
        'gateway POST',
        '/talesoauth/mobile/api/reports/run',
        {
          ...ledger,
          params: { user_id: 7 },
          filterparams: { inserted_on: [from, to], txn_type: ['CREDIT'] },
          format: 'CSV',
        },
      ],
      [
        'downloadReportVirtual',
        [{ ...fileWindow, txnType: 'DEBIT' }],
        'gateway POST',
        '/talesoapp/reports/run',
        { ...customerLedger, filterparams: { txn_datetime: [from, to], txn_type: ['DEBIT'] }, format: 'CSV' },
      ],
      ['downloadVPDF', [pdf], 'gateway POST', '/talesoauth/mobile/api/reports/run', pdf],
      ['getVirtual', [], 'direct GET', '/talesoapp/pgtopup//check-parent-wallet'],
      ['getUrl', [150.5], 'direct GET', '/talesoapp/pgtopup/virtualaccount-upi-recharge?txnAmount=150.5'],
      ['getStatus', ['U/1'], 'direct GET', '/talesoapp/pgtopup/virtualaccount-txn-status/U%2F1'],
    ],
    ['shareMessageFormat', 'copyFunction'],
  );

  it('shares an entry of the ledger by its own columns', () => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    // `udf5` holds the vehicle number and `udf4` the plaza, which the generic names don't tell.
    // `partner_ref_no` is left out, and no line for it is expected.
    const { message } = TestBed.inject(VirtualWalletService).shareMessageFormat({
      txn_date: '2024-03-05 09:07:00',
      txn_type: 'DEBIT',
      txn_amount: '80.50',
      udf5: 'MH12AB1234',
      udf4: 'Khalapur',
      security_deposit: 0,
      opening_balance: 500,
      closing_balance: 419.5,
      wallet_txn_id: 'W1',
      narration: 'Toll',
    });
    // The slice skips the heading and stops before the closing text, leaving nine lines. Amounts
    // lose their fraction without rounding: '80.50' gives 80 and 419.5 gives 419. A deposit of 0
    // still gets its line.
    expect(message.split('\n').slice(1, 10)).toEqual([
      'Transaction Date:5 Mar 2024, 9:07',
      'Transaction Amount:₹ 80 Dr',
      'VRN: MH12AB1234',
      'Toll Plaza: Khalapur',
      'Security Deposit:₹ 0',
      'Opening Balance:₹ 500',
      'Closing Balance:₹ 419',
      'Transaction ID: W1',
      'Narration: Toll',
    ]);
  });
});

describe('BbpsService', () => {
  const payment = { mID: 'M1', orderId: 'O1', bbpsTxnId: 'B1' };
  // The payment goes out unchanged as the body, so one object is argument and expectation.
  checkRequests(BbpsService, [['statusEnquiryService', [payment], 'gateway POST', '/bbps-api/statusEnquery', payment]]);
});
