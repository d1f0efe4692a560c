import { tombstonedOids } from '@/core/overlay/overlay';
import { errors } from '@/i18n/en/qel/errors';
import { mapFrontendTriggerRows, type TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';

export const STOPS_VENUE_CHANGED_MSG = errors.stopsChanged;

export type BracketKind = 'tp' | 'sl';

/** Take profit, stop loss or something of that kind; null for an order that protects no position yet. */
export function bracketKindOf({
  pendingParentOid,
  reduceOnly,
  isPositionTpsl,
  orderType,
}: Pick<TriggerOrderRow, 'pendingParentOid' | 'reduceOnly' | 'isPositionTpsl' | 'orderType'>):
  BracketKind | 'unknown' | null {
  if (pendingParentOid !== undefined || (!reduceOnly && !isPositionTpsl)) return null;
  const type = orderType.toLowerCase();
  if (type.includes('take profit')) return 'tp';
  return type.includes('stop') ? 'sl' : 'unknown';
}

/** The market's waiting triggers, without those that were cancelled here a moment ago. */
export function liveTriggers(
  orders: readonly FrontendOpenOrder[],
  coin: string,
): TriggerOrderRow[] {
  const cancelled = tombstonedOids();
  return mapFrontendTriggerRows(orders).filter(
    (row) => row.coin === coin && !cancelled.has(String(row.oid)),
  );
}

/**
 * Refuses a change of stops while the venue holds one of the same kind that the user has not seen.
 * @param orders of the market's dex
 * @param seenOids as texts
 */
export function assertNoUnseenBracketTriggers(
  orders: readonly FrontendOpenOrder[],
  coin: string,
  kinds: ReadonlySet<BracketKind>,
  seenOids: ReadonlySet<string>,
): void {
  const isInTheWay = (row: TriggerOrderRow) => {
    const kind = bracketKindOf(row);
    return kind === 'unknown' || (kind !== null && kinds.has(kind));
  };
  const unseen = liveTriggers(orders, coin).filter(({ oid }) => !seenOids.has(String(oid)));
  if (unseen.some(isInTheWay)) throw new Error(STOPS_VENUE_CHANGED_MSG);
}
