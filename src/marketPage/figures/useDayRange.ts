import { SECONDARY_CANDLE_READ } from '@/venue/candles/candleSeries';
import { useHlCandles } from '@/venue/candles/useHlCandles';
import { useNow } from '@/venue/screen/useNow';
import { useNewestTrade } from '../tape/MarketTrades';
import { DAY_RANGE_BARS, DAY_RANGE_TF, rolling24hRange, type DayRange } from './dayRange';

export function useDayRange(symbol: string): DayRange | null {
  const { candles, ready } = useHlCandles(
    symbol,
    DAY_RANGE_TF,
    DAY_RANGE_BARS,
    SECONDARY_CANDLE_READ,
  );
  const newest = useNewestTrade();
  const now = useNow();
  return ready ? rolling24hRange(candles, now, newest) : null;
}
