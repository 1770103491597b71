/*
 * Makes the vehicles of each fleet and answers the requests that read them, from the summary and
 * tag lists to papers and threshold reports. vehiclesOf builds the list from a random source, with
 * the statuses fixed by position, and other code finds and changes vehicles through it. Papers and
 * threshold ledgers are worked out when a vehicle is first asked for and then kept in maps, so a
 * later change of its position or limit does not alter them.
 */
import { csv } from '../files.ts';
import { type Fleet, perFleet } from '../fleet.ts';
import type { Random } from '../random.ts';
import { statusReply, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { pageOf, route } from '../router.ts';
import { DAY, midnight, stamp } from '../time.ts';

/**
 * Just status and threshold can be written; they are changed in place on the object in the fleet's
 * list. A row that needs other values is made from a copy, as tagRows does.
 */
export interface Vehicle {
  readonly vrn: string;
  /**
   * Null while no tag is allocated, which in the generated list means KYC Pending or Tag
   * allocation pending; barcode follows the same rule.
   */
  readonly tagId: string | null;
  readonly barcode: string | null;
  /** A lost tag that was closed: the vehicle is listed once for each. */
  readonly closedTagId?: string;
  readonly tagClass: string;
  readonly commercial: 'Yes' | 'No';
  /**
   * Text as stamp writes it, not a number.
   */
  readonly issued: string;
  readonly chassisNo: string;
  /** As it was entered; a vehicle of the first day has one that its number tells. */
  readonly engineNo?: string;
  /** Rupees for one toll. */
  readonly toll: number;
  status: Status;
  /** 0: none. */
  threshold: number;
}

/**
 * The keys are the statuses as vehicles carry them, the values the codes that the tag list is
 * filtered by. The Status type comes from the keys, and their order is the order of the summary,
 * so a new status starts here.
 */
const STATUS_CODES = {
  Active: 'ACTIVE',
  'Low Balance': 'LOW_BALANCE',
  'KYC Pending': 'KYC_PENDING',
  'Tag allocation pending': 'TAG_ALLOCATION_PENDING',
  Suspend: 'SUSPEND',
  HotList: 'HOTLIST',
  BlackList: 'BLACKLIST',
  Closed: 'CLOSED',
} as const;
export type Status = keyof typeof STATUS_CODES;

export const TOLL_PLAZAS = [
  'Khed Shivapur',
  'Anewadi',
  'Tasawade',
  'Talegaon',
  'Khalapur',
  'Charoti',
  'Vasad',
  'Kherki Daula',
  'Shahjahanpur',
  'Hoskote',
  'Sriperumbudur',
  'Panthangi',
] as const;

/**
 * Each class stands with its toll in rupees, since vehiclesOf draws the two together.
 */
const CLASSES = [
  ['VC4 - Car / Jeep / Van', 95],
  ['VC5 - Light Commercial Vehicle', 160],
  ['VC10 - Truck 2 Axle', 320],
  ['VC11 - Truck 3 Axle', 350],
  ['VC12 - Truck 4 to 6 Axle', 505],
] as const;

export const newPlate = (random: Random) =>
  random.pick(['MH12', 'MH14', 'MH43', 'GJ05', 'KA01', 'HR55', 'TN09', 'RJ14', 'DL01']) +
  random.letters(2) +
  random.digits(4);

const SIZE = 46;
/** The first one is always active: a driver's own. */
const STATUSES = Array.from({ length: SIZE }, (_, at): Status => {
  // These positions win over the patterns below: 17 and 23 would otherwise be Low Balance, as both
  // leave 5 when divided by 6.
  const rare: Readonly<Record<number, Status>> = {
    9: 'HotList',
    17: 'BlackList',
    23: 'Suspend',
    31: 'Tag allocation pending',
  };
  // Of the 46 positions, 5, 11, 29, 35 and 41 become Low Balance and 4, 15, 26 and 37 KYC Pending;
  // those not named in the table above are Active.
  return rare[at] ?? (at % 6 === 5 ? 'Low Balance' : at % 11 === 4 ? 'KYC Pending' : 'Active');
});

export const vehiclesOf = perFleet('vehicles', (fleet, random): Vehicle[] => {
  if (fleet.persona.empty) return [];
  const plates = new Set<string>();
  // Counts distinct plates, not draws, so a repeated plate is drawn again. The numbers must differ
  // because vehicleOf and the papers find a vehicle by its number alone.
  while (plates.size < SIZE) plates.add(newPlate(random));
  return [...plates].map((vrn, at) => {
    // The toll also decides the commercial flag below: 95, the toll of VC4, gives No, and the
    // dearer classes give Yes.
    const [tagClass, toll] = random.pick(CLASSES);
    const status = STATUSES[at];
    // Decides whether tagId and barcode are filled. The wallet leaves out vehicles without a tagId
    // when it makes up tolls.
    const tagged = status !== 'KYC Pending' && status !== 'Tag allocation pending';
    return {
      vrn,
      tagId: tagged ? `34161FA820328E${random.digits(10)}` : null,
      barcode: tagged ? `608268-001-${random.digits(7)}` : null,
      closedTagId: at === 6 ? `34161FA820328E${'0'.repeat(10)}` : undefined,
      tagClass,
      commercial: toll > 95 ? 'Yes' : 'No',
      issued: stamp(midnight(random.int(100, 1500)) + random.int(0, DAY)),
      chassisNo: `MAT${random.digits(3)}${random.letters(3)}${random.digits(8)}`,
      toll,
      status,
      threshold: at === 0 || random.chance(0.3) ? random.int(2, 20) * 500 : 0,
    };
  });
});

/** By which the lists of all banks' tags know a vehicle. */
export const idOf = (vrn: string) => `OB${vrn}`;

/**
 * Takes an unknown so that raw query and body values can be passed in. The comparison is strict: a
 * value that is not a string finds nothing, and case counts.
 */
export const vehicleOf = (fleet: Fleet, vrn: unknown) => vehiclesOf(fleet).find((vehicle) => vehicle.vrn === vrn);

route('GET', '/fleetapi/vehicles/summary', ({ fleet }) => {
  const byStatus = Map.groupBy(vehiclesOf(fleet), ({ status }) => status);
  // Walks the status table and not the groups, so the order does not depend on which vehicle comes
  // first. Statuses without a vehicle get 0 here and are dropped in the reply.
  const counts = Object.keys(STATUS_CODES).map((status) => ({
    status,
    count: byStatus.get(status as Status)?.length ?? 0,
  }));
  return statusReply(counts.filter(({ count }) => count));
});

route('POST', '/fleetapi/lookup/tagvehicles', ({ fleet }) => {
  const active = vehiclesOf(fleet).filter(({ status }) => status === 'Active');
  // One object with the number as key and Yes or No as value. A Low Balance vehicle is missing
  // from it, as just the exact status Active passes.
  return statusReply(Object.fromEntries(active.map(({ vrn, commercial }) => [vrn, commercial])));
});

const tagRow = (vehicle: Vehicle) => ({
  vrn: vehicle.vrn,
  tag_status: vehicle.status,
  tag_id: vehicle.tagId,
  barcode: vehicle.barcode,
  tag_class: vehicle.tagClass,
  issuer_ts: vehicle.issued,
  is_commercial: vehicle.commercial,
  chassisNo: vehicle.chassisNo,
  lowBalance: vehicle.status === 'Low Balance',
});

/**
 * The second row is made from a copy, so the vehicle itself keeps its tag and status. Everything
 * but the tag id and the status, the barcode included, is that of the present tag.
 */
const tagRows = (vehicle: Vehicle) => [
  tagRow(vehicle),
  ...(vehicle.closedTagId ? [tagRow({ ...vehicle, tagId: vehicle.closedTagId, status: 'Closed' })] : []),
];

route('GET', '/talesoauth/mobile/api/vehicles/tag', ({ fleet, query }) => {
  const { tagStatus = 'ALL', vehicleNumber = '', format } = query;
  // The rows are split before the status filter, so CLOSED finds the row of a closed tag although
  // its vehicle is Active. The query carries codes such as LOW_BALANCE, which is why the row's
  // status is translated first.
  const found = vehiclesOf(fleet)
    .filter(({ vrn }) => vrn.includes(vehicleNumber.toUpperCase()))
    .flatMap(tagRows)
    .filter(({ tag_status }) => tagStatus === 'ALL' || STATUS_CODES[tag_status] === tagStatus);
  // The CSV holds all matches, unpaged, and its labels travel apart from the rows in
  // column_labels.
  if (format === 'csv') {
    const rows = found.map(({ vrn, tag_status, tag_class }) => [vrn, tag_status, tag_class]);
    return { ...statusReply(csv(rows)), column_labels: csv([['Vehicle Number', 'Tag Status', 'Tag Class']]) };
  }
  return statusReply(pageOf(found, query));
});

const papers = perFleet('papers', () => new Map<string, Record<string, string>>());

/** Papers on file: all of them for one vehicle in three, only the front picture for another, none for the third. */
export function documentsOf(fleet: Fleet, vrn: string): Record<string, string> {
  // Gives out the kept object itself; the upload route relies on this when it writes a new path
  // into it.
  const known = papers(fleet).get(vrn);
  if (known) return known;
  // Positions 0, 3, 6 have all papers, 1, 4, 7 the front picture and 2, 5, 8 none. An unknown
  // number has index -1, and -1 % 3 is -1 in JavaScript, so its papers are all NA.
  const kind = vehiclesOf(fleet).findIndex((vehicle) => vehicle.vrn === vrn) % 3;
  const file = (name: string, kept: boolean) => (kept ? `/vehicles/${vrn}/${name}` : 'NA');
  const documents = {
    RCBOOK: file('rc_book.pdf', kind === 0),
    FRONTPIC: file('front.jpg', kind === 0 || kind === 1),
    BACKPIC: file('back.jpg', kind === 0),
  };
  // Kept because a vehicle added at the head of the list moves the others, which would change
  // their remainder and so their papers.
  papers(fleet).set(vrn, documents);
  return documents;
}

route('GET', '/fleetapi/vehicles/docs/list/:vrn', ({ fleet, params }) =>
  statusReply(documentsOf(fleet, params['vrn'])),
);

route('GET', '/talesoapp/fleet/get-low-balance/:vrn', ({ fleet, params }) => {
  const vehicle = vehicleOf(fleet, params['vrn']);
  // An unknown vehicle is answered with zeros, not refused. The ledger is consulted just for a
  // limit other than 0, and its first movement is the newest, so that closing amount is the
  // present balance.
  return successReply({
    vehicleNumber: params['vrn'],
    thresholdLimit: vehicle?.threshold ?? 0,
    balance: vehicle?.threshold ? ledgersOf(fleet)(vehicle)[0].closing : 0,
  });
});

/**
 * The opening amount of a movement is the closing amount of the one before it in time, starting
 * from 0.
 */
interface Movement {
  readonly at: number;
  readonly type: 'DEBIT' | 'CREDIT';
  readonly amount: number;
  readonly narration: string;
  readonly opening: number;
  readonly closing: number;
}

/** What was spent of each vehicle's threshold, newest first. */
const ledgersOf = perFleet('threshold ledgers', (_, random) => {
  // Keyed by the vehicle object, not its number: one that is deleted and added again starts a new
  // ledger.
  const ledgers = new Map<Vehicle, Movement[]>();
  return (vehicle: Vehicle) => {
    const known = ledgers.get(vehicle);
    if (known) return known;
    const movements: Movement[] = [];
    let closing = 0;
    for (const at of random.moments(32, 60)) {
      const opening = closing;
      // A toll is paid when the balance covers it, else the limit is loaded again. With toll 320
      // and limit 1000 the balance runs 1000, 680, 360, 40, then 1040. Without a limit 2000 is
      // loaded.
      const debit = opening >= vehicle.toll;
      const amount = debit ? vehicle.toll : vehicle.threshold || 2000;
      closing = debit ? opening - amount : opening + amount;
      const narration = debit ? `Toll at ${random.pick(TOLL_PLAZAS)}` : 'Limit uploaded by owner';
      // Putting each at the front gives newest first, provided that random.moments yields the
      // oldest moment first.
      movements.unshift({
        at,
        type: debit ? 'DEBIT' : 'CREDIT',
        amount,
        narration,
        opening,
        closing,
      });
    }
    ledgers.set(vehicle, movements);
    return movements;
  };
});

report<Movement>('vehicle_threshold_report', {
  rows: ({ fleet, params }) => {
    const vehicle = vehicleOf(fleet, params['vehicle_number']);
    return vehicle ? ledgersOf(fleet)(vehicle) : [];
  },
  columns: {
    // Turns the date round and leaves the time as it is: 2025-03-07 is shown as 07-03-2025. The
    // filters below use the unturned text.
    Date: ({ at }) => stamp(at).replace(/^(\d+)-(\d+)-(\d+)/, '$3-$2-$1'),
    'Transaction Type': ({ type }) => type,
    'Transaction Amount': ({ amount }) => amount,
    'Opening Balance': ({ opening }) => opening,
    'Closing Balance': ({ closing }) => closing,
    Narration: ({ narration }) => narration,
  },
  filters: { txn_date: ({ at }) => stamp(at), created_on: ({ at }) => stamp(at) },
});
