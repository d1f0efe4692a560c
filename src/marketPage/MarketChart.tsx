import { useIsFocused } from 'expo-router/react-navigation';
import { useMarketRoomChartOverlays } from '@/chart/overlays/useMarketRoomChartOverlays';
import { QelChart } from '@/chart/view/QelChart';
import { hlCoin } from '@/lib/venueCoin';
import { useDexLanes } from '@/markets/useDexLanes';
import { useShownMarket } from '@/markets/useShownMarket';
import { useHomePositions } from '@/positions/previews/useHomePositions';
import { entryLine } from './figures/entryLine';
import { usePerpFigures } from './figures/usePerpFigures';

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
  const { last } = usePerpFigures(symbol);
  const { positions } = useHomePositions();
  const overlays = useMarketRoomChartOverlays({
    coin,
    dexes: useDexLanes(),
    szDecimals,
    enabled: useIsFocused(),
  });
  const preview = positions.find((position) => position.symbol === symbol);
  const entry = entryLine(overlays?.position, preview, last);
  return (
    <QelChart
      coin={coin}
      price={last}
      onInteracting={onInteracting}
      entryPx={entry?.price}
      entryTone={entry?.tone}
      overlays={overlays}
      onQuickOrder={onQuickOrder}
    />
  );
}
