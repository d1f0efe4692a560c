import { clamp } from '@/lib/clamp';
import type { ChartModel } from '../model/chartModel';
import { pinchZoom } from '../window/pinchZoom';
import { clampOffset, crosshairIndex, roundHalfUp } from '../window/visibleWindow';

/** How long a finger rests before it holds the crosshair. */
export const LONG_PRESS_MS = 180;
const PAN_START_PX = 8;
/** How much more sideways than up or down a pan has to go: the page scrolls by the rest. */
const PAN_DOMINANCE = 1.5;
const PINCH_DEAD_ZONE = 0.02;

/** `x` and `y` within the chart's frame, the others on the screen. */
export interface Finger {
  x: number;
  y: number;
  pageX: number;
  pageY: number;
}

export interface Crosshair {
  /** Of the candle, among those in view; null over an empty slot. */
  i: number | null;
  y: number;
}

export interface ChartView {
  offset: number;
  /** What the finger has moved beyond whole slots, in points. */
  rest: number;
  /** The zoom. */
  bars: number;
}

/** What gestures act on: always the newest, whatever was there when they began. */
export interface GestureTarget {
  /** Null while nothing is drawn, or only an old picture. */
  model: () => ChartModel | null;
  show: (view: Partial<ChartView>) => void;
  setCrosshair: (crosshair: Crosshair | null) => void;
  /** The page must not scroll meanwhile. */
  onInteracting: (isInteracting: boolean) => void;
  /** A crosshair that is let go stays until the next touch. */
  keepsCrosshair: () => boolean;
}

interface PinchStart {
  distance: number;
  bars: number;
  off: number;
  focalFrac: number;
  isApplied: boolean;
}

type Mode = 'none' | 'cross' | 'pan' | 'pinch';

/** Tells a crosshair, a pan and a pinch from each other, and from a scroll of the page. */
export function createChartGestures(target: GestureTarget) {
  let mode: Mode = 'none';
  let longPress: ReturnType<typeof setTimeout> | null = null;
  let start = { x: 0, y: 0, pageX: 0, pageY: 0, off: 0 };
  let pinch: PinchStart | null = null;

  function cancelLongPress() {
    if (longPress !== null) clearTimeout(longPress);
    longPress = null;
  }

  function enter(next: Mode) {
    cancelLongPress();
    const wasActive = mode !== 'none';
    mode = next;
    if (wasActive !== (next !== 'none')) target.onInteracting(next !== 'none');
  }

  function placeCrosshair({ x, y }: Pick<Finger, 'x' | 'y'>) {
    const model = target.model();
    if (!model) return;
    const { slot, c, leftGap, bars, paneH } = model;
    target.setCrosshair({
      i: crosshairIndex(x, slot, c.length, leftGap, bars),
      y: clamp(y, 0, paneH),
    });
  }

  function beginPinch([one, other]: readonly Finger[]) {
    const model = target.model();
    if (!model || !one || !other) return false;
    const { slot, bars, off } = model;
    const focal = (one.x + other.x) / 2 / (slot * (bars + 1));
    const focalFrac = Number.isFinite(focal) ? clamp(focal, 0, 1) : 0.5;
    pinch = { distance: distanceOf(one, other), bars, off, focalFrac, isApplied: false };
    enter('pinch');
    return true;
  }

  function movePinch(begun: PinchStart, [one, other]: readonly Finger[]) {
    const model = target.model();
    if (!model || !one || !other) return;
    const ratio = distanceOf(one, other) / begun.distance;
    if (!begun.isApplied && Math.abs(ratio - 1) < PINCH_DEAD_ZONE) return;
    begun.isApplied = true;
    const { n, historyEnd } = model;
    const { bars, off } = pinchZoom({
      startBars: begun.bars,
      startOff: begun.off,
      focalFrac: begun.focalFrac,
      ratio,
      n,
      historyEnd,
    });
    target.show({ bars, offset: off, rest: 0 });
  }

  function pan(x: number) {
    const model = target.model();
    if (!model) return;
    const { slot, n, historyEnd, bars } = model;
    const moved = (x - start.x) / slot;
    const wanted = start.off + roundHalfUp(moved);
    const offset = clampOffset(wanted, n, historyEnd, bars);
    // At the end of the way the picture stands still.
    const rest = offset === wanted ? (start.off + moved - offset) * slot : 0;
    target.show({ offset, rest });
  }

  return {
    isActive: () => mode !== 'none',

    /** A finger has come down. Nothing is taken yet: it may be a tap, or a scroll of the page. */
    start(fingers: readonly Finger[]) {
      cancelLongPress();
      const model = target.model();
      const [first] = fingers;
      if (!model || !first || fingers.length > 1) return;
      enter('none');
      start = { ...first, off: model.off };
      longPress = setTimeout(() => {
        enter('cross');
        placeCrosshair(start);
      }, LONG_PRESS_MS);
    },

    /** The finger has come down on a button: it is no tap on the chart, and holds no candle. */
    leave: cancelLongPress,

    /**
     * The finger has moved, whoever has it by now: a sheet that is pulled shut takes it, and the
     * chart with it. So only its way on the screen counts.
     */
    passed({ pageX, pageY }: Pick<Finger, 'pageX' | 'pageY'>) {
      if (Math.hypot(pageX - start.pageX, pageY - start.pageY) > PAN_START_PX) cancelLongPress();
    },

    /** Whether this move is the chart's, while nobody has it yet. */
    claims(fingers: readonly Finger[]): boolean {
      if (mode !== 'none') return true;
      const [first] = fingers;
      if (!target.model() || !first) return false;
      if (fingers.length > 1) return beginPinch(fingers);
      const dx = Math.abs(first.x - start.x);
      const dy = Math.abs(first.y - start.y);
      if (dx > PAN_START_PX && dx > PAN_DOMINANCE * dy) {
        enter('pan');
        return true;
      }
      if (dy > PAN_START_PX) cancelLongPress();
      return false;
    },

    move(fingers: readonly Finger[]) {
      const [first] = fingers;
      if (!first) return;
      if (fingers.length > 1 && mode !== 'cross') {
        if (mode === 'pinch' && pinch) movePinch(pinch, fingers);
        else beginPinch(fingers);
      } else if (mode === 'cross') placeCrosshair(first);
      else if (mode === 'pan') pan(first.x);
    },

    /** Also when the chart goes away, or the page would stay locked. */
    end() {
      const wasTouched = longPress !== null || mode !== 'none';
      const isKept = mode === 'cross' && target.keepsCrosshair();
      if (mode === 'pan') target.show({ rest: 0 });
      enter('none');
      if (wasTouched && !isKept) target.setCrosshair(null);
    },
  };
}

const distanceOf = (one: Finger, other: Finger): number =>
  Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY);
