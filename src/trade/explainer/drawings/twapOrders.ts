/*
 * Holds the price path, the seven orders and the progress bar of the TWAP drawing. Counts and
 * states derive from `TWAP_ORDER_XS` and `TWAP_CURRENT_ORDER`, while the path and the label
 * offsets are set by hand and must be kept in step with them.
 */
import { ILLUSTRATION_HEIGHT, pathOf, PLOT_BOTTOM, type PathPoint, type Plot } from './plot';

export const TWAP_ROOM = { left: 22, rightMargin: 22, highest: 3600, lowest: 700 };
/** The progress bar needs room below the plot. */
export const TWAP_ILLUSTRATION_HEIGHT = ILLUSTRATION_HEIGHT + 16;

export const TWAP_ORDER_XS = [0.125, 0.25, 0.375, 0.5, 0.625, 0.75, 0.875] as const;
export const TWAP_CURRENT_ORDER = 4;
/**
 * Seven orders have six gaps between them; with the fourth order current, three of those are done.
 */
export const TWAP_PROGRESS_SEGMENTS = TWAP_ORDER_XS.length - 1;
export const TWAP_PROGRESS_DONE = TWAP_CURRENT_ORDER - 1;
export const TWAP_PROGRESS_TOP = PLOT_BOTTOM + 8;

const PAST = pathOf(
  [0.125, 2295],
  [0.17, 1425],
  [0.25, 1715],
  [0.31, 1280],
  [0.375, 2382],
  [0.44, 3455],
  [0.5, 2788],
);
/**
 * Repeats the last point of `PAST`, so the dotted stroke starts where the solid one ends.
 */
const FUTURE = pathOf(
  [0.5, 2788],
  [0.56, 1715],
  [0.625, 2295],
  [0.7, 1300],
  [0.75, 990],
  [0.83, 1900],
  [0.875, 2440],
  [0.92, 2900],
);

export interface TwapOrderMarker {
  n: number;
  pt: PathPoint;
  state: 'done' | 'current' | 'pending';
  dx: number;
  dy: number;
}

const USUAL_OFFSET = { dx: -22, dy: -24 };
/** Where the usual place would lie on the path. */
const OFFSETS: { [n: number]: typeof USUAL_OFFSET } = {
  3: { dx: -46, dy: -24 },
  4: { dx: 2, dy: -24 },
  6: { dx: -66, dy: -8 },
  7: { dx: -42, dy: -24 },
};

export const twapStrokes = () => ({ solid: PAST, dotted: FUTURE });

export function twapOrderMarkers(): TwapOrderMarker[] {
  const path = [...PAST, ...FUTURE];
  return TWAP_ORDER_XS.map((x, index) => {
    const n = index + 1;
    // Matches `x` exactly, so each order's share must also appear as a point of the path;
    // otherwise `pt` is undefined despite the `!`. 0.5 occurs twice, and the first match, from
    // `PAST`, has the same price.
    return { n, pt: path.find((point) => point.x === x)!, state: stateOf(n), ...offsetOf(n) };
  });
}

function stateOf(n: number): TwapOrderMarker['state'] {
  if (n === TWAP_CURRENT_ORDER) return 'current';
  return n < TWAP_CURRENT_ORDER ? 'done' : 'pending';
}

const offsetOf = (n: number) => OFFSETS[n] ?? USUAL_OFFSET;

/** One bar between each order and the next. Two points part neighbours. */
export function twapProgressBars({ x }: Plot) {
  return Array.from({ length: TWAP_PROGRESS_SEGMENTS }, (_, index) => {
    // The outer ends stay on their orders and only inner ends give up a pixel. At width 320 the
    // first bar runs from 56.5 to 90 and the second from 92 to 124.5.
    const left = x(TWAP_ORDER_XS[index]!) + (index > 0 ? 1 : 0);
    const right = x(TWAP_ORDER_XS[index + 1]!) - (index < TWAP_PROGRESS_SEGMENTS - 1 ? 1 : 0);
    return {
      left,
      width: Math.max(0, right - left),
      isDone: index < TWAP_PROGRESS_DONE,
    };
  });
}
