import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';

export const WATCHLIST_KEY = 'vorlo.watchlist.v1';

/**
 * What names one starred market: a perpetual's symbol as the backend lists it, or "spot:" and the
 * index of a spot pair.
 */
export type WatchKey = string;

interface Watchlist {
  /** In the order in which they were starred. */
  symbols: ReadonlySet<WatchKey>;
  /** Stars the market, or takes its star off. */
  toggle: (key: WatchKey) => void;
}

type Mirror = (key: WatchKey, isAdded: boolean) => void;

let mirror: Mirror | null = null;
/** What was changed before the device was read; null since then. */
let earlyChanges: Map<WatchKey, boolean> | null = new Map();
let noteHydrated!: () => void;

/** The device has been read, whatever came of that. */
export const watchlistHydrated = new Promise<void>((resolve) => {
  noteHydrated = resolve;
});

export const useWatchlist = create<Watchlist>(() => ({ symbols: new Set(), toggle }));

export const useIsWatched = (key: WatchKey): boolean =>
  useWatchlist(({ symbols }) => symbols.has(key));

/** A step of the start. Never fails. */
export async function hydrateWatchlist(): Promise<void> {
  const stored = await readPreference(WATCHLIST_KEY);
  if (earlyChanges) {
    const changes = earlyChanges;
    earlyChanges = null;
    const symbols = withChanges(parseWatchlist(stored), changes);
    useWatchlist.setState({ symbols });
    if (changes.size > 0) persist();
  }
  noteHydrated();
}

/** Told of every star that the user sets or takes off here. */
export function setWatchlistMirror(next: Mirror): void {
  mirror = next;
}

/** The list becomes exactly this one. The mirror is not told. */
export function replaceWatchlist(keys: readonly unknown[]): void {
  // What the device still holds is older, and may be somebody else's.
  earlyChanges = null;
  useWatchlist.setState({ symbols: new Set(keys.filter(isWatchKey)) });
  persist();
}

/** Lays changes over a list: true adds its key, false takes it out. */
export function withChanges(
  keys: Iterable<WatchKey>,
  changes: ReadonlyMap<WatchKey, boolean>,
): Set<WatchKey> {
  const next = new Set(keys);
  for (const [key, isAdded] of changes) {
    if (isAdded) next.add(key);
    else next.delete(key);
  }
  return next;
}

function toggle(key: WatchKey): void {
  const { symbols } = useWatchlist.getState();
  const isAdded = !symbols.has(key);
  const change = new Map([[key, isAdded]]);
  useWatchlist.setState({ symbols: withChanges(symbols, change) });
  if (earlyChanges) earlyChanges.set(key, isAdded);
  else persist();
  mirror?.(key, isAdded);
}

/** A list that cannot be read counts as empty. */
function parseWatchlist(text: string | null): WatchKey[] {
  const stored = parsedJson(text);
  return Array.isArray(stored) ? stored.filter(isWatchKey) : [];
}

const isWatchKey = (value: unknown): value is WatchKey => typeof value === 'string' && value !== '';

/** Unsaved, a star is forgotten with the app, or comes back from the server. */
function persist(): void {
  const keys = [...useWatchlist.getState().symbols];
  keepPreference(WATCHLIST_KEY, JSON.stringify(keys));
}
