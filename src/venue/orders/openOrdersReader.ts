import { createStore } from 'zustand/vanilla';
import type { TimerId, VenueTime } from '../connection/time';
import type { Live } from '../live';
import type { Reading } from '../reads/keptRead';
import {
  mapBasicOrderFills,
  mapBasicOrderRows,
  mapBasicOrderSizes,
  mapFrontendTriggerRows,
} from './openOrderRows';
import type { FrontendOpenOrder } from './openOrders';
import type { OrdersFeed } from './ordersFeed';
import { OPEN_ORDERS_POLL_MS } from './safetyTick';
import { publishSharedOpenOrders } from './sharedOpenOrders';
import { EMPTY_VENUE_OPEN_ORDERS, type VenueOpenOrders } from './venueOpenOrders';

export interface OpenOrdersScope {
  /** Null: nothing is read. */
  user: string | null;
  /** Builder dexes. */
  dexes: readonly string[];
  /**
   * Other screens may show the answers under this name. These are the lists of the Trade tab: out of
   * sight, not all of them are kept current.
   */
  shareAs?: string | null;
}

export interface OpenOrdersReader extends Live<VenueOpenOrders> {
  /** Reads often, for as long as the venue lists orders that were just cancelled. */
  setFast(fast: boolean): void;
}

/** Puts the user's open orders on several dexes into one list. */
export function createOpenOrdersReader(
  { user, dexes, shareAs = null }: OpenOrdersScope,
  { time, feed }: { time: VenueTime; feed: OrdersFeed },
): OpenOrdersReader {
  const lanes = ['', ...dexes.filter(Boolean)];
  let fastTimer: TimerId | null = null;

  function refetch(some: readonly string[] = lanes) {
    if (user) feed.ask(user, some);
  }

  const look = (): VenueOpenOrders =>
    user
      ? { ...openOrdersOf(lanes.map((dex) => [dex, feed.peek(user, dex)] as const)), refetch }
      : EMPTY_VENUE_OPEN_ORDERS;

  const state = createStore(look);

  function show() {
    const orders = look();
    state.setState(orders, true);
    if (shareAs !== null) publishSharedOpenOrders(shareAs, orders);
  }

  function setFast(isFast: boolean) {
    time.clear(fastTimer);
    fastTimer = isFast && user ? time.interval(refetchListed, OPEN_ORDERS_POLL_MS) : null;
  }

  const refetchListed = () =>
    refetch(lanes.filter((dex) => (feed.peek(user!, dex).answer ?? []).length > 0));

  return {
    state,
    start() {
      if (!user) return () => {};
      const endings = [
        feed.follow(user, lanes, show),
        ...(shareAs === null ? [feed.show(lanes)] : []),
      ];
      show();
      return () => {
        endings.forEach((end) => end());
        setFast(false);
        if (shareAs !== null) publishSharedOpenOrders(shareAs, null);
      };
    },
    setFast,
  };
}

function openOrdersOf(
  readings: readonly (readonly [string, Reading<readonly FrontendOpenOrder[]>])[],
): Omit<VenueOpenOrders, 'refetch'> {
  const answers = readings.flatMap(([, { answer }]) => (answer ? [answer] : []));
  const orders = answers.flat();
  return {
    answered: answers.length === readings.length,
    stale: readings.some(([, { trouble }]) => trouble && !trouble.isHeld),
    triggers: answers.flatMap(mapFrontendTriggerRows),
    basicRows: mapBasicOrderRows(orders),
    basicFilledSz: mapBasicOrderFills(orders),
    basicOrigSz: mapBasicOrderSizes(orders),
    answeredAt: new Map(
      readings.flatMap(([dex, { answer, asked }]) => (answer ? [[dex, asked] as const] : [])),
    ),
  };
}
