import { computed, inject, type Signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { sessionStore } from '../../services/core/session/session-store';
import type { VehiclePage } from '../../services/records/onboarding.records';
import type { Chip } from '../lists/filter-state';
import { filteredList } from '../lists/filtered-list';
import { type ListOptions, type PagedList, shortAfterFirst } from '../lists/paged-list';

/** A list of vehicles and its search. */
export interface VehicleSearch<V = unknown> {
  list: PagedList<V>;
  /** The number that is searched for. */
  vrn: Signal<string>;
  chips: Signal<Chip[]>;
  /** Another number, or none. */
  search: (vrn: string) => void;
  /** Every vehicle, newly read: also the way out of a search that found nothing. */
  refresh: () => void | Promise<void>;
}

interface OwnSearch<V> extends VehicleSearch<V> {
  /** Every vehicle, from the first one on, whatever was in sight before. */
  startOver: () => void;
}

/** Vehicles that are searched by their number only. */
export function vehicleSearch<R, E, V = E>({
  ask,
  ...options
}: Omit<ListOptions<R, E, V>, 'ask'> & {
  ask: (page: VehiclePage) => ReturnType<ListOptions<R, E, V>['ask']>;
}): OwnSearch<V> {
  const { list, filter, refresh } = filteredList<{ vrn: string }, R, E, V>(
    { vrn: '' },
    { ...options, ask: (pageNo, { vrn }) => ask({ pageNo, vehicleNumber: vrn || undefined }) },
  );
  const vrn = computed(() => filter.applied().vrn);
  return {
    list,
    vrn,
    chips: computed(() => filter.chips([vrn(), 'vrn'])),
    search: (text) => filter.apply({ vrn: text }),
    refresh,
    startOver: () => filter.clear(),
  };
}

/** The vehicles whose tolls and fines are looked up, `full` on a page. For a page's field. */
export function lookupSearch<R, E, V = E>({
  full,
  ...options
}: Parameters<typeof vehicleSearch<R, E, V>>[0] & { full: number }) {
  const commonService = inject(CommonService);
  return vehicleSearch<R, E, V>({
    ...options,
    came: (reply, page) => {
      sessionStore.remove('customerIdFromAddVehicle'); // of a customer whose vehicles were looked at before
      options.came?.(reply, page);
    },
    last: shortAfterFirst(full),
    atEnd: () => commonService.simpleToast('No record found'),
  });
}
