import { clamp } from '@/lib/clamp';

/** Heights and places in points. */
export const PNL_PLOT_H = 130;
export const PNL_DATES_H = 20;
export const PNL_CHART_FRAME_H = PNL_PLOT_H + PNL_DATES_H;
export const PNL_AXIS_LABEL_H = 14;
export const PNL_AXIS_PAD = 2;

const PLOT_MARGIN = 4;
/** At the right the labels of the axis need room. */
const PLOT_SIDES = 48;
const PLOT_LEFT = 2;
const LEAST_SPAN = 1e-9;

/** A day's start in epoch milliseconds, and its figure. */
export interface ChartPoint {
  dayMs: number;
  value: number;
}

/** Whether there is anything to draw. */
export const seriesHasPlot = (values: readonly (number | null)[]): boolean =>
  values.some((value) => value !== null && Number.isFinite(value) && value !== 0);

/** The zero line is always in the plot. */
export const plotSpan = (points: readonly ChartPoint[]): { low: number; high: number } => ({
  low: Math.min(0, ...points.map(({ value }) => value)),
  high: Math.max(0, ...points.map(({ value }) => value)),
});

export const plotY = (value: number, low: number, high: number, height = PNL_PLOT_H): number =>
  ((high - value) / Math.max(high - low, LEAST_SPAN)) * (height - 2 * PLOT_MARGIN) + PLOT_MARGIN;

export const plotX = (index: number, count: number, width: number): number =>
  PLOT_LEFT + ((width - PLOT_SIDES) * index) / Math.max(count - 1, 1);

/** Null where the label of 0 would touch another one. */
export function zeroLabelTop(low: number, high: number, height = PNL_PLOT_H): number | null {
  if (low >= 0 || high <= 0) return null;
  const top = plotY(0, low, high, height) - PNL_AXIS_LABEL_H / 2;
  const first = PNL_AXIS_PAD + PNL_AXIS_LABEL_H;
  const last = height - PNL_AXIS_PAD - 2 * PNL_AXIS_LABEL_H;
  return top >= first && top <= last ? top : null;
}

export const barWidth = (count: number, width: number): number =>
  count === 0 ? 4 : clamp((width - 44) / count - 2, 1.5, 10);

export function linePath(points: readonly ChartPoint[], width: number): string {
  const { low, high } = plotSpan(points);
  return points
    .map(({ value }, index) => {
      const x = plotX(index, points.length, width).toFixed(1);
      return `${index === 0 ? 'M' : 'L'}${x},${plotY(value, low, high).toFixed(1)}`;
    })
    .join(' ');
}

export function fmtShort(value: number): string {
  const size = Math.abs(value);
  if (size >= 1e6) return `${(value / 1e6).toFixed(1)}M`;
  if (size >= 1e3) return `${(value / 1e3).toFixed(1)}K`;
  return value.toFixed(2);
}
