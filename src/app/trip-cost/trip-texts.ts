/*
 * Turns a trip's moments and its vehicle into text for the screens, with an empty string where a
 * date is missing or unreadable.
 */
import { dateTimeText, toDate } from '../../services/core/text/dates';
import type { TripRecord } from '../../services/records/trip.records';
import type { Pair } from '../../ui/page/pairs.component';

/** "2024-03-07 14:05"; empty for what is no date. */
export const tripMoment = (value?: string | null): string =>
  value && !Number.isNaN(toDate(value).getTime()) ? dateTimeText(value).slice(0, 16) : '';

/**
 * Without a vehicle all the labels stay, and only the LR code can have a value.
 */
export const vehiclePairs = (vehicle: TripRecord['vehicle'], lrCode?: string | null): Pair[] => [
  { label: 'Vehicle', value: vehicle?.vehicleNumber },
  { label: 'Vehicle Class', value: vehicle?.vehicleClassDesc },
  { label: 'LR Code', value: lrCode },
  { label: 'Engine Number', value: vehicle?.engineNumber },
  { label: 'Chassis Number', value: vehicle?.chassisNumber },
];
