import type { WritableSignal } from '@angular/core';
import { form, validate } from '@angular/forms/signals';
import { descriptionProblem, lrCodeProblem, tripNameProblem, wrong } from './trip-fields';

export interface TripTexts {
  tripName: string;
  tripDescription: string;
  lrCode: string;
}

/** The texts of a trip, with their checks. */
export const tripForm = (texts: WritableSignal<TripTexts>) =>
  form(texts, (path) => {
    validate(path.tripName, ({ value }) => wrong(tripNameProblem(value())));
    validate(path.tripDescription, ({ value }) => wrong(descriptionProblem(value())));
    validate(path.lrCode, ({ value }) => wrong(lrCodeProblem(value())));
  });
