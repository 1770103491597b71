import { FastagVehicleServiceService } from './fastag-vehicle-service.service';
import { checkRequests, form } from './testing/request-table';

const api = '/talesoapp/manage-vehicle';
const file = new File(['x'], 'rc book.v2.pdf');

describe('FastagVehicleServiceService', () => {
  checkRequests(
    FastagVehicleServiceService,
    [
      ['getFasTagVehicleListService', [], 'direct GET', `${api}/vehicles`],
      ['getFasTagVehicleDetailsService', [7], 'direct GET', `${api}/vehicle/7`],
      ['getFasTagTransactionsService', [7, 0], 'direct GET', `${api}/transactions?vehicleId=7&page=0&size=10`],
      ['checkPrepaidCardService', [], 'direct GET', '/talesoapp/prepaid/prepaid-card-allocated'],
      ['getFasTagRechargeDetailsService', [7], 'direct GET', `${api}/recharge/7`],
      ['getFasTagDocsService', [7], 'direct GET', `${api}/get-documents?vehicleId=7`],
      ['getVehicleClassService', [], 'direct GET', `${api}/vehicle-class`],
      ['getFasTagProvidersListService', [], 'direct GET', `${api}/billers`],
      [
        'fasTagAddVehicleService',
        [{ vrn: 'MH12AB1234', vehicleId: 3, billerId: 'B/1', isCommercial: false }],
        'gateway POST',
        api,
        { vrn: 'MH12AB1234', vehicleId: 3, billerId: 'B/1', isCommercial: false },
      ],
      [
        'uploadPreviewDocsService',
        [{ type: 'RCBOOK', file }],
        'gateway POST',
        `${api}/upload-document?documentType=RCBOOK`,
        form({ file }),
      ],
      [
        'uploadVehicleDocsService',
        [{ vehicleId: 7, rcDocId: 1, vehicleFrontDocId: 2, vehicleBackDocId: 3 }],
        'gateway POST',
        `${api}/save-documents`,
        { vehicleId: 7, rcDocId: 1, vehicleFrontDocId: 2, vehicleBackDocId: 3 },
      ],
      ['deleteVehicleService', [7], 'gateway PUT', `${api}/delete-vehicle/7`],
      ['changeFasTagService', [{ vehicleId: 7, billerId: 'B/1' }], 'gateway PUT', `${api}/7/B%2F1`],
      [
        'makePaymentApiService',
        [
          {
            vehicleId: 7,
            billerId: 'B1',
            amount: '500.00',
            billerName: 'Bank',
            validationId: 'V1',
            validationDate: '2027-01-01',
            validationUntil: '2027-01-02',
            netAmount: 100,
          },
        ],
        'gateway POST',
        `${api}/make-payment?vehicleId=7`,
        {
          billerId: 'B1',
          amount: '500.00',
          billerName: 'Bank',
          validationid: 'V1',
          validation_date: '2027-01-01',
          validation_until: '2027-01-02',
          netAmount: 100,
        },
      ],
      ['getFasTagResponseService', ['BB1'], 'gateway POST', `${api}/make-payment-end`, { bbpsTransId: 'BB1' }],
    ],
    ['downloadFileAndStore', 'presentId', 'learnId'],
  );
});
