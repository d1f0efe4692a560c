import { MarketDataTab } from '@/chart/marketdata/MarketDataTab';
import { useShownMarket } from '@/markets/useShownMarket';
import { usePerpFigures } from './figures/usePerpFigures';

/** The market's charts beside that of its price. */
export function MarketData({ symbol }: { symbol: string }) {
  const { szDecimals } = useShownMarket(symbol);
  const { funding } = usePerpFigures(symbol);
  return <MarketDataTab symbol={symbol} fundingRate={funding} szDecimals={szDecimals} />;
}
