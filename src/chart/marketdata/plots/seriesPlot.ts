import type { MarketDataInterval } from '../series/marketDataIntervals';
import type { Series } from '../series/pointSeries';
import { axisScale, distinctDecimals, type AxisScale } from './axisScale';

export interface PlotAxis {
  scale: AxisScale;
  /** One for each tick. */
  labels: readonly string[];
}

interface ColoredSeries {
  values: Series;
  color: string;
}

/** What a small chart shows. Every series has one value for each time. */
export interface SeriesPlot {
  times: readonly number[];
  timeLabels: 'time' | 'date';
  left: PlotAxis;
  right?: PlotAxis;
  /** On the left axis, as the pairs. */
  bars?: ColoredSeries;
  pairs?: { buy: Series; sell: Series };
  area?: ColoredSeries & { axis: 'left' | 'right' };
  /** The last one is drawn on top. */
  lines?: readonly (ColoredSeries & { axis: 'left' | 'right'; width?: number })[];
}

interface AxisOptions {
  ticks: number;
  /** More are written where two ticks would read the same. */
  decimals: number;
  label: (value: number, decimals: number) => string;
  hasFloor?: boolean;
}

/** Null without any value. */
export function plotAxis(
  series: readonly Series[],
  { ticks, decimals, label, hasFloor }: AxisOptions,
): PlotAxis | null {
  const scale = axisScale(series, ticks, hasFloor);
  if (!scale) return null;
  const enough = distinctDecimals(scale.ticks, decimals, label);
  return { scale, labels: scale.ticks.map((tick) => label(tick, enough)) };
}

const WITHIN_A_DAY: readonly MarketDataInterval[] = ['5m', '15m', '30m', '1h'];

export const timeLabelsFor = (interval: MarketDataInterval): SeriesPlot['timeLabels'] =>
  WITHIN_A_DAY.includes(interval) ? 'time' : 'date';
