import { hlCoin } from '@/lib/venueCoin';
import { perpFigures, type PerpFigures } from '@/markets/figures/perpFigures';
import { useMarket } from '@/markets/useMarket';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useNewestTrade } from '../tape/MarketTrades';

/** Each part of the page asks for itself, so that a price draws only what shows it. */
export function usePerpFigures(symbol: string): PerpFigures {
  const { data: row } = useMarket(symbol);
  const ctx = useHlAssetCtx(hlCoin(symbol));
  return perpFigures(ctx, row, useNewestTrade());
}
