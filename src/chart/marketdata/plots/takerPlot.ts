/*
 * Builds the taker volume chart: buy and sell as pairs of bars in the slots of one grid, measured
 * on a single left axis.
 */
import type { MarketDataPoint } from '@contract/backend';
import type { MarketDataInterval } from '../series/marketDataIntervals';
import { takerSeries } from '../series/pointSeries';
import { isDrawable, onGrid, pointGrid } from '../series/slotGrid';
import type { WriteFixed } from './fixedDecimals';
import { plotAxis, timeLabelsFor, type SeriesPlot } from './seriesPlot';

/**
 * Finer sizes are cut to this, though `plotAxis` may still add decimals to keep ticks apart.
 */
const MOST_DECIMALS = 3;

/** Null: there is too little to draw. */
export function takerPlot(
  points: readonly MarketDataPoint[],
  interval: MarketDataInterval,
  szDecimals: number | undefined,
  fixed: WriteFixed,
): SeriesPlot | null {
  const grid = pointGrid(points, interval);
  const series = takerSeries(points);
  const buy = onGrid(grid, series.buy);
  const sell = onGrid(grid, series.sell);
  // One scale for both, so that buy and sell can be compared. With the floor at 0 the height of a
  // bar is in proportion to its volume.
  const left = plotAxis([buy, sell], {
    ticks: 4,
    decimals: Math.min(szDecimals ?? MOST_DECIMALS, MOST_DECIMALS),
    label: fixed,
    hasFloor: true,
  });
  if (!isDrawable(buy, sell) || !left) return null;
  return {
    times: grid.slotTimes,
    timeLabels: timeLabelsFor(interval),
    left,
    pairs: { buy, sell },
  };
}
