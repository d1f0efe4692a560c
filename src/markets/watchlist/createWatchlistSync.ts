import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  replaceWatchlist,
  useWatchlist,
  watchlistHydrated,
  withChanges,
  type WatchKey,
} from './watchlist';
import type { WatchlistServer } from './watchlistServer';

export const PENDING_KEY = 'vorlo.watchlist.pending.v1';
/** Whose stars the device holds. */
const OWNER_KEY = 'vorlo.watchlist.owner.v1';
const SYNCED_KEY_PREFIX = 'vorlo.watchlist.synced.v1:';

/** Brings the stars of this device and those at the backend together. */
export function createWatchlistSync(server: WatchlistServer) {
  /** What the backend has not taken yet: true to add the market, false to remove it. */
  const queue = new Map<WatchKey, boolean>();
  let queueRead: Promise<void> | null = null;
  let isSignedIn = false;
  /** Aborted when the signed-in person goes, with all that is done in their name. */
  let session = new AbortController();
  let running: Promise<void> | null = null;
  let lastSyncAt = 0;
  let lastStep: Promise<void> = Promise.resolve();

  const readQueue = () => (queueRead ??= addStoredQueue(session.signal));

  async function addStoredQueue(signal: AbortSignal): Promise<void> {
    const stored = parseQueue(await readPreference(PENDING_KEY));
    if (signal.aborted) return;
    for (const [key, isAdded] of stored) if (!queue.has(key)) queue.set(key, isAdded);
  }

  /** Unsaved, a change is lost with the app, and the next sync takes it back. */
  function persistQueue(): void {
    const changes = [...queue].map(([key, isAdded]) => [key, isAdded ? 'add' : 'remove']);
    keepPreference(PENDING_KEY, JSON.stringify(Object.fromEntries(changes)));
  }

  /** One step at a time, in the order in which they were asked for. */
  function inTurn(step: (signal: AbortSignal) => Promise<void>): Promise<void> {
    const { signal } = session;
    const run = lastStep.then(() => (signal.aborted ? undefined : step(signal)));
    lastStep = run.catch(() => {});
    return run;
  }

  async function drain(signal: AbortSignal): Promise<void> {
    await readQueue();
    for (const [key, isAdded] of [...queue]) {
      if (signal.aborted) return;
      const isDone = await server.send(key, isAdded, signal).catch(() => false);
      if (signal.aborted) return;
      // The user may have changed their mind while it was on its way.
      if (isDone && queue.get(key) === isAdded) queue.delete(key);
    }
    persistQueue();
  }

  async function syncOnce(user: string, signal: AbortSignal): Promise<void> {
    await Promise.all([watchlistHydrated, readQueue()]);
    const name = user.trim().toLowerCase();
    const syncedKey = SYNCED_KEY_PREFIX + name;
    const isFirst = (await keyValueStore.get(syncedKey).catch(() => 'unknown')) === null;
    const owner = await readPreference(OWNER_KEY);
    if (signal.aborted) return;
    // A session that ends while the app is closed ends without a sign-out.
    if (owner !== null && owner !== name) dropStars();
    if (isFirst) {
      const listed = await server.read(signal);
      if (!listed || signal.aborted) return;
      queueUnlisted(listed);
    }
    await drain(signal);
    if (signal.aborted) return;
    const listed = await server.read(signal);
    if (!listed || signal.aborted) return;
    replaceWatchlist([...withChanges(listed, queue)]);
    lastSyncAt = clock.now();
    // Unsaved, the next sync counts as the first again, and adds nothing that is not here.
    if (isFirst) keyValueStore.set(syncedKey, String(lastSyncAt)).catch(() => {});
    if (owner !== name) keyValueStore.set(OWNER_KEY, name).catch(() => {});
  }

  function dropStars(): void {
    queue.clear();
    persistQueue();
    replaceWatchlist([]);
  }

  /** Markets that were starred here before this user's first sync. */
  function queueUnlisted(listed: readonly WatchKey[]): void {
    for (const key of useWatchlist.getState().symbols) {
      if (!listed.includes(key) && !queue.has(key)) queue.set(key, true);
    }
    persistQueue();
  }

  return {
    /** Keeps a change for the backend, and sends it when somebody is signed in. */
    queueWatchlistOp(key: WatchKey, isAdded: boolean): void {
      queue.set(key, isAdded);
      // Not before: the record may still hold changes of an earlier run.
      void readQueue().then(persistQueue);
      if (isSignedIn) void inTurn(drain);
    },

    drainWatchlistOps: (): Promise<void> => inTurn(drain),

    /** Joins a sync that runs. Rejects when the backend did not answer. */
    syncWatchlist(user: string): Promise<void> {
      if (running) return running;
      const sync = inTurn((signal) => syncOnce(user, signal)).finally(() => {
        if (running === sync) running = null;
      });
      running = sync;
      return sync;
    },

    setSignedIn(next: boolean): void {
      isSignedIn = next;
    },

    /** Since the last complete sync. */
    msSinceSync: (): number => clock.now() - lastSyncAt,

    /** For the end of a session. The next person starts without any star. */
    forget(): void {
      session.abort();
      session = new AbortController();
      running = null;
      lastSyncAt = 0;
      dropStars();
      keyValueStore.remove(OWNER_KEY).catch(() => {});
    },
  };
}

/** Records that cannot be read hold no change. */
function parseQueue(text: string | null): [WatchKey, boolean][] {
  const stored = parsedJson(text);
  if (!isRecord(stored)) return [];
  return Object.entries(stored).flatMap(([key, change]): [WatchKey, boolean][] =>
    change === 'add' || change === 'remove' ? [[key, change === 'add']] : [],
  );
}
