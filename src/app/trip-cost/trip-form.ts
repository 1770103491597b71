import type { WritableSignal } from '@angular/core';
import { form, validate } from '@angular/forms/signals';
import { descriptionProblem, lrCodeProblem, tripNameProblem, wrong } from './trip-fields';

export interface TripTexts {
  tripName: string;
  tripDescription: string;
  lrCode: string;
}

const RULES = { tripName: tripNameProblem, tripDescription: descriptionProblem, lrCode: lrCodeProblem };

/** The texts of a trip, with their checks. What is stored may be older than a rule: it is judged once it is changed. */
export const tripForm = (texts: WritableSignal<TripTexts>, stored?: () => TripTexts | undefined) =>
  form(texts, (path) => {
    for (const field of ['tripName', 'tripDescription', 'lrCode'] as const) {
      validate(path[field], ({ value }) => {
        const asStored = value().trim() && value() === stored?.()?.[field];
        return asStored ? undefined : wrong(RULES[field](value()));
      });
    }
  });

export type TripForm = ReturnType<typeof tripForm>;
