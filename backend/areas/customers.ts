/*
 * Makes up and keeps the book of a fleet: its agents and the customers they have taken on. The
 * lists narrow the book with a shared filter, cut out a page and turn what remains into rows. The
 * onboarding and vehicle routes fetch a customer through customerOfBook and change that same
 * object, so their changes show up here at once. A second index over the books finds a customer by
 * id alone, and addCustomer keeps both in step.
 */
import { type Asked, documentsFor, type EntityType, sentBefore } from '../company-papers.ts';
import { csv, pdf } from '../files.ts';
import { type Fleet, FIRST_NAMES, LAST_NAMES, perFleet } from '../fleet.ts';
import { type Random, randomFor } from '../random.ts';
import { Refusal, successReply } from '../replies.ts';
import { type Call, pageOf, route } from '../router.ts';
import { DAY, moment, stamp } from '../time.ts';
import { keepDocument } from './documents.ts';
import { newPlate } from './vehicles.ts';

const PATH = '/talesoapp/customer-onboarding';

export type CustomerStatus = 'PARTIAL' | 'INITIATED' | 'APPROVED' | 'REJECTED' | 'PENDING_WITH_BANK';

/**
 * The contact fields may be null, as some sampled agents have no mobile number or email address.
 */
export interface Agent {
  readonly salesAgentId: string;
  readonly name: string;
  readonly mobileNumber: string | null;
  readonly emailId: string | null;
}

/** A company that an agent has taken on. Others hang what they know of it on this record. */
export interface Customer {
  /**
   * Starts with one letter, c, which the derived ids replace: c123 is listed as a123 once
   * approved. An id with a longer prefix would break those derivations.
   */
  readonly customerId: string;
  readonly agent: Agent;
  readonly created: number;
  modified: number;
  status: CustomerStatus;
  remarks?: string;
  /**
   * The form's fields are kept as they came. Only the name and the mobile number are promised by
   * the type, because the lists and the checks for duplicates depend on them.
   */
  basic: Record<string, unknown> & { customerName: string; mobileNumber: string };
  account?: Record<string, unknown>;
  /**
   * Empty for customers of the bank itself and as long as no company type is known.
   */
  documents: Asked[];
  /** Their numbers; the vehicles themselves are kept elsewhere. */
  readonly vehicles: string[];
}

/**
 * The array of customers is changed in place, so holders of the book see additions.
 */
interface Book {
  readonly agents: readonly Agent[];
  /** Newest first. */
  readonly customers: Customer[];
}

/**
 * APPROVED stands twice among the six entries to make it more frequent.
 */
const STATUSES: readonly CustomerStatus[] = [
  'PARTIAL',
  'INITIATED',
  'APPROVED',
  'APPROVED',
  'REJECTED',
  'PENDING_WITH_BANK',
];

function newAgent(random: Random): Agent {
  const name = `${random.pick(FIRST_NAMES)} ${random.pick(LAST_NAMES)}`;
  return {
    salesAgentId: `SA${random.digits(6)}`,
    name,
    mobileNumber: random.chance(0.9) ? `9${random.digits(9)}` : null,
    emailId: random.chance(0.8) ? `${name.replace(' ', '.').toLowerCase()}@example.in` : null,
  };
}

/** One of each for all samples. */
export const paper = (name: string) => {
  // Runs as the module loads: a one-page document is put into the document store, and its id and
  // name are then shared by the samples.
  const file = new File([new Uint8Array(pdf([name]))], `${name}.pdf`, { type: 'application/pdf' });
  return { id: keepDocument(file), name: file.name };
};
const PAPERS = {
  pan: paper('pan_card'),
  gst: paper('gst_certificate'),
  cheque: paper('cancelled_cheque'),
  form: paper('application_form'),
  company: paper('company_paper'),
};

/**
 * Makes up one customer whose parts agree with the status: only REJECTED has remarks, and PARTIAL
 * has neither account nor documents.
 */
function sample(random: Random, agent: Agent, created: number): Customer {
  const owner = `${random.pick(FIRST_NAMES)} ${random.pick(LAST_NAMES)}`;
  const status = random.pick(STATUSES);
  const begun = status === 'PARTIAL';
  // Drawn for PARTIAL customers too, though the record then leaves it out, so the draws that
  // follow do not depend on the status.
  const account = sampleAccount(random);
  const customerId = `c${random.digits(9)}`;
  // The time of change is capped at now: created yesterday plus nine days would otherwise lie in
  // the future. Papers are filled in only for accounts at another bank, where sampleAccount has
  // set a company type; that is why the type may be asserted as present. The plates have a random
  // source of their own, so their count does not disturb the draws for the next customer.
  return {
    customerId,
    agent,
    created,
    modified: Math.min(Date.now(), created + random.int(0, 9) * DAY),
    status,
    remarks: status === 'REJECTED' ? 'The cancelled cheque is not readable' : undefined,
    basic: {
      // Names, addresses and numbers were taken by other rules once.
      customerName: `${owner.split(' ')[1]} ${random.pick(['Roadlines', 'Logistics', 'Carriers', '& Sons Pvt. Ltd.'])}`,
      mobileNumber: `9${random.digits(9)}`,
      emailId: `${owner.replace(' ', '.').toLowerCase()}@example.in`,
      lgCode: random.chance(0.5) ? `LG${random.digits(6)}` : '',
      lcCode: random.chance(0.5) ? `LC${random.digits(6)}` : '',
      incorporationDate: '2015-08-20',
      departmentName: 'Issuer',
      address: 'Gat 214/2, Chakan MIDC Road',
      state: 'Maharashtra',
      city: 'Pune',
      pincode: 410501,
      panNumber: `${random.letters(5)}${random.digits(4)}${random.letters(1)}`,
      panValidationRequired: true,
      panName: owner,
      panDob: '1984-05-17',
      panCardDocId: PAPERS.pan.id,
      panNumberDocName: PAPERS.pan.name,
      gstNumber: '',
      gstDocId: PAPERS.gst.id,
      gstDocName: PAPERS.gst.name,
      cancelledChequeDocId: PAPERS.cheque.id,
      cancelledChequeDocName: PAPERS.cheque.name,
      applicationFormDocId: PAPERS.form.id,
      applicationFormDocName: PAPERS.form.name,
    },
    ...(!begun && { account }),
    documents:
      begun || account.vivaAccHolder
        ? []
        : documentsFor(account.customerCorporateType!).map((one) => ({
            ...sentBefore(one),
            corpDocumentId: PAPERS.company.id,
            corpDocumentOriginalName: PAPERS.company.name,
          })),
    vehicles: samplePlates(randomFor(`${customerId} vehicles`)),
  };
}

const samplePlates = (random: Random) => Array.from({ length: random.int(2, 40) }, () => newPlate(random));

/** With the issuing bank, which needs no more than the number; or with another. */
function sampleAccount(random: Random) {
  // This one draw decides the whole record. For an own account the bank details and the company
  // type are null, and a null type means that no papers are wanted.
  const own = random.chance(0.4);
  return {
    vivaAccHolder: own,
    accNumber: random.digits(12),
    ifscCode: own ? 'VIVA0000104' : 'BTKB0000104',
    bankName: own ? null : 'Blue Teak Bank',
    branchName: own ? null : 'Shivajinagar',
    bankAddress: own ? null : 'Fergusson College Road, Shivajinagar, Pune 411005',
    accType: own ? null : 'CURRENT',
    customerCorporateType: own ? null : random.pick<EntityType>(['SPF', 'PF', 'PLC']),
  };
}

/** What a representative or a partner has brought in; a partner sees the customers of all its representatives. */
export const bookOf = perFleet('customers', (fleet, random): Book => {
  const { roles } = fleet.persona;
  const isPartner = roles.includes('CHANNEL_PARTNER');
  // Somebody who is neither partner nor sales agent gets an empty book, just like a persona marked
  // as empty.
  const empty = fleet.persona.empty || !(isPartner || roles.includes('SALES_AGENT'));
  const { userName: name, mobile: mobileNumber, email: emailId } = fleet;
  // A partner gets 23 made-up agents, or none if the book is empty. Anybody else is the single
  // agent of their own book.
  const agents = isPartner
    ? Array.from({ length: empty ? 0 : 23 }, () => newAgent(random))
    : [{ salesAgentId: `SA${fleet.id}`, name, mobileNumber, emailId }];
  // Reversed to get the newest-first order that the book promises and that addCustomer continues.
  // An empty book has no moments, so nothing is picked from an empty list of agents below.
  const moments = random.moments(empty ? 0 : 47, 300).reverse();
  const customers = moments.map((created) => sample(random, random.pick(agents), created));
  // The index is declared further down, so a book must not be built before the module has finished
  // loading.
  for (const customer of customers) everywhere.set(customer.customerId, customer);
  return { agents, customers };
});

/** The customers of all books. */
const everywhere = new Map<unknown, Customer>();
/**
 * Finds only customers whose book has been built, or who were added since. For anybody else the
 * answer is undefined, not a refusal.
 */
export const takenOnByAgent = (customerId: unknown): Customer | undefined => everywhere.get(customerId);

/**
 * Both writes belong together: a customer put only into the book would be missing for
 * takenOnByAgent. The front position keeps the order newest first.
 */
export function addCustomer(fleet: Fleet, customer: Customer): void {
  bookOf(fleet).customers.unshift(customer);
  everywhere.set(customer.customerId, customer);
}

/** A customer as the pages of the onboarding read it. */
export const recordOf = ({ customerId, created, basic, account, documents }: Customer) => ({
  customerId,
  customerBasicInfoDTO: { ...basic, applicationCreationDate: stamp(created) },
  customerAccountInfoDTO: account ?? null,
  customerCorporateDocumentDTO: { corporateDocDetails: documents },
});

/**
 * The caller chooses under which id to search: with approvedId, a123 finds c123. It returns the
 * record of the book itself, so changes to it last, and it refuses instead of returning undefined.
 * The status is not looked at.
 */
export function customerOfBook(fleet: Fleet, customerId: unknown, idOf = (one: Customer) => one.customerId): Customer {
  const found = bookOf(fleet).customers.find((one) => idOf(one) === customerId);
  if (!found) throw new Refusal('CO404', 'This customer is not known.');
  return found;
}

/** The id under which approved customers are listed: not the one that they were taken on with. */
export const approvedId = ({ customerId }: Customer) => `a${customerId.slice(1)}`;

/**
 * Without a search text this is true, because every string includes the empty one.
 */
const has = (text: string, part = '') => text.toLowerCase().includes(part.trim().toLowerCase());

/** The customers that a list's filter lets through. */
function filtered({ fleet, query }: Call): Customer[] {
  // Empty values do not narrow the list, and the rest have to hold together. The name may match in
  // part, and both dates include their own moment. A customer without an account yet counts as
  // NONBANK.
  const { customerName, customerType, fromDate, toDate } = query;
  return bookOf(fleet).customers.filter(
    ({ basic, created, ...customer }) =>
      has(basic.customerName, customerName) &&
      (!customerType || customerType === typeOf(customer)) &&
      (!fromDate || created >= moment(fromDate)) &&
      (!toDate || created <= moment(toDate)),
  );
}

/** Whoever has an account with the issuing bank is its customer. */
const typeOf = ({ account }: Pick<Customer, 'account'>) => (account?.['vivaAccHolder'] ? 'BANK' : 'NONBANK');

route('GET', `${PATH}/get-customer-list`, (call) => {
  const { mobileNumber, status, salesAgentName } = call.query;
  // Number, status and agent have to match exactly here, unlike the customer's name.
  const found = filtered(call).filter(
    (one) =>
      (!mobileNumber || one.basic.mobileNumber === mobileNumber) &&
      (!status || one.status === status) &&
      (!salesAgentName || one.agent.name === salesAgentName),
  );
  const customers = pageOf(found, call.query).map((one) => ({
    customerId: one.customerId,
    customerName: one.basic.customerName,
    customerType: typeOf(one),
    mobileNumber: one.basic.mobileNumber,
    status: one.status,
    salesAgentName: one.agent.name,
    applicationCreationDate: stamp(one.created),
    applicationModificationDate: stamp(one.modified),
    vehicleCount: one.vehicles.length,
    remarks: one.remarks ?? null,
  }));
  // Counts the matches before paging, so that the number of pages can be worked out.
  return successReply({ customers, paginations: { totalRecord: found.length } });
});

route('GET', `${PATH}/get-sales-agent-list`, ({ fleet, query }) => {
  const { agents, customers } = bookOf(fleet);
  const found = agents.filter(({ name }) => has(name, query['name']));
  const salesAgents = pageOf(found, query).map((agent) => ({
    ...agent,
    customerCount: customers.filter((one) => one.agent === agent).length,
  }));
  return successReply({ salesAgents, paginations: { totalRecord: found.length } });
});

/** What an approved customer's wallet says. */
function walletOf({ customerId, modified }: Customer) {
  // Nothing about the wallet is stored. The source is keyed to the customer, and the draws must
  // keep their order for the values to stay with their fields.
  const random = randomFor(`${customerId} wallet`);
  // A balance is not always a number: the wallet's may be null and the virtual account's may be
  // the text NA.
  return {
    dateOfWalletCreation: stamp(modified),
    walletBalance: random.chance(0.1) ? null : random.rupees(0, 90_000),
    virtualAccountBalance: random.chance(0.3) ? 'NA' : random.rupees(0, 20_000),
    walletId: random.chance(0.1) ? null : random.digits(12),
    walletStatus: 'Active',
    kycStatus: random.pick(['Completed', 'Pending']),
  };
}

route('GET', `${PATH}/get-issuer-customer-list`, (call) => {
  const { customerId, salesAgentId } = call.query;
  // Only approved customers are listed, under their a id; the id in the filter is compared in that
  // form too.
  const found = filtered(call).filter(
    (one) =>
      one.status === 'APPROVED' &&
      (!customerId || approvedId(one) === customerId) &&
      (!salesAgentId || one.agent.salesAgentId === salesAgentId),
  );
  const data = pageOf(found, call.query).map((one) => ({
    customerId: approvedId(one),
    customerName: one.basic.customerName,
    customerType: typeOf(one),
    mobileNumber: one.basic.mobileNumber,
    salesAgentId: one.agent.salesAgentId,
    salesAgentName: one.agent.name,
    totalVehicleCount: one.vehicles.length,
    ...walletOf(one),
  }));
  // The total goes out as count beside data, not inside paginations as in the other lists.
  return successReply({ data, count: found.length });
});

route('GET', `${PATH}/sales-agent-dropdown`, ({ fleet }) =>
  successReply(bookOf(fleet).agents.map(({ salesAgentId, name }) => ({ salesAgentId, salesAgentName: name }))),
);

route('GET', `${PATH}/export-customer-details`, ({ fleet }) => {
  // Exports the whole book without filter or paging, under the c ids.
  const rows = bookOf(fleet).customers.map((one) => [
    one.customerId,
    one.basic.customerName,
    one.basic.mobileNumber,
    one.status,
    one.agent.name,
  ]);
  // The table travels as the second argument, the place where other routes put their message, and
  // data is null.
  return successReply(null, csv([['Customer id', 'Customer name', 'Mobile number', 'Status', 'Sales agent'], ...rows]));
});
