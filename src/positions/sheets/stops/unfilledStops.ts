import type { NotificationRecord } from '@contract/backend';
import type { MissingStop } from '@/execution/missingStops/missingStops';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import { isText, recordOf } from '@/lib/checks';
import { DAY_MS } from '@/lib/durations';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { foundNobody, wasCutShort } from '@/venue/orders/orderEndReasons';

interface OrderUpdate {
  order: { oid: number; sz: string; origSz: string };
  status: string;
}

const isOrderUpdate = recordOf<OrderUpdate>({
  order: recordOf<OrderUpdate['order']>({ oid: Number.isFinite, sz: isText, origSz: isText }),
  status: isText,
});

export interface EndedOrders {
  /**
   * Something of them is left. They may be stops whose price was reached, or have taken those along
   * that waited for them.
   */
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
        // A stop whose position has gone before it has nothing left to do. And only a stop ends for want
        // of liquidity, also when nobody has heard that its price was reached.
        const mayBeStop = wasTriggered
          ? status !== 'reduceOnlyCanceled'
          : status === 'marketOrderNoLiquidityRejected';
        const isLeft = Number(order.sz) > 0;
        if (isLeft && (mayBeStop || (isFilledInPart(order) && wasCutShort(status)))) {
          ended.unfilled.push(order.oid);
        } else if (foundNobody(status)) ended.others.push(order.oid);
      }
    }
    return ended;
  };
}

const isFilledInPart = ({ sz, origSz }: Pick<OrderUpdate['order'], 'sz' | 'origSz'>): boolean =>
  Number(sz) > 0 && Number(sz) < Number(origSz);

/** Whoever comes back later than this has long seen their positions. */
const NEWS_FOR_MS = 7 * DAY_MS;

/** Orders that ended so while the app was away. */
export const unfilledInNews = (
  rows: readonly Pick<NotificationRecord, 'type' | 'data' | 'createdAt'>[],
  now: number,
): number[] =>
  rows.flatMap(({ type, data = {}, createdAt }) => {
    const { oid, status, unfilledSz, assetClass } = data;
    const isUnfilled =
      type === 'trade.canceled'
        ? foundNobody(status)
        : /^trade\.(filled|sl_triggered|tp_triggered)$/.test(type) && Number(unfilledSz) > 0;
    const isRecent = Date.parse(createdAt) > now - NEWS_FOR_MS;
    return isUnfilled && isRecent && assetClass !== 'spot' && Number(oid) > 0 ? [Number(oid)] : [];
  });

const SAME_MOMENT_MS = 1000;

/** The stops that a position is without since an order has ended: itself, or those that waited for it. */
export function stopsLostWith(
  user: string,
  { order, status, statusTimestamp: at }: HistoricalOrder,
  history: readonly HistoricalOrder[],
): MissingStop[] {
  const isAtMarket = /market/i.test(order.orderType);
  const own = stopOf(user, order, at);
  if (own) return isAtMarket ? [{ ...own, hasFired: true }] : [];
  // The venue itself drops what the market has left of an order that was triggered.
  const isByVenue = wasCutShort(status) || (status === 'canceled' && isAtMarket);
  if (!isByVenue || !isFilledInPart(order)) return [];
  return history
    .filter(
      ({ order: stop, ...end }) =>
        end.status === 'canceled' &&
        // They were placed together, and have gone together: its user may take away one that stood.
        Math.abs(end.statusTimestamp - at) < SAME_MOMENT_MS &&
        stop.timestamp === order.timestamp &&
        stop.coin === order.coin &&
        stop.side !== order.side,
    )
    .flatMap(({ order: stop }) => stopOf(user, stop, at) ?? []);
}

/** Null for an order that is no stop. */
function stopOf(
  user: string,
  { coin: symbol, side, orderType, reduceOnly, triggerPx }: HistoricalOrder['order'],
  at: number,
): MissingStop | null {
  const kind = bracketKindOf({ orderType, reduceOnly, isPositionTpsl: false });
  if ((kind !== 'tp' && kind !== 'sl') || !triggerPx) return null;
  return { user, symbol, side: side === 'B' ? 'short' : 'long', kind, triggerPx, at };
}
