/*
 * Keeps the vehicles of the customers in a fleet's book and answers the lists, checks and saves
 * about them. The records are made from a customer's plate numbers on first use and then kept, so
 * the routes read and change the same objects. One customer goes by several ids that differ in the
 * first letter: c in the book, a in the approved list, v on a vehicle's details and i for adding
 * vehicles. Each route has to look up under the id that its caller holds.
 */
import type { Fleet } from '../fleet.ts';
import { type Random, randomFor } from '../random.ts';
import { Refusal, successReply } from '../replies.ts';
import { type Call, pageOf, route } from '../router.ts';
import { approvedId, bookOf, type Customer, customerOfBook, paper } from './customers.ts';
import { documentEntry } from './documents.ts';

const PATH = '/talesoapp/customer-onboarding';

/**
 * Maps the id field of each document to the field for its name. The vehicle type and the loop in
 * add-vehicle-info are both derived from this table, so a further document is added here.
 */
const SLOTS = {
  rcDocId: 'rcDocName',
  frontImgDocId: 'frontImgDocName',
  rearImgDocId: 'rearImgDocName',
  fastagImgDocId: 'fastagImgDocName',
  additionalDocId: 'additionalDocName',
} as const;
type Slot = keyof typeof SLOTS;

/**
 * The document fields are optional because a vehicle may have any subset of them. An undefined
 * isCommercial means not stated: the customer's own list shows it as null, the other two lists as
 * No.
 */
type CustomerVehicle = Partial<Record<Slot | (typeof SLOTS)[Slot], string>> & {
  readonly vehicleId: string;
  readonly customerId: string;
  readonly vehicleNumber: string;
  engineNumber: string;
  chasisNumber: string;
  tagSequenceNumber: string | null;
  isCommercial?: boolean;
  tagClassId: string;
  ulipVehicleVerificationResponse?: object;
  /** The issuing bank has it, and it has a tag. */
  readonly sentToIssuer: boolean;
};

const RC_BOOK = paper('rc_book');

/**
 * Makes up a vehicle from a plate and its position in the list. The chassis number is drawn first
 * because positions 3, 10, 17 and so on build their provisional number from it: MAT123456AB78901
 * gives XXXXB78901. Positions 4, 9, 14 leave isCommercial open. For an approved customer,
 * positions 0, 3, 6 are still not with the issuer, while 1, 2, 4 and 5 are.
 */
function sample(customer: Customer, vehicleNumber: string, at: number): CustomerVehicle {
  const random = randomFor(`${customer.customerId} ${vehicleNumber}`);
  const chasisNumber = `MAT${random.digits(6)}${random.letters(2)}${random.digits(5)}`;
  return {
    vehicleId: `${customer.customerId}-${at}`,
    customerId: customer.customerId,
    // New vehicles wait for their registration.
    vehicleNumber: at % 7 === 3 ? `XXXX${chasisNumber.slice(-6)}` : vehicleNumber,
    engineNumber: `${random.letters(4)}${random.digits(8)}`,
    chasisNumber,
    tagSequenceNumber: random.chance(0.7) ? random.digits(7) : null,
    isCommercial: at % 5 === 4 ? undefined : random.chance(0.8),
    tagClassId: random.pick(['4', '5', '7', '10', '11', '12']),
    rcDocId: RC_BOOK.id,
    rcDocName: RC_BOOK.name,
    sentToIssuer: customer.status === 'APPROVED' && at % 3 !== 0,
  };
}

/**
 * The key is the customer object itself, so records must be changed in place: a copied customer
 * would get a fresh set of vehicles. The entry goes when the customer is no longer referenced.
 */
const kept = new WeakMap<Customer, CustomerVehicle[]>();

/** Newest first. */
function vehiclesOf(customer: Customer): CustomerVehicle[] {
  let vehicles = kept.get(customer);
  // This runs once for a customer. Numbers that join customer.vehicles later are not picked up
  // here, so whoever adds one has to add the record as well.
  if (!vehicles) kept.set(customer, (vehicles = customer.vehicles.map((number, at) => sample(customer, number, at))));
  return vehicles;
}

/**
 * Reaches over the whole book of one fleet, and builds the vehicles of customers that nobody has
 * opened yet.
 */
const allOf = (fleet: Fleet) => bookOf(fleet).customers.flatMap(vehiclesOf);

/**
 * Matches any part of the number without regard to case or outer spaces: " mh12" finds MH12AB1234.
 * No search text lets everything through.
 */
function found(vehicles: readonly CustomerVehicle[], { vehicleNumber = '' }: Call['query']): CustomerVehicle[] {
  return vehicles.filter((one) => one.vehicleNumber.toUpperCase().includes(vehicleNumber.trim().toUpperCase()));
}

/**
 * The tag number leaves under tagSequnceNumber, although the record holds it as tagSequenceNumber.
 * The commercial flag is left out because the two lists that use this row write it differently.
 */
const rowOf = ({ tagSequenceNumber, ...vehicle }: CustomerVehicle) => ({
  vehicleId: vehicle.vehicleId,
  vehicleNumber: vehicle.vehicleNumber,
  engineNumber: vehicle.engineNumber,
  chasisNumber: vehicle.chasisNumber,
  tagSequnceNumber: tagSequenceNumber,
  tagClassId: vehicle.tagClassId,
});

route('GET', `${PATH}/get-customer-vehicle-list`, ({ fleet, query }) => {
  const { customerId } = query;
  // Whoever comes from the vehicles of an approved customer knows no other id than theirs.
  const isOwner = bookOf(fleet).customers.some((one) => one.status === 'APPROVED' && ownerId(one) === customerId);
  // With undefined as the third argument customerOfBook falls back to the plain customer id. So
  // v123 finds the approved customer c123, and any other id has to be the book's own.
  const listed = found(vehiclesOf(customerOfBook(fleet, customerId, isOwner ? ownerId : undefined)), query);
  // The page is cut after the search, and totalRecord below counts the matches before the cut.
  const vehicles = pageOf(listed, query).map((one) => ({ ...rowOf(one), isCommercial: one.isCommercial ?? null }));
  return successReply({ vehicles, paginations: { totalRecord: listed.length } });
});

const customerByMobile = (fleet: Fleet, mobile: unknown) =>
  bookOf(fleet).customers.find(({ basic }) => basic.mobileNumber === mobile);

route('GET', `${PATH}/get-customer-unapproved-vehicles`, ({ fleet, query }) => {
  const customer = customerByMobile(fleet, query['custMobileNumber']);
  // An unknown mobile number gives an empty list instead of a refusal.
  const waiting = customer ? vehiclesOf(customer).filter((one) => !one.sentToIssuer) : [];
  const vehicles = pageOf(found(waiting, query), query).map((one) => ({
    ...rowOf(one),
    is_commercial: one.isCommercial ? 'Yes' : 'No',
  }));
  return successReply({ vehicles });
});

/**
 * Active is listed three times so that it is drawn more often than the others.
 */
const STATUSES = ['Active', 'Active', 'Active', 'Low Balance', 'KYC Pending', 'Suspend', 'HotList', 'Closed'];

route('GET', `${PATH}/get-issuer-customer-vehicles`, ({ fleet, query }) => {
  // The caller holds the id from the approved list, so a123 has to be compared through approvedId
  // to find c123.
  const tagged = vehiclesOf(customerOfBook(fleet, query['userId'], approvedId)).filter((one) => one.sentToIssuer);
  const rows = pageOf(found(tagged, query), query).map((one) => {
    // Tag data is not stored but drawn for each request from a source keyed to the vehicle. The
    // order of the draws matters: a new one in between would shift the status, tag id or barcode
    // that follow.
    const random: Random = randomFor(`${one.vehicleId} tag`);
    const tag_status = random.pick(STATUSES);
    return {
      vehicleId: one.vehicleId,
      vrn: one.vehicleNumber,
      chassisNo: one.chasisNumber,
      chasisNumber: one.chasisNumber,
      engineNumber: one.engineNumber,
      tag_id: `34161FA820328E${random.digits(10)}`,
      barcode: `608268-001-${random.digits(7)}`,
      tag_class: `VC${one.tagClassId}`,
      tag_status,
      is_commercial: one.isCommercial ? 'Yes' : 'No',
      active: tag_status === 'Active',
      rcBookPhoto: one.rcDocName,
      otherDoc: null,
      frontPhoto: random.chance(0.5) ? 'front.jpg' : null,
      backPhoto: null,
      fastagPhoto: 'tag.jpg',
    };
  });
  return successReply(rows);
});

/** The issuing bank has ids of its own. */
route('GET', `${PATH}/check-add-vehicle-access`, ({ fleet, query }) => {
  const customer = customerByMobile(fleet, query['customerMobile']);
  // An unknown mobile number and a customer who is not yet approved get the same negative answer.
  // For an approved one, c123 becomes i123.
  return customer?.status === 'APPROVED'
    ? successReply({ customerId: `i${customer.customerId.slice(1)}` })
    : { success: false, data: { message: 'Vehicles cannot be added for this customer' }, message: '' };
});

/** A vehicle's own record calls its customer by another id than the list of customers. */
const ownerId = ({ customerId }: Pick<Customer, 'customerId'>) => `v${customerId.slice(1)}`;

/**
 * Searches only the fleet's own book, so a vehicle from another book is refused as unknown.
 * Callers never get undefined.
 */
const vehicleOf = (fleet: Fleet, vehicleId: unknown) => {
  const vehicle = allOf(fleet).find((one) => one.vehicleId === vehicleId);
  if (!vehicle) throw new Refusal('VEH404', 'This vehicle is not known.');
  return vehicle;
};

route('GET', `${PATH}/get-customer-vehicle-details`, ({ fleet, query }) => {
  const vehicle = vehicleOf(fleet, query['vehicleId']);
  // The copy shows the v id while the stored record keeps the c id. The page sends the v id back
  // on saving, where add-vehicle-info compares it.
  return successReply({ ...vehicle, customerId: ownerId(vehicle) });
});

/**
 * Compares whole numbers without regard to case, unlike the search of the lists: MH12 does not
 * clash with MH12AB1234.
 */
const takenBy = (fleet: Fleet, vehicleNumber = '') =>
  allOf(fleet).find((one) => one.vehicleNumber.toUpperCase() === vehicleNumber.toUpperCase());

route('GET', `${PATH}/validate-vehicle-number`, ({ fleet, query }) => {
  const message = `${query['vehicleNumber']} is already registered with us.`;
  return takenBy(fleet, query['vehicleNumber']) ? { success: false, data: { message }, message } : successReply({});
});

/** Taken are the numbers of other vehicles, and those of zeros only. */
route('GET', `${PATH}/validate-engine-chasis-number`, ({ fleet, query }) => {
  const { vehicleEngineNumber: engine, vehicleChasisNumber: chassis } = query;
  // When both numbers are sent, the test for zeros looks at the engine number only. "0000" counts
  // as taken, an empty text does not match the pattern.
  const taken =
    /^0+$/.test(engine ?? chassis ?? '') ||
    allOf(fleet).some(({ engineNumber, chasisNumber }) => engineNumber === engine || chasisNumber === chassis);
  // Both outcomes are success replies; a clash shows only in errorCode, AM473 when an engine
  // number was sent and AM474 otherwise.
  return taken ? successReply({ errorCode: engine ? 'AM473' : 'AM474' }) : successReply({});
});

/** One document comes with each save; the others stay. */
route<Partial<CustomerVehicle>>('POST', `${PATH}/add-vehicle-info`, ({ fleet, body, origin }) => {
  // Fields that are null are dropped here, because the assignment below would otherwise erase the
  // stored ones: a save with an rcDocId and a null frontImgDocId leaves the front picture alone.
  const sent = Object.fromEntries(Object.entries(body).filter(([, value]) => value != null)) as CustomerVehicle;
  for (const [id, name] of Object.entries(SLOTS) as [Slot, (typeof SLOTS)[Slot]][]) {
    // The name follows from the document that the id points to and replaces a name in the request.
    if (sent[id]) sent[name] = documentEntry(sent[id], origin)?.orginalName;
  }
  // A vehicleId makes this an update, which ends inside the block; without one a vehicle is added
  // below.
  if (sent.vehicleId) {
    const vehicle = vehicleOf(fleet, sent.vehicleId);
    // The customer id is taken out because it comes as v123 while the record holds c123. Written
    // back, it would break the next comparison with ownerId.
    const { customerId, ...changes } = sent;
    if (ownerId(vehicle) !== customerId) throw new Refusal('VEH403', 'This vehicle is of another customer.');
    Object.assign(vehicle, changes);
    return successReply({ respMessage: 'Vehicle updated successfully' }, 'Vehicle updated successfully');
  }
  // A new vehicle can come with the approved id or with the book's own, so a123 and c123 lead to
  // the same customer. An id that is neither is refused by customerOfBook.
  const approved = bookOf(fleet).customers.find((one) => approvedId(one) === sent.customerId);
  const customer = approved ?? customerOfBook(fleet, sent.customerId);
  if (!sent.vehicleNumber) throw new Refusal('VEH400', 'The vehicle number is missing');
  if (takenBy(fleet, sent.vehicleNumber)) {
    throw new Refusal('VEH409', `${sent.vehicleNumber} is already registered with us.`);
  }
  // The records have to exist before the number joins customer.vehicles. Built afterwards, the
  // list would contain the new number a second time as a made-up vehicle.
  const vehicles = vehiclesOf(customer);
  const { customerId } = customer;
  // The fixed fields stand after the spread so that the request cannot set them. The id continues
  // the count: five vehicles end in -0 to -4, and the next one ends in -5.
  vehicles.unshift({ ...sent, customerId, vehicleId: `${customerId}-${vehicles.length}`, sentToIssuer: false });
  // Keeps the plain numbers in step with the records, in the same newest-first order. The vehicle
  // counts of the customer lists are read from here.
  customer.vehicles.unshift(sent.vehicleNumber);
  return successReply({ respMessage: 'Vehicle added successfully' }, 'Vehicle added successfully');
});
