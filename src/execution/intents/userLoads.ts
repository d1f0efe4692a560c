import type { KeyValueStore } from '@/platform/keyValueStore';

/**
 * Loads a user's records once. Every caller waits until they are there: one that did not would send
 * over something unsettled. After a failure the next caller loads again.
 */
export function userLoads(load: (user: string, store: KeyValueStore) => Promise<void>) {
  /** By user in lower case. */
  let loads = new Map<string, Promise<void>>();
  return {
    once(user: string | undefined, store: KeyValueStore): Promise<void> {
      if (!user) return Promise.resolve();
      const key = user.toLowerCase();
      const current = loads;
      const known = current.get(key);
      if (known) return known;
      const loading = load(key, store).catch((error: unknown) => {
        current.delete(key);
        throw error;
      });
      current.set(key, loading);
      return loading;
    },
    forget(): void {
      loads = new Map();
    },
  };
}
