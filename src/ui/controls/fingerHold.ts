import type { GestureResponderEvent } from 'react-native';
import { drawingTouches } from './drawingTouches';

/** So long a finger rests before it selects: until then it may be about to scroll. */
const HOLD_MS = 180;
const MOVE_TOLERANCE_PX = 8;

interface Spot {
  x: number;
  y: number;
}

interface FingerHoldTarget<At extends Spot> {
  /** The page must not scroll while this is true. */
  onActive?: (isActive: boolean) => void;
  /** Told at most once in a frame; null when the selection ends. */
  onSelect: (at: At | null) => void;
}

/** The touch handlers of a drawing that a resting finger reads. `end` is for when it goes. */
export function fingerHoldTouches<At extends Spot>(
  spotOf: (event: GestureResponderEvent) => At,
  target: FingerHoldTarget<At>,
) {
  const { start, move, end, isActive } = createFingerHold(target);
  const touches = drawingTouches({
    isActive,
    start: (event) => start(spotOf(event)),
    claims(event) {
      move(spotOf(event));
      return isActive();
    },
    move: (event) => move(spotOf(event)),
    end,
  });
  return { touches, end };
}

/** Tells a finger that rests on the drawing from one that scrolls the page. */
function createFingerHold<At extends Spot>({ onActive, onSelect }: FingerHoldTarget<At>) {
  let began: At | null = null;
  let newest: At | null = null;
  let isActive = false;
  let hold: ReturnType<typeof setTimeout> | undefined;
  let frame: number | null = null;

  function select(at: At) {
    newest = at;
    frame ??= requestAnimationFrame(() => {
      frame = null;
      onSelect(newest);
    });
  }

  return {
    isActive: () => isActive,
    start(at: At) {
      clearTimeout(hold);
      began = at;
      hold = setTimeout(() => {
        isActive = true;
        onActive?.(true);
        select(at);
      }, HOLD_MS);
    },
    move(at: At) {
      if (isActive) return select(at);
      const way = began ? Math.max(Math.abs(at.x - began.x), Math.abs(at.y - began.y)) : 0;
      if (way > MOVE_TOLERANCE_PX) clearTimeout(hold);
    },
    end() {
      clearTimeout(hold);
      if (frame !== null) cancelAnimationFrame(frame);
      frame = null;
      began = null;
      if (!isActive) return;
      isActive = false;
      onActive?.(false);
      onSelect(null);
    },
  };
}
