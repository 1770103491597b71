import { type Fleet, FIRST_NAMES, LAST_NAMES, perFleet } from '../fleet.ts';
import { type Random } from '../random.ts';
import { Refusal, successReply } from '../replies.ts';
import { type Call, pageOf, route } from '../router.ts';
import { moment, stamp } from '../time.ts';

const PATH = '/talesoapp/customer-onboarding';

export type CustomerStatus = 'PARTIAL' | 'INITIATED' | 'APPROVED' | 'REJECTED' | 'PENDING_WITH_BANK';

export interface Agent {
  readonly salesAgentId: string;
  readonly name: string;
  readonly mobileNumber: string | null;
  readonly emailId: string | null;
}

/** A company that an agent has taken on. Others hang what they know of it on this record. */
export interface Customer {
  readonly customerId: string;
  readonly agent: Agent;
  readonly created: number;
  modified: number;
  status: CustomerStatus;
  remarks?: string;
  basic: Record<string, unknown> & { customerName: string; mobileNumber: string };
  account?: Record<string, unknown>;
  documents: object[];
  /** Their numbers; the vehicles themselves are kept elsewhere. */
  readonly vehicles: string[];
}

interface Book {
  readonly agents: readonly Agent[];
  /** Newest first. */
  readonly customers: Customer[];
}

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

function sample(random: Random, agent: Agent, created: number): Customer {
  const owner = `${random.pick(FIRST_NAMES)} ${random.pick(LAST_NAMES)}`;
  const status = random.pick(STATUSES);
  return {
    customerId: `c${random.digits(9)}`,
    agent,
    created,
    modified: Math.min(Date.now(), created + random.int(0, 9) * 86_400_000),
    status,
    remarks: status === 'REJECTED' ? 'The cancelled cheque is not readable' : undefined,
    basic: {
      customerName: `${owner.split(' ')[1]} ${random.pick(['Roadlines', 'Logistics', 'Carriers', 'Freight Movers'])}`,
      mobileNumber: `9${random.digits(9)}`,
      emailId: `${owner.replace(' ', '.').toLowerCase()}@example.in`,
      lgCode: random.chance(0.5) ? `LG${random.digits(6)}` : '',
      lcCode: random.chance(0.5) ? `LC${random.digits(6)}` : '',
      incorporationDate: '2015-08-20',
      departmentName: 'Issuer',
      address: 'Gat 214, Chakan MIDC Road',
      state: 'Maharashtra',
      city: 'Pune',
      pincode: '410501',
      panNumber: `${random.letters(5)}${random.digits(4)}${random.letters(1)}`,
      panValidationRequired: true,
      panName: owner,
      panDob: '1984-05-17',
      gstNumber: '',
    },
    documents: [],
    vehicles: [],
  };
}

/** What a representative or a partner has brought in; a partner sees the customers of all its representatives. */
export const bookOf = perFleet('customers', (fleet, random): Book => {
  const { roles, empty } = fleet.persona;
  const { userName: name, mobile: mobileNumber, email: emailId } = fleet;
  const agents = roles.includes('CHANNEL_PARTNER')
    ? Array.from({ length: empty ? 0 : 23 }, () => newAgent(random))
    : [{ salesAgentId: `SA${fleet.id}`, name, mobileNumber, emailId }];
  const moments = random.moments(empty ? 0 : 47, 300).reverse();
  return { agents, customers: moments.map((created) => sample(random, random.pick(agents), created)) };
});

export function customerOfBook(fleet: Fleet, customerId: unknown): Customer {
  const found = bookOf(fleet).customers.find((one) => one.customerId === customerId);
  if (!found) throw new Refusal('CO404', 'This customer is not known.');
  return found;
}

const has = (text: string, part = '') => text.toLowerCase().includes(part.trim().toLowerCase());

/** The customers that a list's filter lets through. */
function filtered({ fleet, query }: Call): Customer[] {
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
