import type { VenueTime } from '../connection/time';

export interface SteppedTime extends VenueTime {
  /** Moves the clock on and runs what falls due on the way, in order. */
  advance(ms: number): void;
}

interface Timer {
  readonly id: number;
  due: number;
  readonly run: () => void;
  readonly periodMs?: number;
}

/** A clock and timers that move by hand: an hour takes as long as its work. */
export function createSteppedTime(start: number): SteppedTime {
  /** The next one last. */
  const timers: Timer[] = [];
  let now = start;
  let lastId = 0;

  function add(timer: Timer): number {
    let at = timers.length;
    while (at > 0 && timers[at - 1]!.due <= timer.due) at -= 1;
    timers.splice(at, 0, timer);
    return timer.id;
  }

  return {
    now: () => now,
    timeout: (run, delayMs) => add({ id: ++lastId, due: now + delayMs, run }),
    interval: (run, periodMs) => add({ id: ++lastId, due: now + periodMs, run, periodMs }),
    clear(id) {
      const at = id === null ? -1 : timers.findIndex((timer) => timer.id === id);
      if (at >= 0) timers.splice(at, 1);
    },
    pump() {},
    advance(ms) {
      const target = now + ms;
      for (;;) {
        const next = timers.at(-1);
        if (!next || next.due > target) break;
        timers.pop();
        now = next.due;
        if (next.periodMs !== undefined) add({ ...next, due: now + next.periodMs });
        next.run();
      }
      now = target;
    },
  };
}
