import type { PositionStops } from '@/positions/card/positionStops';
import type { PositionPreview } from '@/positions/previews/positionPreview';

/** The position with the stops that stand for it. Of several of a kind, the one that comes first. */
export function withStops(position: PositionPreview, { tp, sl }: PositionStops): PositionPreview {
  const isLong = position.side === 'long';
  return {
    ...position,
    takeProfit: (isLong ? lowest : highest)(tp),
    stopLoss: (isLong ? highest : lowest)(sl),
  };
}

const lowest = (prices: readonly string[]) =>
  prices.length > 0 ? Math.min(...prices.map(Number)) : undefined;
const highest = (prices: readonly string[]) =>
  prices.length > 0 ? Math.max(...prices.map(Number)) : undefined;
