import type { NotificationRecord } from '@contract/backend';
import type { ReplacedStop } from '@/execution/missingStops/replacedStops';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import { isText, recordOf } from '@/lib/checks';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { foundNobody } from '@/venue/orders/orderEndReasons';

interface OrderUpdate {
  order: { oid: number; sz: string };
  status: string;
}

const isOrderUpdate = recordOf<OrderUpdate>({
  order: recordOf<OrderUpdate['order']>({ oid: Number.isFinite, sz: isText }),
  status: isText,
});

export interface EndedOrders {
  /** Their price was reached, and something of them is left: they may be stops. */
  unfilled: number[];
  /** They were at the market from the beginning. */
  others: number[];
}

/** Hears the venue's stream of a user's orders. */
export function createOrderEnds(): (updates: unknown) => EndedOrders {
  const triggered = new Set<number>();
  return (updates) => {
    const ended: EndedOrders = { unfilled: [], others: [] };
    for (const update of Array.isArray(updates) ? (updates as unknown[]) : []) {
      if (!isOrderUpdate(update)) continue;
      const { order, status } = update;
      if (status === 'triggered') triggered.add(order.oid);
      else if (status !== 'open') {
        const wasTriggered = triggered.delete(order.oid);
        // A stop whose position has gone before it has nothing left to do.
        if (wasTriggered && Number(order.sz) > 0 && status !== 'reduceOnlyCanceled') {
          ended.unfilled.push(order.oid);
        } else if (foundNobody(status)) ended.others.push(order.oid);
      }
    }
    return ended;
  };
}

/** Whoever comes back later than this has long seen their positions. */
const NEWS_FOR_MS = 7 * 86_400_000;

/** Orders that ended while the app was away, and that may be such stops. */
export const unfilledInNews = (
  rows: readonly Pick<NotificationRecord, 'type' | 'data' | 'createdAt'>[],
  now: number,
): number[] =>
  rows.flatMap(({ type, data = {}, createdAt }) => {
    const { oid, status, unfilledSz, assetClass } = data;
    const isUnfilled =
      type === 'trade.canceled'
        ? foundNobody(status)
        : /^trade\.(sl|tp)_triggered$/.test(type) && unfilledSz !== undefined;
    const isRecent = Date.parse(createdAt) > now - NEWS_FOR_MS;
    return isUnfilled && isRecent && assetClass !== 'spot' && Number(oid) > 0 ? [Number(oid)] : [];
  });

/** Null for an order that was no stop at the market. */
export function unfilledStopOf(
  user: string,
  { order, statusTimestamp: at }: HistoricalOrder,
): ReplacedStop | null {
  const { coin: symbol, side, orderType, reduceOnly, triggerPx } = order;
  const kind = bracketKindOf({ orderType, reduceOnly, isPositionTpsl: false });
  if ((kind !== 'tp' && kind !== 'sl') || !triggerPx || !/market/i.test(orderType)) return null;
  return {
    user,
    symbol,
    side: side === 'B' ? 'short' : 'long',
    kind,
    triggerPx,
    at,
    hasFired: true,
  };
}
