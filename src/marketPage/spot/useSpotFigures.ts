import { priceDecimals } from '@/lib/priceFormat';
import { spotChange24hPct } from '@/markets/rows/dayChange';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useNewestTrade } from '../tape/MarketTrades';

/** What moves with the pair's price. The list of pairs stands in for what is not live yet. */
export function useSpotFigures(market: SpotMarket) {
  const ctx = useHlAssetCtx(market.wireCoin);
  const newest = useNewestTrade();
  const price = newest?.price || ctx?.midPx || market.midPx || market.markPx;
  const change = ctx ? spotChange24hPct(ctx.markPx, ctx.prevDayPx) : market.change24hPct;
  return {
    price,
    mark: ctx?.markPx ?? market.markPx,
    /** In percent, over 24 hours. */
    change: change ?? undefined,
    /** In USDC, over 24 hours. */
    volume: ctx?.dayNtlVlm ?? market.dayNtlVlm,
    /** In coins. */
    supply: ctx?.circulatingSupply ?? market.circulatingSupply,
    /** Of a price. */
    decimals: priceDecimals(price || 1, market.szDecimals, 'spot'),
  };
}
