import type { VenueTime } from './time';

/** Rises whenever the user's venue account may have changed. */
export interface AccountVersion {
  current(): number;
  /** Milliseconds since the epoch; 0 before the first rise. */
  bumpedAt(): number;
  bump(): void;
  subscribe(listener: () => void): () => void;
}

export function createAccountVersion(time: VenueTime): AccountVersion {
  let version = 0;
  let bumpedAt = 0;
  const listeners = new Set<() => void>();
  return {
    current: () => version,
    bumpedAt: () => bumpedAt,
    bump() {
      bumpedAt = time.now();
      version += 1;
      [...listeners].forEach((listener) => listener());
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
