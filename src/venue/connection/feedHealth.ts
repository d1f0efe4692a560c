import type { VenueTime } from './time';

/** Prices older than this are no longer called live. */
export const VENUE_FEED_STALE_MS = 15_000;

/** How current the prices are, whichever feed brings them. */
export interface FeedHealth {
  noteTick(): void;
  /** Counts one more running price feed; answers what uncounts it. */
  run(): () => void;
  isRunning(): boolean;
  /** Age of the newest price; null while no feed runs or the app is away. */
  ageMs(): number | null;
  isStale(): boolean;
  isSuspended(): boolean;
  suspend(): void;
  /** The age starts again: nobody can blame the venue for the time the app was away. */
  resume(): void;
  /** When the app last came back, in milliseconds since the epoch; 0 before the first time. */
  resumedAt(): number;
}

export function createFeedHealth(time: VenueTime): FeedHealth {
  let tickedAt = 0;
  let startedAt = 0;
  let running = 0;
  let suspended = false;
  let resumedAt = 0;

  const ageMs = () =>
    running === 0 || suspended ? null : time.now() - Math.max(tickedAt, startedAt);

  return {
    noteTick() {
      tickedAt = time.now();
    },
    run() {
      if (running === 0) startedAt = time.now();
      running += 1;
      let counted = true;
      return () => {
        if (counted) running -= 1;
        counted = false;
      };
    },
    isRunning: () => running > 0,
    ageMs,
    isStale: () => (ageMs() ?? 0) > VENUE_FEED_STALE_MS,
    isSuspended: () => suspended,
    suspend() {
      suspended = true;
    },
    resume() {
      if (!suspended) return;
      suspended = false;
      resumedAt = time.now();
      if (running > 0) tickedAt = resumedAt;
    },
    resumedAt: () => resumedAt,
  };
}
