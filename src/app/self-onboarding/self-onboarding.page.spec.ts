/*
 * Drives the self-onboarding page through a wizard bench on which the backend operations are
 * mocks, and checks which step opens, what is sent and where the user ends up. Before each test
 * the mocks are reset to an `ok` answer, so a test sets only the replies it is about, and does so
 * before the action that asks for them. `show` leaves the hand-off that the page reads while it is
 * built, along with a stored record if there is one, and then renders the page. From there the
 * tests press next and back, fill fields by their label, and read the step, the error texts and
 * the recorded calls.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { of, Subject, throwError } from 'rxjs';
import { sessionStore } from '../../services/core/session/session-store';
import type { CustomerBasicInfo, CustomerOnboardingRecord } from '../../services/records/onboarding.records';
import type { SelfOnboardingHandoff } from '../../services/records/records';
import { ok, WizardBench } from '../../ui/onboarding/testing/wizard-bench';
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
/**
 * Serves both as the stored account and as the expected request, so saving has to send back what
 * was loaded, the null holder and the entity type included. The number has 11 digits, just the
 * `leastDigits` the page asks for; a shorter one would block step 2.
 */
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
/**
 * Has no `corpDocumentId`, so as it stands it counts as asked for but not yet handed in.
 * `complete` adds the id, which is all that the page looks at when it chooses the step.
 */
const document = {
  corpDocMpgId: 41,
  documentTypeName: 'Pan Card',
  documents: [{ docId: 7, docOriginalName: 'a.pdf' }],
};
/**
 * Builds a record in which nothing is missing. `rejected` sits in the document part, because that
 * is where the page reads it from.
 */
const complete = (info: CustomerBasicInfo = basic, rejected = false): CustomerOnboardingRecord => ({
  customerId: ID,
  customerBasicInfoDTO: info,
  customerAccountInfoDTO,
  customerCorporateDocumentDTO: { corporateDocDetails: [{ ...document, corpDocumentId: 7 }], rejected },
});

describe('SelfOnboardingPage', () => {
  const service = {
    getDetailsSelfOnboarding: vi.fn(),
    checkMoESelfOnboarding: vi.fn(),
    checkPanNoSelfOnboarding: vi.fn(),
    checkIncompleteOnboarding: vi.fn(),
    addBasicInfoSelfOnboarding: vi.fn(),
    checkId: vi.fn(),
    checkAccNoSelfOnboarding: vi.fn(),
    addAccInfoSelfOnboarding: vi.fn(),
    addCorpDocumentSelfOnboarding: vi.fn(),
  };
  let bench: WizardBench<SelfOnboardingPage>;

  beforeEach(() => {
    // The mocks are shared by all tests, so recorded calls and replies have to go. They are reset
    // rather than replaced because the service handed to the bench and the tables below hold these
    // very functions.
    for (const operation of Object.values(service)) operation.mockReset().mockReturnValue(ok());
    // Has to follow the loop, which would otherwise put the bare answer back.
    service.addBasicInfoSelfOnboarding.mockReturnValue(ok({ customerId: ID }));
    bench = new WizardBench(service);
  });

  // Without a record the customer id is undefined and the page starts a new registration.
  // `handOff` is spread last so that a test can still name an id without a record, as the one for
  // the failed loading does.
  async function show(record?: CustomerOnboardingRecord, handOff: Partial<SelfOnboardingHandoff> = {}): Promise<void> {
    if (record) service.getDetailsSelfOnboarding.mockReturnValue(ok(record));
    bench.common.dataSent({ mobileNumber: '9820000009', customerId: record && ID, ...handOff });
    await bench.show(SelfOnboardingPage);
  }

  // The number is the step that opens. The account is looked at before the documents, so the first
  // record, which lacks both, opens step 2 and not 3. A complete record opens step 1, and so does
  // a rejected one, for which the page makes no jump at all.
  it.each<[string, CustomerOnboardingRecord, number]>([
    ['all but the number', { customerId: ID }, 2],
    ['a bank account', { ...complete(), customerAccountInfoDTO: undefined }, 2],
    ['a document', { ...complete(), customerCorporateDocumentDTO: { corporateDocDetails: [document, document] } }, 3],
    ['nothing', complete(), 1],
    ['nothing but approval', complete(basic, true), 1],
  ])('goes on where %s is missing', async (_, record, expected) => {
    await show(record);
    expect(bench.step).toBe(expected);
  });

  it('asks again for a registration that could not be read, and opens no empty form', async () => {
    service.getDetailsSelfOnboarding.mockReturnValue(throwError(() => new Error('offline')));
    await show(undefined, { customerId: ID });
    expect(bench.page.textContent).toContain('Your registration could not be loaded');
    expect(bench.button.disabled).toBe(true);
    // The reply has to change before the button is pressed, since the press is what loads the
    // record again.
    service.getDetailsSelfOnboarding.mockReturnValue(ok(complete()));
    bench.page.querySelector<HTMLElement>('app-failed ion-button')!.click();
    await bench.settle();
    expect(bench.field('Name of Proprietor').value).toBe('Asha Verma');
  });

  // The rows pick up the mocks while the tests are being collected, before any `beforeEach` has
  // run. That works only because the same function objects stay in use throughout.
  it.each([
    ['the address and the number', 1, service.checkMoESelfOnboarding, service.checkPanNoSelfOnboarding],
    ['the customer and the account', 2, service.checkId, service.checkAccNoSelfOnboarding],
  ])('whoever goes back while %s are checked sets nothing more off', async (_, step, check, following) => {
    // A subject that has not emitted keeps the check open, so the user can move away before its
    // answer comes.
    const late = new Subject();
    check.mockReturnValue(late);
    await show(complete());
    bench.fixture.componentInstance['wizard'].go(step);
    await bench.settle();
    await bench.next();
    expect(check).toHaveBeenCalledOnce();
    // Turns 1 into 2 and 2 into 1, so in both rows the user is at another step when the answer
    // arrives.
    bench.fixture.componentInstance['wizard'].go(3 - step);
    late.next({ success: true, data: {} });
    await bench.settle();
    expect(following, 'would cover the screen again').not.toHaveBeenCalled();
  });

  // A proprietor has a date of birth and a trade name, a partnership of kind PF a date of
  // incorporation. Each row holds just the fields of its own kind.
  it.each([
    ['SPF', { dateOfBirth: '1984-05-17', tradeName: 'Verma Roadlines' }],
    ['PF', { incorporationDate: '1984-05-17' }],
  ] as const)('saves the basic information of a %s', async (customerCorporateType, own) => {
    // Takes the date of birth out of the shared data, or the PF record would carry one and the
    // expected request would have to as well.
    const { dateOfBirth: _, ...rest } = basic;
    await show(complete({ ...rest, ...own, customerCorporateType }));
    await bench.next();
    // The comparison treats an undefined property like a missing one, so `gstNumber` passes
    // whether the key is sent as undefined or left out.
    expect(service.addBasicInfoSelfOnboarding).toHaveBeenCalledWith({
      customerId: ID,
      customerBasicInfoDTO: { ...rest, ...own, customerCorporateType, gstNumber: undefined },
    });
    expect(bench.step).toBe(2);
  });

  // An empty and a too short PAN get the same text. The errors have to show although the user
  // never left the field, which is why the page marks the fields as touched when the step is
  // refused.
  it.each([
    ['PAN Number', '', 'Please enter valid PAN number'],
    ['PAN Number', 'ABC', 'Please enter valid PAN number'],
    ['Name', '', 'Name should contain minimum 3 characters and should not contain special characters.'],
    ['Address', '#12', 'Address should contain minimum 3 characters and should not contain special characters.'],
  ])('%s "%s" is shown to be wrong, and nothing is sent', async (label, text, message) => {
    await show(complete());
    await bench.fill(label, text);
    await bench.next();
    expect(bench.field(label).errorText).toBe(message);
    expect(service.checkMoESelfOnboarding).not.toHaveBeenCalled();
  });

  it('what was changed while a slow save was under way is saved before the next step', async () => {
    // Declines the question that going back raises, so the page stays open with its save still
    // under way.
    vi.spyOn(bench.common, 'ask').mockResolvedValue(false);
    const late = new Subject();
    // Only the first save hangs; the second one falls back to the answer from `beforeEach`.
    service.addBasicInfoSelfOnboarding.mockReturnValueOnce(late);
    await show(complete());
    await bench.next();
    await bench.back(); // and stays after all
    await bench.fill('Pin Code', '411001');
    // The first save succeeds, but with the old pin code. The step must therefore stay at 1, and
    // the next press has to send 411001 in a second save.
    late.next({ success: true, data: {} });
    await bench.settle();
    expect(bench.step).toBe(1);
    await bench.next();
    expect(bench.step).toBe(2);
    const [{ customerBasicInfoDTO }] = service.addBasicInfoSelfOnboarding.mock.lastCall!;
    expect(customerBasicInfoDTO.pincode).toBe('411001');
  });

  // The date of birth of 1984 must not be taken over as the founding date: the new field starts
  // empty, and being empty it blocks the save.
  it('a proprietor who turns into a company is asked when it was founded', async () => {
    await show(complete());
    bench.fixture.componentInstance['basicInfo'].fields.customerCorporateType().value.set('PF');
    await bench.settle();
    expect(bench.field('Date of Incorporation').value).toBe('');
    await bench.next();
    expect(service.addBasicInfoSelfOnboarding).not.toHaveBeenCalled();
  });

  it('a wrong GST number holds nobody up', async () => {
    await show(complete());
    await bench.fill('GST Number', '27AB');
    await bench.next();
    expect(service.addBasicInfoSelfOnboarding).toHaveBeenCalled();
  });

  // `success: false` says that no registration was found, so the second press may send the save
  // again, which makes two. `success: null` settles nothing, and a repeat could register the
  // company twice, so it stays at one.
  it.each([
    [{ success: false, data: null }, 2],
    [{ success: null, data: null }, 1],
  ])('a first save without an answer, of which the backend then says %o, is sent %i times', async (found, times) => {
    // Status 0 is what Angular reports when no response came at all, so the page cannot tell
    // whether the backend stored the data.
    const lost = { d_type: 'local', status: false, error: new HttpErrorResponse({ status: 0 }), message: '' };
    service.addBasicInfoSelfOnboarding.mockReturnValue(of(lost));
    service.checkIncompleteOnboarding.mockReturnValue(of(found));
    await show();
    bench.fixture.componentInstance['basicInfo'].fill(basic);
    await bench.settle();
    await bench.next(2);
    expect(service.addBasicInfoSelfOnboarding).toHaveBeenCalledTimes(times);
  });

  // The error code in `data` alone has to mark the field, with or without a status code beside it.
  it.each([{}, { statusCode: 'ERR400' }])(
    'a PAN of another customer is marked until it is changed: %o',
    async (own) => {
      service.checkPanNoSelfOnboarding.mockReturnValue(of({ success: false, ...own, data: { errorCode: 'AM437' } }));
      await show(complete());
      await bench.next();
      expect(bench.field('PAN Number').errorText).toBe('PAN already present.');
      expect(service.addBasicInfoSelfOnboarding).not.toHaveBeenCalled();
      // Only the last letter differs. The mark belongs to the refused number and must go as soon
      // as the text is another.
      await bench.fill('PAN Number', 'ABCPV1234L');
      expect(bench.field('PAN Number').errorText).toBeUndefined();
    },
  );

  it('stays when a check gets no answer', async () => {
    // The check before this one, of mobile number and email, still succeeds, so the failure hits
    // the middle of the chain. The save behind it must not start.
    service.checkPanNoSelfOnboarding.mockReturnValue(throwError(() => new Error('offline')));
    await show(complete());
    await bench.next();
    expect(bench.common.errorToast).toHaveBeenCalledOnce();
    expect(service.addBasicInfoSelfOnboarding).not.toHaveBeenCalled();
    expect(bench.step).toBe(1);
  });

  it('saves the account with the entity type, and submits the documents', async () => {
    await show(complete());
    await bench.next();
    await bench.next();
    expect(service.addAccInfoSelfOnboarding).toHaveBeenCalledWith({ customerId: ID, customerAccountInfoDTO });
    // Set before the third press, the one that submits; its message is the text the user is told.
    service.addCorpDocumentSelfOnboarding.mockReturnValue(of({ success: true, message: 'Submitted', data: {} }));
    await bench.next();
    expect(service.addCorpDocumentSelfOnboarding).toHaveBeenCalledWith({
      customerId: ID,
      rejected: false,
      corporateDocDetails: [
        { corpDocMpgId: 41, corpSubDocName: 'Pan Card', docValue: undefined, documents: document.documents },
      ],
    });
    expect(bench.common.tell).toHaveBeenCalledWith('Submitted', expect.anything());
    // The hand-off is emptied, so the sign-in page does not find the finished registration in it.
    expect(bench.common.dataReceive()).toBeUndefined();
    expect(bench.nav.navigateRoot).toHaveBeenCalledWith('/login');
  });

  // The details in the session carry a rejection at the start and must have lost it at the end.
  // The first press moves on without a single check, since the page passes step 1 of a rejected
  // application straight through.
  it('sends nothing of the first step of a rejected application, and ends at home', async () => {
    sessionStore.setJson('userDetails', { id: 1, rejectionDetails: { rejectedCustomer: true } });
    await show(complete(basic, true), { rejectedCustomer: true });
    expect(bench.field('Email ID').disabled).toBe(true);
    await bench.next();
    expect(service.checkMoESelfOnboarding).not.toHaveBeenCalled();
    await bench.next();
    await bench.next();
    expect(service.addCorpDocumentSelfOnboarding.mock.lastCall?.[0]).toMatchObject({ rejected: true });
    expect(bench.nav.navigateRoot).toHaveBeenCalledWith('/tabs/home');
    expect(sessionStore.getJson('userDetails'), 'would be asked to resubmit at the next start').toEqual({ id: 1 });
  });

  // Three presses reach the submission, which hangs. Going back one step and pressing twice
  // returns to the documents and submits again, while the first request is still open. That second
  // press must not send anything.
  it('an application whose sender looks back meanwhile is sent once', async () => {
    const late = new Subject();
    service.addCorpDocumentSelfOnboarding.mockReturnValue(late);
    // A promise that never resolves stands for a message that is still open, so the page does not
    // navigate away during the test.
    vi.mocked(bench.common.tell).mockReturnValue(new Promise(() => undefined)); // it is being read
    await show(complete());
    await bench.next(3);
    await bench.back();
    await bench.next(2);
    late.next({ success: true, message: 'Submitted', data: {} });
    await bench.settle();
    expect(bench.common.tell).toHaveBeenCalledOnce();
    expect(service.addCorpDocumentSelfOnboarding).toHaveBeenCalledOnce();
  });

  // Without an account the page opens at step 2, which leaves one step to go back before the page
  // itself is left.
  it('leads back step by step, and to the sign-in with the number', async () => {
    await show({ ...complete(), customerAccountInfoDTO: undefined });
    await bench.back();
    expect(bench.step).toBe(1);
    await bench.back();
    expect(bench.common.dataReceive()).toEqual({
      mobileNumber: '9820000009',
      newOnboard: true,
      rejectedCustomer: false,
    });
    expect(bench.nav.navigateBack).toHaveBeenCalledWith('/login');
  });
});
