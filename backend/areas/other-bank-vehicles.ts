/*
 * Lists the fleet's vehicles in the shape of the other-bank screen and keeps up to four document
 * ids for each vehicle. The list is derived anew on each request from the vehicles and their
 * auto-recharge settings. Document ids live in a map per fleet that the read, save and delete
 * routes all reach through papersOf, changing its records in place.
 */
import { type Fleet, perFleet } from '../fleet.ts';
import { randomFor } from '../random.ts';
import { Refusal, successReply } from '../replies.ts';
import { pageOf, route } from '../router.ts';
import { autoRechargeOf } from './auto-recharge.ts';
import { documentEntry } from './documents.ts';
import { idOf, vehiclesOf } from './vehicles.ts';

/** The stand-in keeps no tags of other banks apart: every vehicle is listed here too. */
route('GET', '/talesoapp/vehicles', ({ fleet, query, origin }) => {
  // Query values are text, so the flag is compared as "true" or "false"; left out or empty, it
  // filters nothing. An empty vehicle number matches every vehicle.
  const { vehicleNumber = '', thresholdConfiguredVehicles: configured } = query;
  // The auto-recharge settings are merged in before the last filter, because thresholdConfigured
  // comes from them.
  const found = vehiclesOf(fleet)
    .filter(({ vrn }) => vrn.includes(vehicleNumber.toUpperCase()))
    .map((vehicle) => ({ ...vehicle, ...autoRechargeOf(fleet, vehicle, origin) }))
    .filter(({ thresholdConfigured }) => !configured || String(thresholdConfigured) === configured);
  // Paging comes after filtering, and vehicleCount below is the number of all matches, not of the
  // entries on this page.
  const vehicleList = pageOf(found, query).map(({ vrn, chassisNo, engineNo, tagClass, commercial, columns }) => ({
    vehicleId: idOf(vrn),
    vehicleNumber: vrn,
    vehicleClass: tagClass.split(' ')[0],
    commercialVehicleFlag: commercial === 'Yes',
    engineNumber: engineNo ?? `${randomFor(vrn).letters(4)}${randomFor(vrn).digits(8)}`,
    chassisNumber: chassisNo,
    ...columns,
  }));
  return successReply({ vehicleList, vehicleCount: found.length });
});

/**
 * Left is the name of the entry in the read reply, right the name under which its id is saved and
 * stored.
 */
const SLOTS = {
  vehicleRcDoc: 'rcDocId',
  vehicleFrontDoc: 'vehicleFrontDocId',
  vehicleBackDoc: 'vehicleBackDocId',
  vehicleOtherDoc: 'vehicleOtherDocId',
};

/** Document ids by vehicle and slot. */
const papersOf = perFleet('other-bank papers', () => {
  const papers = new Map<unknown, Record<string, string | undefined>>();
  return (vehicleId: unknown) => {
    // The record is created on first use and then shared, so callers can write into what they get
    // without storing it back.
    if (!papers.has(vehicleId)) papers.set(vehicleId, {});
    return papers.get(vehicleId)!;
  };
});

route('GET', '/talesoapp/fleet/get-vehicle-documents', ({ fleet, query, origin }) => {
  const papers = papersOf(fleet)(query['vehicleId']);
  // All four slots are present in the reply, with an undefined id passed on for an empty one.
  const entries = Object.entries(SLOTS).map(([entry, id]) => [entry, documentEntry(papers[id], origin)]);
  return successReply({ vehicleId: query['vehicleId'], ...Object.fromEntries(entries) });
});

/** An id that is left out empties its slot. */
export function keepPapers(fleet: Fleet, vehicleId: unknown, ids: Record<string, unknown>): void {
  // Goes through the slots rather than the given ids, so other fields of a request body are
  // ignored and each save replaces the whole set.
  const papers = papersOf(fleet)(vehicleId);
  for (const id of Object.values(SLOTS)) papers[id] = ids[id] as string | undefined;
}

route('POST', '/talesoapp/fleet/save-vehicle-documents', ({ fleet, body }) => {
  keepPapers(fleet, body['vehicleId'], body);
  return successReply(null, 'Documents saved successfully');
});

route('DELETE', '/talesoapp/fleet/delete-vehicle-document', ({ fleet, query }) => {
  const papers = papersOf(fleet)(query['vehicleId']);
  // Finds the slot by the id it holds. If one id sits in two slots, only the first in SLOTS order
  // is emptied.
  const slot = Object.values(SLOTS).find((id) => papers[id] === query['documentId']);
  if (!slot) throw new Refusal('DOC404', 'This document is not available.');
  papers[slot] = undefined;
  return successReply(null, 'Document deleted successfully');
});
