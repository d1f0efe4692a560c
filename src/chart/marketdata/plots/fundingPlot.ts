/*
 * Builds the funding chart from hourly rates: one series on a left axis, drawn as an area with a
 * line along its edge.
 */
import { HOUR_MS } from '@/lib/durations';
import { qel } from '@/ui/tokens';
import { FUNDING_HISTORY_DAYS, type FundingHistoryRow } from '@/venue/candles/fundingHistory';
import { fundingSeries } from '../series/pointSeries';
import { isDrawable, onGrid, slotGrid } from '../series/slotGrid';
import { fmtRatePct } from './axisFormats';
import type { WriteFixed } from './fixedDecimals';
import { plotAxis, type SeriesPlot } from './seriesPlot';

/** Null: there is too little to draw. */
export function fundingPlot(
  rows: readonly FundingHistoryRow[],
  fixed: WriteFixed,
): SeriesPlot | null {
  const times = rows.map(({ time }) => time);
  const grid = slotGrid(times, HOUR_MS, FUNDING_HISTORY_DAYS * 24);
  // The rates stay fractions up to the labels; only `fmtRatePct` multiplies them by 100.
  const rates = onGrid(grid, fundingSeries(rows));
  const left = plotAxis([rates], {
    ticks: 5,
    decimals: 4,
    // `decimals` has to be passed on: `plotAxis` raises it above 4 until no two ticks read the
    // same.
    label: (value, decimals) => fmtRatePct(value, fixed, decimals),
  });
  if (!isDrawable(rates) || !left) return null;
  const drawn = { values: rates, color: qel.accent, axis: 'left' } as const;
  return {
    times: grid.slotTimes,
    timeLabels: 'date',
    left,
    area: drawn,
    lines: [{ ...drawn, width: 1.5 }],
  };
}
