import { disabled, type FieldTree, type SchemaPath, validate } from '@angular/forms/signals';
import type { Answer } from '../../services/core/request/answer';
import { alphaNumeric, numericOnly, validateAddress, validateGSTNo } from '../../services/core/text/validators';
import type { DuplicateCheck } from '../../services/records/onboarding.records';
import type { SuccessReply } from '../../services/records/replies';

/** The entries of a form, out of a saved record: some come as numbers there, some not at all. */
export const textsOf = <T extends object>(fields: T, saved: object): Record<keyof T, string> =>
  Object.fromEntries(Object.keys(fields).map((name) => [name, String(Reflect.get(saved, name) ?? '')])) as Record<
    keyof T,
    string
  >;

/** An error of this kind is shown and holds nobody up: it belongs to a field that may also stay empty. */
const HINT = 'hint';

export function refuse(path: SchemaPath<string>, wrong: (text: string) => boolean, message: string): void {
  validate(path, ({ value }) => (wrong(value()) ? { kind: 'wrong', message } : undefined));
}

/** Refuses only what was changed: what the backend holds, `stored` by the fields' names, need not be mended first. */
export const refuseChange =
  (stored: () => object): typeof refuse =>
  (path, wrong, message) =>
    validate(path, ({ value, pathKeys }) => {
      const kept = !!value() && value() === Reflect.get(stored(), pathKeys().at(-1)!);
      return !kept && wrong(value()) ? { kind: 'wrong', message } : undefined;
    });

export function advise(path: SchemaPath<string>, wrong: (text: string) => boolean, message: string): void {
  validate(path, ({ value }) => (wrong(value()) ? { kind: HINT, message } : undefined));
}

export const holdsUp = (fields: FieldTree<unknown>): boolean =>
  fields()
    .errorSummary()
    .some(({ kind }) => kind !== HINT);

export const entityTypeList = [
  { value: 'SPF', text: 'Sole Proprietorship Firm' },
  { value: 'PF', text: 'Partnership Firm' },
  { value: 'PLC', text: 'Private Limited Company' },
] as const;

export const isMissing = (text: string): boolean => !text;
export const wrongName = (text: string): boolean => text.length < 3 || alphaNumeric(text);
const wrongAddress = (text: string): boolean => text.length < 3 || validateAddress(text);
const wrongPinCode = (text: string): boolean => text.length < 6 || numericOnly(text);
export const wrongGstNumber = (text: string): boolean => !!text && validateGSTNo(text);

/** An address in a state and one of its cities. `text` says what the street may not look like. */
export function refuseAddress(
  path: Record<'address' | 'state' | 'city' | 'pincode', SchemaPath<string>>,
  text: string,
  check = refuse,
): void {
  check(path.address, wrongAddress, text);
  check(path.state, isMissing, 'Please select state');
  check(path.city, isMissing, 'Please select city');
  check(path.pincode, wrongPinCode, 'Please enter valid pin code');
  disabled(path.city, { when: ({ valueOf }) => !valueOf(path.state) });
}

/**
 * Whether another customer or vehicle has the value already; nothing when that could not be asked. Only the one code says so: any
 * other reply lets the user go on, and the save checks again.
 */
export function isTaken(
  answer: Answer<SuccessReply<DuplicateCheck>>,
  taken: 'AM437' | 'AM473' | 'AM474' | 'CO121',
): boolean | undefined {
  if (answer.reply?.data?.errorCode === taken || (!answer.ok && answer.code === taken)) return true;
  return answer.reply ? false : undefined;
}
