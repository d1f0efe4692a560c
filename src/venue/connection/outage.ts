import { attempt } from '@/core/attempt';
import { isFetchDeadlineError, isNetworkFailure } from '@/core/timers/deadlines';
import { clamp } from '@/lib/clamp';
import { createListeners } from '@/lib/listeners';
import type { VenueTime } from './time';

/** So many different reads in a row that only a gateway answered, or nobody. */
const OUTAGE_AFTER = 3;
/** The longer it lasts, the less often somebody looks whether the venue is back. */
const LOOK_PAUSE_SHARE = 1 / 20;
const LOOK_PAUSE_MIN_MS = 2000;
const LOOK_PAUSE_MAX_MS = 15_000;
/** A read that weighs more than balances leaves the look to them, unless none comes. */
const DEAR_LOOK_DELAY_MS = 4000;
/** Of balances and prices. */
export const LIGHT_WEIGHT = 2;

/** Whether the venue can be reached at all, by what became of the reads. */
export interface Outage {
  isVenueOut(): boolean;
  /** The last read was in vain: what is dear and can wait had better do so. */
  mayVenueBeOut(): boolean;
  /** From when on a read of this weight may look whether the venue is back; null while it is there. */
  lookAt(weight: number): number | null;
  /** What became of the read with this key. */
  noteAnswer(key: string, response: Response): void;
  noteFailure(key: string, error: unknown): void;
  /** Somebody asks for it: the next read may look. */
  lookNow(): void;
  /** Told when the venue answers again. Answers the removal. */
  onVenueBack(listener: () => void): () => void;
}

export function createOutage(time: Pick<VenueTime, 'now'>): Outage {
  /** Keys of the reads in vain since the last answer. */
  const missed = new Set<string>();
  let missedSince = 0;
  let dueAt = 0;
  const { subscribe, tell } = createListeners();

  const isVenueOut = () => missed.size >= OUTAGE_AFTER;

  /** Without a network a look burdens nobody, and need not become rarer. */
  function noteMissed(key: string, isNetworkThere: boolean) {
    const now = time.now();
    if (missed.size === 0) missedSince = now;
    missed.add(key);
    const lasted = isNetworkThere ? now - missedSince : 0;
    const pause = clamp(lasted * LOOK_PAUSE_SHARE, LOOK_PAUSE_MIN_MS, LOOK_PAUSE_MAX_MS);
    // By chance up to half as long: not all phones come back in the same second.
    dueAt = now + pause * (1 - Math.random() / 2);
  }

  return {
    isVenueOut,
    mayVenueBeOut: () => missed.size > 0,
    lookAt(weight) {
      if (!isVenueOut()) return null;
      // A time that lies further ahead is from before the phone's clock was set back.
      dueAt = Math.min(dueAt, time.now() + LOOK_PAUSE_MAX_MS);
      return weight > LIGHT_WEIGHT ? dueAt + DEAR_LOOK_DELAY_MS : dueAt;
    },
    noteAnswer(key, { status }) {
      if (status >= 502 && status <= 504) return noteMissed(key, true);
      const wasOut = isVenueOut();
      missed.clear();
      // Whoever has asked takes the answer first.
      if (wasOut) queueMicrotask(tell);
    },
    noteFailure(key, error) {
      if (isNetworkFailure(error)) noteMissed(key, false);
      else if (isFetchDeadlineError(error)) noteMissed(key, true);
    },
    lookNow() {
      dueAt = 0;
    },
    onVenueBack: (listener) => subscribe(() => attempt(listener)),
  };
}
