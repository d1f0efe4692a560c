import { clamp } from '@/lib/clamp';
import type { VenueTime } from '../connection/time';

const SHORTEST_PAUSE_MS = 1000;
/** With the answer's own time nothing on screen is more than five seconds old. */
const LONGEST_PAUSE_MS = 4000;
/** Between these request weights of the last minute the pauses grow to the longest. */
export type PaceWeights = readonly [easy: number, busy: number];

/** A list of orders costs ten times as much as balances: it gives way first. */
export const BALANCES_PACE: PaceWeights = [400, 650];
export const ORDERS_PACE: PaceWeights = [250, 500];

/** Keeps the reads that events cause apart: a large order may fill in hundreds of bits. */
export interface EventPace {
  /** When the next one may go, in epoch milliseconds. */
  freeAt(): number;
  note(): void;
}

interface PaceNeeds {
  time: VenueTime;
  /** The request weight of the last minute. */
  spent(): number;
  weights: PaceWeights;
}

export function createEventPace({ time, spent, weights }: PaceNeeds): EventPace {
  let lastAt = -Infinity;
  return {
    // A last time that lies ahead is from before the phone's clock was set back.
    freeAt: () => (lastAt > time.now() ? -Infinity : lastAt + eventPauseMs(spent(), weights)),
    note() {
      lastAt = time.now();
    },
  };
}

/** The more of the minute's allowance is used up, the longer. */
export function eventPauseMs(weight: number, [easy, busy]: PaceWeights): number {
  const share = (weight - easy) / (busy - easy);
  const growth = clamp(share, 0, 1);
  return SHORTEST_PAUSE_MS + growth * (LONGEST_PAUSE_MS - SHORTEST_PAUSE_MS);
}
