import { useIsFocused } from 'expo-router/react-navigation';
import { useMarketRoomChartOverlays } from '@/chart/overlays/useMarketRoomChartOverlays';
import { QelChart } from '@/chart/view/QelChart';
import { hlCoin } from '@/lib/venueCoin';
import { useDexLanes } from '@/markets/useDexLanes';
import { useShownMarket } from '@/markets/useShownMarket';
import { useBookPrice } from '@/trade/book/useBookPrice';

interface MarketChartProps {
  symbol: string;
  onInteracting: (isInteracting: boolean) => void;
  /** Missing where the user cannot place an order. */
  onQuickOrder?: (price: number) => void;
}

/** The market's candles, with what the user has there. */
export function MarketChart({ symbol, onInteracting, onQuickOrder }: MarketChartProps) {
  const coin = hlCoin(symbol);
  const { szDecimals } = useShownMarket(symbol);
  const { last } = useBookPrice(symbol);
  const overlays = useMarketRoomChartOverlays({
    coin,
    dexes: useDexLanes(),
    szDecimals,
    enabled: useIsFocused(),
  });
  const position = overlays?.position;
  return (
    <QelChart
      coin={coin}
      price={last}
      onInteracting={onInteracting}
      entryPx={position?.entryPx}
      overlays={overlays}
      onQuickOrder={onQuickOrder}
    />
  );
}
