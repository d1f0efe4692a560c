import { useStore } from 'zustand';
import { hlCoin } from '@/lib/venueCoin';
import { connection } from '../connection/connection';
import type { ReadableStore } from '../live';
import { useScreenHold } from '../screen/ScreenHoldProvider';
import { useLive } from '../useLive';
import { createTradeFeed } from './tradeFeed';
import type { TradeRow } from './tradeRow';

/** The newest trades, newest first. */
export const useHlTrades = (symbol: string, count = 30): readonly TradeRow[] =>
  useStore(useTradeStore(symbol, count));

/** The same for whoever hands them on: a new trade does not draw its caller. */
export function useTradeStore(symbol: string, count: number): ReadableStore<readonly TradeRow[]> {
  const hold = useScreenHold();
  const coin = hlCoin(symbol);
  return useLive([coin, count, hold], () => createTradeFeed(coin, count, { connection, hold }))
    .state;
}
