import { hlCoin, isVenueSpotCoin } from '@/lib/venueCoin';
import type { MarketList } from '@/signing/markets/marketList';
import { mapFrontendTriggerRows } from '@/venue/orders/openOrderRows';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { marketsByCoin } from '../markets/exitMarkets';
import {
  assertNoUnseenBracketTriggers,
  bracketKindOf,
  liveTriggers,
  type BracketKind,
} from '../stops/bracketTriggers';
import type { OrderRef } from './cancelledOrders';

/**
 * - basic: waits for no trigger
 * - trigger: conditional orders, take profits and stop losses
 * - opening, protective: may open a position, or only reduce one
 */
export type CancelKind = 'basic' | 'trigger' | 'opening' | 'protective';

/** An order that was open when the user's orders were read. */
export interface CancelSnapshotRow extends OrderRef {
  coin: string;
  reduceOnly: boolean;
  isTrigger: boolean;
}

/** The perpetual orders of a kind, or those of one market. */
export function ordersInScope(
  open: readonly FrontendOpenOrder[],
  list: MarketList,
  kind: CancelKind,
  symbol?: string,
): OrderRef[] {
  const markets = marketsByCoin(list);
  return ofKind(open, kind)
    .filter(
      ({ coin }) => !isVenueSpotCoin(coin) && (symbol === undefined || coin === hlCoin(symbol)),
    )
    .map(({ coin, oid }) => ({
      symbol: markets.get(coin)?.symbol ?? coin,
      venueOrderId: String(oid),
    }));
}

function ofKind(
  open: readonly FrontendOpenOrder[],
  kind: CancelKind,
): readonly Pick<FrontendOpenOrder, 'coin' | 'oid'>[] {
  switch (kind) {
    case 'trigger':
      return mapFrontendTriggerRows(open);
    case 'basic':
      return open.filter(({ isTrigger }) => !isTrigger);
    default:
      return open.filter(({ reduceOnly }) => reduceOnly === (kind === 'protective'));
  }
}

export function cancelSnapshotOf(
  open: readonly FrontendOpenOrder[],
  list: MarketList,
): CancelSnapshotRow[] {
  const markets = marketsByCoin(list);
  return open.flatMap(({ coin, oid, reduceOnly, isTrigger }) => {
    const market = markets.get(coin);
    if (!market) return [];
    return { symbol: market.symbol, coin, venueOrderId: String(oid), reduceOnly, isTrigger };
  });
}

/**
 * Whoever takes a stop away believes to know what protects the position then. Refuses when there is
 * another of the same kind, which this user did not see, or one in the way of what they arm next.
 */
export function assertBracketsSeen(
  open: readonly FrontendOpenOrder[],
  requested: readonly OrderRef[],
  arms: readonly BracketKind[] = [],
): void {
  const seen = new Set(requested.map(({ venueOrderId }) => venueOrderId));
  for (const coin of new Set(requested.map(({ symbol }) => hlCoin(symbol)))) {
    const kinds = liveTriggers(open, coin)
      .filter(({ oid }) => seen.has(String(oid)))
      .map(bracketKindOf)
      .filter((kind): kind is BracketKind => kind === 'tp' || kind === 'sl');
    assertNoUnseenBracketTriggers(open, coin, new Set([...kinds, ...arms]), seen);
  }
}
