/*
 * Drives the customer onboarding page through its five steps against a mocked service. A test sets
 * the replies, opens the page for a known customer or a new one, and works the buttons and fields
 * through WizardBench, whose step shows how far the wizard has come. Where timing matters, the
 * reply is a Subject that the test answers by hand, after the user has gone back, edited or
 * pressed again. The customerId in the calls to addBasicInfo shows whether a save would update a
 * customer or make a second one.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of, Subject, throwError } from 'rxjs';
import { Visits } from '../../../services/core/page/page-life';
import type { CustomerOnboardingRecord, PanCheck } from '../../../services/records/onboarding.records';
import { ok, WizardBench } from '../../../ui/onboarding/testing/wizard-bench';
import { CustomerOnboardingPage } from './customer-onboarding.page';

const ID = 'c123456789';
/**
 * Enough to pass the first three steps without typing. The PAN card is left out, as step 2 does
 * not wait for it.
 */
const customerBasicInfoDTO = {
  customerName: 'Verma Roadlines',
  mobileNumber: '9820000009',
  emailId: 'asha@example.in',
  incorporationDate: '2015-08-20',
  address: 'Gat 214',
  state: 'Maharashtra',
  city: 'Pune',
  pincode: '410501',
  panNumber: 'ABCPV1234K',
  panName: 'Asha Verma',
  panDob: '1984-05-17',
  panValidationRequired: true,
  gstDocId: 1,
  gstDocName: 'gst.pdf',
  cancelledChequeDocId: 2,
  cancelledChequeDocName: 'cheque.pdf',
  applicationFormDocId: 3,
  applicationFormDocName: 'form.pdf',
};
const record: CustomerOnboardingRecord = { customerId: ID, customerBasicInfoDTO };

/**
 * The server has answered and said no, so nothing was saved.
 */
const refused = (message: string) => of({ success: false, data: { message } });
/**
 * The observable itself fails, unlike the two replies beside it, which arrive as values.
 */
const offline = () => throwError(() => new Error('offline'));
/**
 * A failed HTTP call that arrives as a reply. Status 0 means that no answer came, so whether the
 * server saved anything stays open.
 */
const failed = (status: number) =>
  of({ d_type: 'local', status: false, error: new HttpErrorResponse({ status }), message: '' });

describe('CustomerOnboardingPage', () => {
  const service = {
    getDetails: vi.fn(),
    checkMoE: vi.fn(),
    checkPanNo: vi.fn(),
    checkPan: vi.fn(),
    addBasicInfo: vi.fn(),
    getCustomerList: vi.fn(),
    checkId: vi.fn(),
    checkAccNo: vi.fn(),
    addAccInfo: vi.fn(),
    addDocument: vi.fn(),
    addDocuments: vi.fn(),
  };
  let bench: WizardBench<CustomerOnboardingPage>;

  beforeEach(() => {
    // The mocks are shared by all tests, so replies and recorded calls of the last one must go. A
    // plain success is the default, and a test sets just the replies it is about.
    for (const operation of Object.values(service)) operation.mockReset().mockReturnValue(ok());
    service.getDetails.mockReturnValue(ok(record));
    // The page needs a found entry with the message "Success" to let a PAN pass, so it gets a
    // reply of its own.
    service.checkPan.mockReturnValue(ok({ success: true, data: [{ panDetailValidated: true, message: 'Success' }] }));
    bench = new WizardBench(service);
  });

  // With an id the page opens as if another page had sent the user there; without one it starts a
  // new customer.
  async function show(customerId?: string): Promise<void> {
    const given = customerId && { extras: { info: undefined as unknown } };
    if (given) {
      // As `openWith` leaves it.
      const opened = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
      void bench.common.openWith('/customer-onboarding', customerId);
      given.extras.info = opened.mock.lastCall?.[1]?.info;
      // Must be in place before the page is made, because the page reads whom to go on with in a
      // field initializer.
      vi.spyOn(TestBed.inject(Router), 'currentNavigation').mockReturnValue(given as never);
    }
    await bench.show(CustomerOnboardingPage);
  }

  // The number is the step after two presses from step 1. 3 means the PAN passed, 2 that the user
  // was held at the check, and 1 that he was sent back because the PAN exists but its details do
  // not match.
  it.each<[string, Partial<PanCheck>, number]>([
    [
      'is right',
      { data: [{ panDetailValidated: true, factivaStatus: false, panNoValid: true, message: 'Success' }] },
      3,
    ],
    [
      'is right in other words',
      { data: [{ panDetailValidated: true, factivaStatus: true, panNoValid: true, message: 'Hit' }] },
      3,
    ],
    [
      'is on a list',
      { data: [{ panDetailValidated: true, factivaStatus: false, panNoValid: true, message: 'Hit' }] },
      2,
    ],
    ['has another name', { data: [{ panDetailValidated: false, factivaStatus: false, panNoValid: true }] }, 1],
    ['is not known', { data: [{ panDetailValidated: false, factivaStatus: false, panNoValid: false }] }, 2],
    ['is not told about', { data: [] }, 2],
    ['could not be checked', { success: false, message: 'Later' }, 2],
  ])('a PAN that %s', async (_, reply, expected) => {
    // The reply is spread last, so the row that has success: false overrides the true before it.
    service.checkPan.mockReturnValue(ok({ success: true, ...reply }));
    await show(ID);
    await bench.next(2);
    expect(bench.step).toBe(expected);
  });

  it('takes what was saved by other rules, until it is changed', async () => {
    // Values that came in under other rules: the address has a slash, the pin code is a number and
    // the GST number is a word.
    const old = { customerName: 'Verma & Sons Pvt. Ltd.', address: 'Gat 214/2', pincode: 410501, gstNumber: 'none' };
    const customerAccountInfoDTO = { vivaAccHolder: true, accNumber: 12345, ifscCode: 'viva0000104' };
    service.getDetails.mockReturnValue(
      ok({ ...record, customerBasicInfoDTO: { ...customerBasicInfoDTO, ...old }, customerAccountInfoDTO }),
    );
    await show(ID);
    await bench.next();
    await bench.fill('Pin Code', '4105');
    expect(bench.button.disabled).toBe(true);
    await bench.fill('Pin Code', '410501');
    await bench.next(2);
    // The saved account number has 5 digits where 10 are asked for, yet it passes as it was read.
    // Once it is edited to 6 digits the button is disabled.
    expect([bench.step, bench.button.disabled]).toEqual([4, false]);
    await bench.fill('Account Number', '123456');
    expect(bench.button.disabled).toBe(true);
  });

  it('a late answer does not lead on who has gone back', async () => {
    const late = new Subject();
    await show(ID);
    await bench.next();
    service.checkPanNo.mockReturnValue(late);
    await bench.next();
    bench.page.querySelector<HTMLElement>('ion-header ion-button')!.click();
    // This reply would have led from step 2 to step 3, but the user is on step 1 by now and must
    // stay there.
    late.next({ success: true, data: {} });
    await bench.settle();
    expect(bench.step).toBe(1);
  });

  it('a check that hangs holds up no second one', async () => {
    await show(ID);
    await bench.next();
    // Only the first check hangs; the next gets the plain success. The user goes back to step 1,
    // and two presses must then bring him to step 3.
    service.checkPanNo.mockReturnValueOnce(new Subject());
    await bench.next();
    await bench.back();
    await bench.next(2);
    expect(bench.step).toBe(3);
  });

  it('a save whose reply names nobody, or is followed by no record, leaves the customer who he is', async () => {
    await show(ID);
    await bench.next(2);
    // The record read after the save is empty, so neither it nor the reply to the save gives an
    // id.
    service.getDetails.mockReturnValue(ok(null));
    await bench.next();
    expect(bench.step).toBe(4);
    await bench.back();
    await bench.next();
    // Without the id on the second save, the server would take it for a new customer.
    expect(service.addBasicInfo.mock.calls.map(([{ customerId }]) => customerId)).toEqual([ID, ID]);
  });

  it('a slow save leaves the steps before it usable, and is not sent a second time beside itself', async () => {
    const late = new Subject();
    await show();
    // A new customer has no record to read, so the form is filled directly. The brackets let a
    // test reach a protected member.
    bench.fixture.componentInstance['customer'].fill(customerBasicInfoDTO);
    await bench.settle();
    await bench.next(2);
    // The first save waits for the test, and any later one is answered at once.
    service.addBasicInfo.mockReturnValueOnce(late).mockReturnValue(ok({ customerId: ID }));
    await bench.next();
    await bench.back();
    await bench.next();
    expect(bench.step, 'the button still waited for the save').toBe(3);
    await bench.next();
    expect(service.addBasicInfo, 'would have made a second customer').toHaveBeenCalledOnce();
    late.next({ success: true, data: { customerId: ID } });
    await bench.settle();
    // The first save went out without an id. The second had to wait for its reply and then carried
    // the id from it, so it updates the same customer.
    expect(service.addBasicInfo.mock.calls.map(([{ customerId }]) => customerId)).toEqual([undefined, ID]);
    expect(bench.step).toBe(4);
  });

  it('asks before it throws away a document that was not submitted', async () => {
    const asked = vi.spyOn(bench.common, 'ask').mockResolvedValue(false);
    // One kind of document is asked for and nothing has been uploaded for it yet.
    const corporateDocDetails = [{ corpDocMpgId: 41, documentTypeName: 'Pan Card', documents: [] }];
    service.getDetails.mockReturnValue(ok({ ...record, customerCorporateDocumentDTO: { corporateDocDetails } }));
    service.addDocument.mockReturnValue(ok({ docId: 7 }));
    await show(ID);
    bench.fixture.componentInstance['wizard'].go(5);
    await bench.settle();
    await bench.choose(new File(['%PDF'], 'pan.pdf'));
    // Four presses lead from step 5 to step 1, and the fifth tries to leave the page. That one
    // alone may ask, and the answer no keeps the user here.
    for (let step = 5; step; step--) await bench.back();
    expect(asked).toHaveBeenCalledOnce();
    expect(bench.nav.navigateBack).not.toHaveBeenCalled();
  });

  it('who looks back while a document is on its way has given it up, and the one before stays', async () => {
    const late = new Subject();
    service.addDocument.mockReturnValue(late);
    const kept = {
      corpDocumentId: 6,
      corpDocumentOriginalName: 'kept.pdf',
      documents: [{ docId: 6, docOriginalName: 'kept.pdf' }],
    };
    const corporateDocDetails = [{ corpDocMpgId: 41, documentTypeName: 'Pan Card', ...kept }];
    service.getDetails.mockReturnValue(ok({ ...record, customerCorporateDocumentDTO: { corporateDocDetails } }));
    await show(ID);
    const wizard = bench.fixture.componentInstance['wizard'];
    wizard.go(5);
    await bench.settle();
    await bench.choose(new File(['%PDF'], 'readable.pdf'));
    await bench.back();
    await wizard.getDetails(); // as after the account is saved once more
    wizard.go(5);
    // The upload ends after the user has left the step and come back to it, so its file must not
    // take the place of the saved one.
    late.next({ success: true, data: { docId: 7 } });
    await bench.settle();
    expect(bench.page.textContent).toContain('kept.pdf');
    expect(bench.page.textContent).not.toContain('readable.pdf');
    // It waits for the next picture.
    const told = expect.stringContaining('Not uploaded');
    await vi.waitFor(() => expect(bench.common.errorToast).toHaveBeenCalledWith(told));
  });

  it('what was changed while a slow save was under way is not taken for saved', async () => {
    const asked = vi.spyOn(bench.common, 'ask').mockResolvedValue(false);
    const late = new Subject();
    service.addBasicInfo.mockReturnValue(late);
    await show(ID);
    // The third press sends the save, which hangs, so the page is still on step 3. One step back
    // lies the pin code.
    await bench.next(3);
    await bench.back();
    await bench.fill('Pin Code', '411001');
    late.next({ success: true, data: {} });
    await bench.settle();
    await bench.back();
    await bench.back();
    // The reply belongs to the old pin code. Had it cleared the mark of the new one, the page
    // would have been left without a question.
    expect(asked).toHaveBeenCalledOnce();
  });

  // The ending makes two entries differ: account numbers 1234567891 and 1234567892, or files 1.pdf
  // and 2.pdf.
  it.each([
    ['an account number', 4, service.addAccInfo, (end: string) => bench.fill('Account Number', `123456789${end}`)],
    ['a document', 5, service.addDocuments, (end: string) => bench.choose(new File(['%PDF'], `${end}.pdf`))],
  ])(
    '%s is saved as it was sent, and not as it was changed while a slow save was under way',
    async (_, at, save, enter) => {
      const asked = vi.spyOn(bench.common, 'ask').mockResolvedValue(false);
      const customerAccountInfoDTO = { vivaAccHolder: true, accNumber: '1234567890', ifscCode: 'VIVA0000104' };
      const corporateDocDetails = [{ corpDocMpgId: 41, documentTypeName: 'Pan Card' }];
      const more = { customerAccountInfoDTO, customerCorporateDocumentDTO: { corporateDocDetails } };
      service.getDetails.mockReturnValue(ok({ ...record, ...more }));
      service.addDocument.mockReturnValue(ok({ docId: 7 }));
      await show(ID);
      const { go } = bench.fixture.componentInstance['wizard'];
      // The first round changes nothing after sending and may leave unasked. The second enters
      // another value while the save is under way.
      for (const changed of [false, true]) {
        const late = new Subject();
        save.mockReturnValueOnce(late);
        go(at);
        await bench.settle();
        await enter('1');
        await bench.next();
        go(at); // tired of waiting
        if (changed) await enter('2');
        late.next({ success: true, data: {} });
        await bench.settle();
        go(1);
        await bench.settle();
        await bench.back();
        // The calls add up over both rounds, so 1 at the end means that the first round did not
        // ask.
        expect(asked).toHaveBeenCalledTimes(changed ? 1 : 0);
      }
    },
  );

  // After a refusal nothing was saved, so a failing list is no hindrance. After no answer, the
  // list must first say that the customer is not there, which it does by refusing with "No
  // customers found."
  it.each([
    ['was refused', 'fails', refused('Not like this'), offline()],
    ['was refused', 'has none', refused('Not like this'), refused('No customers found.')],
    ['got no answer', 'has none', failed(0), refused('No customers found.')],
  ])('a first save that %s is sent again where the list %s', async (_, __, answer, list) => {
    await show();
    bench.fixture.componentInstance['customer'].fill(customerBasicInfoDTO);
    await bench.settle();
    await bench.next(2);
    service.addBasicInfo.mockReturnValueOnce(answer).mockReturnValue(ok({ customerId: ID }));
    service.getCustomerList.mockReturnValue(list);
    // The first press gets the bad answer, and the second sends the save again and reaches step 4.
    await bench.next(2);
    expect(bench.step).toBe(4);
  });

  // With either status the customer may or may not have been made, so sending blindly could make
  // him twice.
  it.each([0, 500])('a first save that ended with %s is not sent again before it was looked for', async (status) => {
    await show();
    bench.fixture.componentInstance['customer'].fill(customerBasicInfoDTO);
    await bench.settle();
    await bench.next(2);
    service.addBasicInfo.mockReturnValue(failed(status));
    service.getCustomerList.mockReturnValue(offline());
    await bench.next();
    expect(service.addBasicInfo).toHaveBeenCalledOnce();
    // This press looks for the customer first. The list cannot be reached, so nothing is sent.
    await bench.next();
    expect(service.addBasicInfo, 'sent without knowing').toHaveBeenCalledOnce();
    // The list gives the mobile number as a number while the form holds a text, and the two must
    // still match.
    service.getCustomerList.mockReturnValue(ok({ customers: [{ customerId: ID, mobileNumber: 9820000009 }] }));
    service.addBasicInfo.mockReturnValue(ok({ customerId: ID }));
    await bench.next();
    // The customer was found, so the save goes out as an update under his id.
    expect(service.addBasicInfo.mock.lastCall?.[0].customerId).toBe(ID);
    expect(bench.step).toBe(4);
  });

  it('asks before it throws away what was typed, and only then', async () => {
    const asked = vi.spyOn(bench.common, 'ask').mockResolvedValue(false);
    await show();
    await bench.fill('Customer Name', 'Verma');
    await bench.back();
    expect(asked).toHaveBeenCalledOnce();
    expect(bench.nav.navigateBack).not.toHaveBeenCalled();
  });

  it.each([
    [undefined, '/tabs/home'],
    [ID, '/customer-info'],
  ])('opened for %s, leads back to %s', async (customerId, target) => {
    await show(customerId);
    await bench.back();
    expect(bench.nav.navigateBack).toHaveBeenCalledWith(target);
  });

  it('who comes back after a long time, while a customer is being read, finds the form filled', async () => {
    const first = new Subject();
    // The second read is never answered, so the form can be filled only from the first reply,
    // which comes after the long absence was noticed.
    service.getDetails.mockReturnValueOnce(first).mockReturnValue(new Subject());
    await show(ID);
    TestBed.inject(Visits).stale.next();
    await bench.settle();
    first.next({ success: true, data: record });
    await bench.settle();
    expect(bench.field('Customer Name').value).toBe('Verma Roadlines');
  });

  it('asks again for a customer who could not be read, and opens no empty form', async () => {
    service.getDetails.mockReturnValue(refused('Not now'));
    await show(ID);
    expect(bench.page.textContent).toContain('Not now');
    // An empty form here could be filled in and saved over a customer who does exist.
    expect(bench.page.querySelector('ion-input')).toBeNull();
  });
});
