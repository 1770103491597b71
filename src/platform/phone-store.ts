import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage';
import { platformName } from './device';
import type { KeyValueStore } from './key-value-store';

/** The phone's encrypted storage answers later; a copy in memory answers at once. */
export class MirroredStore implements KeyValueStore {
  private readonly entries: Map<string, string>;
  private readonly unread: Set<string>;
  private writes: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly vault: Vault,
    entries: Iterable<[string, string]>,
    unread: Iterable<string> = [],
  ) {
    this.entries = new Map(entries);
    this.unread = new Set(unread);
  }

  /** A vault that cannot be read is emptied: half a session would be worse than none. `later`: what `readRest` reads. */
  static async open(vault: Vault, later: readonly string[] = []): Promise<MirroredStore> {
    try {
      const keys = await vault.keys();
      const entries = keys
        .filter((key) => !later.includes(key))
        .map(async (key): Promise<[string, string]> => [key, await vault.get(key)]);
      const unread = keys.filter((key) => later.includes(key));
      return new MirroredStore(vault, await Promise.all(entries), unread);
    } catch (error) {
      console.error(error);
      const store = new MirroredStore(vault, []);
      store.clear();
      return store;
    }
  }

  /** What was written or removed in the meantime stays so. */
  async readRest(): Promise<void> {
    for (const key of this.unread) {
      const value = await this.vault.get(key).catch(() => undefined);
      if (!this.unread.delete(key)) continue;
      if (value === undefined) this.removeItem(key);
      else this.entries.set(key, value);
    }
  }

  getItem(key: string): string | null {
    return this.entries.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    this.unread.delete(key);
    this.entries.set(key, value);
    this.write(() => this.vault.set(key, value));
  }

  removeItem(key: string): void {
    this.unread.delete(key);
    this.entries.delete(key);
    this.write(() => this.vault.remove(key));
  }

  clear(): void {
    this.unread.clear();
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

export async function openPhoneStore(later: readonly string[]): Promise<MirroredStore> {
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.whenUnlockedThisDeviceOnly); // in no backup
  const vault: Vault = {
    async keys() {
      if (platformName() === 'ios') await onFirstStart(() => SecureStorage.clear());
      return SecureStorage.keys();
    },
    async get(key) {
      const value = await SecureStorage.getItem(key);
      if (value === null) throw new Error(`The phone keeps "${key}" to itself`);
      return value;
    },
    set: (key, value) => SecureStorage.setItem(key, value),
    remove: (key) => SecureStorage.removeItem(key),
    clear: () => SecureStorage.clear(),
  };
  return MirroredStore.open(vault, later);
}

/** iOS keeps the vault of an app that is removed, and gives it to the next installation. Files go with the app. */
async function onFirstStart(work: () => Promise<void>): Promise<void> {
  const { Directory, Encoding, Filesystem } = await import('@capacitor/filesystem');
  const mark = { path: 'installed', directory: Directory.LibraryNoCloud };
  const marked = await Filesystem.stat(mark).then(
    () => true,
    () => false,
  );
  if (marked) return;
  await work();
  await Filesystem.writeFile({ ...mark, data: 'yes', encoding: Encoding.UTF8, recursive: true });
}
