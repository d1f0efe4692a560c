import { clamp } from '@/lib/clamp';
import type { TimerId, VenueTime } from '../connection/time';
import type { KeptRead } from './keptRead';

/** So often it is looked whether a read has become due for another reason than time. */
const LOOK_EVERY_MS = 10_000;

type AnyRead = Pick<KeptRead<unknown>, 'due' | 'send'>;

/** Sends reads when they are due; those that are due together go together. */
export interface ReadRounds {
  add(read: AnyRead): void;
  remove(read: AnyRead): void;
  /** After anything that may have changed what is due. */
  look(): void;
}

interface RoundsNeeds {
  time: VenueTime;
  /** While the app is away nothing is read. */
  isAppActive(): boolean;
  /** Routine reads may come so much earlier when others are sent anyway. */
  joinMs?: number;
}

export function createReadRounds({ time, isAppActive, joinMs = 0 }: RoundsNeeds): ReadRounds {
  const reads = new Set<AnyRead>();
  let timer: TimerId | null = null;

  function look() {
    time.clear(timer);
    timer = null;
    if (reads.size === 0 || !isAppActive()) return;
    const dueAt = Math.min(...[...reads].map((read) => read.due().at));
    const waitMs = clamp(dueAt - time.now(), 0, LOOK_EVERY_MS);
    timer = time.timeout(run, waitMs);
  }

  function run() {
    if (!isAppActive()) return;
    const now = time.now();
    // All are judged before the first is sent: what is sent delays what comes after.
    const dues = [...reads].map((read) => ({ read, ...read.due() }));
    if (dues.some(({ at }) => at <= now)) {
      for (const { read, at, cause } of dues) {
        if (at <= (cause === 'tick' ? now + joinMs : now)) read.send(cause);
      }
    }
    look();
  }

  return {
    add(read) {
      reads.add(read);
      look();
    },
    remove(read) {
      reads.delete(read);
      look();
    },
    look,
  };
}
