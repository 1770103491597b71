/*
 * Runs the in-memory store against vaults made of a plain Map, so that each case can compare what
 * the store answers at once with what `kept` holds in the end. Writes are queued and return before
 * they land, which is why the first two cases poll `kept` with `vi.waitFor`. The third changes
 * entries while a read is still under way.
 */
import { MirroredStore, type Vault } from './phone-store';

it('answers at once and leaves the last value in the vault', async () => {
  const kept = new Map([['mobNo', '9000000001']]);
  // Each write lands after a random wait of under 5 ms. Sent side by side, "dark" could land after
  // "default", or the clearing last of all.
  const slow = (work: () => unknown): Promise<unknown> =>
    new Promise((done) => setTimeout(() => done(work()), Math.random() * 5));
  const vault: Vault = {
    keys: async () => [...kept.keys()],
    get: async (key) => kept.get(key) ?? '',
    set: (key, value) => slow(() => kept.set(key, value)),
    remove: (key) => slow(() => kept.delete(key)),
    clear: () => slow(() => kept.clear()),
  };
  const store = await MirroredStore.open(vault);
  expect(store.getItem('mobNo')).toBe('9000000001');
  store.clear();
  store.setItem('theme', 'dark');
  store.setItem('theme', 'default');
  expect(store.getItem('mobNo')).toBeNull();
  expect(store.getItem('theme')).toBe('default');
  await vi.waitFor(() => expect([...kept]).toEqual([['theme', 'default']]));
});

it('starts without a session where the vault cannot be read in full', async () => {
  const kept = new Map([
    ['authToken', 'Bearer t'],
    ['mobNo', '9000000001'],
  ]);
  vi.spyOn(console, 'error').mockReturnValue();
  const store = await MirroredStore.open({
    keys: async () => [...kept.keys()],
    // One unreadable key fails the whole opening: `authToken`, though readable, is given up too,
    // and the vault is cleared before `theme` is written.
    get: async (key) => (key === 'mobNo' ? Promise.reject(new Error('no key for it')) : kept.get(key)!),
    set: async (key, value) => kept.set(key, value),
    remove: async (key) => kept.delete(key),
    clear: async () => kept.clear(),
  });
  expect(store.getItem('authToken')).toBeNull();
  store.setItem('theme', 'default');
  await vi.waitFor(() => expect([...kept]).toEqual([['theme', 'default']]));
});

it('reads large entries later, and brings back none that was written or removed meanwhile', async () => {
  const kept = new Map(['mobNo', 'a', 'b', 'c', 'd'].map((key) => [key, `old ${key}`]));
  const asked: string[] = [];
  const vault: Vault = {
    keys: async () => [...kept.keys()],
    get: async (key) => {
      asked.push(key);
      if (key === 'd') throw new Error('no key for it');
      return kept.get(key)!;
    },
    set: async (key, value) => kept.set(key, value),
    remove: async (key) => kept.delete(key),
    clear: async () => kept.clear(),
  };
  vi.spyOn(console, 'error').mockReturnValue();
  const later = ['a', 'b', 'c', 'd'];
  const store = await MirroredStore.open(vault, later);
  expect(asked).toEqual(['mobNo']);
  // The request for `a` goes out before `readRest` first waits, so its old value is on the way
  // when `a` is overwritten, and is dropped on arrival because `a` no longer counts as unread. `b`
  // leaves the set before its turn, and `d` fails and is removed.
  const read = store.readRest();
  store.setItem('a', 'new');
  store.removeItem('b');
  await read;
  expect(['mobNo', ...later].map((key) => store.getItem(key))).toEqual(['old mobNo', 'new', null, 'old c', null]);

  const next = await MirroredStore.open(vault, later);
  const rest = next.readRest();
  // The read of `a` is again under way; its value must not reappear after the clearing.
  next.clear(); // signing out
  await rest;
  expect(later.map((key) => next.getItem(key))).toEqual([null, null, null, null]);
});
