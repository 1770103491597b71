import { type Signal, signal } from '@angular/core';
import { getMenuFeatures } from '../../services/core/session/menu-gate';
import { onEnter } from '../../services/core/page/page-life';

const RIGHTS = ['create', 'add', 'edit', 'remove', 'assignment', 'unassignment'] as const;
export type FleetRights = Partial<Record<(typeof RIGHTS)[number], boolean>>;

/** What the role may do in this area, read each time the page is shown. For a page's constructor. */
export function fleetRights(): Signal<FleetRights> {
  const rights = signal<FleetRights>({});
  onEnter(() =>
    rights.set(Object.fromEntries(RIGHTS.map((right) => [right, getMenuFeatures(right, 'Fleet Management')]))),
  );
  return rights.asReadonly();
}
