import { createContext, useContext, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { ReadableStore } from '@/venue/live';
import type { TradeRow } from '@/venue/trades/tradeRow';
import { useTradeStore } from '@/venue/trades/useHlTrades';

/** Of the tape. */
const TRADES = 30;

type Trades = readonly TradeRow[];
const TradesContext = createContext<ReadableStore<Trades>>(createStore<Trades>(() => []));

/**
 * The trades of the page's market. The venue tells the past ones only to the first who asks, so the
 * tape has to be kept from the beginning; the price reads its newest row.
 */
export function MarketTrades({ symbol, children }: { symbol: string; children: ReactNode }) {
  return <TradesContext value={useTradeStore(symbol, TRADES)}>{children}</TradesContext>;
}

export const useMarketTrades = (): Trades => useStore(useContext(TradesContext));

export const useNewestTrade = (): TradeRow | undefined =>
  useStore(useContext(TradesContext), ([newest]) => newest);
