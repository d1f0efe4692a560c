import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { createListeners } from '@/lib/listeners';
import { clock } from '@/platform/clock';

/** Lists that nobody touches are sorted anew this often. */
export const RERANK_INTERVAL_MS = 3_000;
/** The longest that a finger keeps their order. */
export const HOLD_MAX_MS = 30_000;
/** The same of a list that coasts after a fling. */
export const MOMENTUM_MAX_MS = 6_000;

type Gesture = 'touch' | 'drag' | 'fling';

/**
 * Says when lists with moving figures may be sorted anew: each time its number changes. Not while a
 * finger rests on one of them, drags or flings it, nor shortly after.
 */
export function createRankTurns() {
  const { subscribe, tell } = createListeners();
  const gestures = new Set<Gesture>();
  let turn = 0;
  let timer: number | null = null;
  let isRunning = false;
  /** The newest gesture. */
  let begunAt = -Infinity;
  /** The last turn, or the end of the last gesture. */
  let restedAt = clock.monotonic();

  function heldUntil(): number {
    if (gestures.size === 0) return -Infinity;
    const isFlingAlone = !gestures.has('touch') && !gestures.has('drag');
    return begunAt + (isFlingAlone ? MOMENTUM_MAX_MS : HOLD_MAX_MS);
  }

  function schedule() {
    clearSure(timer);
    timer = null;
    if (!isRunning) return;
    const due = gestures.size > 0 ? heldUntil() : restedAt + RERANK_INTERVAL_MS;
    timer = sureTimeout(takeTurn, Math.ceil(due - clock.monotonic()));
  }

  function takeTurn() {
    const now = clock.monotonic();
    if (now >= Math.max(heldUntil(), restedAt + RERANK_INTERVAL_MS)) {
      gestures.clear();
      restedAt = now;
      turn += 1;
      tell();
    }
    schedule();
  }

  const begin = (gesture: Gesture) => () => {
    if (gesture !== 'fling') gestures.delete('fling');
    gestures.add(gesture);
    begunAt = clock.monotonic();
  };

  const end = (gesture: Gesture) => () => {
    if (!gestures.delete(gesture) || gestures.size > 0) return;
    restedAt = clock.monotonic();
    schedule();
  };

  return {
    turn: () => turn,
    subscribe,
    isHeld: () => clock.monotonic() < heldUntil(),
    /** Only while somebody sees the lists. */
    run(isSeen: boolean) {
      isRunning = isSeen;
      schedule();
    },
    /** What to spread on each of the lists. */
    listProps: {
      onTouchStart: begin('touch'),
      onTouchEnd: end('touch'),
      onTouchCancel: end('touch'),
      onScrollBeginDrag: begin('drag'),
      onScrollEndDrag: end('drag'),
      onMomentumScrollBegin: begin('fling'),
      onMomentumScrollEnd: end('fling'),
      /** A browser tells of drags and flings by their offsets alone. */
      onScroll() {
        const now = clock.monotonic();
        if (now < begunAt + MOMENTUM_MAX_MS) restedAt = now;
      },
    },
  };
}
