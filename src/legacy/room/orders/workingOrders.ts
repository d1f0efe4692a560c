import type { OrderListRow } from '@/core/overlay/overlay';
import { fmtCoinPrice } from '../../prices/coinPrice';

const WORKING = ['submitted', 'resting', 'pending_activation'];

/** Those that may still be filled. */
export const workingOrders = (
  orders: readonly OrderListRow[],
  symbol: string,
): readonly OrderListRow[] =>
  orders.filter((order) => order.symbol === symbol && WORKING.includes(stateOf(order)));

const stateOf = ({ state, status }: OrderListRow): string => state || status;

export const stateLabel = (order: OrderListRow): string =>
  stateOf(order) === 'pending_activation' ? 'PENDING' : stateOf(order).toUpperCase();

/** An order that was placed a moment ago says "short" where the backend says "sell". */
export const isSale = ({ side }: OrderListRow): boolean => side === 'sell' || side === 'short';

export function orderTitle(order: OrderListRow, szDecimals?: number): string {
  const { orderType, limitPrice, triggerKind } = order;
  const price =
    orderType === 'limit' && limitPrice ? ` @ ${fmtCoinPrice(limitPrice, szDecimals)}` : '';
  const name = (triggerKind && STOPS[triggerKind]) || orderType || 'order';
  return `${isSale(order) ? 'SELL' : 'BUY'} ${name}${price}`;
}

/** Whoever cancels the wrong one is without protection. */
const STOPS: Partial<Record<string, string>> = { tp: 'take profit', sl: 'stop loss' };
