/*
 * Keeps an auto-recharge setting for each vehicle of a fleet and answers the routes that read or
 * change it. The settings are made from the vehicle list, keyed by idOf(vrn), and the routes look
 * them up through tagOf, which refuses an unknown id. Changes are written into the found object
 * itself, so they last as long as perFleet hands back the same map. autoRechargeOf reads that map
 * too, and so shows what the routes have set.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import { Refusal, successReply } from '../replies.ts';
import { route } from '../router.ts';
import { idOf, type Vehicle, vehiclesOf } from './vehicles.ts';

/** Tags that recharge themselves between two thresholds. */

const BILLERS = [
  { billerName: 'Sahyadri Bank', billerIinNumber: '608101', minimum: 500 },
  { billerName: 'Konkan Bank', billerIinNumber: '608102', minimum: 100 },
  { billerName: 'Deccan Payments Bank', billerIinNumber: '608103', minimum: 1000 },
  { billerName: 'Narmada Bank', billerIinNumber: '608104', minimum: undefined },
].map((biller, at) => ({ ...biller, billerId: `FTAG${at + 1}`, parameterName: 'Vehicle Registration Number' }));

/**
 * A maxThreshold of 0 means that no limits were set. A missing status differs from SUSPENDED: the
 * first setup turns it to ACTIVE, but leaves a suspended tag suspended.
 */
interface Tag {
  billerIinNumber: string;
  minThreshold: number;
  maxThreshold: number;
  master: boolean;
  status?: 'ACTIVE' | 'SUSPENDED';
  readonly balance: number;
}

const CONFIGURED = 27;

const tagsOf = perFleet('auto-recharge', (fleet, random) => {
  const tags = new Map<string, Tag>();
  vehiclesOf(fleet).forEach(({ vrn }, at) => {
    const set = at < CONFIGURED;
    const minThreshold = set ? random.int(2, 10) * 100 : 0;
    // Places in the list decide the cases: 3 is suspended, 5 has an empty wallet, 7 has no status.
    // The missing status is tested first, so place 43, which fits both tests, has none.
    tags.set(idOf(vrn), {
      billerIinNumber: random.pick(BILLERS).billerIinNumber,
      minThreshold,
      maxThreshold: set ? minThreshold + random.int(4, 20) * 500 : 0,
      master: set && at % 4 === 0,
      status: at % 9 === 7 ? undefined : at % 5 === 3 ? 'SUSPENDED' : 'ACTIVE',
      balance: at % 6 === 5 ? 0 : random.rupees(50, 9000),
    });
  });
  return tags;
});

function tagOf(fleet: Fleet, vehicleId: unknown): Tag {
  const tag = tagsOf(fleet).get(String(vehicleId));
  if (!tag) throw new Refusal('VEH404', 'This vehicle was not found.');
  return tag;
}

/** What the lists tell of a vehicle's tag; nothing of vehicles that came later. */
export function autoRechargeOf(fleet: Fleet, { vrn }: Vehicle, origin: string) {
  // Not through tagOf, which would throw: a vehicle without a tag still gets its row, with no bank
  // and no status.
  const tag = tagsOf(fleet).get(idOf(vrn));
  const biller = BILLERS.find(({ billerIinNumber }) => billerIinNumber === tag?.billerIinNumber);
  return {
    thresholdConfigured: !!tag?.maxThreshold,
    columns: {
      masterVehicleFlag: !!tag?.master,
      customerVehicleStatus: tag?.status,
      active: tag?.status === 'ACTIVE',
      billerId: biller?.billerId,
      billerIinNumber: biller?.billerIinNumber,
      billerName: biller?.billerName,
      billerLogo: biller && `${origin}/icons/business`,
      parameterName: biller?.parameterName,
    },
  };
}

/** One vehicle in eight is known to the banks by its chassis only. */
route('GET', '/talesoapp/vehicle-detail', ({ fleet, query }) => {
  const number = query['vehicleNumber'];
  // The place is needed, not just the vehicle: places 4, 12, 20 and so on are refused by number,
  // while the same vehicle asked for by its chassis number passes.
  const at = vehiclesOf(fleet).findIndex(({ vrn, chassisNo }) => vrn === number || chassisNo === number);
  if (at < 0) return { success: false, data: { message: 'No bank knows this vehicle.' } };
  if (at % 8 === 4 && vehiclesOf(fleet)[at].vrn === number) {
    const message = 'The vehicle was not found by its number. Please try with the chassis number.';
    return { success: false, data: { message, retryWithChassisNumber: true } };
  }
  const billerData = BILLERS.map(({ billerId, billerName, billerIinNumber, parameterName }) => ({
    billerId,
    billerName,
    billerIinNumber,
    parameterName,
  }));
  return successReply({ billerData });
});

route('POST', '/talesoapp/fetch-fastag-parameters', ({ fleet, body }) => {
  // Here billerId is the FTAG form, whereas update-vehicle-fastag expects the IIN under that name.
  // An unknown biller only leaves the minimum undefined.
  const biller = BILLERS.find(({ billerId }) => billerId === body['billerId']);
  return successReply({
    minimumRechargeAmount: biller?.minimum,
    fastagWalletBalance: tagOf(fleet, idOf(String(body['vrn']))).balance,
  });
});

route('GET', '/talesoapp/threshold-data', ({ fleet, query }) => {
  const { minThreshold, maxThreshold } = tagOf(fleet, query['vehicleId']);
  return successReply({ minThreshold, maxThreshold });
});

interface Setup {
  vehicleId: string;
  minThreshold: number;
  maxThreshold: number;
  masterVehicleFlag?: boolean;
  billerIinNumber?: string;
}

route<Setup>('POST', '/talesoapp/setup-threshold', ({ fleet, body }) => {
  const { vehicleId, minThreshold, maxThreshold, masterVehicleFlag, billerIinNumber } = body;
  const tag = tagOf(fleet, vehicleId);
  // Written as a negation so that missing limits, which compare as false, are refused too. 500
  // with 500 fails, 10 with 11 passes.
  if (!(minThreshold >= 10 && minThreshold < maxThreshold)) throw new Refusal('THR400', 'These limits cannot be set.');
  Object.assign(tag, { minThreshold, maxThreshold });
  // Only null or undefined keeps the old flag; an explicit false clears it.
  tag.master = masterVehicleFlag ?? tag.master;
  tag.billerIinNumber = billerIinNumber ?? tag.billerIinNumber;
  tag.status ??= 'ACTIVE';
  return successReply(null, 'Threshold set successfully');
});

route('POST', '/talesoapp/update-vehicle-fastag', ({ fleet, query }) => {
  const biller = BILLERS.find(({ billerIinNumber }) => billerIinNumber === query['billerId']);
  if (!biller) throw new Refusal('BIL404', 'This bank does not issue tags.');
  tagOf(fleet, query['vehicleId']).billerIinNumber = biller.billerIinNumber;
  return successReply(null, 'FASTag issuing bank changed successfully');
});

route('POST', '/talesoapp/update-vehicle-status', ({ fleet, query }) => {
  // Any value but ACTIVE suspends the tag.
  const active = query['customerVehicleStatus'] === 'ACTIVE';
  tagOf(fleet, query['vehicleId']).status = active ? 'ACTIVE' : 'SUSPENDED';
  return successReply(null, `Auto recharge ${active ? 'enabled' : 'disabled'} successfully`);
});
