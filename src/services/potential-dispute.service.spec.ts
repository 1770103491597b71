/*
 * Checks the address and body of each dispute request. Most go to the legacy base; the list and
 * its export use addresses from CONSTANTS.
 */
import { CONSTANTS } from './constants';
import { type DoubleDebitItem, PotentialDisputeService } from './potential-dispute.service';
import { checkRequests, LEGACY_BASE } from './testing/request-table';

/**
 * The code "07" keeps its leading zero because it is text, and shows the difference between
 * raising one debit ("D07") and raising several ("07").
 */
const debit: DoubleDebitItem = {
  id: 7,
  vehicleNo: 'MH12AB4471',
  disputeType: 'Double Debit',
  tollPlazaName: 'Khalapur',
  amount: 150,
  time: '2024-03-05T09:07:00',
  transactionId: 'T1',
  fullPartialIndicator: 'F',
  errorCode: '07',
};
/**
 * The part of the body that both ways of raising share; each row adds its own `reasonCode`.
 */
const raise = { acqTxnId: 'T1', fullPartialIndicator: 'F', txnAmount: 150, remark: 'NA' };
/**
 * Covers all of July, from the first second to the last.
 */
const month = { customerMobileNumber: '9876543210', fromDate: '2024-07-01 00:00:00', toDate: '2024-07-31 23:59:59' };
/**
 * The export takes the same window plus format and paging, and both bodies must go out unchanged.
 */
const file = { ...month, format: 'csv', page: 0, size: 10 } as const;

describe('PotentialDisputeService', () => {
  checkRequests(PotentialDisputeService, [
    ['getPotentialDisputeList', [], 'gateway GET', `${LEGACY_BASE}/disputes/getdoubledebit`],
    ['getDDCount', [], 'gateway GET', `${LEGACY_BASE}/disputes/getDDCount`],
    [
      'raiseSingleDoubleDebit',
      [debit],
      'gateway POST',
      `${LEGACY_BASE}/disputes/raise`,
      { ...raise, reasonCode: 'D07' },
    ],
    [
      'raiseBulkDoubleDebit',
      [[debit]],
      'gateway POST',
      `${LEGACY_BASE}/disputes/raisebulk`,
      [{ ...raise, reasonCode: '07' }],
    ],
    [
      'invalidDoubleDebit',
      [{ remark: 'Both right', txnId: 'T1' }],
      'gateway POST',
      `${LEGACY_BASE}/disputes/updatedd`,
      { remark: 'Both right', txnId: 'T1' },
    ],
    ['getDisputeList', [month], 'gateway POST', CONSTANTS.GET_DISPUTE_LIST, month],
    ['downLoadDisputeList', [file], 'gateway POST', CONSTANTS.DOWNLOAD_DISPUTE_LIST, file],
  ]);
});
