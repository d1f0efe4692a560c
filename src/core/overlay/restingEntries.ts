import { createListeners } from '@/lib/listeners';
import { clock } from '@/platform/clock';

/** The user's resting orders on one dex as the venue last listed them. */
export interface VenueRestingEntrySnapshot {
  /** In lower case. */
  user: string;
  /** Venue coins with a resting order that may open a position. */
  entryCoins: ReadonlySet<string>;
  openOids: ReadonlySet<string>;
  /** An opening order rests whose coin could not be told. */
  unattributedEntry: boolean;
  /** Epoch milliseconds at which the read started. */
  at: number;
}

/** By dex, "" for the main one. */
const snapshots = new Map<string, VenueRestingEntrySnapshot>();
const { subscribe, tell } = createListeners();

/**
 * What was read of these dexes together. A read that started before the one held is ignored: reads
 * may overtake each other. Where the one held lies in the future, the phone's clock was set back,
 * and only the new one counts.
 */
export function publishVenueRestingEntrySnapshot(
  user: string,
  lanes: Iterable<string>,
  entryCoins: Iterable<string>,
  openOids: Iterable<string> = [],
  unattributedEntry = false,
  at = clock.now(),
): void {
  const snapshot = {
    user: user.toLowerCase(),
    entryCoins: new Set(entryCoins),
    openOids: new Set(openOids),
    unattributedEntry,
    at,
  };
  for (const dex of lanes) {
    const heldAt = snapshots.get(dex)?.at ?? -Infinity;
    if (at >= heldAt || heldAt > clock.now()) snapshots.set(dex, snapshot);
  }
  tell();
}

export const getVenueRestingEntrySnapshot = (dex: string): VenueRestingEntrySnapshot | undefined =>
  snapshots.get(dex);

export const subscribeVenueRestingEntrySnapshot = subscribe;
