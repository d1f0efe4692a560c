import type { TimerId, VenueTime } from '../connection/time';
import { isHeld, type ScreenGate } from './screenGate';

const FRAME_MS = 16;

export interface Throttled<T> {
  push(value: T): void;
  /** Drops what waits. The gate is no longer listened to. */
  cancel(): void;
}

/**
 * Hands on the newest value only, at most once per `everyMs` (0: once per frame). While the gate is
 * closed the newest value waits for it; only the very first one goes through, so that a screen
 * opened behind another is not empty.
 */
export function throttled<T>(
  time: VenueTime,
  deliver: (value: T) => void,
  everyMs = 0,
  gate: ScreenGate | null = null,
): Throttled<T> {
  let waiting: { value: T } | null = null;
  let timer: TimerId | null = null;
  let deliveredAt: number | null = null;

  const mustWait = () => deliveredAt !== null && isHeld(gate);

  function flush() {
    time.clear(timer);
    timer = null;
    if (!waiting || mustWait()) return;
    const { value } = waiting;
    waiting = null;
    deliveredAt = time.now();
    deliver(value);
  }

  const stopListening = gate?.subscribe(flush);

  return {
    push(value) {
      waiting = { value };
      if (timer !== null || mustWait()) return;
      // Never below 0: after the phone's clock was set back, prices would stand still for as long.
      const sinceLast = Math.max(0, time.now() - (deliveredAt ?? -Infinity));
      timer = time.timeout(flush, everyMs > 0 ? Math.max(0, everyMs - sinceLast) : FRAME_MS);
    },
    cancel() {
      time.clear(timer);
      timer = null;
      waiting = null;
      stopListening?.();
    },
  };
}
