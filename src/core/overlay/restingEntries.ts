import { clock } from '@/platform/clock';

/** The user's resting orders as the venue last listed them. */
export interface VenueRestingEntrySnapshot {
  /** In lower case. */
  user: string;
  /** The dex lanes that were read, "" for the main dex. */
  lanes: readonly string[];
  /** Venue coins with a resting order that may open a position. */
  entryCoins: ReadonlySet<string>;
  openOids: ReadonlySet<string>;
  /** An opening order rests whose coin could not be told. */
  unattributedEntry: boolean;
  /** Epoch milliseconds at which the read started. */
  at: number;
}

let snapshot: VenueRestingEntrySnapshot | null = null;
const listeners = new Set<() => void>();

/**
 * A read that started before the one held is ignored: reads may overtake each other. Where the one
 * held lies in the future, the phone's clock was set back, and only the new one counts.
 */
export function publishVenueRestingEntrySnapshot(
  user: string,
  lanes: Iterable<string>,
  entryCoins: Iterable<string>,
  openOids: Iterable<string> = [],
  unattributedEntry = false,
  at = clock.now(),
): void {
  if (snapshot && at < snapshot.at && snapshot.at <= clock.now()) return;
  snapshot = {
    user: user.toLowerCase(),
    lanes: [...lanes],
    entryCoins: new Set(entryCoins),
    openOids: new Set(openOids),
    unattributedEntry,
    at,
  };
  listeners.forEach((listener) => listener());
}

export const getVenueRestingEntrySnapshot = (): VenueRestingEntrySnapshot | null => snapshot;

export function subscribeVenueRestingEntrySnapshot(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
