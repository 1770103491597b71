/*
 * Takes a new customer through registration: basic details, account, documents, then approval. All
 * steps work on one Registration per fleet, which registrationOf prepares from the fleet's persona
 * and the POST handlers change in place, so they depend on getting the same object back each time.
 * Basic info must come first, because the account and document steps go through registered(),
 * which refuses a registration that has not begun. Saving the documents ends the flow by marking
 * the fleet as registered. The remaining routes check single values for duplicates and list states
 * and cities for the address.
 */
import { type Asked, documentsFor, type EntityType, free, sentBefore } from '../company-papers.ts';
import { customerOf, type Fleet, fleetOf, isMobile, perFleet } from '../fleet.ts';
import { Refusal, successReply } from '../replies.ts';
import { openRoute } from '../router.ts';
import { recordOf, takenOnByAgent } from './customers.ts';

/** The customer's own registration. It runs before there is anything to sign in to. */
const PATH = '/talesoapp/customer-self-onboarding';

/**
 * `begun` decides whether the customer is known at all; while it is false, `basic` and `account`
 * are absent and `documents` is empty. `rejected` marks an application sent back for correction
 * and is cleared when the documents are saved again.
 */
interface Registration {
  begun: boolean;
  basic?: Record<string, unknown> & { customerCorporateType?: EntityType };
  account?: Record<string, unknown>;
  documents: Asked[];
  rejected: boolean;
}

/**
 * An unfinished persona gets basic details and unsent documents but no account. A rejected one
 * also gets an account, and each document passes through sentBefore, as if it had been handed in
 * already.
 */
const registrationOf = perFleet('registration', (fleet, random): Registration => {
  const { rejected = false, unfinished = false } = fleet.persona;
  if (!rejected && !unfinished) return { begun: false, documents: [], rejected };
  return {
    begun: true,
    basic: {
      customerName: fleet.userName,
      mobileNumber: fleet.mobile,
      emailId: fleet.email,
      address: 'Gat 214, Chakan MIDC Road',
      state: 'Maharashtra',
      city: 'Pune',
      pincode: '410501',
      panNumber: `${random.letters(5)}${random.digits(4)}${random.letters(1)}`,
      customerType: 'CORPORATE',
      customerCorporateType: 'PF',
      incorporationDate: '2015-08-20',
    },
    ...(rejected && {
      account: {
        accNumber: random.digits(12),
        ifscCode: 'BTKB0000104',
        bankName: 'Blue Teak Bank',
        branchName: 'Shivajinagar',
        bankAddress: 'Fergusson College Road, Shivajinagar, Pune 411005',
        accType: 'CURRENT',
      },
    }),
    documents: documentsFor('PF').map((one) => (rejected ? sentBefore(one) : one)),
    rejected,
  };
});

/**
 * Guards the steps after basic info. An unknown customer id and a registration that has not begun
 * both end in CO404. The `fleet!` holds because `registration` can only be set when a fleet was
 * found.
 */
function registered(customerId: unknown): { fleet: Fleet; registration: Registration } {
  const fleet = customerOf(customerId);
  const registration = fleet && registrationOf(fleet);
  if (!registration?.begun) throw new Refusal('CO404', 'This registration is not known.');
  return { fleet: fleet!, registration };
}

// Lets a customer resume by mobile number. Having nothing to resume is an ordinary answer here,
// not a Refusal, and a fleet that is already registered counts as having nothing.
openRoute('GET', `${PATH}/check-incomplete-onboarding`, ({ query }) => {
  const mobile = query['custMobileNo'];
  const fleet = isMobile(mobile) ? fleetOf(mobile) : undefined;
  return fleet && !fleet.registered && registrationOf(fleet).begun
    ? successReply({ customerId: fleet.customerId })
    : { success: false, data: null, message: 'No incomplete onboarding' };
});

// Customers taken on by an agent are looked up first, since they have their own record and need no
// Registration here.
openRoute('GET', `${PATH}/get-customer-details`, ({ query }) => {
  const takenOn = takenOnByAgent(query['customerId']);
  if (takenOn) return successReply(recordOf(takenOn));
  const { fleet, registration } = registered(query['customerId']);
  return successReply({
    customerId: fleet.customerId,
    customerBasicInfoDTO: registration.basic,
    customerAccountInfoDTO: registration.account ?? null,
    customerCorporateDocumentDTO: { corporateDocDetails: registration.documents, rejected: registration.rejected },
  });
});

/** Taken are addresses that begin with "taken", the PAN AAAAA0000A and accounts of zeros only. */
openRoute('GET', `${PATH}/validate-mobile-and-email`, ({ query }) =>
  free(!!query['customerEmail']?.startsWith('taken'), 'AM436', 'This email address is already registered with us.'),
);
openRoute('GET', `${PATH}/validate-pan-number`, ({ query }) =>
  free(query['customerPanNumber'] === 'AAAAA0000A', 'AM437', 'PAN number already present'),
);
// The pattern needs at least one digit, so a missing or empty number is not reported as taken;
// "000" is, "0001" is not.
openRoute('GET', `${PATH}/validate-account-number`, ({ query }) =>
  free(/^0+$/.test(query['customerAccNumber'] ?? ''), 'CO121', 'Account number already present'),
);

openRoute<{ customerBasicInfoDTO: NonNullable<Registration['basic']> & { mobileNumber: string } }>(
  'POST',
  `${PATH}/add-basic-info`,
  ({ body: { customerBasicInfoDTO: basic } }) => {
    const fleet = fleetOf(basic.mobileNumber);
    const registration = registrationOf(fleet);
    // Compare before the assignment below replaces `basic`. Saving again with the same type keeps
    // the documents already sent; a new type, or the first save, starts a fresh list.
    if (registration.basic?.customerCorporateType !== basic.customerCorporateType) {
      registration.documents = documentsFor(basic.customerCorporateType!);
    }
    Object.assign(registration, { begun: true, basic });
    return successReply({ customerId: fleet.customerId, respMessage: 'Basic information saved successfully' });
  },
);

openRoute<{ customerId: string; customerAccountInfoDTO: Record<string, unknown> }>(
  'POST',
  `${PATH}/add-account-info`,
  ({ body }) => {
    const { registration } = registered(body.customerId);
    registration.account = body.customerAccountInfoDTO;
    // The corporate type can still change at the account step. A different type is copied into
    // `basic` and replaces the document list, which drops what was sent for the old type.
    const type = body.customerAccountInfoDTO['customerCorporateType'] as EntityType;
    if (registration.basic?.customerCorporateType !== type) {
      registration.basic = { ...registration.basic, customerCorporateType: type };
      registration.documents = documentsFor(type);
    }
    return successReply({ respMessage: 'Account details saved successfully' });
  },
);

/** The application is approved at once: the number can sign in from now on. */
openRoute<{ customerId: string; corporateDocDetails: Asked[] }>(
  'POST',
  `${PATH}/save-corporate-documents`,
  ({ body }) => {
    const { fleet, registration } = registered(body.customerId);
    // Matches by corpDocMpgId and merges into the existing entry, so fields that were not sent
    // stay; an id that is not on the list is skipped. An entry with no files gets a null
    // corpDocumentId.
    for (const { corpDocMpgId, ...sent } of body.corporateDocDetails) {
      const document = registration.documents.find((one) => one.corpDocMpgId === corpDocMpgId);
      if (document) Object.assign(document, sent, { corpDocumentId: sent.documents[0]?.docId ?? null });
    }
    registration.rejected = false;
    fleet.registered = true;
    return successReply({}, 'Your application has been submitted successfully.');
  },
);

openRoute('DELETE', `${PATH}/delete-customer-document`, () => successReply(null, 'Document deleted successfully'));

const STATES = [
  ['Gujarat', 'GJ', ['Ahmedabad', 'Rajkot', 'Surat', 'Vadodara']],
  ['Haryana', 'HR', ['Faridabad', 'Gurugram', 'Panipat']],
  ['Karnataka', 'KA', ['Bengaluru', 'Hubballi', 'Mysuru']],
  ['Maharashtra', 'MH', ['Mumbai', 'Nagpur', 'Nashik', 'Pune']],
  ['Rajasthan', 'RJ', ['Jaipur', 'Jodhpur', 'Udaipur']],
  ['Tamil Nadu', 'TN', ['Chennai', 'Coimbatore', 'Madurai', 'Salem']],
] as const;

// Finds the text anywhere in the name: "ra" gives Gujarat, Maharashtra and Rajasthan. A missing or
// blank name gives every state.
openRoute('GET', '/talesoapp/get-state', ({ query }) => {
  const name = (query['name'] ?? '').trim().toLowerCase();
  const found = STATES.filter(([state]) => state.toLowerCase().includes(name));
  return successReply(found.map(([state, rtoCode]) => ({ state, rtoCode })));
});

// Expects the exact rtoCode that get-state returned; another code gives an empty list.
openRoute('GET', '/talesoapp/get-city', ({ query }) => {
  const cities = STATES.find(([, rtoCode]) => rtoCode === query['rtoCode'])?.[2] ?? [];
  return successReply(cities.map((city) => ({ city })));
});
