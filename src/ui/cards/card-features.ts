import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter, map } from 'rxjs';
import { getMenuFeatures } from '../../services/core/session/menu-gate';

export interface CardFeatures {
  cards: boolean;
  corporateAccount: boolean;
  expense: boolean;
}

export function readCardFeatures(): CardFeatures {
  const has = (feature: string) => getMenuFeatures(feature, 'Prepaid Card');
  return { cards: has('cards'), corporateAccount: has('corporate_account'), expense: has('expense') };
}

/** What the menu grants of prepaid cards. Read again with each navigation, for the role may have changed since. */
export function cardFeatures(): Signal<CardFeatures> {
  const shown = inject(Router).events.pipe(filter((event) => event instanceof NavigationEnd));
  return toSignal(shown.pipe(map(readCardFeatures)), { initialValue: readCardFeatures() });
}
