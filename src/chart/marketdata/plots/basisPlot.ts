/*
 * Builds the basis chart: mark and index price as lines on the left axis, their basis as an area
 * on the right one. The three series are put on one grid of slots before the axes are made, so
 * they line up with the times and with each other.
 */
import type { MarketDataPoint } from '@contract/backend';
import { priceDecimals } from '@/lib/priceFormat';
import { qel } from '@/ui/tokens';
import type { MarketDataInterval } from '../series/marketDataIntervals';
import { basisSeries, venueDecimalsIn } from '../series/pointSeries';
import { isDrawable, onGrid, pointGrid } from '../series/slotGrid';
import type { WriteFixed } from './fixedDecimals';
import { plotAxis, timeLabelsFor, type SeriesPlot } from './seriesPlot';

const TICKS = 6;

/** Null: there is too little to draw. */
export function basisPlot(
  points: readonly MarketDataPoint[],
  interval: MarketDataInterval,
  szDecimals: number | undefined,
  fixed: WriteFixed,
): SeriesPlot | null {
  const grid = pointGrid(points, interval);
  const series = basisSeries(points);
  const mark = onGrid(grid, series.mark);
  const index = onGrid(grid, series.index);
  const basis = onGrid(grid, series.basis);
  // Searched from the end, because the latest slots may hold no price. It decides how many
  // decimals the price labels start with.
  const latestMark = mark.findLast((price) => price !== null) ?? 0;
  const left = plotAxis([mark, index], {
    ticks: TICKS,
    decimals: priceDecimals(latestMark, szDecimals),
    label: fixed,
  });
  // An axis of its own, as the basis has another range than the prices. The equal number of ticks
  // puts its labels on the same grid lines.
  const right = plotAxis([basis], {
    ticks: TICKS,
    decimals: venueDecimalsIn(points, ['mark', 'index']),
    label: fixed,
  });
  if (!isDrawable(basis) || !left || !right) return null;
  return {
    times: grid.slotTimes,
    timeLabels: timeLabelsFor(interval),
    left,
    right,
    area: { values: basis, color: qel.accent, axis: 'right' },
    lines: [
      { values: mark, color: qel.accent, axis: 'left' },
      { values: index, color: qel.text, axis: 'left' },
    ],
  };
}
