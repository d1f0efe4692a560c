import type { Candles } from '@/venue/candles/candle';
import { useHlCandles, type CandleSeriesState } from '@/venue/candles/useHlCandles';
import { baseSeconds } from '../intervals/aggSpec';
import { chartHistoryRequest } from '../intervals/chartSeries';
import type { IntervalItem } from '../intervals/intervals';
import { aggregateCandles } from './aggregateCandles';
import { isWholeHistory } from './olderHistory';
import { useOlderHistory, type OlderCandles } from './useOlderHistory';

export interface ChartCandles
  extends Omit<CandleSeriesState, 'restarts'>, Pick<OlderCandles, 'historyEnd' | 'loadOlder'> {
  /** The bars to draw, oldest first. */
  candles: Candles;
  retry: () => void;
}

/** The bars of a chart, with older ones as the user goes back to them. */
export function useChartCandles(coin: string, item: IntervalItem, bars: number): ChartCandles {
  const { tf, count, factor } = chartHistoryRequest(item, bars);
  const { restarts, ...live } = useHlCandles(coin, tf, count, {
    showExpired: true,
    watchStream: true,
  });
  const isWhole = isWholeHistory(live.candles, { timeframe: tf, count }, live.updatedAt);
  const { base, wholeHistory, historyEnd, loadOlder } = useOlderHistory(
    coin,
    tf,
    live.candles,
    count,
    isWhole,
    restarts,
  );
  const candles = inBars(base, factor * (baseSeconds(tf) ?? 0), factor, wholeHistory);
  return { ...live, candles, historyEnd, loadOlder };
}

const inBars = (base: Candles, barSeconds: number, factor: number, isWhole: boolean): Candles =>
  factor > 1 && barSeconds > 0
    ? aggregateCandles(base, barSeconds, { dropLeadingPartial: !isWhole })
    : base;
