/*
 * Answers questions about a fleet's vehicles: the list itself, the tolls passed, the fines, and a
 * fine as a PDF. registerOf builds one Map per fleet, keyed by vehicle number, and both the toll
 * and the fine route read from it, falling back to NONE.
 */
import { pdf } from '../files.ts';
import { perFleet } from '../fleet.ts';
import type { Random } from '../random.ts';
import { Refusal, successReply } from '../replies.ts';
import { pageOf, route } from '../router.ts';
import { stamp } from '../time.ts';
import { TOLL_PLAZAS, type Vehicle, vehiclesOf } from './vehicles.ts';

/** What public registers know of a vehicle: the tolls it passed and its traffic fines. */

const OFFENCES = [
  'Over-speeding',
  'Driving without a valid permit',
  'Jumping a red light',
  'Overloading of a goods vehicle',
  'Parking where it is forbidden',
];
const PLACES = ['Pune', 'Thane', 'Surat', 'Nashik', 'Gurugram'];

/**
 * The first two characters of the vehicle number serve as state code and as the start of the
 * challan number. The `paid` flag keeps the rest consistent: a paid fine has its full amount
 * received and a receipt number, a pending one has 0 and an empty receipt.
 */
function challan(random: Random, { vrn }: Vehicle, moment: number, paid: boolean) {
  const fine = random.int(1, 20) * 250;
  const place = random.pick(PLACES);
  return {
    challan_no: `${vrn.slice(0, 2)}${random.digits(14)}`,
    challan_date_time: stamp(moment),
    challan_place: `${place} bypass`,
    challan_status: paid ? 'Disposed' : 'Pending',
    fineImposedDecimal: fine,
    offence_details: [random.pick(OFFENCES), ...(random.chance(0.3) ? ['Driving without a seat belt'] : [])],
    state_code: vrn.slice(0, 2),
    rto_distric_name: place,
    department: 'Traffic',
    owner_name: null,
    name_of_violator: '',
    driver_name: 'Not known',
    dl_no: '',
    document_impounded: paid ? 'NA' : 'RC',
    sent_to_reg_court: random.chance(0.2) ? 'Yes' : 'No',
    received_amount: paid ? fine : 0,
    receipt_no: paid ? random.digits(9) : '',
    remark: '',
  };
}

/** The first vehicle has fines of both kinds, the second only paid ones, the third none; the fourth cannot be looked up. */
const PENDING = [2, 0, 0, 0];
/**
 * Indexed by the vehicle's position, like PENDING. From the fifth vehicle on there is no entry,
 * and registerOf draws a random count instead.
 */
const DISPOSED = [3, 1, 0, 0];

const registerOf = perFleet('registers', (fleet, random) => {
  const entries = vehiclesOf(fleet).map((vehicle, at) => {
    const fines = (count: number, paid: boolean) =>
      random.moments(count, 700).map((moment) => challan(random, vehicle, moment, paid));
    // The third vehicle of every five has no tolls, so the empty list can be seen too.
    const tolls = random.moments(at % 5 === 2 ? 0 : random.int(3, 30), 45).map((moment) => ({
      tollPlazaName: random.pick(TOLL_PLAZAS),
      readerReadTime: stamp(moment),
      vehicleType: vehicle.tagClass.split(' ')[0],
    }));
    // These keys are also the reply's field names; get-challan sends all of them but `tolls`.
    const known = {
      tolls: tolls.reverse(),
      Pending_data: fines(PENDING[at] ?? random.int(0, 3), false),
      Disposed_data: fines(DISPOSED[at] ?? random.int(0, 4), true),
      responseStatus: at === 3 ? 'ERROR' : 'SUCCESS',
    };
    return [vehicle.vrn, known] as const;
  });
  return new Map(entries);
});

/**
 * A vehicle that is not in the register looks like one without tolls or fines, not like an error.
 */
const NONE = { tolls: [], Pending_data: [], Disposed_data: [], responseStatus: 'SUCCESS' };

route('GET', '/talesoapp/fleet/vehicles', ({ fleet, query }) => {
  // A missing search text becomes '' and matches every vehicle.
  const found = vehiclesOf(fleet).filter(({ vrn }) => vrn.includes((query['vehicleNumber'] ?? '').toUpperCase()));
  return successReply(
    pageOf(found, query).map(({ vrn, commercial, status, tagClass, chassisNo, issued }) => ({
      vehicleNumber: vrn,
      isCommercial: commercial === 'Yes',
      active: status === 'Active',
      tagClass: tagClass.split(' ')[0],
      vehicleClass: tagClass.split(' - ')[1],
      engineNumber: null,
      chassisNumber: chassisNo,
      creationDate: issued,
    })),
  );
});

route('GET', '/talesoapp/vehicle-data/get-fastag-transaction', ({ fleet, query }) => {
  const { tolls } = registerOf(fleet).get(query['vehicleNumber'] ?? '') ?? NONE;
  return successReply({ txn: tolls });
});

route('GET', '/talesoapp/vehicle-data/get-challan', ({ fleet, query }) => {
  const { tolls: _, ...challans } = registerOf(fleet).get(query['vehicleNumber'] ?? '') ?? NONE;
  return successReply(challans);
});

route('POST', '/talesoapp/vehicle-data/get-challan-pdf', ({ body }) => {
  if (!body['challan_no'] || !body['vehicle_no']) throw new Refusal('CHL400', 'This challan cannot be printed.');
  // Every field of the body is printed in the order received; a null value leaves the text after
  // the colon blank.
  const lines = Object.entries(body).map(([name, value]) => `${name}: ${value ?? ''}`);
  return successReply(pdf(['E-challan', ...lines]).toString('base64'));
});
