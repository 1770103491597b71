import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { of, throwError } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session-store';
import type { CustomerBasicInfo, CustomerOnboardingRecord } from '../../services/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import type { SelfOnboardingHandoff } from '../../services/records';
import { SelfOnboardingPage } from './self-onboarding.page';

const ID = 'C1';
const basic: CustomerBasicInfo = {
  customerName: 'Asha Verma',
  mobileNumber: '9820000009',
  emailId: 'asha@example.in',
  address: 'Gat 214',
  state: 'Maharashtra',
  city: 'Pune',
  pincode: '410501',
  panNumber: 'ABCPV1234K',
  customerType: 'CORPORATE',
  customerCorporateType: 'SPF',
  dateOfBirth: '1984-05-17',
};
const customerAccountInfoDTO = {
  vivaAccHolder: null,
  accNumber: '50100123456',
  ifscCode: 'BTKB0000104',
  bankName: 'Blue Teak Bank',
  branchName: 'Pune',
  bankAddress: 'FC Road',
  accType: 'SAVING',
  customerCorporateType: 'SPF',
} as const;
const document = {
  corpDocMpgId: 41,
  documentTypeName: 'Pan Card',
  documents: [{ docId: 7, docOriginalName: 'a.pdf' }],
};
const complete = (info: CustomerBasicInfo = basic, rejected = false): CustomerOnboardingRecord => ({
  customerId: ID,
  customerBasicInfoDTO: info,
  customerAccountInfoDTO,
  customerCorporateDocumentDTO: { corporateDocDetails: [{ ...document, corpDocumentId: 7 }], rejected },
});

const ok = (data: unknown = {}) => of({ success: true, data });
const refused = (errorCode: string, message = '') => of({ success: false, data: { errorCode, message } });

describe('SelfOnboardingPage', () => {
  const service = {
    getStateList: vi.fn(() => ok([{ state: 'Maharashtra', rtoCode: 'MH' }])),
    getCityList: vi.fn(() => ok([{ city: 'Pune' }])),
    getDetailsSelfOnboarding: vi.fn(),
    checkMoESelfOnboarding: vi.fn(),
    checkPanNoSelfOnboarding: vi.fn(),
    addBasicInfoSelfOnboarding: vi.fn(),
    checkId: vi.fn(),
    checkAccNoSelfOnboarding: vi.fn(),
    addAccInfoSelfOnboarding: vi.fn(),
    addCorpDocumentSelfOnboarding: vi.fn(),
  };
  const nav = { navigateRoot: vi.fn(), navigateBack: vi.fn() };
  let common: CommonService;
  let fixture: ComponentFixture<SelfOnboardingPage>;
  let page: HTMLElement;

  beforeEach(() => {
    vi.clearAllMocks();
    Element.prototype.scrollIntoView ??= () => undefined; // there is no layout here
    for (const operation of Object.values(service).slice(2)) operation.mockReturnValue(ok() as never);
    service.addBasicInfoSelfOnboarding.mockReturnValue(ok({ customerId: ID }));
  });

  async function show(record?: CustomerOnboardingRecord, handOff: Partial<SelfOnboardingHandoff> = {}): Promise<void> {
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: onboardingService, useValue: service },
        { provide: NavController, useValue: nav },
      ],
    });
    common = TestBed.inject(CommonService);
    vi.spyOn(common, 'errorToast').mockResolvedValue();
    vi.spyOn(common, 'simpleToast').mockResolvedValue();
    vi.spyOn(common, 'tell').mockResolvedValue();
    if (record) service.getDetailsSelfOnboarding.mockReturnValue(ok(record));
    common.dataSent({ mobileNumber: '9820000009', customerId: record && ID, ...handOff });
    fixture = TestBed.createComponent(SelfOnboardingPage);
    page = fixture.nativeElement;
    await settle();
  }
  async function settle(): Promise<void> {
    await fixture.whenStable();
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  }

  const step = (): string | undefined => /Step \d\/3/.exec(page.textContent)?.[0];
  const button = (): HTMLIonButtonElement => page.querySelector('ion-footer ion-button')!;
  async function next(): Promise<void> {
    button().click();
    await settle();
  }
  const field = (label: string): HTMLIonInputElement =>
    [...page.querySelectorAll('ion-input')].find((one) => one.label?.startsWith(label))!;
  async function fill(label: string, text: string): Promise<void> {
    field(label).value = text;
    field(label).dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
    await fixture.whenStable();
  }

  it.each<[string, CustomerOnboardingRecord, string]>([
    ['all but the number', { customerId: ID }, 'Step 2/3'],
    ['a bank account', { ...complete(), customerAccountInfoDTO: undefined }, 'Step 2/3'],
    [
      'a document',
      { ...complete(), customerCorporateDocumentDTO: { corporateDocDetails: [document, document] } },
      'Step 3/3',
    ],
    ['nothing', complete(), 'Step 1/3'],
    ['nothing but approval', complete(basic, true), 'Step 1/3'],
  ])('goes on where %s is missing', async (_, record, expected) => {
    await show(record);
    expect(step()).toBe(expected);
  });

  it('asks again for a registration that could not be read, and opens no empty form', async () => {
    service.getDetailsSelfOnboarding.mockReturnValue(throwError(() => new Error('offline')));
    await show(undefined, { customerId: ID });
    expect(page.textContent).toContain('Your registration could not be loaded');
    expect(button().disabled).toBe(true);
    service.getDetailsSelfOnboarding.mockReturnValue(ok(complete()));
    page.querySelector<HTMLElement>('app-failed ion-button')!.click();
    await settle();
    expect(field('Name of Proprietor').value).toBe('Asha Verma');
  });

  it.each([
    ['SPF', { dateOfBirth: '1984-05-17', tradeName: 'Verma Roadlines' }],
    ['PF', { incorporationDate: '1984-05-17' }],
  ] as const)('saves the basic information of a %s', async (customerCorporateType, own) => {
    const { dateOfBirth: _, ...rest } = basic;
    await show(complete({ ...rest, ...own, customerCorporateType }));
    await next();
    expect(service.addBasicInfoSelfOnboarding).toHaveBeenCalledWith({
      customerId: ID,
      customerBasicInfoDTO: { ...rest, ...own, customerCorporateType, gstNumber: undefined },
    });
    expect(step()).toBe('Step 2/3');
  });

  it.each([
    ['PAN Number', '', 'Please enter valid PAN number'],
    ['PAN Number', 'ABC', 'Please enter valid PAN number'],
    ['Name', '', 'Name should contain minimum 3 characters and should not contain special characters.'],
    ['Address', '#12', 'Address should contain minimum 3 characters and should not contain special characters.'],
  ])('%s "%s" is shown to be wrong, and nothing is sent', async (label, text, message) => {
    await show(complete());
    await fill(label, text);
    await next();
    expect(field(label).errorText).toBe(message);
    expect(service.checkMoESelfOnboarding).not.toHaveBeenCalled();
  });

  it('a proprietor who turns into a company is asked when it was founded', async () => {
    await show(complete());
    fixture.componentInstance['basicInfo'].fields.customerCorporateType().value.set('PF');
    await settle();
    expect(field('Date of Incorporation').value).toBe('');
    await next();
    expect(service.addBasicInfoSelfOnboarding).not.toHaveBeenCalled();
  });

  it('a wrong GST number holds nobody up', async () => {
    await show(complete());
    await fill('GST Number', '27AB');
    await next();
    expect(service.addBasicInfoSelfOnboarding).toHaveBeenCalled();
  });

  it('a PAN of another customer is marked until it is changed', async () => {
    service.checkPanNoSelfOnboarding.mockReturnValue(refused('AM437'));
    await show(complete());
    await next();
    expect(field('PAN Number').errorText).toBe('PAN already present.');
    expect(service.addBasicInfoSelfOnboarding).not.toHaveBeenCalled();
    await fill('PAN Number', 'ABCPV1234L');
    expect(field('PAN Number').errorText).toBeUndefined();
  });

  it('stays when a check gets no answer', async () => {
    service.checkPanNoSelfOnboarding.mockReturnValue(throwError(() => new Error('offline')));
    await show(complete());
    await next();
    expect(common.errorToast).toHaveBeenCalledOnce();
    expect(service.addBasicInfoSelfOnboarding).not.toHaveBeenCalled();
    expect(step()).toBe('Step 1/3');
  });

  it('saves the account with the entity type, and submits the documents', async () => {
    await show(complete());
    await next();
    await next();
    expect(service.addAccInfoSelfOnboarding).toHaveBeenCalledWith({ customerId: ID, customerAccountInfoDTO });
    service.addCorpDocumentSelfOnboarding.mockReturnValue(of({ success: true, message: 'Submitted', data: {} }));
    await next();
    expect(service.addCorpDocumentSelfOnboarding).toHaveBeenCalledWith({
      customerId: ID,
      rejected: false,
      corporateDocDetails: [
        { corpDocMpgId: 41, corpSubDocName: 'Pan Card', docValue: undefined, documents: document.documents },
      ],
    });
    expect(common.tell).toHaveBeenCalledWith('Submitted', expect.anything());
    expect(common.dataReceive()).toBeUndefined();
    expect(nav.navigateRoot).toHaveBeenCalledWith('/login');
  });

  it('sends nothing of the first step of a rejected application, and ends at home', async () => {
    sessionStore.setJson('userDetails', { id: 1, rejectionDetails: { rejectedCustomer: true } });
    await show(complete(basic, true), { rejectedCustomer: true });
    expect(field('Email ID').disabled).toBe(true);
    await next();
    expect(service.checkMoESelfOnboarding).not.toHaveBeenCalled();
    await next();
    await next();
    expect(service.addCorpDocumentSelfOnboarding.mock.lastCall?.[0]).toMatchObject({ rejected: true });
    expect(nav.navigateRoot).toHaveBeenCalledWith('/tabs/home');
    expect(sessionStore.getJson('userDetails'), 'would be asked to resubmit at the next start').toEqual({ id: 1 });
  });

  it('leads back step by step, and to the sign-in with the number', async () => {
    await show({ ...complete(), customerAccountInfoDTO: undefined });
    const back = page.querySelector<HTMLElement>('ion-header ion-button')!;
    back.click();
    await settle();
    expect(step()).toBe('Step 1/3');
    back.click();
    expect(common.dataReceive()).toEqual({ mobileNumber: '9820000009', newOnboard: true, rejectedCustomer: false });
    expect(nav.navigateBack).toHaveBeenCalledWith('/login');
  });
});
