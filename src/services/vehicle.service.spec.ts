/*
 * Pins down the exact request that each `VehicleService` method sends, and separately how a
 * threshold file is saved. A table row gives the method, its arguments, the route with the HTTP
 * verb, the full address and, where there is one, the body. In the service, `get`, `getFile` and
 * `http.post` match the "direct" rows, while `send` and `upload` match the "gateway" rows.
 * Changing a helper or a path constant therefore shows up here as a failing row. The session
 * values have to be set before a row runs, because two of the methods read them.
 */
import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Files } from './core/files/files';
import { sessionStore } from './core/session/session-store';
import { checkRequests, form, LEGACY_BASE } from './testing/request-table';
import { VehicleService } from './vehicle.service';

/**
 * Only letters and digits, so encoding leaves it as it is and the rows can put it into expected
 * addresses directly.
 */
const vrn = 'MH12AB1234';
/**
 * Both upload rows expect this same `File` in their form, next to the other fields or alone.
 */
const file = new File(['x'], 'rc book.v2.pdf');
/**
 * The two report methods pass their request on untouched, so this object serves as argument and as
 * expected body.
 */
const aReport = { name: 'vehicle_threshold_report', params: { vehicle_number: vrn } };
/**
 * Ends in the question mark, so a row adds just its parameters. Their order matters, since the
 * address is compared as text: the filter comes first, then page and size.
 */
const tagList = '/talesoauth/mobile/api/vehicles/tag?';
/**
 * `as const` keeps the literal types, such as 'VC4' and 'T', instead of widening them to `string`.
 * The object is both the argument and the expected body of `confirmAddVehicle`.
 */
const added = {
  vehicleNumber: vrn,
  engineNumber: 'E1',
  chassisNumber: 'C1',
  vehicleClass: 'VC4',
  vehicleCommercial: 'T',
} as const;

describe('VehicleService', () => {
  beforeEach(() => {
    // Expected back as `customer_id` in the form of `uploadVehicleDoc`, which takes it from the
    // session and not from its arguments.
    sessionStore.set('mobNo', '9876543210');
    // Becomes the last segment of the address in `getVehicleNumber`. Without it the service falls
    // back to an empty string and the address would end in the slash.
    sessionStore.set('prepaidCardUserId', 7);
  });

  // Empty filters are the cases to watch: a `tagStatus` of '' becomes ALL, while a `vehicleNumber`
  // of '' drops out of the address. 'MH 12&' must arrive as MH%2012%26, or the ampersand would
  // start a new parameter. A tag that is 'Active' goes to suspend, any other status to unsuspend.
  // For `downloadPdf`, 'a.b/c.pdf' is first encoded to a.b%2Fc.pdf and then has its dots replaced,
  // giving a%2Eb%2Fc%2Epdf. The closing array names the method that has no row, as it sends no
  // request of its own.
  checkRequests(
    VehicleService,
    [
      ['getVehicleList', [], 'direct GET', `${tagList}tagStatus=ALL&page=0&size=10`],
      [
        'getVehicleList',
        [{ tagStatus: 'KYC_PENDING', vehicleNumber: '', pageNo: 2 }],
        'direct GET',
        `${tagList}tagStatus=KYC_PENDING&page=2&size=10`,
      ],
      [
        'getVehicleList',
        [{ tagStatus: '', vehicleNumber: 'MH 12&', pageNo: 1 }],
        'direct GET',
        `${tagList}tagStatus=ALL&vehicleNumber=MH%2012%26&page=1&size=10`,
      ],
      [
        'getVehicleWiseList',
        [{ vehicleNumber: 'MH1' }],
        'direct GET',
        `${tagList}tagStatus=ALL&vehicleNumber=MH1&page=0&size=1000`,
      ],
      ['getFleetVehicleList', [], 'direct GET', '/talesoapp/fleet/vehicles-list?page=0&size=10'],
      [
        'getFleetVehicleList',
        [{ page: 3, vehicleNo: vrn }],
        'direct GET',
        `/talesoapp/fleet/vehicles-list?page=3&size=10&vehicleNo=${vrn}`,
      ],
      ['getStatusService', [vrn], 'direct GET', `/talesoauth/mobile/api/vehicles/tag-status?vehicleNumber=${vrn}`],
      ['vehicleCount', [], 'gateway GET', `${LEGACY_BASE}/vehicles/summary`],
      ['activeVehicle', [], 'gateway POST', `${LEGACY_BASE}/lookup/tagvehicles`, {}],
      ['vehicleClass', [], 'gateway POST', `${LEGACY_BASE}/lookup/vehicleclass`, {}],
      [
        'suspendVehicle',
        [{ tag_id: 'T/1', tag_status: 'Active' }],
        'direct POST',
        `${LEGACY_BASE}/vehicles/suspend/T%2F1`,
        {},
      ],
      [
        'suspendVehicle',
        [{ tag_id: 'T1', tag_status: 'Suspend' }],
        'direct POST',
        `${LEGACY_BASE}/vehicles/unsuspend/T1`,
        {},
      ],
      [
        'suspendUnsuspendVehicle',
        [{ tag_id: 'T1', action: 'UNSUSPEND' }],
        'direct POST',
        '/talesoapp/manage-vehicle/suspend-unsuspend/T1?action=UNSUSPEND',
        {},
      ],
      [
        'changeStatus',
        [5, 'SUSPENDED'],
        'gateway POST',
        '/talesoapp/update-vehicle-status?vehicleId=5&customerVehicleStatus=SUSPENDED',
      ],
      [
        'changeFastag',
        [5, '608116'],
        'gateway POST',
        '/talesoapp/update-vehicle-fastag?vehicleId=5&billerId=608116',
        {},
      ],
      ['delVehicle', [vrn], 'gateway POST', `${LEGACY_BASE}/enrollment/vehicle`, { vehicle_num: vrn }],
      [
        'vehicleVerification',
        [{ verifyBy: 'VEHICAL_USING_ENGIN_NUMBER', vehicleData: 'E1' }],
        'gateway POST',
        '/talesoapp/vehicle-data/verify-vehicle-details',
        { verifyBy: 'VEHICAL_USING_ENGIN_NUMBER', vehicleData: 'E1' },
      ],
      ['confirmAddVehicle', [added], 'gateway POST', '/talesoapp/fleet/add-vehicle', added],
      [
        'confirmAddVehicleReseller',
        [{ customerId: 3, vehicleNumber: vrn }],
        'gateway POST',
        '/talesoapp/customer-onboarding/add-vehicle-info',
        { customerId: 3, vehicleNumber: vrn },
      ],
      ['getVehicleDocList', [], 'gateway GET', `${LEGACY_BASE}/vehicles/docs/types`],
      ['getDisputeDocList', [], 'gateway GET', `${LEGACY_BASE}/disputes/docs/types`],
      [
        'uploadVehicleDoc',
        [{ file, vrn, docKey: 'RCBOOK' }],
        'gateway POST',
        `${LEGACY_BASE}/vehicles/docs/upload/${vrn}/RCBOOK`,
        form({ file, customer_id: '9876543210', vrn, doc_type: 'RCBOOK' }),
      ],
      ['attachment', [vrn], 'gateway GET', `${LEGACY_BASE}/vehicles/docs/list/${vrn}`],
      ['viewDocument', [9], 'gateway POST', '/talesoapp/customer-onboarding/download-document?documentId=9', {}],
      ['getSpecificDataOfNonViva', [5], 'direct GET', '/talesoapp/fleet/get-vehicle-documents?vehicleId=5'],
      [
        'addVehicleForNonVIVA',
        [{ vehicleId: 5, rcDocId: 1 }],
        'gateway POST',
        '/talesoapp/fleet/save-vehicle-documents',
        { vehicleId: 5, rcDocId: 1 },
      ],
      [
        'deleteNonVivaDoc',
        [5, 1],
        'gateway DELETE',
        '/talesoapp/fleet/delete-vehicle-document?vehicleId=5&documentId=1',
      ],
      [
        'setLowBalanceService',
        [vrn, '500'],
        'gateway POST',
        '/talesoapp/fleet/add-low-balance',
        { vehicleNumber: vrn, balance: '500' },
      ],
      ['getLowBalanceService', [vrn], 'direct GET', `/talesoapp/fleet/get-low-balance/${vrn}`],
      ['downloadVehicleList', [], 'direct GET', '/talesoapp/manage-vehicle/download-vehicle-threshold'],
      ['bulkUpload', [{ file }], 'gateway POST', '/talesoapp/manage-vehicle/upload-vehicle-threshold', form({ file })],
      ['getVehicleNumber', [], 'direct GET', '/talesoapp/fleet/get-vehicle-number/7'],
      ['getVehicleClass', [vrn], 'direct GET', `${tagList}tagStatus=ALL&vehicleNumber=${vrn}&page=0&size=10`],
      ['getBalance', [], 'direct GET', '/talesoapp/fleet/show-wallet-balance'],
      ['getWalletBalanceService', [], 'direct GET', '/talesoapp/fleet/wallet-balance'],
      ['getWalletBalance', [], 'direct GET', '/talesoapp/customer-virtual-account'],
      ['getVehicleThresholdReport', [aReport], 'gateway POST', '/talesoapp/reports/run', aReport],
      ['downloadConsolidationService', [aReport], 'gateway POST', '/talesoapp/reports/run', aReport],
      ['downloadList', [], 'direct GET', `${tagList}tagStatus=ALL&format=csv`],
      ['downloadList', ['HOTLIST'], 'direct GET', `${tagList}tagStatus=HOTLIST&format=csv`],
      ['generatePdf', [{ vrn }], 'gateway GET', `${LEGACY_BASE}/vehicles/challanpdf/${vrn}`],
      ['downloadPdf', [{ data: 'a.b/c.pdf' }], 'direct GET', `${LEGACY_BASE}/files/download/a%2Eb%2Fc%2Epdf/`],
    ],
    ['downloadCsvReport'],
  );

  it('saves the thresholds to fill in, which come as the message of their reply', async () => {
    // Spying on the prototype reaches the instance that injection creates later, and no real file
    // is written.
    const saved = vi.spyOn(Files.prototype, 'saveFile').mockResolvedValue();
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    // `data` is null on purpose: the CSV text stands in `message`, and the service copies it to
    // `respData` before handing the reply on for saving.
    const reply = { success: true, data: null, message: 'Vehicle,Threshold\nMH12AB1234,500\n' };
    // Has to be awaited, because the service waits for the loader before it starts to save.
    await TestBed.inject(VehicleService).downloadCsvReport(reply, 'Bulk_Low_Balance_Threshold');
    // The content must equal the whole message, final line break included, and the name goes
    // through without an extension.
    expect(saved).toHaveBeenCalledExactlyOnceWith({
      name: 'Bulk_Low_Balance_Threshold',
      content: reply.message,
      mime: 'text/csv',
    });
    // The spy sits on a shared prototype, so it would otherwise stay in force for later tests.
    saved.mockRestore();
  });
});
