import type { Route } from '@angular/router';

/** Below the list of vehicles that it leads back to. */
export const bulkThreshold = (list: string): Route => ({
  path: 'bulk-threshold',
  data: { back: list },
  loadComponent: () => import('./bulk-threshold.page').then((file) => file.BulkThresholdPage),
});
