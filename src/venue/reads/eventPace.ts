import type { VenueTime } from '../connection/time';

const SHORTEST_PAUSE_MS = 1000;
/** With the answer's own time nothing on screen is more than five seconds old. */
const LONGEST_PAUSE_MS = 4000;
/** Request weight of the last minute, from which on the pauses grow, and at which they are longest. */
const EASY_WEIGHT = 250;
const BUSY_WEIGHT = 500;

/** Keeps the reads that events cause apart: a large order may fill in hundreds of bits. */
export interface EventPace {
  /** When the next one may go, in epoch milliseconds. */
  freeAt(): number;
  note(): void;
}

/** @param spent the request weight of the last minute */
export function createEventPace({
  time,
  spent,
}: {
  time: VenueTime;
  spent: () => number;
}): EventPace {
  let lastAt = -Infinity;
  return {
    // A last time that lies ahead is from before the phone's clock was set back.
    freeAt: () => (lastAt > time.now() ? -Infinity : lastAt + eventPauseMs(spent())),
    note() {
      lastAt = time.now();
    },
  };
}

/** The more of the minute's allowance is used up, the longer. */
export function eventPauseMs(weight: number): number {
  const share = (weight - EASY_WEIGHT) / (BUSY_WEIGHT - EASY_WEIGHT);
  const growth = Math.min(1, Math.max(0, share));
  return SHORTEST_PAUSE_MS + growth * (LONGEST_PAUSE_MS - SHORTEST_PAUSE_MS);
}
