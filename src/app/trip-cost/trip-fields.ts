/*
 * Checks the texts that a user enters for a trip. Each check gives the message to show, or
 * undefined where the text will do, and `wrong` turns that into the error a form's `validate`
 * expects.
 */
import { specialCharacters } from '../../services/core/text/validators';

/** The latest moment that a trip can be planned for. */
export const LAST_MOMENT = '2050-05-31T23:59';

const FORBIDDEN = 'cannot contain special characters like @ $ %';

/** An LR code may be left out. */
export const lrCodeFits = (text: string): boolean => !text || (!!text.trim() && text.length >= 3 && text.length <= 15);

/**
 * Special characters are looked for first, so a code that breaks both rules gets their message. An
 * empty code passes.
 */
export function lrCodeProblem(text: string): string | undefined {
  if (specialCharacters(text)) return `LR code ${FORBIDDEN} <> “ ‘ = + & \\ ? /`;
  return lrCodeFits(text) ? undefined : 'LR code should be greater than 3 characters and less than 15 characters.';
}

export function tripNameProblem(text: string): string | undefined {
  // Spaces alone count as no name.
  if (!text.trim()) return 'Please enter trip name.';
  return specialCharacters(text) ? `Trip name ${FORBIDDEN} < > “ ‘ = + & \\ ? /` : undefined;
}

export const descriptionProblem = (text: string): string | undefined =>
  specialCharacters(text) ? `Trip description ${FORBIDDEN} < > “ ‘ = + & \\ ? /` : undefined;

/** For a form's `validate`. */
export const wrong = (message?: string): { kind: string; message: string } | undefined =>
  message ? { kind: 'wrong', message } : undefined;
