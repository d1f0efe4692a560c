import { clamp } from '@/lib/clamp';
import { clampOffset, clampZoomBars, visibleWindow } from './visibleWindow';

export interface Pinch {
  /** The zoom and the offset with which the pinch began. */
  startBars: number;
  startOff: number;
  /** The distance of the fingers, as a multiple of that at the start. */
  ratio: number;
  /** Where between the edges the middle of the fingers was, from 0 to 1. */
  focalFrac: number;
  n: number;
  historyEnd: boolean;
}

/** Zooms so that the candle between the fingers stays there. */
export function pinchZoom(pinch: Pinch): { bars: number; off: number } {
  const { n, historyEnd } = pinch;
  const before = clampZoomBars(pinch.startBars);
  const ratio = Number.isFinite(pinch.ratio) && pinch.ratio > 0 ? pinch.ratio : 1;
  const focal = Number.isFinite(pinch.focalFrac) ? clamp(pinch.focalFrac, 0, 1) : 0.5;
  const bars = clampZoomBars(before / ratio);
  // There is room for one slot more than the zoom shows.
  const start =
    visibleWindow(n, pinch.startOff, historyEnd, before).start +
    focal * (before + 1) -
    focal * (bars + 1);
  const off = (start > 0 ? n - bars : Math.max(0, n - bars)) - start;
  return { bars, off: clampOffset(off, n, historyEnd, bars) };
}
