/*
 * Manages a fleet's tagged vehicles: adding and deleting them, their documents, their issuing
 * bank, and their recharges. keptFor holds the vehicles of each fleet together with the counter
 * for new ids, and vehicleOf finds one by any id it has ever had. A recharge starts in
 * make-payment, which records it with its bank payment and passes on a callback that raises the
 * balance. Later, recordOf works out the status from that payment for both the history and
 * make-payment-end. Files themselves live in the document store, and a vehicle keeps just their
 * ids.
 */
import { pdf } from '../files.ts';
import { type Fleet, perFleet } from '../fleet.ts';
import { Refusal, successReply } from '../replies.ts';
import { pageOf, route } from '../router.ts';
import { stamp } from '../time.ts';
import { documentEntry, keepDocument } from './documents.ts';
import { type Payment, payAtBank } from './payments.ts';
import { newPlate } from './vehicles.ts';

/** Vehicles with tags of any bank, and their recharges through the bill-payment network. */

const BILLERS = ['Sahyadri Bank', 'Konkan Bank', 'Deccan Payments Bank', 'Narmada Bank', 'Coromandel Bank'].map(
  (billerName, at) => ({ billerId: `FTAG${at + 1}`, billerName }),
);
/**
 * Each row has two numbers: id, counted from 40 by position, and vehicleClass. A new vehicle is
 * sent with the id, but stores the class: 41 leads to class 5. Inserting a row in the middle
 * shifts the ids after it.
 */
const CLASSES = [
  [4, 'Car / Jeep / Van'],
  [5, 'Light Commercial Vehicle'],
  [7, 'Bus 3 Axle'],
  [8, 'Bus 2 Axle'],
  [9, 'Mini Bus'],
  [10, 'Truck 2 Axle'],
  [11, 'Truck 3 Axle'],
  [12, 'Truck 4 to 6 Axle'],
].map(([vehicleClass, vehicleDesc], at) => ({ id: 40 + at, vehicleClass, vehicleDesc }));

interface Recharge {
  readonly transactionId: string;
  readonly description: string;
  readonly amount: number;
  readonly at: number;
  /**
   * Present on recharges begun through make-payment, absent on the sample ones.
   */
  readonly payment?: Payment;
  /**
   * The payment gateway's state, then that of the bill-payment network. They are shown when the
   * recharge has no payment.
   */
  readonly states: readonly [string, string];
}

interface TaggedVehicle {
  /** Another one for each bank that the tag has been with: the newest comes last, and the older ones still find it. */
  readonly ids: number[];
  readonly vrn: string;
  readonly vehicleClass: string | number;
  billerId: string;
  balance: number;
  documents: Partial<Record<'rc' | 'front' | 'back', string>>;
  readonly recharges: Recharge[];
}

/**
 * Pairs for sample recharges. The repeated first pair makes success more likely in a random pick.
 */
const STATES = [
  ['SUCCESS', 'SUCCESS'],
  ['SUCCESS', 'SUCCESS'],
  ['SUCCESS', 'SUCCESS'],
  ['SUCCESS', 'PENDING'],
  ['SUCCESS', 'FAILED'],
  ['FAILED', 'FAILED'],
  ['CANCELLED', 'CANCELLED'],
] as const;

/**
 * Stores three files for the vehicle and returns their ids, in the shape that
 * TaggedVehicle.documents needs.
 */
function samples(vrn: string) {
  const certificate = new File([new Uint8Array(pdf(['Certificate of registration', vrn]))], `${vrn} RC.pdf`, {
    type: 'application/pdf',
  });
  const picture = (side: string) =>
    new File(
      [
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200"><rect width="320" height="200" fill="#ccd5e3"/>
<rect x="40" y="30" width="240" height="120" rx="12" fill="#46526b"/><rect x="90" y="110" width="140" height="28" fill="#ffc81f"/>
<text x="160" y="130" font-family="sans-serif" font-size="15" text-anchor="middle">${vrn}</text></svg>`,
      ],
      `${vrn} ${side}.svg`,
      { type: 'image/svg+xml' },
    );
  return {
    rc: keepDocument(certificate),
    front: keepDocument(picture('front')),
    back: keepDocument(picture('side')),
  };
}

const keptFor = perFleet('tags of any bank', (fleet, random) => {
  const count = fleet.persona.empty ? 0 : (fleet.persona.vehicles ?? 6);
  const vehicles = Array.from({ length: count }, (_, at): TaggedVehicle => {
    // Samples cycle through the first six classes; the last two occur only on vehicles added by
    // hand.
    const { vehicleClass } = CLASSES[at % 6];
    const vrn = newPlate(random);
    const used = at < 6; // the others of a large fleet are there for their number
    // The first vehicle gets 24 recharges, the second none, the third to sixth get 1 to 4, and
    // later ones none. Sample documents go to the first, third and fifth.
    return {
      ids: [fleet.id * 10 + at],
      vrn,
      vehicleClass,
      billerId: random.pick(BILLERS).billerId,
      balance: random.int(0, 8000),
      documents: at % 2 || !used ? {} : samples(vrn),
      recharges: random.moments(used ? (at ? at - 1 : 24) : 0, 300).map((moment) => ({
        transactionId: `BB${random.digits(12)}`,
        description: `Recharge of ${vrn}`,
        amount: random.int(1, 20) * 250,
        at: moment,
        states: random.pick(STATES),
      })),
    };
  });
  // New ids start 100 above the first sample id: fleet 3 has samples from 30 and continues at 130.
  // Ids stay distinct as long as a fleet starts with at most 100 vehicles.
  return { vehicles, nextId: fleet.id * 10 + 100 };
});

/**
 * The newest id is the one told to clients. ids is never empty, as each vehicle is created with
 * one.
 */
const idOf = ({ ids }: TaggedVehicle) => ids.at(-1)!;

function vehicleOf(fleet: Fleet, id: unknown): TaggedVehicle {
  // Compares as strings, so the caller must pass a string. A number would match nothing, which is
  // why save-documents converts its vehicleId first.
  const vehicle = keptFor(fleet).vehicles.find(({ ids }) => ids.some((one) => String(one) === id));
  if (!vehicle) throw new Refusal('VEH404', 'This vehicle was not found.');
  return vehicle;
}

const billerOf = (id: unknown) => BILLERS.find(({ billerId }) => billerId === id);
const logo = (origin: string) => `${origin}/icons/business`;

const api = '/talesoapp/manage-vehicle';

route('GET', `${api}/vehicles`, ({ fleet, origin }) =>
  successReply(
    keptFor(fleet).vehicles.map((vehicle) => ({
      id: idOf(vehicle),
      vrn: vehicle.vrn,
      vehicleClass: vehicle.vehicleClass,
      billerName: billerOf(vehicle.billerId)?.billerName,
      billerLogo: logo(origin),
    })),
  ),
);

route('GET', `${api}/vehicle/:id`, ({ fleet, params, origin }) => {
  const vehicle = vehicleOf(fleet, params['id']);
  const { vrn, vehicleClass } = vehicle;
  return successReply({ id: idOf(vehicle), vrn, vehicleClass, logo: logo(origin) });
});

route('GET', `${api}/vehicle-class`, () => successReply(CLASSES));
route('GET', `${api}/billers`, ({ origin }) =>
  successReply(BILLERS.map((biller) => ({ ...biller, billerLogo: logo(origin) }))),
);
route('GET', '/talesoapp/prepaid/prepaid-card-allocated', () => successReply(true));

interface NewVehicle {
  vrn: string;
  vehicleId: number;
  billerId: string;
}

route<NewVehicle>('POST', api, ({ fleet, body: { vrn, vehicleId, billerId } }) => {
  const kept = keptFor(fleet);
  const { vehicles } = kept;
  // The vehicleId of this request is the id of a class, not of a vehicle.
  const kind = CLASSES.find(({ id }) => id === vehicleId);
  if (!kind || !billerOf(billerId)) throw new Refusal('VEH400', 'Please choose the class and the issuer.');
  // Plates are compared and stored in capitals, so "mh12ab1234" is refused if MH12AB1234 is there.
  // Just this fleet's vehicles are checked.
  if (vehicles.some((one) => one.vrn === vrn.toUpperCase())) {
    throw new Refusal('VEH409', 'This vehicle has been added already.');
  }
  const { vehicleClass } = kind;
  vehicles.push({
    ids: [kept.nextId++],
    vrn: vrn.toUpperCase(),
    vehicleClass,
    billerId,
    balance: 0,
    documents: {},
    recharges: [],
  });
  return successReply(null, 'Vehicle added successfully');
});

route('PUT', `${api}/delete-vehicle/:id`, ({ fleet, params }) => {
  const { vehicles } = keptFor(fleet);
  // vehicleOf throws on an unknown id before splice runs. Otherwise indexOf would give -1, and
  // splice would remove the last vehicle.
  vehicles.splice(vehicles.indexOf(vehicleOf(fleet, params['id'])), 1);
  return successReply(null, 'Vehicle deleted successfully');
});

// Documents

route('GET', `${api}/get-documents`, ({ fleet, query, origin }) => {
  // The rc alone decides docsExist, which suffices because save-documents stores all three ids or
  // none.
  const { rc, front, back } = vehicleOf(fleet, query['vehicleId']).documents;
  return successReply({
    docsExist: !!rc,
    vehicleRcDoc: documentEntry(rc, origin),
    vehicleFrontDoc: documentEntry(front, origin),
    vehicleBackDoc: documentEntry(back, origin),
  });
});

route<{ file?: File }>('POST', `${api}/upload-document`, ({ body: { file }, origin }) => {
  if (!(file instanceof File)) throw new Refusal('DOC400', 'The file did not arrive.');
  // The file belongs to no vehicle yet; the client sends the returned id to save-documents for
  // that.
  return successReply(documentEntry(keepDocument(file), origin));
});

interface Documents {
  vehicleId: number;
  rcDocId: string;
  vehicleFrontDocId: string;
  vehicleBackDocId: string;
}

route<Documents>('POST', `${api}/save-documents`, ({ fleet, body }) => {
  const { vehicleId, rcDocId: rc, vehicleFrontDocId: front, vehicleBackDocId: back } = body;
  if (!rc || !front || !back) throw new Refusal('DOC401', 'Please upload all documents.');
  // Replaces the whole set of ids. The files they pointed to before remain in the document store.
  vehicleOf(fleet, String(vehicleId)).documents = { rc, front, back };
  return successReply(null, 'Documents uploaded successfully');
});

// Recharges

const SAYS = { Success: 'SUCCESS', Failed: 'FAILED', Pending: 'PENDING' } as const;

function recordOf({ payment, states, at, ...recharge }: Recharge) {
  // A payment outranks the stored states: one that was left while still pending counts as
  // cancelled, and any other shows its outcome. Without a payment this is undefined, and the
  // stored pair is used below. The outcome is read on each call, so nothing needs copying into the
  // recharge.
  const bank = payment?.left && payment.outcome === 'Pending' ? 'CANCELLED' : payment && SAYS[payment.outcome];
  // The date is turned round for display, from 2024-05-03 to 03-05-2024.
  const [date, time] = stamp(at).split(' ');
  return {
    ...recharge,
    pgTransactionStatus: bank ?? states[0],
    bbpsTransactionStatus: bank ?? states[1],
    transactionDate: date.split('-').reverse().join('-'),
    transactionTime: time,
    cardNumber: 'XXXXXXXXXXXX4021',
    cardName: 'Debit Card',
    cardHolderName: 'R SHARMA',
  };
}

route('GET', `${api}/transactions`, ({ fleet, query }) => {
  // Recharges are appended as they are made, so reversing puts the latest first. The copy matters:
  // reverse works in place and would flip the stored list at each request.
  const recharges = [...vehicleOf(fleet, query['vehicleId']).recharges].reverse();
  // totalPages reckons with ten a page, so 24 recharges make 3 pages.
  return successReply({
    vehicleTransactionsList: pageOf(recharges, query).map(recordOf),
    pageData: { totalRecord: recharges.length, totalPages: Math.ceil(recharges.length / 10) },
  });
});

/** The first issuer takes one fixed amount, the second a least one, the third a most; the others take any. */
function billOf(vehicle: TaggedVehicle, origin: string) {
  const { vrn, billerId, balance } = vehicle;
  const id = idOf(vehicle);
  // The position in BILLERS sets the payment rule, so reordering that list changes which bank has
  // which rule. Places 3 and 4 lie beyond the rule names and get null.
  const kind = BILLERS.findIndex((biller) => biller.billerId === billerId);
  const today = stamp(Date.now());
  return {
    vehicleId: id,
    vrn,
    ...BILLERS[kind],
    billerLogo: logo(origin),
    availableBalance: balance,
    netAmount: 500,
    partialPay: kind ? 'Y' : 'N',
    partialPayAmount: ['', 'GREATEROREQUAL', 'LESSOREQUAL'][kind] ?? null,
    validationid: `V${id}`,
    validationDate: today,
    validationUntil: today,
    additionalDetails: [
      { label: 'Customer Name', value: 'R SHARMA' },
      { label: 'Tag Status', value: 'Active' },
      { label: 'Maximum Permissible Recharge Amount', value: String(200_000 - balance) },
    ],
  };
}

route('GET', `${api}/recharge/:id`, ({ fleet, params, origin }) =>
  successReply(billOf(vehicleOf(fleet, params['id']), origin)),
);

// The pattern also fits delete-vehicle/:id, which is a PUT registered further up; keep that order
// in case routes are tried in turn.
route('PUT', `${api}/:id/:biller`, ({ fleet, params, origin }) => {
  const vehicle = vehicleOf(fleet, params['id']);
  if (!billerOf(params['biller'])) throw new Refusal('BIL404', 'This bank issues no tags.');
  vehicle.billerId = params['biller'];
  // A change of bank adds an id instead of replacing one. The bill returned below carries the new
  // id, while screens that still hold an older one keep working.
  vehicle.ids.push(keptFor(fleet).nextId++);
  return successReply(billOf(vehicle, origin));
});

route<{ amount: string }>('POST', `${api}/make-payment`, ({ fleet, query, body, origin, client }) => {
  const vehicle = vehicleOf(fleet, query['vehicleId']);
  const amount = Number(body.amount);
  // Exactly two decimals are required: "500.00" passes, "500" does not. "0.00" has the right form
  // but is refused as zero.
  if (!/^\d+\.\d\d$/.test(body.amount) || !amount) throw new Refusal('PAY400', 'Please enter valid amount.');
  // The phone apps have an address of their own, to which the bank cannot lead.
  const back = /^http.*:\d/.test(client) ? `${client}/fastag-response` : `${origin}/pgResponse`;
  // The balance rises in the callback, not here, so beginning a payment leaves it as it was.
  const { payment, merchant, request } = payAtBank(fleet, amount, back, () => (vehicle.balance += amount));
  const description = `Recharge of ${vehicle.vrn}`;
  // Keeping the payment object is what lets recordOf follow its outcome. Its id doubles as
  // transactionId, by which make-payment-end finds the recharge again.
  vehicle.recharges.push({
    transactionId: payment.id,
    description,
    amount,
    at: Date.now(),
    payment,
    states: ['PENDING', 'PENDING'],
  });
  return successReply({ bbpsTransId: payment.id, mId: merchant, encData: request });
});

route<{ bbpsTransId: string }>('POST', `${api}/make-payment-end`, ({ fleet, body: { bbpsTransId } }) => {
  // Searches all vehicles of the fleet, as the request names none. It reports the state and
  // changes nothing; recharges of a deleted vehicle are gone with it.
  const recharges = keptFor(fleet).vehicles.flatMap((vehicle) => vehicle.recharges);
  const recharge = recharges.find(({ transactionId }) => transactionId === bbpsTransId);
  if (!recharge) throw new Refusal('PAY404', 'Transaction not found');
  return successReply(recordOf(recharge));
});
