/*
 * Builds the open interest chart: the amount in coins as bars on the left axis, its notional value
 * as a line on the right one. Both series come from the same points and mode, and are put on one
 * grid before their axes are made.
 */
import type { MarketDataPoint } from '@contract/backend';
import { qel } from '@/ui/tokens';
import type { MarketDataInterval } from '../series/marketDataIntervals';
import { oiSeries, type OiMode } from '../series/pointSeries';
import { isDrawable, onGrid, pointGrid } from '../series/slotGrid';
import { fmtCompactCoin, fmtNotional } from './axisFormats';
import type { WriteFixed } from './fixedDecimals';
import { plotAxis, timeLabelsFor, type SeriesPlot } from './seriesPlot';

const TICKS = 4;

/** Null: there is too little to draw. */
export function openInterestPlot(
  points: readonly MarketDataPoint[],
  interval: MarketDataInterval,
  mode: OiMode,
  fixed: WriteFixed,
): SeriesPlot | null {
  const grid = pointGrid(points, interval);
  const series = oiSeries(points, mode);
  const oi = onGrid(grid, series.oi);
  const notional = onGrid(grid, series.notional);
  const left = plotAxis([oi], {
    ticks: TICKS,
    decimals: 1,
    // Starts at one decimal, so 1600 reads 1.6K; more are used only where ticks would read the
    // same.
    label: (value, decimals) => fmtCompactCoin(value, fixed, decimals),
  });
  const right = plotAxis([notional], {
    ticks: TICKS,
    decimals: 3,
    label: (value, decimals) => fmtNotional(value, fixed, decimals),
  });
  // Points without prices have no notional value and so no right axis. Then there is no chart at
  // all, not one with bars alone.
  if (!isDrawable(oi) || !left || !right) return null;
  return {
    times: grid.slotTimes,
    timeLabels: timeLabelsFor(interval),
    left,
    right,
    bars: { values: oi, color: qel.accent },
    lines: [{ values: notional, color: qel.text, axis: 'right' }],
  };
}
