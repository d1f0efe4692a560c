import type { ServerPositionRow } from '@contract/backend';
import { fmtNum } from '@/lib/numberFormat';
import {
  liqDistanceOf,
  marginHealthFromDistance,
  type MarginHealth,
} from '@/positions/previews/marginHealth';

type RankedPosition = Pick<
  ServerPositionRow,
  'symbol' | 'status' | 'markPrice' | 'liquidationPrice'
>;

/** How far the price of liquidation is away, in percent of the market price. */
export const liqDistanceText = (position: RankedPosition | undefined): string =>
  fmtNum(position && liqDistanceOf(position) * 100, 1);

/** @param ranked the open positions, the nearest to liquidation first */
export function marginStatusLine(health: MarginHealth, ranked: readonly RankedPosition[]): string {
  const [nearest] = ranked;
  if (health === 'healthy') {
    return `Margin healthy. Your nearest liquidation is ${liqDistanceText(nearest)}% away.`;
  }
  if (health === 'danger') {
    return `Margin danger. ${nearest?.symbol} is within 10% of its liquidation price — reduce it or add funds.`;
  }
  const near = ranked.filter(
    (position) => marginHealthFromDistance(liqDistanceOf(position)) !== 'healthy',
  );
  return near.length > 1
    ? `Margin caution. ${near.length} positions are within 25% of liquidation.`
    : `Margin caution. ${nearest?.symbol} is within 25% of its liquidation price.`;
}
