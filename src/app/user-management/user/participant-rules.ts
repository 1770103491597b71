/**
 * Capitals and digits, with a blank after the fourth. `before`: what the field held. Deleting the fifth takes the fourth
 * with it, so that the key also gets past the blank.
 */
export function formatDLNumber(text: string, before = ''): string {
  const plain = text.toUpperCase().replace(/[^A-Z\d]/g, '');
  const deleted = plain.length < before.replace(' ', '').length;
  if (deleted && plain.length === 4) return plain.slice(0, 3);
  return `${plain.slice(0, 4)} ${plain.slice(4, 15)}`.trim();
}

export interface ParticipantEntries {
  userName: string;
  mobileNo: string;
  emailId: string;
  dlNumber: string;
  dob: string;
}

type Problem = string | false;

/** What is wrong with each entry. `licensed`: the licence is to be checked. */
export const problemsOf = (
  entries: ParticipantEntries,
  licensed: boolean,
): Record<keyof ParticipantEntries, Problem> => ({
  userName: !entries.userName.trim()
    ? 'Please enter full name.'
    : !/^[a-z ]*$/i.test(entries.userName) && 'Full Name should only contain letters.',
  mobileNo: !/^\d{10}$/.test(entries.mobileNo) && 'Please enter 10 digit mobile number.',
  emailId: !entries.emailId
    ? 'Please enter email address.'
    : !/^[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,4}$/.test(entries.emailId) && 'Please enter valid email address.',
  dlNumber: licensed && !entries.dlNumber && LICENCE_FORMAT,
  dob: licensed && !entries.dob && 'Please enter Date of Birth.',
});

const LICENCE_FORMAT = 'Please enter a valid Driving License Number (e.g., AB12 34567890123).';

/** Advice only: old licences are numbered in other ways. */
export const licenceAdvice = (dlNumber: string): Problem => !/^[A-Z]{2}\d{2} \d{11}$/.test(dlNumber) && LICENCE_FORMAT;
