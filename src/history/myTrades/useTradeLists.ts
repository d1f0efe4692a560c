import { useIsFocused } from 'expo-router/react-navigation';
import { useDeferredValue, useMemo } from 'react';
import { useDexLanes } from '@/markets/useDexLanes';
import { closedTrades } from '@/portfolio/fills/tradeEpisodes';
import { tradesKnownFrom } from '@/portfolio/fills/tradesKnownFrom';
import { useVenueFillHistory } from '@/portfolio/fills/useVenueFillHistory';
import { asRead } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import type { UserFill } from '@/venue/history/fills';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { ORDER_CHANGES_MAX_ROWS } from '@/venue/history/historyReads';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';
import { applyFilters } from '../orders/orderFilters';
import { mapOpenOrders, mapOrders } from '../orders/orderRows';
import { useVenueOrderHistory } from '../orders/useVenueOrderHistory';
import { joinPositionHistory } from '../positions/positionHistory';
import { usePositionHistory } from '../positions/usePositionHistory';
import { mergeFillHistory, ofClass } from '../trades/historyClass';
import type { TradesFilters } from './useTradesFilters';

const NO_FILLS: UserFill[] = [];
const NO_CHANGES: HistoricalOrder[] = [];

/** What each tab lists, and how its read stands. Nothing here depends on the tab that is open. */
export function useTradeLists(wallet: string | null, filters: TradesFilters) {
  const isInFront = useIsFocused();
  const dexes = useDexLanes();
  const resting = useVenueTriggerOrders(wallet, dexes ?? [], wallet !== null && dexes !== null);
  const orderHistory = useVenueOrderHistory(wallet, isInFront);
  const fillHistory = useVenueFillHistory(wallet, isInFront);
  const positionHistory = usePositionHistory(wallet, isInFront);

  const fills = fillHistory.data ?? NO_FILLS;
  const changes = orderHistory.changes ?? NO_CHANGES;
  const { basicRows, triggers } = resting;
  const { shown, symbol, positionEnd, conditional } = filters;

  const openOrders = useMemo(
    () => mapOpenOrders({ basicRows, triggers }, fills),
    [basicRows, triggers, fills],
  );
  const allOrders = useMemo(() => mapOrders(changes, fills), [changes, fills]);
  // On a phone this takes longer than the page may take to open.
  const deferredFills = useDeferredValue(fills, NO_FILLS);
  // Each pair is found again by the record of its position: the cards get these very records.
  const allPositions = useMemo(() => closedTrades(deferredFills), [deferredFills]);
  const remembered = useMemo(
    () => joinPositionHistory(allPositions, positionHistory.data),
    [allPositions, positionHistory.data],
  );
  const trades = useMemo(() => mergeFillHistory(fills, shown), [fills, shown]);

  const fillLoad = useLoadPhase(fillHistory);
  const orderLoad = useLoadPhase(orderHistory.read);
  const isFirstDue = fills.length > 0 && deferredFills.length === 0;

  const orders = ofClass(allOrders, shown);
  const isKnown = resting.answered || basicRows.length + triggers.length > 0;
  const openOrdersRead = asRead({
    data: isKnown ? openOrders : undefined,
    loading: !resting.answered && !resting.stale,
    error: resting.stale,
    retry: resting.refetch,
  });

  return {
    openOrders: {
      rows: ofClass(openOrders, shown),
      load: useLoadPhase(openOrdersRead, { selfRereads: true }),
    },
    orders: {
      rows: applyFilters(
        orders.filter(({ status }) => status !== 'open'),
        filters,
        conditional,
      ),
      load: orderHistory.isOld ? { ...orderLoad, phase: 'stale' as const } : orderLoad,
      coins: coinsOf(orders),
    },
    positions: {
      rows: allPositions.filter(
        ({ coin, liquidated }) =>
          (symbol === null || coin === symbol) &&
          (positionEnd === null || liquidated === (positionEnd === 'liquidated')),
      ),
      load: isFirstDue ? { ...fillLoad, phase: 'quiet' as const } : fillLoad,
      coins: coinsOf(allPositions),
      leverageOf: (position: (typeof allPositions)[number]) =>
        remembered.get(position)?.leverage ?? null,
      /** Joins a read that is on its way. */
      readAgain: () =>
        Promise.all([
          fillHistory.refetch({ cancelRefetch: false }),
          positionHistory.refetch({ cancelRefetch: false }),
        ]),
    },
    trades: { rows: trades, load: fillLoad },
    /** There may be trades from before those that the venue answers, and positions that began then. */
    lacksOlderTrades: tradesKnownFrom(fills) > 0,
    lacksOlderOrders: changes.length >= ORDER_CHANGES_MAX_ROWS,
  };
}

const coinsOf = (rows: readonly { coin: string }[]): string[] =>
  [...new Set(rows.map(({ coin }) => coin))].sort();
