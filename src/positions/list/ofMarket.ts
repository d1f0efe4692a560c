import { hlCoin } from '@/lib/venueCoin';
import type { ShownOrders } from './orderRounds';
import type { ShownPosition } from './positionRounds';

/** Those of one market; without a symbol all of them. */
export const positionsOf = (
  positions: readonly ShownPosition[],
  symbol: string | undefined,
): readonly ShownPosition[] =>
  symbol === undefined ? positions : positions.filter(({ row }) => row.symbol === symbol);

export function ordersOf(orders: ShownOrders, symbol: string | undefined): ShownOrders {
  if (symbol === undefined) return orders;
  const isOfMarket = ({ coin }: { coin: string }) => coin === hlCoin(symbol);
  return {
    ...orders,
    listed: orders.listed.filter((row) => row.symbol === symbol),
    venueOnly: orders.venueOnly.filter(isOfMarket),
    conditional: orders.conditional.filter(isOfMarket),
  };
}
