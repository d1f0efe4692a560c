/*
 * Holds the points of the conditional drawing and cuts them into strokes and markers. Both futures
 * start at the last point of the history, so the three paths join. `pathStrokes` and `markersFor`
 * address points by index, so adding or removing one means adjusting `CUTS` and the marker indexes
 * together.
 */
import { pathOf, type IllustrationMarker, type PathPoint } from './plot';

export type ConditionalVariant = 'limit' | 'market';

/**
 * The extremes are those of the paths: the history starts at 280 on the lower edge, and the rise
 * ends at 3560 on the upper.
 */
export const CONDITIONAL_ROOM = { left: 44, rightMargin: 6, highest: 3560, lowest: 280 };
export const GRIDLINES = [3000, 1500] as const;

export const CONDITIONAL_HISTORY = pathOf([0, 280], [0.225, 1410], [0.31, 1075], [0.465, 2160]);
const CURRENT = CONDITIONAL_HISTORY.at(-1)!;

/**
 * Index 0 is the current price. The stop prices are `up[4]`, 3000, and `down[2]`, 1500, the same
 * as the gridlines.
 */
const FUTURES = {
  up: [
    CURRENT,
    ...pathOf(
      [0.581, 2960],
      [0.678, 2535],
      [0.729, 2745],
      [0.791, 3000],
      [0.853, 3224],
      [0.946, 3560],
    ),
  ],
  down: [
    CURRENT,
    ...pathOf([0.62, 1680], [0.678, 1500], [0.744, 1307], [0.868, 945], [0.946, 1470]),
  ],
};

/** The points at which a future changes its stroke. */
const CUTS = {
  limit: { up: [3, 5], down: [1, 3] },
  market: { up: [4, 4], down: [2, 2] },
} as const;

export interface PathStrokes {
  dotted: PathPoint[];
  /** From one limit price to the other; empty where there is none. */
  dottedAccent: PathPoint[];
  dashed: PathPoint[];
}

/** One of the two futures. Neighbouring pieces share their end point. */
export function pathStrokes(variant: ConditionalVariant, direction: 'up' | 'down'): PathStrokes {
  const path = FUTURES[direction];
  // For a limit that rises, 3 and 5 give dotted points 0 to 3, accented points 3 to 5 (2745, 3000,
  // 3224) and dashed points 5 to 6. Equal cuts leave no middle piece.
  const [from, to] = CUTS[variant][direction];
  return {
    dotted: path.slice(0, from + 1),
    dottedAccent: from === to ? [] : path.slice(from, to + 1),
    dashed: path.slice(to),
  };
}

export function markersFor(variant: ConditionalVariant): IllustrationMarker[] {
  const { up, down } = FUTURES;
  const stops: IllustrationMarker[] = [
    { key: 'A', pt: CURRENT, kind: 'current', label: 'A', dx: -18, dy: -22 },
    { key: 'B', pt: up[4]!, kind: 'stop', label: 'B', dx: -12, dy: 8 },
    { key: 'C', pt: down[2]!, kind: 'stop', label: 'C', dx: -12, dy: 8 },
  ];
  if (variant === 'market') return stops;
  return [
    ...stops,
    { key: 'B1', pt: up[3]!, kind: 'limit', label: 'B1', dx: -14, dy: 8 },
    { key: 'B2', pt: up[5]!, kind: 'limit', label: 'B2', dx: 6, dy: 4 },
    { key: 'C1', pt: down[1]!, kind: 'limit', label: 'C1', dx: -18, dy: 6 },
    { key: 'C2', pt: down[3]!, kind: 'limit', label: 'C2', dx: 2, dy: 6 },
  ];
}
