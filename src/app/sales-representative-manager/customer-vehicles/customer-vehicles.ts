import { inject, linkedSignal } from '@angular/core';
import { CommonService } from '../../../services/common.service';
import { sessionStore } from '../../../services/core/session/session-store';
import { plateText } from '../../../services/customer-vehicle';
import type { CustomerVehicleRow } from '../../../services/records/onboarding.records';
import type { Id } from '../../../services/records/records';
import type { ListedVehicle } from '../../../ui/vehicles/vehicle-card.component';
import { shortAfterFirst } from '../../../ui/lists/paged-list';
import { vehicleSearch } from '../../../ui/vehicles/vehicle-search';

/** The tray that is open on the page of a customer's vehicles. */
export type VehicleTray = '' | 'documents' | 'upload';

/** A customer's vehicles, to be searched by their number. For a page's constructor. */
export function customerVehicles<R, E, V extends ListedVehicle>(
  options: Pick<Parameters<typeof vehicleSearch<R, E, V>>[0], 'ask' | 'rows' | 'row'>,
) {
  const commonService = inject(CommonService);
  const found = vehicleSearch<R, E, V>({
    ...options,
    last: shortAfterFirst(),
    atEnd: () => commonService.simpleToast('No record found'),
  });
  /** It belongs to a vehicle that another search may no longer show. */
  const tray = linkedSignal<string, VehicleTray>({ source: found.vrn, computation: () => '' });
  let owner: Id | undefined;

  /** Every vehicle, newly read. */
  function refresh(): void | Promise<void> {
    tray.set('');
    return found.refresh();
  }

  return {
    ...found,
    tray,
    refresh,
    /**
     * Each time the page is shown: whose vehicles they are. Those of another customer go at once; in the same customer's
     * the user finds the place again, and the search, unless one was `added`: it is to be seen.
     */
    enter(customerId: Id, added = false): void | Promise<void> {
      const same = owner === customerId;
      owner = customerId;
      tray.set('');
      return same && !added ? found.list.reload() : found.startOver();
    },
  };
}

export type CustomerVehicles<V extends ListedVehicle> = ReturnType<typeof customerVehicles<unknown, unknown, V>>;

/** A vehicle that the issuing bank does not have yet. */
export type OnboardingVehicle = ListedVehicle & CustomerVehicleRow;

export const onboardingVehicle = (row: CustomerVehicleRow, commercial?: boolean | null): OnboardingVehicle => ({
  ...row,
  vrn: row.vehicleNumber,
  plate: plateText(row.vehicleNumber, row.chasisNumber),
  ...commercialLine(commercial),
  hue: 'var(--ink)',
  status: '',
});

export const commercialLine = (commercial?: boolean | null): Pick<ListedVehicle, 'about' | 'commercial'> => ({
  commercial: commercial ?? undefined,
  about: commercial === false ? [{ text: 'Non Commercial' }] : undefined,
});

/** Partners follow what their representatives do, and change nothing. */
export const isSalesAgent = (): boolean => sessionStore.get('customerType') === 'SALES_AGENT';
