import { createContext, useContext, type ReactNode } from 'react';
import { hlCoin } from '@/lib/venueCoin';
import { useMarket } from '@/markets/useMarket';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useHlTrades } from '@/venue/trades/useHlTrades';
import type { AlertPrices } from './priceAlertValue';

interface AlertMarketFigures extends AlertPrices {
  /** In percent; null when not known. */
  change24h: number | null;
  /** False: these prices may be old, and newer ones are on their way. */
  isCurrent: boolean;
}

const UNKNOWN = { last: 0, mark: 0, index: 0, change24h: null, isCurrent: false };

const AlertPricesContext = createContext<AlertMarketFigures>(UNKNOWN);

/** The prices of the form's market. A moving one draws only who asks for it here. */
export const useAlertPrices = () => useContext(AlertPricesContext);

export function AlertPricesProvider({ symbol, children }: { symbol: string; children: ReactNode }) {
  return <AlertPricesContext value={useLivePrices(symbol)}>{children}</AlertPricesContext>;
}

function useLivePrices(symbol: string): AlertMarketFigures {
  const { data: market, isFetching, isError } = useMarket(symbol);
  const { allAssets } = useMarketUniverse();
  // The venue says nothing about a market that it does not know, and would pass for silent.
  const isListed = allAssets.length === 0 || allAssets.some((row) => row.symbol === symbol);
  const [newest] = useHlTrades(isListed ? symbol : '', 1);
  const ctx = useHlAssetCtx(isListed ? hlCoin(symbol) : '');
  return {
    last: firstPrice(newest?.price, ctx?.midPx, market?.price),
    mark: firstPrice(ctx?.markPx, market?.markPrice, market?.price),
    index: firstPrice(ctx?.oraclePx, market?.indexPrice),
    change24h:
      ctx && ctx.prevDayPx > 0
        ? ((ctx.markPx - ctx.prevDayPx) / ctx.prevDayPx) * 100
        : finiteOrNull(market?.change24hPct),
    isCurrent: newest !== undefined || ctx !== null || (!isFetching && !isError),
  };
}

const firstPrice = (...prices: (number | string | undefined)[]): number =>
  prices.map(Number).find((price) => price > 0) ?? 0;

const finiteOrNull = (text: string | undefined): number | null =>
  text && Number.isFinite(Number(text)) ? Number(text) : null;
