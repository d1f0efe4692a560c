import { clamp } from '@/lib/clamp';

/** The slots of a chart, as its zoom and its offset choose them from the loaded candles. */
export interface VisibleWindow {
  /** How many slots the right edge lies before the newest candle. Negative: empty slots after it. */
  off: number;
  /** Index of the candle in the first slot; negative where empty slots come before the oldest. */
  start: number;
  /** One past the index in the last slot. */
  end: number;
  /** Empty slots before the oldest candle. */
  leftGap: number;
  /** Index of the first candle in view. */
  first: number;
  /** How many candles are in view. */
  bars: number;
  /** The newest candle is in view. */
  atLatest: boolean;
}

export const VISIBLE_BARS = 56;
export const MIN_ZOOM_BARS = 12;
export const MAX_ZOOM_BARS = 240;
/** Candles that stay in view, however far the user goes. */
export const MIN_VISIBLE_BARS = 6;
export const DEFAULT_OFFSET = -6;

/** Halves go up, also below zero, and there is one zero only. */
export const roundHalfUp = (value: number): number => Math.floor(value + 0.5) + 0;

export const clampZoomBars = (zoom: number): number =>
  Number.isFinite(zoom) ? clamp(roundHalfUp(zoom), MIN_ZOOM_BARS, MAX_ZOOM_BARS) : VISIBLE_BARS;

export const minOffset = (zoom = VISIBLE_BARS): number => -(zoom - MIN_VISIBLE_BARS);
export const maxLeftGap = (zoom = VISIBLE_BARS): number => zoom - MIN_VISIBLE_BARS;

/** @param historyEnd nothing older will come, so that the view may go beyond the oldest candle */
export const maxOffset = (n: number, historyEnd = false, zoom = VISIBLE_BARS): number =>
  Math.max(0, n - zoom) + (historyEnd ? maxLeftGap(zoom) : 0);

export function clampOffset(
  offset: number,
  n: number,
  historyEnd = false,
  zoom = VISIBLE_BARS,
): number {
  const wanted = Number.isFinite(offset) ? roundHalfUp(offset) : DEFAULT_OFFSET;
  const off = clamp(wanted, minOffset(zoom), maxOffset(n, historyEnd, zoom));
  // All of these show every candle from the left edge on: a drag would seem to do nothing.
  const isDead = n < zoom && off >= n - zoom && off < 0;
  return isDead ? 0 : off;
}

export function visibleWindow(
  n: number,
  offset: number,
  historyEnd = false,
  zoom = VISIBLE_BARS,
): VisibleWindow {
  const off = clampOffset(offset, n, historyEnd, zoom);
  const leftGap = Math.max(0, off - Math.max(0, n - zoom));
  const start = leftGap > 0 ? -leftGap : Math.max(0, n - off - zoom);
  const end = start + zoom;
  const first = Math.max(0, start);
  return {
    off,
    start,
    end,
    leftGap,
    first,
    bars: Math.max(0, Math.min(end, n) - first),
    atLatest: end >= n,
  };
}

/** The oldest loaded candle is less than one view away: time for older ones. */
export const nearOldestLoaded = (start: number, zoom = VISIBLE_BARS): boolean =>
  start >= 0 && start < zoom;

/**
 * The candle under a finger, by its index among those in view; null over an empty slot.
 *
 * @param x from the left edge of the view
 */
export function crosshairIndex(
  x: number,
  slotWidth: number,
  inView: number,
  leftGap = 0,
  zoom = VISIBLE_BARS,
): number | null {
  if (!(slotWidth > 0) || inView <= 0) return null;
  const slot = Math.floor(x / slotWidth);
  const index = slot - leftGap;
  if (index < 0) return slot < 0 && leftGap === 0 ? 0 : null;
  if (index < inView) return index;
  const reachesEdge = leftGap + inView >= zoom;
  return slot >= zoom && reachesEdge ? inView - 1 : null;
}
