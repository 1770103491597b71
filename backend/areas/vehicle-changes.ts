/*
 * Answers the requests that look up and change a fleet's vehicles: tag suspension, deletion,
 * papers, low-balance limits and enrolment. The handlers find a vehicle in the array that
 * vehiclesOf gives for the fleet and change that array or its objects in place. Nothing is written
 * back, so a change lasts just as long as vehiclesOf hands out the same array for that fleet. The
 * limits travel by three ways, a single request, a CSV download and a CSV upload, which share one
 * set of column labels.
 */
import { csv } from '../files.ts';
import type { Fleet } from '../fleet.ts';
import { randomFor } from '../random.ts';
import { Refusal, statusRefusal, statusReply, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { pageOf, route } from '../router.ts';
import { stamp } from '../time.ts';
import { keepPapers } from './other-bank-vehicles.ts';
import { documentsOf, idOf, type Vehicle, vehicleOf, vehiclesOf } from './vehicles.ts';

/**
 * The add-vehicle handler joins code and name into a tag class, so code 10 gives "VC10 - Truck 2
 * Axle", the same spelling that the class list in vehicles.ts uses.
 */
const CLASSES = {
  4: 'Car / Jeep / Van',
  5: 'Light Commercial Vehicle',
  7: 'Bus 2 Axle',
  10: 'Truck 2 Axle',
  11: 'Truck 3 Axle',
  12: 'Truck 4 to 6 Axle',
} as const;

route('POST', '/fleetapi/lookup/vehicleclass', () => statusReply(CLASSES));

route('GET', '/talesoapp/fleet/vehicles-list', ({ fleet, query }) => {
  const found = vehiclesOf(fleet).filter(({ vrn }) => vrn.includes((query['vehicleNo'] ?? '').toUpperCase()));
  // Paging comes after the filter, so the pages are cut from the matches and not from the whole
  // fleet.
  const fleetVehicleResponse = pageOf(found, query).map((vehicle) => ({
    vehicleNumber: vehicle.vrn,
    tagStatus: vehicle.status,
    tagClass: vehicle.tagClass,
    iscommercial: vehicle.commercial === 'Yes',
    creationDate: vehicle.issued,
  }));
  return successReply({ fleetVehicleResponse });
});

route('GET', '/talesoauth/mobile/api/vehicles/tag-status', ({ fleet, query }) => {
  // The number must match exactly here, case included, unlike the search in the list above.
  const vehicle = vehicleOf(fleet, query['vehicleNumber']);
  return vehicle
    ? statusReply({ tag_status: vehicle.status, tag_id: vehicle.tagId })
    : statusRefusal('No such vehicle');
});

/**
 * Throws when nothing matches, so callers can use the result without a check. Just the present
 * tagId is compared: a closedTagId is not found, nor is a vehicle whose tagId is still null.
 */
const taggedOf = (fleet: Fleet, tagId: string) => {
  const vehicle = vehiclesOf(fleet).find((one) => one.tagId === tagId);
  if (!vehicle) throw new Refusal('TAG404', 'This tag was not found');
  return vehicle;
};

/** A tag on the bank's black list stays there. */
function changeTag(vehicle: Vehicle, status: 'Suspend' | 'Active'): string | undefined {
  // The reason is returned and not thrown because the callers report it differently: the /fleetapi
  // routes wrap it in statusRefusal, the /talesoapp route throws it as TAG409. The test must stay
  // ahead of the assignment, or a blocked tag would lose its status.
  if (vehicle.status === 'BlackList') return 'The bank has blocked this tag';
  vehicle.status = status;
  return undefined;
}

// Registers one route for each pair. The const assertion keeps the statuses as literal types,
// which changeTag demands.
for (const [action, status] of [
  ['suspend', 'Suspend'],
  ['unsuspend', 'Active'],
] as const) {
  route('POST', `/fleetapi/vehicles/${action}/:tag`, ({ fleet, params }) => {
    const refusal = changeTag(taggedOf(fleet, params['tag']), status);
    return refusal ? statusRefusal(refusal) : statusReply(null);
  });
}

route('POST', '/talesoapp/manage-vehicle/suspend-unsuspend/:tag', ({ fleet, params, query }) => {
  // Just the exact word SUSPEND suspends; another value, or no action at all, means Active.
  const status = query['action'] === 'SUSPEND' ? 'Suspend' : 'Active';
  const refusal = changeTag(taggedOf(fleet, params['tag']), status);
  if (refusal) throw new Refusal('TAG409', refusal);
  return successReply(null);
});

route('POST', '/fleetapi/enrollment/vehicle', ({ fleet, body }) => {
  const vehicles = vehiclesOf(fleet);
  const at = vehicles.findIndex(({ vrn }) => vrn === body['vehicle_num']);
  // An unknown number gives index -1, and vehicles[-1] is undefined, so it is refused here too.
  // Without this test splice(-1, 1) would remove the last vehicle of the list.
  if (vehicles[at]?.status !== 'KYC Pending') return statusRefusal('This vehicle cannot be deleted');
  vehicles.splice(at, 1);
  return statusReply(null);
});

route<{ file?: File }>('POST', '/fleetapi/vehicles/docs/upload/:vrn/:type', ({ fleet, params, body: { file } }) => {
  // Both sides are upper-cased, so the case used in the address does not matter; the path stored
  // below uses the number as the fleet holds it.
  const vehicle = vehiclesOf(fleet).find(({ vrn }) => vrn.toUpperCase() === params['vrn'].toUpperCase());
  if (!vehicle) return statusRefusal('This vehicle was not found');
  // The type argument is not checked at run time: the field may be absent or plain text, and then
  // file.name would be of no use.
  if (!(file instanceof File)) return statusRefusal('The file did not arrive');
  // Writes into the object that documentsOf keeps, so the next list of papers shows the new path.
  // For RCBOOK and a file rc.pdf, MH12AB1234 gets /vehicles/MH12AB1234/rc.pdf.
  documentsOf(fleet, vehicle.vrn)[params['type']] = `/vehicles/${vehicle.vrn}/${file.name}`;
  return statusReply(null, 'Document uploaded successfully');
});

// Thresholds

route('POST', '/talesoapp/fleet/add-low-balance', ({ fleet, body }) => {
  const vehicle = vehicleOf(fleet, body['vehicleNumber']);
  const balance = Number(body['balance']);
  // The range is written as a negated test so that NaN is refused as well: Number('abc') fails
  // both comparisons. 0 and 200000 are accepted, 200001 is not.
  if (!vehicle || !(balance >= 0 && balance <= 200_000)) throw new Refusal('LOW400', 'This limit cannot be set');
  vehicle.threshold = balance;
  return successReply(null, 'Low balance limit set successfully');
});

/**
 * Labels and readers of the limit list. The reports, the CSV download and the header check of the
 * upload share them, so renaming or reordering a label makes files downloaded earlier fail that
 * check.
 */
const LIMITS = {
  'Vehicle Number': ({ vrn }: Vehicle) => vrn,
  'Threshold Limit': ({ threshold }: Vehicle) => threshold,
};

for (const name of ['corporate_consolidated_vehicle_threshold_report', 'consolidated_vehicle_threshold_report']) {
  report<Vehicle>(name, {
    rows: ({ fleet }) => vehiclesOf(fleet),
    columns: { ...LIMITS, 'Tag Status': (v) => v.status },
  });
}

route('GET', '/talesoapp/manage-vehicle/download-vehicle-threshold', ({ fleet }) => {
  // Object.values and Object.keys run in the same order, which keeps each cell under its own
  // label.
  const rows = vehiclesOf(fleet).map((vehicle) => Object.values(LIMITS).map((read) => read(vehicle)));
  return successReply(null, csv([Object.keys(LIMITS), ...rows]));
});

route<{ file?: File }>(
  'POST',
  '/talesoapp/manage-vehicle/upload-vehicle-threshold',
  async ({ fleet, body: { file } }) => {
    // Trimming first drops the line break at the end of the file, which would otherwise yield one
    // more, blank line. Both Windows and Unix line ends are split.
    const [labels, ...lines] = ((await file?.text()) ?? '').trim().split(/\r?\n/);
    // The first line must be exactly "Vehicle Number,Threshold Limit", as join puts a comma
    // between the labels.
    if (labels !== Object.keys(LIMITS).join()) throw new Refusal('CSV400', 'This is not the list of vehicles');
    for (const [vrn, limit] of lines.map((line) => line.split(','))) {
      // A number that is not in the fleet is passed over and the remaining lines still count.
      // Vehicles that the file leaves out keep their limits.
      const vehicle = vehicleOf(fleet, vrn);
      if (vehicle) vehicle.threshold = Number(limit);
    }
    return successReply(null, 'Uploaded');
  },
);

// New vehicles

/** The registry knows every number that does not end in 0. */
route('POST', '/talesoapp/vehicle-data/verify-vehicle-details', ({ body }) => {
  const number = String(body['vehicleData'] ?? '').toUpperCase();
  if (!number || number.endsWith('0')) throw new Refusal('REG404', 'The vehicle registry has no such vehicle');
  const random = randomFor(number);
  // Puts the number that was asked for into the field it was searched by and invented text into
  // the others: with USING_ENGIN in verifyBy it comes back as engineNumber. The invented text is
  // built even when it is not used, so the number of random draws, and with it the fields further
  // down, does not depend on verifyBy.
  const by = (kind: string, other: string) => (String(body['verifyBy']).includes(`USING_${kind}`) ? number : other);
  return successReply({
    vehicleNumber: by('VEHICAL', `MH12${random.letters(2)}${random.digits(4)}`),
    engineNumber: by('ENGIN', `${random.letters(4)}${random.digits(8)}`),
    chassisNumber: by('CHASSIS', `MAT${random.digits(6)}${random.letters(2)}${random.digits(6)}`),
    vehicleClass: 'Goods Carrier',
    vehicleBrand: 'Sahyadri Motors',
    vehicleModel: `SM ${random.int(7, 49)}00`,
    vehicleFuelType: 'DIESEL',
    vehicleColor: random.pick(['WHITE', 'BROWN', 'BLUE']),
    grossWeight: String(random.int(70, 350) * 100),
    cubicCapacity: 0,
    registrationDate: '14-Feb-2022',
    registrationUpto: '13-Feb-2037',
    insuranceCompany: 'Deccan General Insurance',
    insuranceExpiry: '10-Feb-2028',
    policyNumber: random.digits(12),
  });
});

route('POST', '/talesoapp/fleet/add-vehicle', ({ fleet, body }) => {
  // Upper-cased before the duplicate test, because vehicleOf compares exactly and mh12ab1234 would
  // otherwise pass beside MH12AB1234.
  const vrn = String(body['vehicleNumber'] ?? '').toUpperCase();
  if (!vrn) throw new Refusal('VEH400', 'The vehicle number is missing');
  if (vehicleOf(fleet, vrn)) throw new Refusal('VEH409', 'This vehicle is in your fleet already');
  const code = String(body['vehicleClass']) as unknown as keyof typeof CLASSES;
  // Goes to the head of the list, without a tag. In the status KYC Pending it can still be deleted
  // through the enrollment route, which refuses the other statuses.
  vehiclesOf(fleet).unshift({
    vrn,
    tagId: null,
    barcode: null,
    tagClass: `VC${code} - ${CLASSES[code]}`,
    commercial: body['vehicleCommercial'] === 'T' ? 'Yes' : 'No',
    issued: stamp(Date.now()),
    chassisNo: String(body['chassisNumber'] ?? ''),
    engineNo: String(body['engineNumber'] ?? ''),
    toll: 95,
    status: 'KYC Pending',
    threshold: 0,
  });
  // The papers are filed under the id made by idOf, not under the bare number.
  keepPapers(fleet, idOf(vrn), body);
  return successReply({ docKey: 'RCBOOK' }, 'Vehicle added');
});
