/*
 * Makes up a list of notifications for each fleet out of its own vehicles and serves it page by
 * page.
 */
import { perFleet } from '../fleet.ts';
import { successReply } from '../replies.ts';
import { pageOf, route } from '../router.ts';
import { stamp } from '../time.ts';
import { TOLL_PLAZAS, vehiclesOf } from './vehicles.ts';

/** 34 of them, newest first, over some two weeks: the fourth page of ten is a short one. */
const notifications = perFleet('notifications', (fleet, random) => {
  const vehicles = vehiclesOf(fleet);
  // Without vehicles there is nothing to pick a registration from, so the list stays empty.
  if (!vehicles.length) return [];
  return random
    .moments(34, 8)
    .reverse()
    .map((at) => {
      const { vrn } = random.pick(vehicles);
      // All four texts are built before one is picked, so every entry makes the same random draws
      // whichever text wins. Adding or reordering draws changes the later entries.
      const body = random.pick([
        `Toll paid\\nRs ${random.int(8, 60) * 5} at ${random.pick(TOLL_PLAZAS)} for ${vrn}`,
        `Low balance\\n${vrn} may be stopped at the next toll plaza. Add money to your wallet.`,
        `Money added\\nRs ${random.int(2, 50) * 1000} was added to your FASTag wallet.`,
        `Your wallet statement for last month is ready.`,
      ]);
      return { body, dateTime: stamp(at) };
    });
});

route('GET', '/talesoapp/notifications', ({ fleet, query }) => successReply(pageOf(notifications(fleet), query)));
