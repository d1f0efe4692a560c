import { useStore } from 'zustand';
import type { Timeframe } from '@/lib/timeframes';
import { hlCoin } from '@/lib/venueCoin';
import { market } from '../market';
import { useScreenHold } from '../screen/ScreenHoldProvider';
import { useLive } from '../useLive';
import {
  createCandleSeries,
  createIdleSeries,
  type CandleSeries,
  type CandleSeriesOptions,
  type CandleSeriesState,
} from './candleSeries';

export type { CandleSeriesState };

/** The bars of a market for as long as the screen shows them. */
export function useHlCandles(
  symbol: string,
  timeframe: Timeframe,
  count = 120,
  options: CandleSeriesOptions = {},
): CandleSeriesState & Pick<CandleSeries, 'retry'> {
  const hold = useScreenHold();
  const coin = hlCoin(symbol);
  const { showExpired, watchStream, priority, dwellMs } = options;
  const identity = [coin, timeframe, count, showExpired, watchStream, priority, dwellMs, hold];

  const series = useLive<CandleSeries>(coin ? identity : [coin], (last) =>
    coin
      ? createCandleSeries({ coin, timeframe, count }, options, {
          connection: market.connection,
          reads: market.candleReads,
          hold,
        })
      : createIdleSeries(last?.state.getState()),
  );
  return { ...useStore(series.state), retry: series.retry };
}
