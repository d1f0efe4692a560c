import { createStore } from 'zustand/vanilla';
import { ownOpenOrdersChangedAt } from '@/core/overlay/ownOrderChange';
import { publishVenueRestingEntrySnapshot } from '@/core/overlay/restingEntries';
import { onAccountEvents } from '../account/accountEventTrigger';
import { LIVE_ACCOUNT_READ } from '../account/accountReader';
import type { ReadCause } from '../account/repeatedRead';
import type { VenueConnection } from '../connection/createConnection';
import type { Live } from '../live';
import {
  mapBasicOrderFills,
  mapBasicOrderRows,
  mapBasicOrderSizes,
  mapFrontendTriggerRows,
} from './openOrderRows';
import type { OrderReads } from './orderReads';
import { collectRestingEntryCoins } from './restingEntries';
import { OPEN_ORDERS_POLL_MS, openOrdersSafetyTickDue } from './safetyTick';
import { publishSharedOpenOrders } from './sharedOpenOrders';
import { EMPTY_VENUE_OPEN_ORDERS, type VenueOpenOrders } from './venueOpenOrders';

/** For one read over all dexes. */
const TRIGGER_POLL_BUDGET_MS = 8000;

export interface OpenOrdersReaderNeeds
  extends
    Pick<OrderReads, 'fetchFrontendOpenOrders'>,
    Pick<
      VenueConnection,
      'time' | 'accountVersion' | 'feedHealth' | 'accountEventsLiveSince' | 'dexEventsSeen'
    > {
  /** Told of each read that was answered or failed, before its rows are published. */
  onOrdersRead(cause: ReadCause): void;
}

interface OpenOrdersScope {
  /** Null: nothing is read. */
  user: string | null;
  /** Builder dexes. */
  dexes: readonly string[];
  /** Other screens may show the answers under this name. */
  shareAs?: string | null;
}

export interface OpenOrdersReader extends Live<VenueOpenOrders> {
  /** Reads with every tick, for as long as the venue lists orders that were just cancelled. */
  setFast(fast: boolean): void;
}

/** Keeps the user's open orders current: reads them with each event, and now and then without one. */
export function createOpenOrdersReader(
  { user, dexes, shareAs = null }: OpenOrdersScope,
  needs: OpenOrdersReaderNeeds,
): OpenOrdersReader {
  const { time, feedHealth, accountEventsLiveSince, dexEventsSeen } = needs;
  const lanes = ['', ...dexes.filter(Boolean)];
  const state = createStore<VenueOpenOrders>(() => EMPTY_VENUE_OPEN_ORDERS);
  let fast = false;

  function show(orders: VenueOpenOrders) {
    state.setState(orders, true);
    if (shareAs !== null) publishSharedOpenOrders(shareAs, orders);
  }

  /** One dex after the other, within one deadline. */
  async function fetchAll(address: string) {
    const deadline = new AbortController();
    const timer = time.timeout(() => deadline.abort(), TRIGGER_POLL_BUDGET_MS);
    const options = { ...LIVE_ACCOUNT_READ, signal: deadline.signal };
    try {
      const answers = [];
      for (const dex of lanes) {
        answers.push(await needs.fetchFrontendOpenOrders(address, dex, options));
      }
      return answers;
    } finally {
      time.clear(timer);
    }
  }

  function start() {
    state.setState(EMPTY_VENUE_OPEN_ORDERS, true);
    if (!user) return () => {};
    let lastOkAt = 0;
    let lastFailed = false;
    let dexRowsRest = false;
    /** The newest read; an older one is no longer shown. */
    let turn = 0;
    let isOver = false;

    async function read(cause: ReadCause) {
      if (isOver) return;
      turn += 1;
      const own = turn;
      const startedAt = time.now();
      const answers = await fetchAll(user!).catch(() => null);
      if (!answers) {
        if (own === turn) fail(cause);
        return;
      }
      const orders = answers.flat();
      if (startedAt >= lastOkAt) {
        lastOkAt = startedAt;
        dexRowsRest = answers.slice(1).some((rows) => rows.length > 0);
      }
      const basicOrigSz = mapBasicOrderSizes(orders);
      // Also when a newer read is out: whoever places an order asks for the newest there is.
      publishVenueRestingEntrySnapshot(
        user!,
        lanes,
        collectRestingEntryCoins(orders),
        [...basicOrigSz.keys()].map(String),
        false,
        startedAt,
      );
      if (own !== turn) return;
      lastFailed = false;
      needs.onOrdersRead(cause);
      show({
        answered: true,
        stale: false,
        triggers: answers.flatMap(mapFrontendTriggerRows),
        basicRows: mapBasicOrderRows(orders),
        basicFilledSz: mapBasicOrderFills(orders),
        basicOrigSz,
        answeredAt: startedAt,
        refetch,
      });
    }

    function fail(cause: ReadCause) {
      lastFailed = true;
      needs.onOrdersRead(cause);
      const orders = state.getState();
      if (orders.answered && !orders.stale) show({ ...orders, stale: true });
    }

    const refetch = () => void read('asked');
    state.setState({ ...EMPTY_VENUE_OPEN_ORDERS, refetch }, true);
    void read('start');
    const interval = time.interval(() => {
      const isDue = openOrdersSafetyTickDue({
        now: time.now(),
        liveSince: accountEventsLiveSince(user),
        lastOkAt,
        lastFailed,
        ownChangeAt: ownOpenOrdersChangedAt(),
        resumedAt: feedHealth.resumedAt(),
        fast,
        dexRowsRest,
        dexEventsSeen: dexEventsSeen(),
      });
      if (isDue) void read(lastFailed ? 'retry' : 'tick');
    }, OPEN_ORDERS_POLL_MS);
    const stopEvents = onAccountEvents(needs, () => void read('event'));

    return () => {
      isOver = true;
      turn += 1;
      stopEvents();
      time.clear(interval);
      if (shareAs !== null) publishSharedOpenOrders(shareAs, null);
    };
  }

  return {
    state,
    start,
    setFast(isFast) {
      fast = isFast;
    },
  };
}
