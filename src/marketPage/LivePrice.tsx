import { fmtPriceFor } from '@/lib/priceFormat';
import { useMarket } from '@/markets/useMarket';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { useBookPrice } from '@/trade/book/useBookPrice';
import { LiveValue } from '@/ui/loading/LiveValue';
import { useVenueFeedStale } from '@/venue/connection/useVenueFeedStale';

/** The last price, which alone is drawn again with each trade. */
export function LivePrice({ symbol }: { symbol: string }) {
  const { data: market } = useMarket(symbol);
  const { allAssets } = useMarketUniverse();
  const isListed = allAssets.length === 0 || allAssets.some((row) => row.symbol === symbol);
  // A market that does not exist has no prices, and its silence would pass for the venue's.
  const { last } = useBookPrice(isListed ? symbol : '');
  const price = last || Number(market?.price);

  return (
    <LiveValue
      value={price > 0 ? fmtPriceFor(price, market?.szDecimals) : null}
      live={!useVenueFeedStale()}
      size={32}
      weight="semi"
    />
  );
}
