import { platformName } from './device';

/** Named texts that outlive the client's runs. Reads and writes are synchronous on every platform. */
export interface KeyValueStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  clear(): void;
}

/** The phone's encrypted storage answers later; a copy in memory answers at once. */
export class MirroredStore implements KeyValueStore {
  private readonly entries: Map<string, string>;
  private writes: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly vault: Vault,
    entries: Iterable<[string, string]>,
  ) {
    this.entries = new Map(entries);
  }

  static async open(vault: Vault): Promise<MirroredStore> {
    const keys = await vault.keys();
    const entries = await Promise.all(keys.map(async (key): Promise<[string, string]> => [key, await vault.get(key)]));
    return new MirroredStore(vault, entries);
  }

  getItem(key: string): string | null {
    return this.entries.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    this.entries.set(key, value);
    this.write(() => this.vault.set(key, value));
  }

  removeItem(key: string): void {
    this.entries.delete(key);
    this.write(() => this.vault.remove(key));
  }

  clear(): void {
    this.entries.clear();
    this.write(() => this.vault.clear());
  }

  /** One write after the other: a late older value must not win over a newer one. */
  private write(work: () => Promise<unknown>): void {
    this.writes = this.writes.then(work).catch((error) => console.error(error));
  }
}

export interface Vault {
  keys(): Promise<string[]>;
  get(key: string): Promise<string>;
  set(key: string, value: string): Promise<unknown>;
  remove(key: string): Promise<unknown>;
  clear(): Promise<unknown>;
}

let store: KeyValueStore | undefined;

export function keyValueStore(): KeyValueStore {
  return (store ??= localStorage);
}

/** To be awaited before the client starts: on phones the first screen is chosen from what lies in the vault. */
export async function openKeyValueStore(): Promise<void> {
  if (platformName() === 'web') return;
  const { SecureStorage } = await import('@aparajita/capacitor-secure-storage');
  store = await MirroredStore.open({
    keys: () => SecureStorage.keys(),
    get: async (key) => (await SecureStorage.getItem(key)) ?? '',
    set: (key, value) => SecureStorage.setItem(key, value),
    remove: (key) => SecureStorage.removeItem(key),
    clear: () => SecureStorage.clear(),
  });
}
