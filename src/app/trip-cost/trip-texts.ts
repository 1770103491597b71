import { dateTimeText, toDate } from '../../services/core/dates';

/** As the backend gives it: neither grouped nor rounded. */
export const rupees = (amount?: number | string | null): string => `₹ ${amount || 0}`;

/** "2024-03-07 14:05"; empty for what is no date. */
export const tripMoment = (value?: string | null): string =>
  value && !Number.isNaN(toDate(value).getTime()) ? dateTimeText(value).slice(0, 16) : '';
