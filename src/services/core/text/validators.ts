type FieldValue = string | number | null | undefined;

/** Validators answer true when the value is to be rejected. */
const rejectUnless =
  (pattern: RegExp) =>
  (value: FieldValue): boolean =>
    !pattern.test(String(value ?? ''));

export const numericOnly = rejectUnless(/^\d*$/);
export const alphaNumeric = rejectUnless(/^[a-z\d][a-z\d ]*$/i);
export const alphaNumericAnd = rejectUnless(/^[a-z\d ]*$/i);
export const validateAddress = rejectUnless(/^[a-z\d,_.-][a-z\d,_. -]*$/i);
export const emailOnly = rejectUnless(/^[a-z\d+_.-]+@[a-z\d.-]+$/);
export const validateIFSCCode = rejectUnless(/^[A-Z]{4}0[A-Z\d]{6}$/);
export const validatePANNo = rejectUnless(/^[A-Z]{5}\d{4}[A-Z]$/);
export const validateGSTNo = rejectUnless(/^\d{2}[A-Z]{5}\d{4}[A-Z][1-9A-Z]Z[A-Z\d]$/);

export const specialCharacters = (value: FieldValue): boolean => /[@$%<>“‘=+&\\?/]/.test(String(value ?? ''));

/** For names such as "A & B" and for searches: only a text without any other character is wrong. */
export const onlySpecialCharacters = (value: FieldValue): boolean => /^[@$%<>“‘=+&\\?/]+$/.test(String(value ?? ''));
