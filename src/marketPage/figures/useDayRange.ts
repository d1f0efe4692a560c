import { useMarket } from '@/markets/useMarket';
import { useHlCandles } from '@/venue/candles/useHlCandles';
import { useNow } from '@/venue/screen/useNow';
import { useNewestTrade } from '../tape/MarketTrades';
import { DAY_RANGE_BARS, DAY_RANGE_TF, rolling24hRange, type DayRange } from './dayRange';

/** For whoever only passes by, the backend's figures do. */
const CANDLE_READ = { priority: 'deferrable', dwellMs: 4000 } as const;

export function useDayRange(symbol: string): DayRange | null {
  const { candles, ready } = useHlCandles(symbol, DAY_RANGE_TF, DAY_RANGE_BARS, CANDLE_READ);
  const { data: row } = useMarket(symbol);
  const newest = useNewestTrade();
  const now = useNow();
  const day = { time: now / 1000, high: Number(row?.high24h), low: Number(row?.low24h) };
  return rolling24hRange(ready ? candles : [day], now, newest);
}
