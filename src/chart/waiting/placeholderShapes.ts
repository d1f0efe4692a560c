/*
 * Works out a made-up chart from its size alone. Sines of the bar's index take the place of random
 * numbers, so the same size gives the same shapes in every render. The centres of the bars can be
 * passed on to lineSegments, which joins them into a line.
 */
import { clamp } from '@/lib/clamp';

/**
 * Three more than BARS, which leaves the last slots on the right empty.
 */
const SLOTS = 24;
const BARS = 21;
const GRID_STEP_PX = 56;
const TOP_FRACTION = 0.06;
const RANGE_FRACTION = 0.88;
const VOLUME_FRACTION = 0.65;
const SCALE_GAP_PX = 4;

export interface PlaceholderSize {
  width: number;
  /** With the time axis. */
  chartH: number;
  /** 0: there is no lower pane. */
  subH: number;
  timeAxisH: number;
  scaleW: number;
}

/** The outline of a chart that is still to come: always the same candles. */
export function placeholderShapes({ width, chartH, subH, timeAxisH, scaleW }: PlaceholderSize) {
  const pane = Math.max(0, chartH - timeAxisH);
  const plot = Math.max(0, width - scaleW - SCALE_GAP_PX);
  const slot = plot / SLOTS;
  const bodyW = Math.max(3, Math.round(slot * 0.45));
  const bars = Array.from({ length: BARS }, (_, i) => {
    // Stays between 0.19 and 0.81. As y grows downwards, a larger value stands lower.
    const mid = 0.5 + 0.24 * Math.sin(0.33 * i + 0.9) + 0.07 * Math.sin(1.17 * i + 2);
    const half = 0.03 + 0.045 * Math.abs(Math.sin(1.73 * i + 0.4));
    // At most 0.8, so a volume bar takes up to 0.65 * 0.8 = 0.52 of the lower pane.
    const volume = 0.2 + 0.6 * Math.abs(Math.sin(0.9 * i + 1.3));
    const center = { x: slot * (i + 0.5), y: pane * (TOP_FRACTION + RANGE_FRACTION * mid) };
    // In a pane of 300 the bodies are 16 to 40 high.
    const height = Math.max(4, Math.round(RANGE_FRACTION * pane * 2 * half));
    return {
      center,
      left: Math.round(center.x - bodyW / 2),
      top: Math.round(center.y - height / 2),
      height,
      volumeH: Math.max(3, Math.round(VOLUME_FRACTION * subH * volume)),
    };
  });
  // A pane of 300 has room for 5 steps, is held to 4 lines, and gets them at 60, 120, 180 and 240.
  const gridLines = clamp(Math.floor(pane / GRID_STEP_PX), 2, 4);
  return {
    pane,
    bodyW,
    bars,
    rows: Array.from({ length: gridLines }, (_, k) =>
      Math.round((pane * (k + 1)) / (gridLines + 1)),
    ),
    columns: [Math.round(plot * 0.3), Math.round(plot * 0.8)],
  };
}

/** Between neighbouring points, as thin bars that are turned. */
export function lineSegments(points: readonly { x: number; y: number }[]) {
  const tenth = (value: number) => Math.round(value * 10) / 10;
  return points.slice(1).map((to, i) => {
    const from = points[i]!;
    // The 2 extra pixels let neighbours overlap at the joints. A bar turns about its centre, so it
    // is placed by its midpoint: from (0, 0) to (30, 40) it gets length 52, left -11, top 19 and
    // 53.1 degrees.
    const length = Math.hypot(to.x - from.x, to.y - from.y) + 2;
    return {
      left: tenth((from.x + to.x - length) / 2),
      top: tenth((from.y + to.y) / 2 - 1),
      length: tenth(length),
      degrees: tenth((Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI),
    };
  });
}
