const STATUSES = [
  { value: 'PARTIAL', text: 'Partial', hue: 'var(--orange)' },
  { value: 'INITIATED', text: 'Initiate', hue: 'var(--accent)' },
  { value: 'APPROVED', text: 'Approved', hue: 'var(--green)' },
  { value: 'REJECTED', text: 'Rejected', hue: 'var(--red)' },
  { value: 'PENDING_WITH_BANK', text: 'Pending for Bank', hue: 'var(--purple)' },
];

export const statusList: readonly { value: string; text: string }[] = STATUSES;

/** A customer may be in several states at once, joined by commas. */
export const statusLabels = (status?: string | null): { text: string; hue?: string }[] =>
  (status ?? '').split(',').map((code) => {
    const status = code.trim();
    const text = status.replaceAll('_', '_\u200b'); // a long one may break there, and leaves room for the name
    return { text, hue: STATUSES.find(({ value }) => value === status)?.hue };
  });
