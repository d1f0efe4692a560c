import { createListeners } from '@/lib/listeners';
import type { VenueTime } from './time';

/** The coins whose account may have changed; null: any of them. */
export type ChangedCoins = readonly string[] | null;

/** Rises whenever the user's venue account may have changed. */
export interface AccountVersion {
  current(): number;
  /** Milliseconds since the epoch; 0 before the first rise. */
  bumpedAt(): number;
  /** Without coins the whole account counts as changed. */
  bump(coins?: ChangedCoins): void;
  subscribe(listener: (coins: ChangedCoins) => void): () => void;
}

export function createAccountVersion(time: VenueTime): AccountVersion {
  let version = 0;
  let bumpedAt = 0;
  const { subscribe, tell } = createListeners<[ChangedCoins]>();
  return {
    current: () => version,
    bumpedAt: () => bumpedAt,
    bump(coins = null) {
      bumpedAt = time.now();
      version += 1;
      tell(coins);
    },
    subscribe,
  };
}
