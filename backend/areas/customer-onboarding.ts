/*
 * Takes a company on step by step: basic information first, then the account, then the corporate
 * papers. The steps change the same customer record in the fleet's book, so what one saves the
 * next one reads. The validation routes answer single fields and change nothing. A customer starts
 * as PARTIAL and becomes INITIATED after the account step if the account is with the bank itself,
 * otherwise after the papers.
 */
import { documentsFor, type EntityType, free } from '../company-papers.ts';
import type { Fleet } from '../fleet.ts';
import { Refusal, successReply } from '../replies.ts';
import { type Call, route } from '../router.ts';
import { addCustomer, bookOf, type Customer, customerOfBook, recordOf } from './customers.ts';
import { documentEntry } from './documents.ts';

/** What a representative does to take a company on. */
const PATH = '/talesoapp/customer-onboarding';

/** Whether another customer of the book has the value. */
const taken = (fleet: Fleet, customerId: unknown, same: (one: Customer) => boolean) =>
  bookOf(fleet).customers.some((one) => one.customerId !== customerId && same(one));

route('GET', `${PATH}/get-customer-details`, ({ fleet, query }) =>
  successReply(recordOf(customerOfBook(fleet, query['customerId']))),
);

route('GET', `${PATH}/validate-mobile-and-email`, ({ fleet, query }) => {
  // The customerId lets a customer who is being edited keep their own number; without it the
  // number is compared with the whole book.
  const { customerMobile, customerEmail, customerId } = query;
  const same = taken(fleet, customerId, ({ basic }) => basic.mobileNumber === customerMobile);
  // An email address counts as registered when it starts with "taken". If both values clash, the
  // message speaks of the mobile number.
  return free(
    same || !!customerEmail?.startsWith('taken'),
    'AM435',
    `This ${same ? 'mobile number' : 'email address'} is already registered with us.`,
  );
});

route('GET', `${PATH}/validate-pan-number`, ({ fleet, query: { customerPanNumber, customerId } }) =>
  free(
    taken(fleet, customerId, ({ basic }) => basic['panNumber'] === customerPanNumber),
    'AM437',
    'PAN number already present',
  ),
);

route('GET', `${PATH}/validate-account-number`, ({ fleet, query: { customerAccNumber, customerId } }) =>
  free(
    taken(fleet, customerId, ({ account }) => account?.['accNumber'] === customerAccNumber),
    'CO121',
    'Account number already present',
  ),
);

/** A PAN that ends in Z is not known, one that ends in Y belongs to somebody with another name. */
route<{ panNumber: string }>('POST', `${PATH}/pan-details-validation`, ({ body: { panNumber } }) => {
  // The two flags give three outcomes: ABCDE1234Z is not found, ABCDE1234Y is found but does not
  // match, and ABCDE1234F passes both. The outer success stays true in all three; the verdict is
  // in data.
  const found = !panNumber.endsWith('Z');
  const same = found && !panNumber.endsWith('Y');
  const message = same ? 'Success' : found ? 'The name does not match this PAN.' : 'This PAN is not known.';
  const data = [{ panDetailValidated: same, factivaStatus: same, message, panNoValid: found }];
  return successReply({ success: true, message, data });
});

interface BasicInfo {
  customerId?: string;
  customerBasicInfoDTO: Customer['basic'] & Record<string, string>;
}

/**
 * Pairs the field that holds a document's name with the field that holds its id. The loop in
 * add-basic-info fills the left one from the right one.
 */
const DOCUMENTS = {
  panNumberDocName: 'panCardDocId',
  gstDocName: 'gstDocId',
  cancelledChequeDocName: 'cancelledChequeDocId',
  applicationFormDocName: 'applicationFormDocId',
};

route('POST', `${PATH}/add-basic-info`, ({ fleet, body, origin }: Call<BasicInfo>) => {
  const { customerId, customerBasicInfoDTO: basic } = body;
  // This comes before a customer is created, so a refused number leaves the book as it was.
  if (taken(fleet, customerId, (one) => one.basic.mobileNumber === basic.mobileNumber))
    throw new Refusal('AM435', 'This mobile number is already registered with us.');
  // An id means an edit and must be in the book; no id means a new customer. Both ways go on to
  // the same assignment of basic below.
  const customer = customerId ? customerOfBook(fleet, customerId) : newCustomer(fleet, basic);
  const names = Object.entries(DOCUMENTS).map(([name, id]) => [name, documentEntry(basic[id], origin)?.orginalName]);
  // The looked-up names are spread last and so replace names that came with the form. The whole of
  // basic is replaced, not merged: a field missing from the request is gone afterwards.
  customer.basic = { ...basic, ...Object.fromEntries(names) };
  customer.modified = Date.now();
  return successReply({ customerId: customer.customerId, respMessage: 'Basic information saved successfully' });
});

/**
 * Puts a PARTIAL customer at the front of the book under the first agent. The id is counted from
 * the size of the book before the addition: with 47 customers it ends in 1047, the next one in
 * 1048.
 */
function newCustomer(fleet: Fleet, basic: Customer['basic']): Customer {
  const { agents, customers } = bookOf(fleet);
  const now = Date.now();
  const customer: Customer = {
    customerId: `c${fleet.id}${1000 + customers.length}`,
    agent: agents[0],
    created: now,
    modified: now,
    status: 'PARTIAL',
    basic,
    documents: [],
    vehicles: [],
  };
  addCustomer(fleet, customer);
  return customer;
}

interface AccountInfo {
  customerId: string;
  customerAccountInfoDTO: { vivaAccHolder: boolean; customerCorporateType: EntityType | null };
}

/** The bank knows its own customers: it asks them for no documents. */
route<AccountInfo>('POST', `${PATH}/add-account-info`, ({ fleet, body: { customerId, customerAccountInfoDTO } }) => {
  const customer = customerOfBook(fleet, customerId);
  const { vivaAccHolder, customerCorporateType: type } = customerAccountInfoDTO;
  // The list of wanted papers is rebuilt only when the company type changes, so saving PF again
  // keeps what was uploaded, while a change from PF to PLC starts afresh. The comparison has to
  // run before the account is overwritten below.
  if (type !== customer.account?.['customerCorporateType']) customer.documents = type ? documentsFor(type) : [];
  customer.account = { ...customerAccountInfoDTO };
  customer.modified = Date.now();
  // No papers follow for these customers, so this step already submits them. The others stay as
  // they are until save-corporate-documents.
  if (vivaAccHolder) customer.status = 'INITIATED';
  return successReply({ respMessage: 'Account details saved successfully' });
});

interface Papers {
  customerId: string;
  corporateDocDetails: { corpDocMpgId: number; corpSubDocName: string; corpDocumentId: string }[];
}

route<Papers>('POST', `${PATH}/save-corporate-documents`, ({ fleet, body, origin }) => {
  const customer = customerOfBook(fleet, body.customerId);
  // The mapping id only finds the wanted paper; the remaining fields are written onto it.
  for (const { corpDocMpgId, ...sent } of body.corporateDocDetails) {
    const document = customer.documents.find((one) => one.corpDocMpgId === corpDocMpgId);
    const corpDocumentOriginalName = documentEntry(sent.corpDocumentId, origin)?.orginalName;
    // The paper is changed in place within customer.documents, which is where recordOf reads it.
    // An id that is not among the wanted papers is passed over.
    if (document) Object.assign(document, sent, { corpDocumentOriginalName });
  }
  customer.status = 'INITIATED';
  customer.modified = Date.now();
  return successReply({}, 'The customer has been submitted for approval.');
});
