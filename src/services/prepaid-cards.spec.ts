import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { PrepaidCardGroupService } from './prepaid-card-group.service';
import { PrepaidCardWalletService } from './prepaid-card-wallet.service';
import { PrepaidCardsCardService } from './prepaid-cards-card.service';
import type { RechargeKind, TxnReportQuery } from './records/prepaid.records';
import { checkRequests } from './testing/request-table';

const api = '/talesoapp/prepaid';
const rule = `${api}/auto-recharge`;
const lock = { entityId: 'E1', flag: 'L', kitNo: 'K1', reason: 'lost' } as const;
const block = { entityId: 'E1', flag: 'BL', kitNo: 'K1', reason: 'stolen', otp: '123456' } as const;

describe('PrepaidCardsCardService', () => {
  checkRequests(PrepaidCardsCardService, [
    ['getCardsList', ['EMPLOYEES'], 'direct GET', `${api}/cards?cardListFlag=EMPLOYEES`],
    ['getCardDetails', ['K 1'], 'direct GET', `${api}/card?kitNumber=K%201`],
    ['getCardDetailsEmployee', [], 'direct GET', `${api}/card`],
    ['getcheckPrepaidCard', [], 'direct GET', `${api}/check-prepaid-card`],
    ['cardLockUnlock', [lock], 'gateway POST', `${api}/card/lockUnlock`, lock],
    ['getCardWidget', ['K/1'], 'direct GET', `${api}/card/widget/K%2F1`],
    ['getExhaustLimitService', ['K1'], 'direct GET', `${api}/get-expense?kitNumber=K1`],
    ['getPreference', [{ entityId: 'E1' }], 'gateway POST', `${api}/card/fetchPreference`, { entityId: 'E1' }],
    [
      'setPreference',
      [{ entityId: 'E1', ecom: 'true', txnType: 'ECOM', dailyLimitValue: 500, dailyLimitCnt: 3 }],
      'gateway POST',
      `${api}/card/setPreference`,
      { entityId: 'E1', ecom: 'true', limitConfig: { txnType: 'ECOM', dailyLimitValue: 500, dailyLimitCnt: 3 } },
    ],
    ['checkConfigService', [], 'direct GET', `${rule}/config-exists`],
    ['getConfigurationListService', [], 'direct GET', `${rule}/config`],
    ['getConfigurationDetailsService', [7], 'direct GET', `${rule}/card-details/7`],
    ['getUnassignedCardListService', [], 'direct GET', `${rule}/cards`],
    ['checkAutoRechargeService', [42], 'direct GET', `${rule}/card-config/42`],
    [
      'autoRechargeSetLimitService',
      [{ cardId: 42, threshold: 100, rechargeUpto: 500, configId: '' }],
      'gateway POST',
      `${rule}/card-config/`,
      { threshold: 100, rechargeUpto: 500, cardId: [42] },
    ],
    [
      'autoRechargeEnableService',
      [{ threshold: 100, rechargeUpto: 500 }, [3, 5]],
      'gateway POST',
      `${rule}/config/`,
      { threshold: 100, rechargeUpto: 500, cardId: [3, 5] },
    ],
    [
      'autoRechargeEnableService',
      [{ threshold: 100, rechargeUpto: 500, configId: 7 }, [3]],
      'gateway POST',
      `${rule}/config/7`,
      { threshold: 100, rechargeUpto: 500, cardId: [3] },
    ],
    [
      'autoRechargeEditService',
      [{ threshold: 100, rechargeUpto: 500, configId: 7 }],
      'gateway POST',
      `${rule}/config/7`,
      { threshold: 100, rechargeUpto: 500, cardId: [] },
    ],
    ['disableCardService', [{ cardId: 42 }], 'direct PUT', `${rule}/delete-cards`, [42]],
    ['deleteCardService', [[3, 5]], 'direct PUT', `${rule}/delete-cards`, [3, 5]],
    ['deleteConfigService', [7], 'gateway PUT', `${rule}/config/7`],
    [
      'fundFunService',
      [{ kitNumber: 'K1', fund: 250 }],
      'gateway POST',
      `${api}/transfer-to-corporate/K1`,
      { amount: 250 },
    ],
    ['genOtpService', ['K1'], 'direct GET', `${api}/generate-block-card-otp?kitNumber=K1`],
    ['cardBlockService', [block], 'gateway POST', `${api}/verify-block-card-otp`, block],
  ]);
});

describe('PrepaidCardWalletService', () => {
  checkRequests(PrepaidCardWalletService, [
    ['getOwnerWalletDetailService', [], 'direct GET', `${api}/wallet/corporate`],
    ['getOwnerCardListService', [], 'direct GET', `${api}/cards?cardListFlag=ALL&cardStatus=ACTIVE`],
    ['transferMoneyService', ['K1', 1500], 'gateway POST', `${api}/wallet/corporate/K1`, { amount: 1500 }],
    ['getManagerTransactionsService', [0], 'direct GET', `${api}/wallet/taleso/transactions?page=0&size=10`],
    ['checkManagerAssignedService', [], 'direct GET', `${api}/isGroupAssigned`],
    ['checkConsentService', [], 'direct GET', '/talesoapp/consent/check?moduleName=PREPAID'],
    ['getConsentService', [], 'direct GET', '/talesoapp/consent/get-consent?moduleName=PREPAID'],
    ['updateConsentService', [], 'gateway PUT', '/talesoapp/consent?moduleName=PREPAID'],
    ['checkCardService', [], 'direct GET', `${api}/redirect-to-vkyc`],
    ['checkKYCStatusService', [], 'direct GET', `${api}/check-kyc-status`],
    ['kycService', [], 'direct GET', `${api}/vkycLink`],
  ]);
});

describe('PrepaidCardGroupService', () => {
  const limits = { groupThreshholdLimit: 100, rechargeLimit: 5000, threshholdLimit: 200 };
  const ofCard = { name: 'personal_prepaid_card_transaction', userId: 7, sortName: 'pctd.created_on' } as const;
  const sent = { name: ofCard.name, params: { user_id: 7 }, sorting: { 'pctd.created_on': 'DESC' } };
  const window = { startDate: new Date(2024, 2, 5, 9, 30), endDate: new Date(2024, 2, 6, 18) };
  const txn_date = ['2024-03-05 09:30:00', '2024-03-06 18:00:00'];

  checkRequests(PrepaidCardGroupService, [
    ['checkWalletExistService', [], 'direct GET', `${api}/check-taleso-wallet`],
    ['getPrepaidWalletDetails', [1], 'direct GET', `${api}/wallet/taleso/transactions?page=1&size=10`],
    ['getPrepaidWalletDetails', [1, 25], 'direct GET', `${api}/wallet/taleso/transactions?page=1&size=25`],
    ['getGroupDetailsById', [9], 'direct GET', '/talesoapp/fleet/group-details/9'],
    ['getTransactionByGroupId', [9, 2], 'direct GET', `${api}/group/transactions/9?page=2&size=10`],
    ['getGroupThreshold', [], 'direct GET', `${api}/wallet`],
    ['getSaveThreshold', [limits], 'gateway POST', `${api}/wallet`, limits],
    ['getCustomGroupThreshold', [9], 'direct GET', `${api}/wallet/group/threshhold/9`],
    ['getSaveCustomThreshold', [{ amount: 50 }, 9], 'gateway POST', `${api}/wallet/group/threshhold/9`, { amount: 50 }],
    [
      'beginRecharge',
      [{ txnAmount: 500, walletId: 'W1' }, 'expense-account'],
      'gateway POST',
      '/talesoapp/pgtopup/begin',
      { txnAmount: 500, walletId: 'W1' },
    ],
    [
      'beginRecharge',
      [{ txnAmount: 500, walletId: 9 }, 'group'],
      'gateway POST',
      '/talesoapp/pgtopup/begin',
      { txnAmount: 500, groupId: 9 },
    ],
    [
      'getTransactionService',
      [{ ...ofCard, page: 2 }],
      'gateway POST',
      '/talesoapp/reports/run',
      { ...sent, filterparams: {}, row_count: 20, row_offset: 40 },
    ],
    [
      'getTransactionService',
      [{ ...ofCard, ...window, page: 2, count: 10 }],
      'gateway POST',
      '/talesoapp/reports/run',
      { ...sent, filterparams: { txn_date }, row_count: 10, row_offset: 20 },
    ],
    [
      'getTransactionService',
      [{ ...ofCard, ...window, txnType: 'DEBIT', download: true, page: 3 }],
      'gateway POST',
      '/talesoapp/reports/run',
      { ...sent, filterparams: { txn_date, txn_type: ['DEBIT'] }, format: 'CSV' },
    ],
  ]);

  it("keeps the window in the caller's record as it was sent, and sends it again unchanged", () => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const group = TestBed.inject(PrepaidCardGroupService);
    const query: TxnReportQuery = { ...ofCard, ...window };
    for (const _time of [1, 2]) {
      group.getTransactionService(query).subscribe();
      const { body } = TestBed.inject(HttpTestingController).expectOne(() => true).request;
      expect([query.startDate, query.endDate]).toEqual(txn_date);
      expect(body.filterparams).toEqual({ txn_date });
    }
  });

  it('ends a window that was left open now', () => {
    vi.useFakeTimers({ now: new Date('2027-01-01T10:30:00') });
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const query = { ...ofCard, startDate: '2026-12-01T08:00' };
    TestBed.inject(PrepaidCardGroupService).getTransactionService(query).subscribe();
    const { body } = TestBed.inject(HttpTestingController).expectOne(() => true).request;
    vi.useRealTimers();
    expect(body.filterparams).toEqual({ txn_date: ['2026-12-01 08:00:00', '2027-01-01 10:30:00'] });
  });

  it('begins no payment for what cannot be recharged', () => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const kind = 'card' as RechargeKind;
    const asked = TestBed.inject(PrepaidCardGroupService).beginRecharge({ txnAmount: 500, walletId: 9 }, kind);
    expect(asked).toBeUndefined();
    TestBed.inject(HttpTestingController).expectNone(() => true);
  });
});
