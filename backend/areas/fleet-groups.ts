/*
 * Organises a fleet's managers, drivers and vehicles: who manages which group, which vehicles
 * belong to it, and who drives what. People and groups are lists kept per fleet that the routes
 * change in place. Groups hold manager ids and vehicle numbers, whereas a driver's vehicle is
 * recorded on the driver alone. Clients speak of vehicles by numeric ids, so requests pass through
 * vrnOf and replies through vehicleId. The lookups groupOf, personOf and vrnOf throw a refusal
 * when nothing matches, so routes resolve what they need before they change anything that depends
 * on it.
 */
import { type Fleet, FIRST_NAMES, isMobile, LAST_NAMES, perFleet } from '../fleet.ts';
import { randomFor } from '../random.ts';
import { Refusal, successReply } from '../replies.ts';
import { type Call, route } from '../router.ts';
import { vehiclesOf } from './vehicles.ts';

interface Person {
  readonly id: number;
  readonly participantName: string;
  readonly userType: 'FLEET_MANAGER' | 'DRIVER';
  readonly mobileNumber: string;
  readonly participantEmailId: string;
  readonly dlNumber?: string;
  readonly dlStatus?: string;
  readonly state?: string;
  /** The driver's vehicle. */
  vrn?: string;
}

interface Group {
  /**
   * Group ids and person ids are separate series, from 41 and from 301.
   */
  readonly id: number;
  groupName: string;
  groupDesc: string;
  /** A manager may be in several groups, a vehicle in one. */
  readonly managers: Set<number>;
  /**
   * Holds registration numbers, not the ids that clients send; translate with vrnOf before adding.
   */
  readonly vrns: Set<string>;
}

export const peopleOf = perFleet('people', (fleet, random): Person[] => {
  if (fleet.persona.empty) return [];
  // Drivers take the vehicle at their own place in this list, so no vehicle gets two. In a small
  // fleet, places past the end give undefined, and those drivers have none.
  const free = vehiclesOf(fleet).map(({ vrn }) => vrn);
  return Array.from({ length: 18 }, (_, at) => {
    const [first, last] = [random.pick(FIRST_NAMES), random.pick(LAST_NAMES)];
    const person = {
      id: 301 + at,
      participantName: `${first} ${last}`,
      mobileNumber: `98${random.digits(8)}`,
      participantEmailId: `${first}.${last}${at}@example.in`.toLowerCase(),
    };
    // Places 0, 3, 6, 9, 12 and 15 become managers, which makes 6 managers and 12 drivers.
    if (at % 3 === 0) return { ...person, userType: 'FLEET_MANAGER' };
    return {
      ...person,
      userType: 'DRIVER',
      vrn: at % 2 ? free[at] : undefined,
      ...(at % 4 !== 1 && { dlNumber: `MH12 ${random.digits(11)}`, dlStatus: 'Active', state: 'Maharashtra' }),
    };
  });
});

const GROUPS = [
  ['Pune city runs', 'Deliveries inside the city, back every evening'],
  ['mumbai - delhi', 'Long haul on the western corridor'],
  ['Cold chain', 'Milk and medicines; refrigerated vehicles only'],
  ['Spare vehicles', 'Waiting for work'],
] as const;

export const groupsOf = perFleet('groups', (fleet): Group[] => {
  if (fleet.persona.empty) return [];
  // Each of the first three groups takes two neighbours from this list, so they overlap: manager
  // 304 is in groups 41 and 42, and 307 in 42 and 43.
  const managers = peopleOf(fleet).filter(({ userType }) => userType === 'FLEET_MANAGER');
  // Vehicles are dealt by place modulo 5: remainders 0, 1 and 2 go to the first three groups,
  // while 3 and 4 stay without a group. The fourth group starts with neither managers nor
  // vehicles.
  return GROUPS.map(([groupName, groupDesc], at) => ({
    id: 41 + at,
    groupName,
    groupDesc,
    managers: new Set(at < 3 ? managers.slice(at, at + 2).map(({ id }) => id) : []),
    vrns: new Set(vehiclesOf(fleet).flatMap(({ vrn }, place) => (place % 5 === at && at < 3 ? [vrn] : []))),
  }));
});

/** Fleet ids of the vehicles, given as they are first seen. */
const idsOf = perFleet('vehicle ids', () => new Map<string, number>());

function vehicleId(fleet: Fleet, vrn: string): number {
  const ids = idsOf(fleet);
  // The next id comes from the size of the map, so entries must never be removed, or an id would
  // be given twice.
  if (!ids.has(vrn)) ids.set(vrn, 7001 + ids.size);
  return ids.get(vrn)!;
}

const row = (fleet: Fleet, vrn: string) => ({ id: vehicleId(fleet, vrn), vehicleNumber: vrn, userType: 'VEHICLE' });
/**
 * isAssigned appears for drivers alone; spreading false adds no field for managers.
 */
const person = ({ id, participantName, userType, vrn }: Person) => ({
  id,
  participantName,
  userType,
  ...(userType === 'DRIVER' && { isAssigned: !!vrn }),
});
/**
 * Searches the people, because a vehicle has no record of its driver. At most one can match as
 * long as the mapping route clears the former driver.
 */
const driverOf = (fleet: Fleet, vrn: string) => peopleOf(fleet).find((one) => one.vrn === vrn);

/**
 * Turns a failed lookup into a refusal, so callers can use the result without a check of their
 * own.
 */
function found<T>(value: T | undefined, what: string): T {
  if (!value) throw new Refusal('FLT404', `This ${what} was not found`);
  return value;
}
/**
 * Number() lets ids from paths and from bodies both work. A missing id becomes NaN, equals no
 * group, and is refused.
 */
export const groupOf = (fleet: Fleet, id: unknown) =>
  found(
    groupsOf(fleet).find((group) => group.id === Number(id)),
    'group',
  );
const personOf = (fleet: Fleet, id: unknown) =>
  found(
    peopleOf(fleet).find((one) => one.id === Number(id)),
    'user',
  );
/**
 * The search gives ids to vehicles that had none yet, in list order, so an id can be resolved even
 * before any list was requested.
 */
const vrnOf = (fleet: Fleet, id: unknown) =>
  found(
    vehiclesOf(fleet).find(({ vrn }) => vehicleId(fleet, vrn) === Number(id)),
    'vehicle',
  ).vrn;

// Groups

const groupRow = ({ id, groupName, groupDesc, managers, vrns }: Group) => ({
  id,
  groupName,
  groupDesc,
  vehicleCount: vrns.size,
  managerCount: managers.size,
});

route('GET', '/talesoapp/fleet/group-list', ({ fleet }) => successReply(groupsOf(fleet).map(groupRow)));

// Offers the groups that the member could still join, leaving out those it is in. Without
// fleetType VEHICLE the member is taken as a manager.
route('GET', '/talesoapp/fleet/group-list/:member', ({ fleet, params, query }) => {
  const member = Number(params['member']);
  const inside = ({ managers, vrns }: Group) =>
    query['fleetType'] === 'VEHICLE' ? vrns.has(vrnOf(fleet, member)) : managers.has(member);
  return successReply(
    groupsOf(fleet)
      .filter((group) => !inside(group))
      .map(groupRow),
  );
});

interface GroupTexts {
  groupName: string;
  groupDesc: string;
}

/**
 * own is the id of the group being edited, so that it may keep its name. For a new group it is
 * missing, Number(undefined) is NaN, and no group is exempt, since NaN differs from every id.
 */
function checkTexts(fleet: Fleet, { groupName, groupDesc }: GroupTexts, own?: string): void {
  const wrong = (text: string) => (/[@$%<>“‘=+\\?]/.test(text) ? 'Special characters are not allowed' : '');
  // Both texts are checked before refusing, so the client learns of both faults at once. "mumbai -
  // delhi" passes, "A+B" does not.
  const errors = { groupName: wrong(groupName), groupDesc: wrong(groupDesc) };
  if (errors.groupName || errors.groupDesc) throw new Refusal('FLT400', 'Please check the group', { errors });
  // Case is ignored: "COLD CHAIN" clashes with "Cold chain".
  const same = (group: Group) => group.groupName.toLowerCase() === groupName.toLowerCase();
  if (groupsOf(fleet).some((group) => same(group) && group.id !== Number(own))) {
    throw new Refusal('FLT109', 'A group with this name already exists');
  }
}

route<GroupTexts>('POST', '/talesoapp/fleet/group-validate', ({ fleet, body }) => {
  checkTexts(fleet, body);
  return successReply(null);
});

route<GroupTexts>('POST', '/talesoapp/fleet/group-validate/:id', ({ fleet, body, params }) => {
  checkTexts(fleet, body, params['id']);
  return successReply(null);
});

interface NewGroup extends GroupTexts {
  fleetManagerIds: number[];
  fleetVehicleIds: number[];
}

route<NewGroup>('POST', '/talesoapp/fleet/group', ({ fleet, body }) => {
  checkTexts(fleet, body);
  const { groupName, groupDesc, fleetManagerIds, fleetVehicleIds } = body;
  const groups = groupsOf(fleet);
  // The new group goes first in the list. Its id is one above the highest, or 41 if there are
  // none. Vehicle ids are translated before unshift runs, so an unknown one refuses the request
  // with no group added.
  groups.unshift({
    id: Math.max(40, ...groups.map(({ id }) => id)) + 1,
    groupName,
    groupDesc,
    managers: new Set(fleetManagerIds),
    vrns: new Set(fleetVehicleIds.map((id) => vrnOf(fleet, id))),
  });
  return successReply(null, 'Group created successfully');
});

route<GroupTexts>('PUT', '/talesoapp/fleet/group/:id', ({ fleet, body, params }) => {
  checkTexts(fleet, body, params['id']);
  const { groupName, groupDesc } = body;
  // Copies just the two texts into the existing object, which keeps its id, managers and vehicles.
  Object.assign(groupOf(fleet, params['id']), { groupName, groupDesc });
  return successReply(null, 'Group updated successfully');
});

route('GET', '/talesoapp/fleet/group/:id', ({ fleet, params, query }) => {
  const group = groupOf(fleet, params['id']);
  if (query['fleetType'] === 'VEHICLE') return successReply([...group.vrns].map((vrn) => row(fleet, vrn)));
  return successReply([...group.managers].map((id) => person(personOf(fleet, id))));
});

route<number[]>('POST', '/talesoapp/fleet/group/:id', ({ fleet, params, query, body }) => {
  const group = groupOf(fleet, params['id']);
  // Vehicles are stored by number and managers by id. Both are sets, so adding a member again
  // changes nothing.
  if (query['fleetType'] === 'VEHICLE') body.forEach((id) => group.vrns.add(vrnOf(fleet, id)));
  else body.forEach((id) => group.managers.add(id));
  return successReply(null, 'Added to the group successfully');
});

route('GET', '/talesoapp/fleet/participant/:group', ({ fleet, params }) => {
  const { managers } = groupOf(fleet, params['group']);
  // Managers of other groups are offered as well, since a manager may have several.
  const outside = peopleOf(fleet).filter(({ id, userType }) => userType === 'FLEET_MANAGER' && !managers.has(id));
  return successReply(outside.map(person));
});

route('GET', '/talesoapp/fleet/vehicle', ({ fleet }) => {
  // Unlike managers, vehicles are offered only if no group has them, in keeping with one group per
  // vehicle.
  const taken = new Set(groupsOf(fleet).flatMap(({ vrns }) => [...vrns]));
  const free = vehiclesOf(fleet).filter(({ vrn }) => !taken.has(vrn));
  return successReply(free.map(({ vrn }) => row(fleet, vrn)));
});

route('POST', '/talesoapp/fleet/group/move-fleetmanager', ({ fleet, body }) => {
  // Both groups are looked up before the manager is taken out, so an unknown target cannot leave
  // the manager in neither.
  const [from, to] = [groupOf(fleet, body['fromGroupId']), groupOf(fleet, body['toGroupId'])];
  const manager = Number(body['fleetManagerId']);
  // delete returns false when the manager was not in the group, for instance after being moved
  // from another screen.
  if (!from.managers.delete(manager)) throw new Refusal('FLT404', 'This manager has left the group');
  to.managers.add(manager);
  return successReply(null, `Moved to ${to.groupName}`);
});

route('POST', '/talesoapp/fleet/group/remove-fleetmanager/:group/:manager', ({ fleet, params }) => {
  // Removing a manager who is not in the group succeeds too and changes nothing.
  groupOf(fleet, params['group']).managers.delete(Number(params['manager']));
  return successReply(null, 'Manager removed from the group');
});

interface GroupVehicles {
  actionType: 'MOVE' | 'REMOVE';
  vehicleIds: number[];
  groupId: number;
  /**
   * Read for MOVE only; a removal has no target.
   */
  newGroupId?: number;
}

route<GroupVehicles>('POST', '/talesoapp/fleet/vehicles/groups/mapping', ({ fleet, body }) => {
  const from = groupOf(fleet, body.groupId);
  const to = body.actionType === 'MOVE' ? groupOf(fleet, body.newGroupId) : undefined;
  // map translates all ids before the loop starts, so one unknown vehicle refuses the request
  // while both groups are still untouched.
  for (const vrn of body.vehicleIds.map((id) => vrnOf(fleet, id))) {
    // Deleting comes before adding, so a move into the same group leaves the vehicle there.
    from.vrns.delete(vrn);
    to?.vrns.add(vrn);
  }
  return successReply(null, to ? `Moved to ${to.groupName}` : 'Vehicle removed from the group');
});

// Fleet managers and drivers

route('GET', '/talesoapp/fleet/user', ({ fleet, query }) => {
  // Without a type, managers and drivers are both listed.
  const type = query['onboardUserType'];
  return successReply(
    peopleOf(fleet)
      .filter(({ userType }) => !type || userType === type)
      .map(person),
  );
});

route('GET', '/talesoapp/fleet/user/:id', ({ fleet, params }) => {
  // vrn is split off because drivers report it as vehicleName, along with the vehicle's id, and
  // managers have none.
  const { vrn, ...known } = personOf(fleet, params['id']);
  if (known.userType === 'DRIVER') {
    return successReply({ ...known, vehicleName: vrn ?? null, vehicleId: vrn ? vehicleId(fleet, vrn) : null });
  }
  const groups = groupsOf(fleet).filter(({ managers }) => managers.has(known.id));
  // The numbers of all the manager's groups are joined without removing repeats, so the totals
  // count on each vehicle being in one group.
  const vrns = groups.flatMap((group) => [...group.vrns]);
  return successReply({
    ...known,
    totalGroupCount: groups.length,
    totalVehicleCount: vrns.length,
    totalAssignedDriversCount: vrns.filter((one) => driverOf(fleet, one)).length,
  });
});

/**
 * Either value may be left undefined to check the other alone, as undefined equals no registered
 * contact. The fleet's own mobile and email count as taken.
 */
function checkContact(fleet: Fleet, mobile?: unknown, email?: unknown): void {
  const people = peopleOf(fleet);
  if (mobile === fleet.mobile || people.some(({ mobileNumber }) => mobileNumber === mobile)) {
    throw new Refusal('AP103', 'This mobile number is already registered');
  }
  if (email === fleet.email || people.some(({ participantEmailId }) => participantEmailId === email)) {
    throw new Refusal('AP104', 'This email address is already registered');
  }
}

route('POST', '/talesoapp/fleet/user-validate', ({ fleet, query }) => {
  const { recipientMode, recipient } = query;
  if (recipientMode === 'M' && !isMobile(recipient)) throw new Refusal('AP101', 'This is not a mobile number');
  // The spread puts the recipient in the right position: first for a mobile number, second, after
  // undefined, for an email address.
  checkContact(fleet, ...(recipientMode === 'M' ? [recipient] : [undefined, recipient]));
  return successReply(null);
});

interface NewPerson {
  userName: string;
  mobileNo: string;
  emailId: string;
  userType: Person['userType'];
  groupIds: number[];
  ulipDriverDetails?: { drivingLicenceNo?: string; dlStatus?: string; stateName?: string };
}

route<NewPerson>('POST', '/talesoapp/fleet/user', ({ fleet, body }) => {
  checkContact(fleet, body.mobileNo, body.emailId);
  const people = peopleOf(fleet);
  // One above the highest id in use, and 301 when the fleet has no people.
  const id = Math.max(300, ...people.map((one) => one.id)) + 1;
  const licence = body.ulipDriverDetails;
  people.push({
    id,
    participantName: body.userName,
    userType: body.userType,
    mobileNumber: body.mobileNo,
    participantEmailId: body.emailId,
    dlNumber: licence?.drivingLicenceNo,
    dlStatus: licence?.dlStatus,
    state: licence?.stateName,
  });
  // The person must have an id by now, as it is what the groups store.
  for (const group of body.groupIds) groupOf(fleet, group).managers.add(id);
  return successReply(null, 'User created successfully');
});

/** The registry refuses licences that end in 0 and knows nothing of those that end in 9. */
route('POST', '/talesoapp/vehicle-data/verify-driver-details', ({ body }) => {
  const number = String(body['dlNumber'] ?? '');
  // Two capitals, two digits, a space and eleven digits are required, such as MH12 12345678901.
  if (!/^[A-Z]{2}\d\d \d{11}$/.test(number) || number.endsWith('0')) throw new Refusal('DL400', 'Invalid licence');
  const random = randomFor(number);
  const known = {
    name: `${random.pick(FIRST_NAMES)} ${random.pick(LAST_NAMES)}`.toUpperCase(),
    drivingLicenceNo: number,
    drivingLicenceType: 'TRANSPORT',
    cov: 'TRANS',
    covDesc: 'Transport vehicles',
    dlIssueDate: '2011-06-14',
    dlRtoCode: number.slice(0, 4),
    dlStatus: 'Active',
    image: null,
    omRtoShortName: 'PUNE',
    stateName: 'Maharashtra',
    validTill: '2031-06-13',
  };
  // Has the same fields as known, all null, so a licence the registry knows nothing of is answered
  // in the same shape.
  const unknown = Object.fromEntries(Object.keys(known).map((field) => [field, null]));
  return successReply({ requestId: random.digits(8), ...(number.endsWith('9') ? unknown : known) });
});

// Vehicles and their drivers

route('GET', '/talesoapp/fleet/vehicles/with/drivers', ({ fleet }) =>
  successReply(
    vehiclesOf(fleet).map(({ vrn, tagClass }) => ({
      ...row(fleet, vrn),
      vehicleClass: tagClass,
      driverAssigned: !!driverOf(fleet, vrn),
    })),
  ),
);

route('GET', '/talesoapp/fleet/vehicles/without/drivers', ({ fleet }) =>
  successReply(
    vehiclesOf(fleet)
      .filter(({ vrn }) => !driverOf(fleet, vrn))
      .map(({ vrn }) => row(fleet, vrn)),
  ),
);

route('GET', '/talesoapp/fleet/drivers/without/vehicles', ({ fleet }) =>
  successReply(
    peopleOf(fleet)
      .filter(({ userType, vrn }) => userType === 'DRIVER' && !vrn)
      .map(person),
  ),
);

route('GET', '/talesoapp/fleet/vehicles/:id', ({ fleet, params }) => {
  const vrn = vrnOf(fleet, params['id']);
  // The assertion holds because vrnOf has just found this number in the same list.
  const vehicle = vehiclesOf(fleet).find((one) => one.vrn === vrn)!;
  const driver = driverOf(fleet, vrn);
  return successReply({
    vehicleId: vehicleId(fleet, vrn),
    vehicleNumber: vrn,
    vehicleClassId: vehicle.tagClass,
    chassisNumber: vehicle.chassisNo,
    engineNumber: null,
    commercial: vehicle.commercial === 'Yes' ? 'Commercial' : 'Private',
    driverAssigned: !!driver,
    driverId: driver?.id ?? null,
    driverName: driver?.participantName ?? null,
    driverNumber: driver?.mobileNumber ?? null,
  });
});

type Mapping = Call<{ actionType: 'ADD' | 'REMOVE'; driverId: number; vehicleId: number }>;

route('POST', '/talesoapp/fleet/vehicles/drivers/mapping', ({ fleet, body }: Mapping) => {
  const driver = personOf(fleet, body.driverId);
  const vrn = vrnOf(fleet, body.vehicleId);
  // Any actionType other than REMOVE is carried out as an assignment.
  if (body.actionType === 'REMOVE') {
    // Guards against an outdated screen: a driver who has since taken another vehicle must not
    // lose that one.
    if (driver.vrn !== vrn) throw new Refusal('TRP113', 'This driver no longer has the vehicle');
    driver.vrn = undefined;
    return successReply(null, 'Driver unassigned successfully');
  }
  if (driver.vrn === vrn) throw new Refusal('TRP114', `${driver.participantName} already drives ${vrn}`);
  // The former driver is cleared first so that the vehicle never has two. Overwriting driver.vrn
  // also frees the vehicle this driver had. If A drives X and B drives Y, giving X to B leaves A
  // without a vehicle and Y without a driver.
  const former = driverOf(fleet, vrn);
  if (former) former.vrn = undefined;
  driver.vrn = vrn;
  return successReply(null, 'Driver assigned successfully');
});
