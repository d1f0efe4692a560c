import { createContext, useContext, type ReactNode } from 'react';
import { hlCoin } from '@/lib/venueCoin';
import { perpFigures, type PerpFigures } from '@/markets/figures/perpFigures';
import { useMarket } from '@/markets/useMarket';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useHlTrades } from '@/venue/trades/useHlTrades';

interface AlertMarketFigures extends Pick<PerpFigures, 'last' | 'mark' | 'index' | 'change'> {
  /** False: these prices may be old, and newer ones are on their way. */
  isCurrent: boolean;
}

const UNKNOWN = { last: 0, mark: 0, index: 0, isCurrent: false };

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
    ...perpFigures(ctx, market, newest),
    isCurrent: newest !== undefined || ctx !== null || (!isFetching && !isError),
  };
}
