/*
 * Drives `bankAccountForm` without a component: a test sets field values as a user would, then
 * reads the messages, `complete()` and `request()`. Each starts from a new form, filled with a
 * saved account under the code OLD. The service's lookup is a mock, while `request` is the real
 * function, so replies and errors reach the form as answers. The lookup starts in an effect and
 * ends in a promise, so tests that depend on it have to `settle()` first.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { NEVER, of, Subject, throwError } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { request } from '../../services/core/request/answer';
import type { BankBranch } from '../../services/records/onboarding.records';
import { onboardingService } from '../../services/onboarding.service';
import { bankAccountForm, type BankAccountForm } from './bank-account';

/**
 * `fill` records this code as known, so it starts no lookup until another code has been typed.
 */
const OLD = 'BTKB0000104';
const NEW = 'SNDL0000007';
/**
 * Only the bank's name varies, because the form tells "found" from "unknown" by BANK alone.
 */
const branch = (BANK: string): BankBranch => ({ BANK, BRANCH: 'Pune', ADDRESS: 'FC Road' });

describe('bankAccountForm', () => {
  // Returns undefined until a test gives it a reply, so a test that types a valid new code has to
  // set one first.
  const getBankDetails = vi.fn<onboardingService['getBankDetails']>();
  let form: BankAccountForm;

  beforeEach(() => {
    // Drops counted calls and replies left over from the test before.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: CommonService, useValue: { request } },
        { provide: onboardingService, useValue: { getBankDetails } },
      ],
    });
    // The form calls `inject` and `effect`, which throw outside an injection context.
    form = TestBed.runInInjectionContext(() => bankAccountForm({ leastDigits: 11 }));
    const bank = { ifscCode: OLD, bankName: 'Saved Bank', accType: 'SAVING' } as const;
    // Filled before the first tick, so the effect first runs with the code already known.
    form.fill({ accNumber: '50100123456', ...bank, vivaAccHolder: true });
  });

  const type = async (code: string): Promise<void> => {
    form.fields.ifscCode().value.set(code);
    await settle();
  };
  // The tick runs the effect that starts the lookup; the timer then lets pending promises finish,
  // so that the answer is in the form.
  const settle = async (): Promise<void> => {
    TestBed.tick();
    await new Promise((done) => setTimeout(done));
  };
  const message = (): string | undefined => form.fields.ifscCode().errors()[0]?.message;

  it('never shows the bank of an older code', async () => {
    const replies = [new Subject<BankBranch>(), new Subject<BankBranch>()];
    // The first reply belongs to NEW, the second to OLD. OLD is asked for again although it was
    // saved, since NEW has become the known code in between.
    getBankDetails.mockReturnValueOnce(replies[0]).mockReturnValueOnce(replies[1]);
    await type(NEW);
    expect(form.account().bankName).toBe('');
    expect(form.complete(), 'goes on while the bank is being looked up').toBe(false);
    await type(OLD);
    // The answers come in reverse order. The late one for NEW finds OLD as the known code and is
    // dropped.
    replies[1].next(branch('Blue Teak Bank'));
    replies[0].next(branch('Sandalwood Bank'));
    await settle();
    expect(form.account()).toMatchObject({ bankName: 'Blue Teak Bank', branchName: 'Pune', bankAddress: 'FC Road' });
    expect(form.fields.bankName().readonly()).toBe(true);
    // The account type is still SAVING: a new code clears only the bank's name, branch and
    // address.
    expect(form.complete()).toBe(true);
  });

  it('keeps a saved bank without asking', async () => {
    // The effect has to have run, or the missing call would prove nothing.
    await settle();
    expect(getBankDetails).not.toHaveBeenCalled();
    expect(form.complete()).toBe(true);
    // `fill` was given true, but this form does not ask for the holder and stores null.
    expect(form.request(), 'what an agent answered').toMatchObject({ bankName: 'Saved Bank', vivaAccHolder: null });
  });

  // Lower case, a 1 instead of 0 in the fifth place, and ten characters instead of eleven: each
  // fails the check that comes before the lookup.
  it.each(['btkb0000104', 'BTKB1000104', 'BTKB000010'])('asks nothing for %s', async (code) => {
    await type(code);
    expect(getBankDetails).not.toHaveBeenCalled();
    expect(message()).toBe('Please enter valid IFSC Code');
    expect(form.complete()).toBe(false);
  });

  // An empty BANK means an unknown code, which stays refused whatever bank is typed. A failed
  // request leaves only a hint, which is shown but does not hold up the form.
  it.each([
    ['is not known', () => of({ BANK: '', BRANCH: '', ADDRESS: '' }), 'Please enter valid IFSC Code', false],
    [
      'could not be looked up',
      () => throwError(() => new HttpErrorResponse({ status: 503, error: { message: 'Later' } })),
      'The bank could not be looked up. Please enter it below.',
      true,
    ],
  ])('a code that %s: a bank that is typed counts %s', async (_, reply, text, counts) => {
    getBankDetails.mockImplementation(reply);
    await type(NEW);
    expect(message()).toBe(text);
    form.fields.bankName().value.set('Sandalwood Bank');
    expect(form.complete()).toBe(counts);
  });

  it('asks agents whose account it is: the answer decides about the code, also afterwards', async () => {
    // The first lookup never ends, so the form is still looking while the holder's answer changes.
    getBankDetails.mockReturnValueOnce(NEVER).mockReturnValue(of(branch('Any Bank')));
    // Ten digits are enough for this form, so the number below passes; the form from `beforeEach`
    // would refuse it.
    form = TestBed.runInInjectionContext(() => bankAccountForm({ leastDigits: 10, asksHolder: true }));
    form.fields.accNumber().value.set('1234567890');
    await type('VIVA0000104');
    expect(form.complete(), 'goes on without an answer').toBe(false);
    form.fields.vivaAccHolder().value.set(true);
    // Complete although the lookup is still running: it holds up only accounts at another bank.
    expect(form.complete(), 'the issuing bank knows its branches').toBe(true);
    const none = { bankName: null, branchName: null, bankAddress: null, accType: null, customerCorporateType: null };
    expect(form.request()).toEqual({
      vivaAccHolder: true,
      accNumber: '1234567890',
      ifscCode: 'VIVA0000104',
      ...none,
    });

    // The code has not changed, but it begins with VIVA, which contradicts "No".
    form.fields.vivaAccHolder().value.set(false);
    expect(message()).toBe('Please enter valid IFSC Code');
    await type(NEW);
    expect(message()).toBeUndefined();
    expect(form.complete(), 'goes on without the kinds of account and company').toBe(false);
    form.fields.accType().value.set('SAVING');
    form.fields.customerCorporateType().value.set('PF');
    expect(form.complete()).toBe(true);
    expect(form.request()).toMatchObject({ bankName: 'Any Bank', accType: 'SAVING', customerCorporateType: 'PF' });
    getBankDetails.mockReturnValue(throwError(() => new HttpErrorResponse({ status: 503 })));
    await type(OLD);
    // The failed lookup has emptied the bank's name, which is not required with `asksHolder`. Both
    // kinds chosen above are kept.
    expect(form.complete(), 'the bank that could not be looked up may stay empty').toBe(true);
  });

  // With `leastDigits` 11, ten digits are too few; the third number has eleven characters, but one
  // is a letter.
  it.each([
    ['1234567890', 'Please enter valid account number'],
    ['12345678901', undefined],
    ['1234567890A', 'Please enter valid account number'],
    ['77777777777', 'Account number already present.'],
  ])('account number %s: %s', (number, text) => {
    form.fields.accNumber().value.set('77777777777');
    // Takes the number that is in the form now as the taken one, so it has to be set before.
    // Another number then clears the message.
    form.numberTaken();
    form.fields.accNumber().value.set(number);
    expect(form.fields.accNumber().errors()[0]?.message).toBe(text);
  });
});
