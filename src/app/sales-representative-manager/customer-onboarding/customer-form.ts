/*
 * Holds what is entered of a customer in the first three steps, with its checks, its identity
 * documents and the request that saves it. A record comes in through fill, typing and keep change
 * it, complete tells whether a step may be left, and request builds what is sent. After a save,
 * saved clears the marks from which unsaved is computed. The texts as they were read are kept
 * apart, so that old values are not held against today's rules until they are edited.
 */
import { computed, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import type { UploadFileRules } from '../../../services/core/files/upload-rules';
import { alphaNumericAnd, emailOnly, numericOnly, validatePANNo } from '../../../services/core/text/validators';
import type { CustomerBasicInfo } from '../../../services/records/onboarding.records';
import type { Id } from '../../../services/records/records';
import {
  holdsUp,
  isMissing,
  refuse,
  refuseAddress,
  refuseChange,
  textsOf,
  wrongGstNumber,
  wrongName,
} from '../../../ui/onboarding/rules';

/**
 * The keys decide what fill reads and what request sends. A key added here is sent at once, but
 * holds up a step only when STEPS names it too.
 */
const TEXTS = {
  customerName: '',
  mobileNumber: '',
  emailId: '',
  lgCode: '',
  lcCode: '',
  incorporationDate: '',
  departmentName: '',
  address: '',
  state: '',
  city: '',
  pincode: '',
  panNumber: '',
  panName: '',
  panDob: '',
  gstNumber: '',
};
/**
 * The flag stays out of TEXTS because request and STEPS treat those keys as texts that can be
 * empty.
 */
const NONE = { ...TEXTS, panValidationRequired: true };

/** Who the customer is, where he sits, and what the bank wants to see of him. */
const STEPS: readonly (readonly (keyof typeof TEXTS)[])[] = [
  ['customerName', 'mobileNumber', 'emailId', 'lgCode', 'lcCode', 'incorporationDate'],
  ['address', 'state', 'city', 'pincode', 'panNumber', 'panName', 'panDob'],
  ['gstNumber'],
];

export interface IdentityDocument {
  step: number;
  label: string;
  type: 'CO_PANDOC' | 'CO_GSTDOC' | 'CO_CHEQUE' | 'CO_APPFORM';
  /**
   * One key for three places: the record that is read, the documents signal and the request.
   */
  id: 'panCardDocId' | 'gstDocId' | 'cancelledChequeDocId' | 'applicationFormDocId';
  /** Where a record has the file's name. */
  name: 'panNumberDocName' | 'gstDocName' | 'cancelledChequeDocName' | 'applicationFormDocName';
  /**
   * Departs from the usual upload rules where given; here the application form alone takes nothing
   * but PDF.
   */
  rules?: Partial<UploadFileRules>;
}

const DOCUMENTS: readonly IdentityDocument[] = [
  { step: 2, label: 'PAN Card *', type: 'CO_PANDOC', id: 'panCardDocId', name: 'panNumberDocName' },
  { step: 3, label: 'GST Certificate / GST Waiver Letter *', type: 'CO_GSTDOC', id: 'gstDocId', name: 'gstDocName' },
  {
    step: 3,
    label: 'Cancelled Cheque *',
    type: 'CO_CHEQUE',
    id: 'cancelledChequeDocId',
    name: 'cancelledChequeDocName',
  },
  {
    step: 3,
    label: 'Application Form *',
    type: 'CO_APPFORM',
    id: 'applicationFormDocId',
    name: 'applicationFormDocName',
    rules: { types: ['pdf'], typeText: 'Invalid file format. Supported types is PDF.' },
  },
];

/**
 * The name is for showing; request sends the id alone.
 */
interface Kept {
  docId: Id;
  name: string;
}

export type CustomerForm = ReturnType<typeof customerForm>;

/** What an agent enters of a customer in the first three steps. */
export function customerForm({ today }: { today: string }) {
  const info = signal(NONE);
  /** The texts as they were read. */
  const stored = signal(TEXTS);
  const documents = signal<Partial<Record<IdentityDocument['id'], Kept>>>({});
  /** The PAN that another customer has. */
  const taken = signal('');
  /** Since the last save. */
  const uploaded = signal(false);

  // Checks made with this let a text pass while it stands as it was read. A saved address such as
  // "Gat 214/2" holds nobody up until it is edited.
  const check = refuseChange(stored);
  const fields = form(info, (path) => {
    check(path.customerName, wrongName, 'Name should contain minimum 3 characters and should be alphabetic.');
    // These functions answer true for a wrong text, so numericOnly is true here when something
    // other than digits was found.
    check(path.mobileNumber, (text) => text.length !== 10 || numericOnly(text), 'Please enter vaild mobile number.');
    check(path.emailId, emailOnly, 'Please enter vaild email.');
    check(path.lgCode, alphaNumericAnd, 'Please enter valid LG code.');
    check(path.lcCode, alphaNumericAnd, 'Please enter valid LC Code.');
    refuseAddress(path, ADDRESS_TEXT, check);
    check(path.panNumber, validatePANNo, 'Please enter valid PAN number');
    // The message goes by itself once the PAN is changed, as it no longer equals the taken one.
    // Without the test for an empty text, an empty PAN would match the empty start value.
    refuse(path.panNumber, (text) => !!text && text === taken(), 'PAN already present.');
    check(path.panName, isMissing, 'Please enter the name on the PAN card.');
    // Both sides are written yyyy-MM-dd, so comparing them as strings orders them as dates:
    // "2031-01-01" is greater than "2030-12-31" and is refused. Today itself passes.
    const wrongDate = (date: string): boolean => !date || date > today;
    for (const date of [path.incorporationDate, path.panDob])
      check(date, wrongDate, 'Please enter a date that is not after today.');
    check(path.gstNumber, wrongGstNumber, 'Please enter valid GST number');
  });

  // For step 3 this gives the GST paper, the cheque and the application form, and complete wants
  // an id for all three.
  const documentsOf = (step: number): IdentityDocument[] => DOCUMENTS.filter((one) => one.step === step);

  return {
    info: info.asReadonly(),
    fields,
    today,
    documents: documents.asReadonly(),
    documentsOf,
    /** The PAN card may follow later. */
    complete: (step: number): boolean =>
      !STEPS[step - 1].some((name) => holdsUp(fields[name])) &&
      (step < 3 || documentsOf(step).every(({ id }) => documents()[id])),
    /** Something would be lost if the page were left. */
    unsaved: computed(() => fields().dirty() || uploaded()),
    // To be called after the request was built: it clears the dirty marks, by which request tells
    // an emptied text from one that was never there. The values stay.
    saved(): void {
      fields().reset();
      uploaded.set(false);
    },
    panTaken: (): void => {
      taken.set(info().panNumber);
      fields.panNumber().markAsTouched();
    },
    // A second document for the same slot replaces the first.
    keep({ id }: IdentityDocument, document: Kept): void {
      uploaded.set(true);
      documents.update((all) => ({ ...all, [id]: document }));
    },
    fill(saved: CustomerBasicInfo): void {
      // Goes first because info copies it, so both start out equal and nothing read counts as
      // changed.
      stored.set(textsOf(TEXTS, saved));
      // A record that does not say counts as one whose PAN must be checked.
      info.set({ ...stored(), panValidationRequired: saved.panValidationRequired ?? true });
      // A slot without an id in the record becomes empty, even if it held a document before.
      const kept = DOCUMENTS.map(({ id, name }) => [id, saved[id] && { docId: saved[id], name: saved[name] ?? '' }]);
      documents.set(Object.fromEntries(kept));
    },
    /** A text that was emptied is sent empty, or the old one would stay. */
    request(factivaStatus: boolean): CustomerBasicInfo {
      // A GST number that was never there goes out as undefined, one the user has cleared as an
      // empty text, and any other as it stands.
      const texts = (Object.keys(TEXTS) as (keyof typeof TEXTS)[]).map((name) => [
        name,
        info()[name] || (fields[name]().dirty() ? '' : undefined),
      ]);
      const ids = DOCUMENTS.map(({ id }) => [id, documents()[id]?.docId]);
      const { panValidationRequired } = info();
      return { ...Object.fromEntries([...texts, ...ids]), panValidationRequired, factivaStatus };
    },
  };
}

/**
 * May stand below its use, since it is read when customerForm runs and the module has been
 * evaluated by then.
 */
const ADDRESS_TEXT =
  'Address should contain minimum 3 characters and should not contain special characters like @ $ % <> “ ‘ = + & \\\\\\\\ ? /.';
