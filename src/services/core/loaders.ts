import { signal } from '@angular/core';

/** The full-screen loaders of the root view. Shows are not counted: one hide ends them all. */
export const loaders = {
  custom: signal(false),
  fastag: signal(false),
  challan: signal(false),
};

export type Loader = keyof typeof loaders;

export function hideAllLoaders(): void {
  for (const loader of Object.values(loaders)) loader.set(false);
}
