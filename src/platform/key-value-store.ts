import { platformName } from './device';

/** Named texts that outlive the client's runs. Reads and writes are synchronous on every platform. */
export interface KeyValueStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  clear(): void;
}

let store: KeyValueStore | undefined;

export function keyValueStore(): KeyValueStore {
  return (store ??= localStorage);
}

/**
 * To be awaited before the client starts: on phones the first screen is chosen from what lies in the vault. `later`: large
 * entries that it can do without. Gives what reads them.
 */
export async function openKeyValueStore(later: readonly string[]): Promise<() => Promise<void>> {
  if (platformName() === 'web') return async () => undefined;
  const { openPhoneStore } = await import('./phone-store');
  const opened = await openPhoneStore(later);
  store = opened;
  return () => opened.readRest();
}
