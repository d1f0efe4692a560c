import { isSpotWireCoin } from '@/lib/venueCoin';
import { Dimmed, type DimmedProps } from '@/ui/loading/Dimmed';
import { useIsTooOldToTrade } from '@/venue/prices/useIsTooOldToTrade';

interface DimWhenOldProps extends Pick<DimmedProps, 'style' | 'children' | 'testID'> {
  /** Whose price the figures follow. */
  coin: string;
}

/** Figures that follow a price: dimmed once no order would be priced by it any more. */
export function DimWhenOld({ coin, ...figures }: DimWhenOldProps) {
  const isOld = useIsTooOldToTrade(coin);
  // A spot order is priced by the book alone, and its pair's price is followed only by lists.
  return <Dimmed {...figures} on={isOld && !isSpotWireCoin(coin)} />;
}
