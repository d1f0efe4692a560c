/** So long a finger rests before it selects: until then it may be about to scroll. */
const DEPTH_HOLD_MS = 180;
const MOVE_TOLERANCE_PX = 8;

interface DepthHoldTarget {
  /** The page must not scroll while this is true. */
  onActive: (isActive: boolean) => void;
  /** Told at most once in a frame; null when the selection ends. */
  onSelect: (x: number | null) => void;
}

interface Spot {
  x: number;
  y: number;
}

/** Tells a finger that rests on the drawing from one that scrolls the page. */
export function createDepthHold({ onActive, onSelect }: DepthHoldTarget) {
  let began: Spot | null = null;
  let x = 0;
  let isActive = false;
  let hold: ReturnType<typeof setTimeout> | undefined;
  let frame: number | null = null;

  function select(nextX: number) {
    x = nextX;
    frame ??= requestAnimationFrame(() => {
      frame = null;
      onSelect(x);
    });
  }

  return {
    isActive: () => isActive,
    start(at: Spot) {
      clearTimeout(hold);
      began = at;
      hold = setTimeout(() => {
        isActive = true;
        onActive(true);
        select(at.x);
      }, DEPTH_HOLD_MS);
    },
    move(at: Spot) {
      if (isActive) return select(at.x);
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
      onActive(false);
      onSelect(null);
    },
  };
}
