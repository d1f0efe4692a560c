import type { ShownMarketFacts } from '@/markets/useShownMarket';
import type { PositionList } from '@/positions/list/usePositionList';
import { reduciblePositionFromVenue } from '@/trade/ticket/amount/sizing';
import type { ReduciblePosition } from '@/trade/ticket/intent';

/** What a reduce-only order of this market can reduce. */
export function positionToReduce(
  { positions, figures }: Pick<PositionList, 'positions' | 'figures'>,
  { symbol, coin }: Pick<ShownMarketFacts, 'symbol' | 'coin'>,
): ReduciblePosition | null {
  const row = positions.find((position) => position.row.symbol === symbol)?.row;
  const listed = row && Number(row.size) > 0 ? { size: Number(row.size), side: row.side } : null;
  return reduciblePositionFromVenue(figures.get(coin)?.szi, listed);
}
