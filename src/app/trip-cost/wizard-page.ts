import { computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { onHardwareBack } from '../../services/core/page/page-life';
import { justChanged } from '../../ui/forms/just-changed';
import { TripDrafts } from './trip-draft';
import type { TripHandoff } from './trip-rows';

const HOME = '/trip-management';

/** What the later steps of the wizard have in common. For a page's field. */
export function wizardStep(before: 'new-trip' | 'new-trip-vrn' | 'new-trip-map') {
  const nav = inject(NavController);
  const drafts = inject(TripDrafts);
  const { draft } = drafts;
  drafts.hold();
  const back = (): unknown => {
    const { id, tripStatus } = draft();
    if (before !== 'new-trip' || !id) return nav.navigateBack(`${HOME}/${before}`);
    const data = JSON.stringify({ id, tripStatus } satisfies TripHandoff);
    return nav.navigateBack(`${HOME}/edit-trip`, { queryParams: { data } });
  };
  onHardwareBack(back);
  // After a reload of the browser there is nothing to go on with.
  if (!draft().startTrip) void nav.navigateBack(HOME);
  return {
    draft,
    back,
    title: computed(() => (draft().id ? 'Edit Trip' : 'New Trip')),
    next: (step: string): unknown => nav.navigateForward(`${HOME}/${step}`),
    change: drafts.change.bind(drafts),
    origin: () => drafts.origin,
    /** The second tap on the button of the step before: here it would go further, or save. */
    justChanged: justChanged(() => undefined),
  };
}
