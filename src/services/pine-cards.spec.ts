/*
 * Holds the two card services to the requests they send. Each row names a method, its arguments,
 * the route and kind of request, the address and, for a post, the body. `checkRequests` gets the
 * class and its rows, so a changed path or body shows up as a failing row.
 */
import { CardsDataService } from './cards-data.service';
import { PineCardsOwnerService } from './pine-cards-owner.service';
import { checkRequests } from './testing/request-table';

const api = '/talesoapp/pinelab';
const rule = `${api}/auto-recharge`;
/**
 * Both services must pass a statement's request on unchanged, so the same object serves as
 * argument and as expected body.
 */
const statement = { name: 'pinelab_corporate_wallet_transaction', params: { user_id: 7 }, row_count: 10 };
/**
 * Texts, as typed into a form; they must reach the backend as texts, next to the ids of the cards.
 */
const amounts = { threshold: '100', rechargeUpto: '500' };

describe('PineCardsOwnerService', () => {
  // "R&1" proves the encoding: "R%261" in the address, but untouched in the body. The last two
  // rows reach methods inherited from the auto-recharge service.
  checkRequests(PineCardsOwnerService, [
    ['getOwnerCardDetails', [], 'direct GET', `${api}/wallet/corporate`],
    ['ownerCardTransactions', [statement], 'gateway POST', '/talesoapp/reports/run', statement],
    ['getOwnerCardListService', [], 'direct GET', `${api}/cards?cardListFlag=ALL&cardStatus=ACTIVE`],
    ['transferMoneyService', ['R1', '250.50'], 'gateway POST', `${api}/wallet/corporate/R1`, { amount: '250.50' }],
    [
      'cardBalanceAfterTransfer',
      ['R&1'],
      'gateway POST',
      `${api}/get-card-balance?cardRefNo=R%261`,
      { cardRefNo: 'R&1' },
    ],
    ['getCardsList', ['EMPLOYEES'], 'direct GET', `${api}/cards?cardListFlag=EMPLOYEES`],
    ['getMyCards', ['CORPORATE_CUSTOMER'], 'direct GET', `${api}/cards?cardListFlag=CORPORATE_CUSTOMER`],
    ['cardTransactions', [statement], 'gateway POST', '/talesoapp/reports/run', statement],
    ['checkKYCStatus', [], 'direct GET', `${api}/check-plkyc-status`],
    ['checkConfigService', [], 'direct GET', `${rule}/config-exists`],
    ['autoRechargeEnableService', [amounts, [3]], 'gateway POST', `${rule}/config/`, { ...amounts, cardId: [3] }],
  ]);
});

describe('CardsDataService', () => {
  // The four limits are posted as they are, with nothing converted to a number.
  const limits = { dailyLimit: '5000', dailyCount: '10', monthlyLimit: '50000', monthlyCount: '100' };
  checkRequests(CardsDataService, [
    ['corporateCardTypeList', [], 'direct GET', '/talesoapp/menu/check-wallet-menu'],
    ['employeeCardTypeList', [], 'direct GET', '/talesoapp/menu/get-wallet-provider-detail'],
    ['vKYCList', [], 'direct GET', `${api}/vkycLink`],
    ['cardDetails', [], 'direct GET', `${api}/card`],
    ['cardTransactions', [statement], 'gateway POST', '/talesoapp/reports/run', statement],
    ['getAdvanceSettingData', [], 'direct GET', `${api}/get-card-limit`],
    ['postAdvanceSettingData', [limits], 'gateway POST', `${api}/update-card-limit`, limits],
  ]);
});
