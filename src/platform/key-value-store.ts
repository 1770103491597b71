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

/** To be awaited before the client starts: on phones the first screen is chosen from what lies in the vault. */
export async function openKeyValueStore(): Promise<void> {
  if (platformName() === 'web') return;
  const { openPhoneStore } = await import('./phone-store');
  store = await openPhoneStore();
}
