import { computed, inject, untracked } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { fetched } from '../../services/core/request/fetched';
import type { KeptTable } from '../../services/core/request/kept-tables';
import { sessionStore } from '../../services/core/session/session-store';
import type { LocalReply, StatusReply } from '../../services/records/replies';
import { ServiceRequestService } from '../../services/service-request.service';
import { VehicleService } from '../../services/vehicle.service';
import type { Option, OptionSource } from './picker-field.component';

/** What a picker offers from a table that the session keeps: until a newer one came, what was there before. */
export interface SessionTable extends OptionSource {
  entries: () => Readonly<Record<string, unknown>>;
  options: () => Option<string>[];
  /** Asks only where nothing was kept. */
  need: () => void;
}

/** The numbers of the vehicles with an active tag. For a component's construction, as is the other. */
export function vehicleNumbers(key: 'activeVehicle' | 'tagVehicles' = 'activeVehicle'): SessionTable {
  const vehicles = inject(VehicleService);
  return sessionTable(
    key,
    () => vehicles.activeVehicle(),
    (vrn) => vrn,
  );
}

/** The kinds of documents that a ticket, a dispute or a vehicle takes. */
export function documentKinds(of: 'ticket' | 'dispute' | 'vehicle'): SessionTable {
  const requests = inject(ServiceRequestService);
  const vehicles = inject(VehicleService);
  const ask = {
    ticket: () => requests.getDocList(),
    dispute: () => vehicles.getDisputeDocList(),
    vehicle: () => vehicles.getVehicleDocList(),
  };
  return sessionTable(`${of}DocTypeList`, ask[of]);
}

/** Its keys are the values; `text` makes them readable. */
export function sessionTable(
  key: KeptTable,
  ask: () => Observable<StatusReply<Record<string, unknown>> | LocalReply>,
  text: (value: string, label: unknown) => string = (_, label) => String(label),
): SessionTable {
  const commonService = inject(CommonService);
  const asked = fetched(() => commonService.request(ask()));
  const entries = computed((): Record<string, unknown> => asked.value()?.data ?? sessionStore.getJson(key) ?? {});
  const options = computed(() =>
    Object.entries(entries()).map(([value, label]) => ({ value, text: text(value, label) })),
  );
  const load = async (): Promise<void> => {
    await asked.load();
    const reply = asked.value();
    if (reply?.data && !asked.failed()) sessionStore.setJson(key, reply.data as Record<string, string>);
  };
  return { ...asked, entries, options, load, need: () => untracked(() => void (options().length || load())) };
}
