import { linkedSignal, type WritableSignal } from '@angular/core';
import type { Observable } from 'rxjs';
import type { FleetParticipant, FleetVehicle } from '../../services/records/fleet.records';
import type { Id } from '../../services/records/records';
import type { SuccessReply } from '../../services/records/replies';
import type { PagedList } from './paged-list';
import { wholeList } from './whole-list';

/** A fleet manager or a vehicle, as the lists of a group show it. */
export interface Member {
  id: Id;
  name?: string;
  note?: string;
  /** In place of the initials. */
  icon?: string;
}

export const managerList = (ask: () => Observable<SuccessReply<FleetParticipant[]>>): PagedList<Member> =>
  wholeList(ask, ({ id, participantName, userType }) => ({ id, name: participantName, note: userType }));

export const vehicleList = (ask: () => Observable<SuccessReply<FleetVehicle[]>>): PagedList<Member> =>
  wholeList(ask, ({ id, vehicleNumber, userType }) => ({ id, name: vehicleNumber, note: userType }));

/** The ids that were ticked in a list, in that order. When the list is read again, a tick goes if its row does. */
export const ticksOf = (list: PagedList<Member>): WritableSignal<Id[]> =>
  linkedSignal<Member[] | undefined, Id[]>({
    source: list.rows,
    computation: (rows, before) => {
      const listed = new Set(rows?.map(({ id }) => id));
      return (before?.value ?? []).filter((id) => listed.has(id));
    },
  });
