/*
 * Maps the status of a tag to its colours and builds the status note of a closed card from the
 * same table.
 */
import type { ListedVehicle, VehicleNote } from './vehicle-card.component';

interface Hue {
  /** For words. */
  text: string;
  /** For dots, at full strength. */
  mark: string;
}

/**
 * Keys match exactly, including case and spaces, so callers trim first.
 */
const HUES: Record<string, Hue> = {
  Active: { text: 'var(--green)', mark: 'var(--green-mark)' },
  'Low Balance': { text: 'var(--orange-red)', mark: 'var(--orange-mark)' },
  'KYC Pending': { text: 'var(--orange)', mark: 'var(--yellow-mark)' },
  'Tag allocation pending': { text: 'var(--grey)', mark: 'var(--grey-mark)' },
  Suspend: { text: 'var(--brown)', mark: 'var(--red-mark)' },
  HotList: { text: 'var(--red)', mark: 'var(--red-mark)' },
};

const PLAIN: Hue = { text: 'var(--ink)', mark: 'var(--ink)' };

/**
 * `Object.hasOwn` keeps a status such as 'constructor' from finding an inherited member; it gets
 * `PLAIN`, as '' does.
 */
export const tagStatusHue = (status: string): Hue => (Object.hasOwn(HUES, status) ? HUES[status] : PLAIN);

/** The closed card's right side in lists of tags. */
export const statusNote = ({ status }: Pick<ListedVehicle, 'status'>): VehicleNote => ({
  label: 'Status',
  lines: (status || 'NA').split(',').map((text) => ({ text, hue: tagStatusHue(text.trim()).text })),
});
