import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '../environments/environment';
import { CommonService } from './common.service';
import { request } from './core/request/answer';
import { emptySession } from './core/session/session';
import { sessionStore } from './core/session/session-store';
import type { IssuerCustomerListItem, CustomerAccountInfo, SignupRequest } from './records/onboarding.records';
import { marked, onboardingService } from './onboarding.service';
import { checkRequests, form } from './testing/request-table';

const mobile = '9876543210';
const api = '/talesoapp';
const sales = '/talesoapp/customer-onboarding';
const own = '/talesoapp/customer-self-onboarding';

const otp = { otp: '123456', recipient: mobile };
const newUser: SignupRequest = {
  userName: 'Asha',
  corporateName: 'A & B',
  mobNo: mobile,
  email: 'a@b.in',
  userType: 'CORPORATE_CUSTOMER',
};
const newUserBody = {
  userName: 'Asha',
  corporateName: 'A & B',
  mobileNo: mobile,
  emailId: 'a@b.in',
  userType: 'CORPORATE_CUSTOMER',
};
const pan = new File(['%PDF'], 'pan card.pdf');
const basicInfo = { customerBasicInfoDTO: { customerName: 'Asha', mobileNumber: mobile } };
const accountInfo = { customerId: 7, customerAccountInfoDTO: { accNumber: '0012345678' } as CustomerAccountInfo };
const documents = { customerId: 7, corporateDocDetails: [{ corpDocMpgId: 1, corpSubDocName: 'Deed' }] };
const vehicle = { customerId: 7, vehicleNumber: 'XXXX123456', rcDocId: null };
const threshold = { vehicleId: 5, minThreshold: 100, maxThreshold: 700 };
const tag = { billerId: 3, parameterName: 'Vehicle Number', vrn: 'MH02AB1234', customerId: 7 };
const challan = { challan_no: 'C1', vehicle_no: 'MH02AB1234', offence_details: ['Speed'] };
const dates = { fromDate: '2024-09-01 00:00', toDate: '2024-09-30 18:05' };

describe('onboardingService', () => {
  beforeEach(() => {
    sessionStore.set('customerType', 'CHANNEL_PARTNER');
    sessionStore.set('mobNo', mobile);
  });

  checkRequests(
    onboardingService,
    [
      // Global init, sign-in and sign-up
      ['globalAPI', [], 'gateway POST', '/svclocator/globalinit', { package_id: environment.packageId }],
      ['loginGenOtpService', [{ recipient: mobile }], 'gateway POST', `${api}/generateLoginOTP`, { recipient: mobile }],
      [
        'loginVerifyOtpService',
        [{ otp: '123456', mobileNumber: mobile, token: 'push', deviceId: 'd1' }],
        'gateway POST',
        `${api}/verifyLoginOTP`,
        { ...otp, token: 'push', deviceId: 'd1' },
      ],
      [
        'generateOtpService',
        [{ otpMode: 'M', recipient: mobile }],
        'gateway POST',
        `${api}/generateOTP`,
        { otpMode: 'M', recipient: mobile },
      ],
      [
        'generateOtpService',
        [{ otpMode: 'E', recipient: 'a@b.in', owner: true }],
        'gateway POST',
        `${api}/profile/generate-otp`,
        { otpMode: 'E', recipient: 'a@b.in' },
      ],
      ['verifyOtpService', [{ ...otp, owner: false }], 'gateway POST', `${api}/verifyOTP`, otp],
      ['verifyOtpService', [{ ...otp, owner: true }], 'gateway POST', `${api}/profile/verify-otp`, otp],
      ['signupService', [newUser], 'gateway POST', `${api}/signup`, newUserBody],
      ['signupService', [{ ...newUser, owner: true }], 'gateway POST', `${api}/profile/signup`, newUserBody],
      ['tagSeqFix', [], 'direct GET', `${sales}/tag-sequence-prefix`],
      [
        'checkIncompleteOnboarding',
        [mobile],
        'direct GET',
        `${own}/check-incomplete-onboarding?custMobileNo=${mobile}`,
      ],
      ['getCount', [], 'direct GET', `${sales}/dashboard?role=CHANNEL_PARTNER`],

      // Checks and lookups
      [
        'checkMoE',
        [mobile, 'a&b@c.in'],
        'direct GET',
        `${sales}/validate-mobile-and-email?customerMobile=${mobile}&customerEmail=a%26b%40c.in`,
      ],
      [
        'checkMoE',
        [mobile, 'a@b.in', 7],
        'direct GET',
        `${sales}/validate-mobile-and-email?customerMobile=${mobile}&customerEmail=a%40b.in&customerId=7`,
      ],
      [
        'checkMoESelfOnboarding',
        [mobile, 'a@b.in', ''],
        'direct GET',
        `${own}/validate-mobile-and-email?customerMobile=${mobile}&customerEmail=a%40b.in`,
      ],
      [
        'checkPanNo',
        ['ABCDE1234F', 7],
        'direct GET',
        `${sales}/validate-pan-number?customerPanNumber=ABCDE1234F&customerId=7`,
      ],
      [
        'checkPanNoSelfOnboarding',
        ['ABCDE1234F'],
        'direct GET',
        `${own}/validate-pan-number?customerPanNumber=ABCDE1234F`,
      ],
      [
        'checkAccNo',
        ['0012345678'],
        'direct GET',
        `${sales}/validate-account-number?customerAccNumber=0012345678&customerId=`,
      ],
      [
        'checkAccNoSelfOnboarding',
        ['0012345678', 7],
        'direct GET',
        `${own}/validate-account-number?customerAccNumber=0012345678&customerId=7`,
      ],
      ['checkVehicleNo', ['MH02/A&B'], 'direct GET', `${sales}/validate-vehicle-number?vehicleNumber=MH02%2FA%26B`],
      [
        'checkNo',
        ['engine', 'E1', 5],
        'direct GET',
        `${sales}/validate-engine-chasis-number?vehicleEngineNumber=E1&vehicleId=5`,
      ],
      ['checkNo', ['chassis', 'C1'], 'direct GET', `${sales}/validate-engine-chasis-number?vehicleChasisNumber=C1`],
      [
        'checkPan',
        ['ABCDE1234F', 'Asha', '1990-01-31'],
        'gateway POST',
        `${sales}/pan-details-validation`,
        { panNumber: 'ABCDE1234F', name: 'Asha', dob: '1990-01-31' },
      ],
      ['getStateList', [], 'direct GET', `${api}/get-state?name=%20%20%20`],
      ['getCityList', ['MH'], 'direct GET', `${api}/get-city?rtoCode=MH`],
      ['getBankDetails', ['VIVA/000'], 'direct GET', `${environment.ifscLookup}VIVA%2F000`],

      // Customers onboarded by sales agents
      ['addBasicInfo', [basicInfo], 'gateway POST', `${sales}/add-basic-info`, basicInfo],
      ['addAccInfo', [accountInfo], 'gateway POST', `${sales}/add-account-info`, accountInfo],
      ['addDocuments', [documents], 'gateway POST', `${sales}/save-corporate-documents`, documents],
      [
        'addDocument',
        [pan, 'CO_PANDOC'],
        'gateway POST',
        `${sales}/upload-document`,
        form({ file: pan, documentType: 'CO_PANDOC' }),
      ],
      ['viewDocument', ['D&1'], 'gateway POST', `${sales}/download-document?documentId=D%261`, {}],
      ['getDetails', [7], 'direct GET', `${sales}/get-customer-details?customerId=7`],
      ['checkId', [7], 'direct GET', `${own}/get-customer-details?customerId=7`],
      [
        'getCustomerList',
        [{ pageNo: 0, customerName: 'A & B', fromDate: dates.fromDate }],
        'direct GET',
        `${sales}/get-customer-list?page=0&size=20&role=CHANNEL_PARTNER&customerName=A%20%26%20B&customerType=&mobileNumber=&status=&salesAgentName=`,
      ],
      [
        'getCustomerList',
        [{ pageNo: 2, status: 'APPROVED', salesAgentId: 'Ravi', ...dates }],
        'direct GET',
        `${sales}/get-customer-list?page=2&size=20&role=CHANNEL_PARTNER&customerName=&customerType=&mobileNumber=&status=APPROVED&salesAgentName=Ravi&fromDate=2024-09-01%2000%3A00%3A00&toDate=2024-09-30%2018%3A05%3A59`,
      ],
      [
        'getCustomerList',
        [{ pageNo: 0, salesAgentName: 'Opened', salesAgentId: 'Filter' }],
        'direct GET',
        `${sales}/get-customer-list?page=0&size=20&role=CHANNEL_PARTNER&customerName=&customerType=&mobileNumber=&status=&salesAgentName=Opened`,
      ],
      [
        'getIssuerList',
        [{ pageNo: 0, userNumber: mobile, userType: 'SALES_AGENT', toDate: dates.toDate }],
        'direct GET',
        `${sales}/get-issuer-customer-list?page=0&size=20&mobileNumber=${mobile}&userType=SALES_AGENT&customerName=&customerType=`,
      ],
      [
        'getIssuerList',
        [{ pageNo: 0, customerType: 'BANK', salesAgentId: 4, customerId: 'C000000007', ...dates }],
        'direct GET',
        `${sales}/get-issuer-customer-list?page=0&size=20&mobileNumber=&userType=&customerName=&customerType=BANK&fromDate=2024-09-01%2000%3A00&toDate=2024-09-30%2018%3A05&salesAgentId=4&customerId=C000000007`,
      ],
      [
        'getAgentList',
        [{ pageNo: 1 }],
        'direct GET',
        `${sales}/get-sales-agent-list?page=1&size=20&role=CHANNEL_PARTNER&name=`,
      ],
      ['getSalesAgentList', [], 'direct GET', `${sales}/get-sales-agent-list?page=0&size=100000&role=CHANNEL_PARTNER`],
      [
        'getSalesAgentDropdown',
        [],
        'direct GET',
        `${sales}/sales-agent-dropdown?userType=CHANNEL_PARTNER&mobileNumber=${mobile}`,
      ],
      [
        'downloadCsv',
        [],
        'direct GET',
        `${sales}/export-customer-details?userType=CHANNEL_PARTNER&mobileNumber=${mobile}`,
      ],

      // Their vehicles
      ['addVehicle', [vehicle], 'gateway POST', `${sales}/add-vehicle-info`, vehicle],
      ['getVehicleDetails', [5], 'direct GET', `${sales}/get-customer-vehicle-details?vehicleId=5`],
      [
        'getVehicleList',
        [{ pageNo: 0, customerId: 7, vehicleNumber: '' }],
        'direct GET',
        `${sales}/get-customer-vehicle-list?page=0&size=20&customerId=7`,
      ],
      [
        'getIssuerVehicleList',
        [{ pageNo: 0, userId: 7, vehicleNumber: 'MH02' }],
        'direct GET',
        `${sales}/get-issuer-customer-vehicles?page=0&size=20&userId=7&vehicleNumber=MH02`,
      ],
      [
        'getPendingVehicleList',
        [{ pageNo: 0, mobNo: mobile, vehicleNumber: 'MH02' }],
        'direct GET',
        `${sales}/get-customer-unapproved-vehicles?page=0&size=20&custMobileNumber=${mobile}&sentToIssuer=false&vehicleNumber=MH02`,
      ],
      ['checkAddVehicle', [mobile], 'direct GET', `${sales}/check-add-vehicle-access?customerMobile=${mobile}`],

      // Customers who register themselves
      ['addBasicInfoSelfOnboarding', [basicInfo], 'gateway POST', `${own}/add-basic-info`, basicInfo],
      ['addAccInfoSelfOnboarding', [accountInfo], 'gateway POST', `${own}/add-account-info`, accountInfo],
      [
        'addDocumentSelfOnboarding',
        [pan, 'CO_CORPDOCS'],
        'gateway POST',
        `${api}/upload-document`,
        form({ file: pan, documentType: 'CO_CORPDOCS' }),
      ],
      [
        'addCorpDocumentSelfOnboarding',
        [{ ...documents, rejected: true }],
        'gateway POST',
        `${own}/save-corporate-documents`,
        { ...documents, rejected: true },
      ],
      ['getDetailsSelfOnboarding', [7], 'direct GET', `${own}/get-customer-details?customerId=7`],
      [
        'deleteDocument',
        ['D&1', 'C=7'],
        'direct DELETE',
        `${own}/delete-customer-document?documentId=D%261&customerId=C%3D7`,
      ],

      // Vehicles with a tag of any issuing bank, and e-challans
      ['getNonVivaVehicleList', [{ pageNo: 3 }], 'direct GET', `${api}/vehicles?page=3&size=20`],
      [
        'getFastagVehicleFastagList',
        [{ pageNo: 0, vehicleNumber: 'MH 02' }],
        'direct GET',
        `${api}/vehicles?page=0&size=20&vehicleNumber=MH%2002&thresholdConfiguredVehicles=true`,
      ],
      [
        'getFastagVehicleForNonFastagList',
        [{ pageNo: 0, vehicleNumber: '' }],
        'direct GET',
        `${api}/vehicles?page=0&size=20&thresholdConfiguredVehicles=false`,
      ],
      ['getVehicleRequestDetails', ['A&B/1'], 'direct GET', `${api}/vehicle-detail?vehicleNumber=A%26B%2F1`],
      [
        'changeFastag',
        [{ vehicleId: 5, billerId: '607&' }],
        'gateway POST',
        `${api}/update-vehicle-fastag?vehicleId=5&billerId=607%26`,
        {},
      ],
      [
        'addDocumentforNonViva',
        [pan, 'RCBOOK'],
        'gateway POST',
        `${api}/upload-document`,
        form({ file: pan, documentType: 'RCBOOK' }),
      ],
      ['downloadNonVivaDocument', [12], 'gateway POST', `${api}/download-document?documentId=12`, 12],
      [
        'getFastagVehicleTransactionList',
        ['MH02AB1234'],
        'direct GET',
        `${api}/vehicle-data/get-fastag-transaction?vehicleNumber=MH02AB1234`,
      ],
      ['getThresholdData', [5], 'direct GET', `${api}/threshold-data?vehicleId=5`],
      ['updateThresholdData', [threshold], 'gateway POST', `${api}/setup-threshold`, threshold],
      ['getVehicleListForMinRecharge', [tag], 'gateway POST', `${api}/fetch-fastag-parameters`, tag],
      ['eChallanVehicleList', [{ pageNo: 0 }], 'direct GET', `${api}/fleet/vehicles?page=0&size=20`],
      [
        'eChallanVehicleList',
        [{ pageNo: 1, vehicleNumber: 'MH02' }],
        'direct GET',
        `${api}/fleet/vehicles?page=1&size=10&vehicleNumber=MH02`,
      ],
      ['eChallanList', ['MH02'], 'direct GET', `${api}/vehicle-data/get-challan?vehicleNumber=MH02`],
      ['downloadEChallan', [challan], 'gateway POST', `${api}/vehicle-data/get-challan-pdf`, challan],
    ],
    ['vehNoPro', 'shareMessageFormat', 'shareFunction', 'copyFunction'],
  );

  describe('dataToSend', () => {
    it('gives a late receiver the last value, and each receiver only its own', () => {
      const { dataToSend } = TestBed.inject(onboardingService);
      const got: unknown[] = [];
      dataToSend.next('active');
      dataToSend.subscribe((value) => got.push(value));
      dataToSend.pipe(marked<{ from: string; id?: number }>({ from: 'home' })).subscribe(({ id }) => got.push(id));
      dataToSend.next({ from: 'home', id: 7 });
      expect(got).toEqual(['active', { from: 'home', id: 7 }, 7]);
    });

    it('keeps nothing for the next user', () => {
      const { dataToSend } = TestBed.inject(onboardingService);
      dataToSend.next({ fromPage: 'home', kycStatus: 'FULL' });
      emptySession();
      expect(dataToSend.value).toEqual({});
    });
  });

  describe('shared customers', () => {
    const customer: IssuerCustomerListItem = {
      customerId: 'C7',
      customerName: 'A & B',
      customerType: 'BANK',
      mobileNumber: mobile,
      salesAgentId: 4,
      salesAgentName: 'Ravi',
      dateOfWalletCreation: '2024-09-05 09:07:30',
      walletBalance: 1250.75,
      walletId: 'W1',
      walletStatus: 'ACTIVE',
      totalVehicleCount: 0,
    };
    const text = (shared: IssuerCustomerListItem): string =>
      TestBed.inject(onboardingService).shareMessageFormat(shared).message;

    it('are told in full', () => {
      expect(text(customer).split('\n')).toEqual([
        'Sent via KORDIN',
        'Customer Name: A & B',
        'Customer id: C7',
        'Customer Type: BANK',
        `Mobile Number: ${mobile}`,
        'Sales Agent Id: 4',
        'Sales Agent Name: Ravi',
        'Date Of Wallet Creation: 5 Sept 2024, 9:07',
        'Wallet Balance:₹ 1250',
        'Wallet Id: W1',
        'Wallet Status: ACTIVE',
        'Sales Agent: Ravi',
        'Total Vehicles: 0',
        '',
        expect.stringMatching(/^Install KORDIN Taleso app .* interface\.$/),
        '',
      ]);
    });

    it('are told without a wallet and without an agent', () => {
      const shared = text({ customerId: 'C7', customerName: 'A & B', walletBalance: null });
      expect(shared).toContain('Wallet Balance:NA\n');
      expect(shared).not.toMatch(/undefined|null|NaN/);
    });

    it('are copied and shared as the same text', async () => {
      const common = TestBed.inject(CommonService);
      const copied = vi.spyOn(common, 'copy').mockResolvedValue();
      const shared = vi.spyOn(common, 'share').mockResolvedValue(true);
      const service = TestBed.inject(onboardingService);
      await service.copyFunction(customer);
      await service.shareFunction(customer);
      expect(copied).toHaveBeenCalledWith(text(customer), 'Information Copied');
      expect(shared).toHaveBeenCalledWith(text(customer));
    });
  });

  it.each([
    [404, { BANK: '', BRANCH: '', ADDRESS: '' }],
    [503, undefined],
  ])('a bank look-up that ends with %i gives %o', (status, expected) => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const got = vi.fn();
    const failed = vi.fn();
    TestBed.inject(onboardingService).getBankDetails('BTKB0000104').subscribe({ next: got, error: failed });
    const asked = TestBed.inject(HttpTestingController).expectOne((request) => request.url.endsWith('BTKB0000104'));
    asked.flush('Not Found', { status, statusText: '' });
    if (expected) expect(got).toHaveBeenCalledWith(expected);
    else expect(failed).toHaveBeenCalledOnce();
  });

  it.each(['getDetails', 'getDetailsSelfOnboarding'] as const)('%s gives a record without its nulls', (operation) => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const got = vi.fn();
    TestBed.inject(onboardingService)[operation](7).subscribe(got);
    const asked = { corpDocMpgId: 1, subDocumentDetails: null, documents: [null, { docId: 0 }] };
    TestBed.inject(HttpTestingController)
      .expectOne(() => true)
      .flush({ success: true, data: { customerBasicInfoDTO: null, customerCorporateDocumentDTO: { asked } } });
    expect(got).toHaveBeenCalledWith({
      success: true,
      data: { customerCorporateDocumentDTO: { asked: { corpDocMpgId: 1, documents: [{ docId: 0 }] } } },
    });
  });

  it.each(['getDetails', 'getDetailsSelfOnboarding'] as const)(
    '%s takes an empty record for no answer',
    async (operation) => {
      TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
      const answer = request(TestBed.inject(onboardingService)[operation](7));
      TestBed.inject(HttpTestingController)
        .expectOne(() => true)
        .flush({ success: null, data: { customerBasicInfoDTO: null } });
      expect((await answer).ok).toBe(false);
    },
  );

  it('knows the placeholder of a vehicle without a registration number', () => {
    const service = TestBed.inject(onboardingService);
    expect(['XXXX123456', 'MH02AB1234', undefined].map((number) => service.vehNoPro(number))).toEqual([
      false,
      true,
      true,
    ]);
  });
});
