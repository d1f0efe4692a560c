import { hlCoin } from '@/lib/venueCoin';
import { connection } from '../connection/connection';
import { useScreenHold } from '../screen/ScreenHoldProvider';
import { useLiveState } from '../useLive';
import { createTradeFeed } from './tradeFeed';
import type { TradeRow } from './tradeRow';

/** The newest trades, newest first. */
export function useHlTrades(symbol: string, count = 30): readonly TradeRow[] {
  const hold = useScreenHold();
  const coin = hlCoin(symbol);
  return useLiveState([coin, count, hold], () =>
    createTradeFeed(coin, count, { connection, hold }),
  );
}
