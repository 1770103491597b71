/*
 * Plans, prices, lists, changes, ends and reports a fleet's trips, and answers the place search
 * and map tiles used beside them. tripsOf makes the first list for a fleet from its vehicles;
 * later handlers push to that list or change its entries in place, so they depend on getting the
 * same objects back. estimateOf turns places into a route with tolls, and that Estimate is stored
 * with the trip. Once a trip is COMPLETED, drivenOf derives the actual journey from it, and
 * recordOf combines everything into the shape that replies are built from.
 */
import type { Fleet } from '../fleet.ts';
import { FIRST_NAMES, perFleet } from '../fleet.ts';
import type { Random } from '../random.ts';
import { RawReply, Refusal, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { openRoute, pageOf, route } from '../router.ts';
import { DAY, midnight, moment, stamp } from '../time.ts';
import { pdf } from '../files.ts';
import { vehiclesOf } from './vehicles.ts';

const HOUR = DAY / 24;

interface Address {
  readonly place: string;
  readonly lat: string;
  readonly lng: string;
  readonly city?: string;
  readonly state?: string;
  readonly country?: string;
}

/**
 * In `route`, x is the longitude and y the latitude. The total may be a string because a saved
 * trip keeps the estimate as the client sent it.
 */
interface Estimate {
  readonly route: readonly { x: number; y: number }[];
  readonly plazaDetail: readonly Plaza[];
  readonly totalFareAmount: number | string;
}

interface Plaza {
  readonly plazaId: number;
  readonly plazaName: string;
  readonly city: string;
  readonly state: string;
  readonly plazaLatitude: string;
  readonly plazaLongitude: string;
  readonly fareAmount: number;
}

/**
 * The stored form of a trip. It refers to its vehicle by `vehicleId` alone; recordOf looks up the
 * rest. `amount` is the money allocated, which starts as the estimated toll but can be set apart
 * from it when a trip is saved or cloned.
 */
interface Trip {
  readonly id: number;
  tripName: string | null;
  tripdesc: string | null;
  tripStatus: 'ACTIVE' | 'PENDING' | 'COMPLETED' | 'CANCELLED';
  lrCode: string | null;
  lowBalance: boolean;
  tripStartDatetime: string;
  tripEndDatetime: string;
  sourceAddress: Address;
  destinationAddress: Address;
  tripStopPoints: readonly Address[];
  vehicleId: number;
  amount: number;
  estimate: Estimate;
  /** When somebody ended it; not known of the first day's trips. */
  endedAt?: number;
}

// Town, state, latitude, longitude
const TOWNS = `Mumbai,Maharashtra,19.0760,72.8777;Pune,Maharashtra,18.5204,73.8567;Kolhapur,Maharashtra,16.7050,74.2433
Lonavala,Maharashtra,18.7546,73.4062;Satara,Maharashtra,17.6805,74.0183;Nashik,Maharashtra,19.9975,73.7898
Nagpur,Maharashtra,21.1458,79.0882;Surat,Gujarat,21.1702,72.8311;Vadodara,Gujarat,22.3072,73.1812
Ahmedabad,Gujarat,23.0225,72.5714;Jaipur,Rajasthan,26.9124,75.7873;Gurugram,Haryana,28.4595,77.0266
Delhi,Delhi,28.6139,77.2090;Bengaluru,Karnataka,12.9716,77.5946;Belagavi,Karnataka,15.8497,74.4977
Hubballi,Karnataka,15.3647,75.1240;Chennai,Tamil Nadu,13.0827,80.2707;Salem,Tamil Nadu,11.6643,78.1460
Hyderabad,Telangana,17.3850,78.4867;Panaji,Goa,15.4909,73.8278;Indore,Madhya Pradesh,22.7196,75.8577`
  .split(/[;\n]/)
  .map((line) => line.trim().split(','));

/**
 * The hyphen keeps Khed-Shivapur in one piece when the text is split at white space; estimateOf
 * turns it into a space again.
 */
const PLAZAS = `Khalapur Talegaon Khed-Shivapur Anewadi Tasawade Kini Kognoli Charoti Vasad Bharthana Karjan
  Hattargi Nelamangala Sriperumbudur Panthangi Shahjahanpur`.split(/\s+/);

const addressOf = ([city, state, lat, lng]: string[]): Address => ({
  place: `${city}, ${state}, India`,
  lat,
  lng,
  city,
  state,
  country: 'India',
});

/** A slightly winding way through the places, with a toll plaza about every 90 km. */
function estimateOf(places: readonly (readonly [number, number])[], vehicleClass: unknown): Estimate {
  // The fare grows with the number in the vehicle class: "4" gives 75 + 4 * 20 = 155, "VC12" gives
  // 315. A class without digits counts as 4.
  const fare = 75 + (Number(String(vehicleClass).replace(/\D/g, '')) || 4) * 20;
  // Because of the slice, `leg` is the index of the place where the leg starts. Each leg has 41
  // points, and a stop between two legs appears twice, which adds no distance.
  const route = places.slice(1).flatMap(([toLat, toLng], leg) => {
    const [lat, lng] = places[leg];
    const steps = 40;
    return Array.from({ length: steps + 1 }, (_, step) => {
      const done = step / steps;
      // Three half waves, up to 6 percent of the leg's length. The sine is practically zero at
      // both ends, so legs still meet at their places. The `|| 1` below keeps a leg of constant
      // latitude bending too.
      const bend = Math.sin(done * Math.PI * 3) * Math.hypot(toLat - lat, toLng - lng) * 0.06;
      return {
        x: lng + (toLng - lng) * done + bend * Math.sign(toLat - lat || 1),
        y: lat + (toLat - lat) * done - bend,
      };
    });
  });
  const plazaDetail: Plaza[] = [];
  // Counted in degrees. Starting at 0.45 brings the first plaza after about 0.4 degrees, the
  // following ones after 0.85 each. A shorter route has no plaza and a total of 0.
  let since = 0.45;
  for (const [at, point] of route.entries()) {
    const before = route[at - 1] ?? point;
    since += Math.hypot(point.x - before.x, point.y - before.y);
    if (since < 0.85) continue;
    since = 0;
    const count = plazaDetail.length;
    // The name follows from longitude and count, so the same route gets the same names each time.
    // At longitude 73.8 the first plaza has index 517 % 16 = 5, which is Kini.
    const name = PLAZAS[(Math.round(point.x * 7) + count) % PLAZAS.length].replace('-', ' ');
    // Only the state is taken from the nearest town. toSorted matters: sorting TOWNS in place
    // would break tripsOf, which picks rows by index.
    const nearest = TOWNS.toSorted((a, b) => distance(a, point) - distance(b, point))[0];
    // Fares repeat in threes: with a base of 155 they are 155, 190, 225, then 155 again. The id
    // comes from the longitude, so 73.8567 gives 573857.
    plazaDetail.push({
      plazaId: 500_000 + Math.round(point.x * 1000),
      plazaName: `${name} Toll Plaza`,
      city: name,
      state: nearest[1],
      plazaLatitude: point.y.toFixed(6),
      plazaLongitude: point.x.toFixed(6),
      fareAmount: fare + (count % 3) * 35,
    });
  }
  return { route, plazaDetail, totalFareAmount: plazaDetail.reduce((sum, { fareAmount }) => sum + fareAmount, 0) };
}

/**
 * Flat distance in degrees between a TOWNS row and a point; it serves to rank towns, not to
 * measure kilometres.
 */
const distance = ([, , lat, lng]: string[], point: { x: number; y: number }) =>
  Math.hypot(Number(lat) - point.y, Number(lng) - point.x);

/**
 * Addresses hold their coordinates as strings; estimateOf needs numbers, latitude first.
 */
const along = (...places: readonly Address[]) =>
  places.map(({ lat, lng }): [number, number] => [Number(lat), Number(lng)]);

interface TripVehicle {
  readonly id: number;
  readonly vehicleNumber: string;
  readonly vehicleClass: string;
  readonly vehicleClassDesc: string;
  readonly engineNumber: string;
  readonly chassisNumber: string;
  readonly driverAssigned: boolean;
  readonly driverName: string | null;
}

/** Every fifth vehicle has no driver. */
const tripVehiclesOf = perFleet('trip vehicles', (fleet, random): TripVehicle[] =>
  vehiclesOf(fleet).map(({ vrn, tagClass, chassisNo }, at) => {
    // A tagClass such as "VC4 - Car" becomes class "4" and description "Car".
    const [vehicleClass, vehicleClassDesc] = tagClass.split(' - ');
    const driverAssigned = at % 5 !== 4;
    return {
      id: 1000 + at,
      vehicleNumber: vrn,
      vehicleClass: vehicleClass.replace('VC', ''),
      vehicleClassDesc,
      engineNumber: `${random.letters(3)}${random.digits(7)}`,
      chassisNumber: chassisNo,
      driverAssigned,
      driverName: driverAssigned ? random.pick(FIRST_NAMES) : null,
    };
  }),
);

const tripsOf = perFleet('trips', (fleet, random): Trip[] => {
  const vehicles = tripVehiclesOf(fleet);
  // Without vehicles there is nothing to pick from below, so the fleet starts with no trips.
  if (!vehicles.length) return [];
  // Positions matter: 0 to 21 are active, 22 to 27 pending, 28 to 44 completed, 45 and 46
  // cancelled. The special cases at 19, 27 and 44 below rely on these counts, so changing one
  // means moving them.
  const statuses = [
    ...Array<'ACTIVE'>(22).fill('ACTIVE'),
    ...Array<'PENDING'>(6).fill('PENDING'),
    ...Array<'COMPLETED'>(17).fill('COMPLETED'),
    ...Array<'CANCELLED'>(2).fill('CANCELLED'),
  ];
  return statuses.map((tripStatus, at) => {
    // The newest of those that are over is long enough for every kind of toll.
    const [from, stop, to] = at === 44 ? [TOWNS[0], TOWNS[1], TOWNS[13]] : threeTowns(random);
    const vehicle = random.pick(vehicles);
    // About two trips in five pass through the middle town; for the others it is drawn but not
    // used.
    const stops = random.chance(0.4) ? [{ ...addressOf(stop), order: 1 }] : [];
    const [source, destination] = [addressOf(from), addressOf(to)];
    const estimate = estimateOf(along(source, ...stops, destination), vehicle.vehicleClass);
    // Days from midnight(): active trips began the day before, pending ones lie ahead, completed
    // and cancelled ones behind. The whole object is built for each trip, so both random numbers
    // are drawn whatever the status.
    const offset = { ACTIVE: -1, PENDING: random.int(3, 12), COMPLETED: -random.int(4, 28), CANCELLED: -3 }[tripStatus];
    const start = midnight() + offset * DAY + random.int(5, 20) * HOUR;
    return {
      id: 7000 + at,
      tripName: at === 19 ? null : `${from[0]}-${to[0]}`, // older than the rule that every trip has one
      tripdesc: random.chance(0.6)
        ? random.pick(['Steel coils', 'Onions to the market', 'Return load', 'Tyres'])
        : null,
      tripStatus,
      // The newest pending trip is older than the rule that an LR code holds no slash.
      lrCode: at === 27 ? 'LR/24/117' : random.chance(0.5) ? `LRN ${random.digits(3)} ${random.digits(5)}` : null,
      lowBalance: random.chance(0.3),
      tripStartDatetime: stamp(start),
      tripEndDatetime: stamp(start + random.int(10, 60) * HOUR),
      sourceAddress: source,
      destinationAddress: destination,
      tripStopPoints: stops,
      vehicleId: vehicle.id,
      amount: Number(estimate.totalFareAmount),
      estimate,
    };
  });
});

/**
 * The set compares rows by identity, so a town drawn twice counts once and the loop goes on until
 * three differ. Insertion order makes them start, stop and destination.
 */
function threeTowns(random: Random): string[][] {
  const towns = new Set<string[]>();
  while (towns.size < 3) towns.add(random.pick(TOWNS));
  return [...towns];
}

/**
 * Searches only the caller's fleet, so another fleet's trip is as unknown as a missing one. An id
 * that is not a number becomes NaN and matches nothing. The stored object is returned, and callers
 * change it directly.
 */
function tripOf(fleet: Fleet, id: unknown): Trip {
  const trip = tripsOf(fleet).find((one) => one.id === Number(id));
  if (!trip) throw new Refusal('TRP404', 'This trip does not exist', { status: 404 });
  return trip;
}

/**
 * Repeats along the plazas: of every four, the second has another fare and the fourth was not
 * there.
 */
const REASONS = ['', 'fare mismatch', '', 'toll not available'];

/** What was met on the road. One trip in three went as planned; else some fares differ, and one plaza in four was not there. */
function drivenOf({ id, tripStatus, estimate }: Trip) {
  if (tripStatus !== 'COMPLETED') return null;
  const passed = estimate.plazaDetail.map((plaza, at) => {
    // Trips 7000, 7003 and so on went as planned. Otherwise, with an estimate of 155, a mismatch
    // costs 195 and gives a difference of -40, while a missing plaza costs 0 and gives 155.
    const reason = id % 3 === 1 ? '' : REASONS[at % 4];
    const actualFare = reason === 'fare mismatch' ? plaza.fareAmount + 40 : reason ? 0 : plaza.fareAmount;
    return {
      tollPlazaId: plaza.plazaId,
      tollPlazaName: plaza.plazaName,
      city: plaza.city,
      plazaLatitude: plaza.plazaLatitude,
      plazaLongitude: plaza.plazaLongitude,
      estimatedFare: plaza.fareAmount,
      actualFare,
      fareDifference: plaza.fareAmount - actualFare,
      reason,
    };
  });
  // The driven line is shifted by 0.02 degrees of longitude, so it does not lie exactly on the
  // estimated one.
  return { route: estimate.route.map(({ x, y }) => ({ x: x + 0.02, y })), tripActualExpenseData: passed };
}

/**
 * Takes the internal fields out of the trip and puts `amount` and the estimate back under the
 * reply's names. The vehicle's details stay undefined if its id is not found, and the actual
 * expense is 0 until the trip is completed.
 */
function recordOf(fleet: Fleet, trip: Trip) {
  const { vehicleId, amount, estimate, endedAt: _, ...record } = trip;
  const vehicle = tripVehiclesOf(fleet).find(({ id }) => id === vehicleId);
  const driven = drivenOf(trip);
  return {
    ...record,
    allocatedAmount: amount,
    actualExpenseAmount: driven?.tripActualExpenseData.reduce((sum, { actualFare }) => sum + actualFare, 0) ?? 0,
    vehicle: {
      vehicleId,
      vehicleNumber: vehicle?.vehicleNumber,
      vehicleClassId: vehicle?.vehicleClass,
      vehicleClassDesc: vehicle?.vehicleClassDesc,
      engineNumber: vehicle?.engineNumber,
      chassisNumber: vehicle?.chassisNumber,
    },
    expense: [{ id: 1, amount, paymentMode: 'FASTag', expenseType: 'Toll' }],
    tripEstimationData: estimate,
    tripActualExpenseData: driven,
  };
}

/**
 * Cancelled trips appear in none of these counts.
 */
const countsOf = (fleet: Fleet) => {
  const count = (status: Trip['tripStatus']) => tripsOf(fleet).filter(({ tripStatus }) => tripStatus === status).length;
  return { active: count('ACTIVE'), pending: count('PENDING'), completed: count('COMPLETED') };
};

route('GET', '/talesoapp/trip/trip-count', ({ fleet }) => {
  const { active, pending, completed } = countsOf(fleet);
  // A count of none is left out.
  return successReply({
    activeTripCount: active || undefined,
    pendingTripCount: pending || undefined,
    completedTripCount: completed || undefined,
  });
});

route('GET', '/talesoapp/trip', ({ fleet, query }) => {
  const { tripStatus, vrn, size = '15' } = query;
  // filter makes a new array, so sorting leaves the stored order alone. Trips ended by a user come
  // first, latest on top; those without `endedAt` count as 0 and follow by falling id. The vehicle
  // number is tested last because only the finished record holds it.
  const found = tripsOf(fleet)
    .filter((trip) => trip.tripStatus === tripStatus)
    .sort((a, b) => (b.endedAt ?? 0) - (a.endedAt ?? 0) || b.id - a.id)
    .map((trip) => recordOf(fleet, trip))
    .filter(({ vehicle }) => !vrn || vehicle.vehicleNumber === vrn);
  const { active, pending, completed } = countsOf(fleet);
  const rows = pageOf(found, query).map((trip) => ({
    id: trip.id,
    tripName: trip.tripName,
    tripdesc: trip.tripdesc,
    tripStartDatetime: trip.tripStartDatetime,
    tripEndDatetime: trip.tripEndDatetime,
    allocatedAmount: trip.allocatedAmount,
    vehicle: { vehicleNumber: trip.vehicle.vehicleNumber },
  }));
  // totalTripCount and totalPages follow the filters, the other three counts cover the whole
  // fleet. With the default size of 15, 22 active trips make 2 pages.
  return successReply({
    tripDetail: rows,
    totalTripCount: found.length,
    totalActiveTripCount: active,
    totalPendingTripCount: pending,
    totalCompletedTripCount: completed,
    pageData: { totalPages: Math.ceil(found.length / Number(size)) },
  });
});

route('GET', '/talesoapp/trip/vehicles', ({ fleet, query }) =>
  successReply(
    tripVehiclesOf(fleet).filter(({ vehicleNumber }) => vehicleNumber.includes((query['vrn'] ?? '').toUpperCase())),
  ),
);

route('GET', '/talesoapp/trip/vehicle-check-balance/:vrn', () => successReply(null));

/** A vehicle has one trip at a time. */
route('GET', '/talesoapp/trip/validate-date/:id', ({ fleet, params, query }) => {
  const [from, to] = [moment(query['plannedTripStartTime'] ?? ''), moment(query['plannedTripEndTime'] ?? '')];
  // Two periods overlap when each begins before the other ends. If the other trip runs from 10:00
  // to 14:00, a start at 13:00 clashes and one at 14:00 does not. The id in the path is left out
  // so that a trip being edited does not clash with itself.
  const other = tripsOf(fleet).find(
    (trip) =>
      trip.id !== Number(params['id']) &&
      trip.tripStatus === 'ACTIVE' &&
      trip.vehicleId === Number(query['vehicleId']) &&
      moment(trip.tripStartDatetime) < to &&
      moment(trip.tripEndDatetime) > from,
  );
  return successReply({
    dateAvailable: !other,
    message: other ? `The vehicle is on the trip ${other.tripName} then. Select another vehicle or date.` : '',
  });
});

route<{ vehicleClass: unknown; coordinates: [string | number, string | number][] }>(
  'POST',
  '/talesoapp/trip/estimate-trip',
  ({ body }) => {
    const places = body.coordinates.map(([lat, lng]): [number, number] => [Number(lat), Number(lng)]);
    // A route needs at least one leg, hence two places, and a single NaN would spread through
    // every point computed from it.
    if (places.length < 2 || places.flat().some(Number.isNaN)) throw new Refusal('TRP400', 'No route was found');
    return successReply(estimateOf(places, body.vehicleClass));
  },
);

/**
 * What the client sends when it creates or edits a trip. Several names differ from those in Trip,
 * and savedTrip translates them.
 */
interface TripBody {
  tripName: string;
  tripDesc: string | null;
  lrCode: string | null;
  lowBalance?: boolean;
  plannedTripStartTime: string;
  plannedTripEndTime: string;
  sourceCityAddress: Address;
  destinationCityAddress: Address;
  stopPointAddress: Address[];
  vehicleId: number;
  expenseDetail: [{ amount: number | string }];
  tripEstimationData: Estimate;
}

/**
 * Sets neither `id`, `tripStatus` nor `endedAt`, so assigning the result to an existing trip keeps
 * all three.
 */
const savedTrip = (body: TripBody) => ({
  tripName: body.tripName,
  tripdesc: body.tripDesc,
  lrCode: body.lrCode,
  lowBalance: body.lowBalance ?? false,
  tripStartDatetime: body.plannedTripStartTime,
  tripEndDatetime: body.plannedTripEndTime,
  sourceAddress: body.sourceCityAddress,
  destinationAddress: body.destinationCityAddress,
  tripStopPoints: body.stopPointAddress,
  vehicleId: body.vehicleId,
  amount: Number(body.expenseDetail[0].amount),
  estimate: body.tripEstimationData,
});

/** A trip that has begun is active at once. */
const statusAt = (start: string) => (moment(start) <= Date.now() + HOUR ? 'ACTIVE' : 'PENDING');

function add(fleet: Fleet, trip: Omit<Trip, 'id' | 'tripStatus'>): void {
  const trips = tripsOf(fleet);
  // Only pending trips block a name; one used by an active, completed or cancelled trip may be
  // taken again.
  if (trips.some(({ tripName, tripStatus }) => tripName === trip.tripName && tripStatus === 'PENDING'))
    throw new Refusal('TRP409', 'The trip could not be saved', { errors: { tripName: 'Trip name already exists' } });
  // One above the highest id in use; the 7000 covers an empty list, whose first trip becomes 7001.
  const id = Math.max(7000, ...trips.map((one) => one.id)) + 1;
  // `id` and `tripStatus` must come after the spread, because a clone brings along those of its
  // source. A start up to an hour ahead already counts as begun: at 10:00, a trip for 10:45 is
  // ACTIVE and one for 11:30 is PENDING.
  trips.push({ ...trip, id, tripStatus: statusAt(trip.tripStartDatetime) });
}

route<TripBody>('POST', '/talesoapp/trip', ({ fleet, body }) => {
  add(fleet, savedTrip(body));
  return successReply(null, 'Trip created successfully');
});

route<TripBody>('PUT', '/talesoapp/trip/:id', ({ fleet, params, body }) => {
  Object.assign(tripOf(fleet, params['id']), savedTrip(body));
  return successReply(null, 'Trip updated successfully');
});

route<{
  tripName: string;
  tripDesc?: string;
  lrCode: string | null;
  expenseAmount: number | string;
  plannedTripStartTime: string;
  plannedTripEndTime: string;
}>('POST', '/talesoapp/trip/clone-trip/:id', ({ fleet, params, body }) => {
  // Addresses, stops, vehicle and estimate come from the source trip; the fields after the spread
  // replace its own. A missing description becomes null and is not inherited.
  add(fleet, {
    ...tripOf(fleet, params['id']),
    tripName: body.tripName,
    tripdesc: body.tripDesc ?? null,
    lrCode: body.lrCode,
    amount: Number(body.expenseAmount),
    tripStartDatetime: body.plannedTripStartTime,
    tripEndDatetime: body.plannedTripEndTime,
  });
  return successReply(null, 'Trip cloned successfully');
});

route('PATCH', '/talesoapp/trip/:id', ({ fleet, params }) => {
  tripOf(fleet, params['id']).tripStatus = 'CANCELLED';
  return successReply(null, 'Trip cancelled successfully');
});

// Only an active trip can be ended. The new status makes drivenOf supply the actual journey, and
// `endedAt` puts the trip at the top of the completed list.
route('GET', '/talesoapp/trip/end-trip/:id', ({ fleet, params }) => {
  const trip = tripOf(fleet, params['id']);
  if (trip.tripStatus !== 'ACTIVE') throw new Refusal('TRP410', 'This trip has ended already');
  trip.tripStatus = 'COMPLETED';
  trip.endedAt = Date.now();
  return successReply(null, 'Trip ended successfully');
});

route('GET', '/talesoapp/trip/trip-report/:id', ({ fleet, params, origin }) => {
  // Looking the trip up first refuses an unknown id before a link is given out. The link travels
  // in the reply's message, and its data is null.
  const { id } = tripOf(fleet, params['id']);
  return successReply(null, `${origin}/trip-reports/${id}.pdf`);
});

openRoute(
  'GET',
  '/trip-reports/:file',
  ({ params }) => new RawReply(pdf([`Trip report ${params['file']}`]), { 'Content-Type': 'application/pdf' }),
);

route('GET', '/talesoapp/trip/:id', ({ fleet, params }) => successReply(recordOf(fleet, tripOf(fleet, params['id']))));

route('GET', '/talesoapp/reports/tripreport', () => ({
  status: true,
  filters: [{ filtertype: 'betweendates' }, { filtertype: 'matches' }, { filtertype: 'like' }],
}));

// Column keys are the headings of the report; filter keys are the names a request filters by. Each
// function reads its value from the stored trip, so the report shows the current state, cancelled
// trips included.
report<Trip>('tripreport', {
  rows: ({ fleet }) => tripsOf(fleet),
  columns: {
    'Trip Name': ({ tripName }) => tripName,
    Status: ({ tripStatus }) => tripStatus,
    Start: ({ tripStartDatetime }) => tripStartDatetime,
    End: ({ tripEndDatetime }) => tripEndDatetime,
    Amount: ({ amount }) => amount,
  },
  filters: {
    planned_start_date: ({ tripStartDatetime }) => tripStartDatetime,
    trip_status: ({ tripStatus }) => tripStatus,
    lr_code: ({ lrCode }) => lrCode,
  },
});

// The map provider

openRoute('GET', '/geocoding/v5/mapbox.places/:term', ({ params }) => {
  const term = params['term'].replace(/\.json$/, '').trim();
  // Matches the beginning of a town's name and keeps at most five, in the order of the table: "na"
  // gives Nashik and Nagpur. The coordinates below are turned round, since GeoJSON puts the
  // longitude first.
  const features = TOWNS.filter(([town]) => town.toLowerCase().startsWith(term)).slice(0, 5);
  return {
    type: 'FeatureCollection',
    features: features.map(([town, state, lat, lng]) => ({
      place_name: `${town}, ${state}, India`,
      text: town,
      place_type: ['place'],
      context: [{ text: town }, { text: state }, { text: 'India' }],
      geometry: { type: 'Point', coordinates: [Number(lng), Number(lat)] },
    })),
  };
});

/** Land with a few roads; they meet at the tiles' edges. */
const TILE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512"><path fill="#e8edf4" d="M0 0h512v512H0z"/>
<path fill="none" stroke="#fff" stroke-width="12" d="M0 180q130-60 256 0t256 0M150 0q60 130 0 256t0 256"/></svg>`;

// Zoom and position are ignored and every tile is the same picture. Its roads leave at the height,
// or width, at which they enter, so neighbouring tiles join up.
openRoute(
  'GET',
  '/styles/v1/mapbox/streets-v11/tiles/512/:z/:x/:y',
  () => new RawReply(TILE, { 'Content-Type': 'image/svg+xml' }),
);
