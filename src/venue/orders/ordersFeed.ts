import { ownOpenOrdersChangedAt } from '@/core/overlay/ownOrderChange';
import { publishVenueRestingEntrySnapshot } from '@/core/overlay/restingEntries';
import { LIVE_ACCOUNT_READ } from '../account/liveRead';
import type { VenueConnection } from '../connection/createConnection';
import type { InfoReadOptions } from '../connection/infoReads';
import { createEventPace, ORDERS_PACE } from '../reads/eventPace';
import type { ReadCause } from '../reads/keptRead';
import { createLaneFeed, type LaneFeed } from '../reads/laneFeed';
import { createReadRounds } from '../reads/readRounds';
import { orderSurfaceInFront } from '../screen/orderSurfaces';
import { mapBasicOrderSizes } from './openOrderRows';
import type { FrontendOpenOrder } from './openOrders';
import type { OrderReads } from './orderReads';
import { collectRestingEntryCoins } from './restingEntries';
import {
  OPEN_ORDERS_POLL_MS,
  OPEN_ORDERS_SAFETY_POLL_MS,
  openOrdersSafetyTickDue,
} from './safetyTick';

/**
 * The first lists wait so long for the stream that announces their changes. Read before it, they would
 * have to be read twice, and each costs ten times as much as balances.
 */
const STREAM_WAIT_MS = 1500;
/** There are up to fifteen lists of builder dexes. On a slow phone the stream begins late. */
const BUILDER_STREAM_WAIT_MS = 4000;
/** After a read in vain, the lists of builder dexes wait so long to see whether the venue is out. */
const OUT_LOOK_MS = 1000;

export interface OrdersFeed extends LaneFeed<readonly FrontendOpenOrder[]> {
  /** Somebody looks at the orders of these dexes. Answers what ends it. */
  show(dexes: readonly string[]): () => void;
  /** For an exit: read at once, and what comes is shown wherever the list is. */
  readNow(user: string, dex: string): Promise<FrontendOpenOrder[]>;
  /** Nothing rests there: that was read within the last minute, and nothing was announced since. */
  isSurelyEmpty(user: string, dex: string): boolean;
}

interface OrdersFeedNeeds extends Pick<OrderReads, 'fetchFrontendOpenOrders'> {
  connection: Pick<
    VenueConnection,
    | 'time'
    | 'accountVersion'
    | 'onUserEventsBegun'
    | 'mayVenueBeOut'
    | 'onVenueBack'
    | 'isAppActive'
    | 'venueLedgerWeight'
    | 'accountEventsLiveSince'
    | 'userEventsOpeningSince'
    | 'dexEventsSeen'
  >;
  /** The dexes on which the user has positions. */
  heldDexes(user: string): readonly string[];
  /** Told of each read that was answered or failed, before its rows are published. */
  onRead(cause: ReadCause): void;
}

/**
 * The user's open orders on each dex: one that does not answer hides no other's. The Trade tab follows
 * all dexes while it is out of sight, and each list is dear: there only those are read on which
 * something is held.
 */
export function createOrdersFeed(needs: OrdersFeedNeeds): OrdersFeed {
  const { connection, fetchFrontendOpenOrders, heldDexes, onRead } = needs;
  const { time, accountVersion, onUserEventsBegun, isAppActive, venueLedgerWeight } = connection;

  const shown = new Set<readonly string[]>();
  /** From then on the streams open anew. */
  let venueBackAt = -Infinity;
  connection.onVenueBack(() => {
    venueBackAt = time.now();
  });

  const isNeeded = (user: string, dex: string) =>
    dex === '' ||
    orderSurfaceInFront() ||
    [...shown].some((dexes) => dexes.includes(dex)) ||
    heldDexes(user).includes(dex);

  /** Whoever places an order asks for the newest there is, also when no screen shows it any more. */
  async function fetchOrders(user: string, dex: string, options?: InfoReadOptions) {
    const startedAt = time.now();
    const orders = await fetchFrontendOpenOrders(user, dex, options);
    publishVenueRestingEntrySnapshot(
      user,
      [dex],
      collectRestingEntryCoins(orders),
      [...mapBasicOrderSizes(orders).keys()].map(String),
      false,
      startedAt,
    );
    return orders;
  }

  /** The same once a minute: what an exit is about to need has to be there by then. */
  const isMissing = (user: string, dex: string) =>
    time.now() - feed.peek(user, dex).asked >= OPEN_ORDERS_SAFETY_POLL_MS;

  const feed: LaneFeed<readonly FrontendOpenOrder[]> = createLaneFeed({
    time,
    accountVersion,
    onUserEventsBegun,
    rounds: createReadRounds({ time, isAppActive }),
    pace: createEventPace({ time, spent: venueLedgerWeight, weights: ORDERS_PACE }),
    hears: 'own',
    hasRows: (orders) => orders.length > 0,
    isNeeded,
    firstReadAt(user, dex) {
      // Up to fifteen lists, most of them empty, would cost a quarter of the minute in vain.
      const isUntried = feed.peek(user, dex).trouble === null;
      if (dex !== '' && isUntried && connection.mayVenueBeOut()) return time.now() + OUT_LOOK_MS;
      const since = connection.userEventsOpeningSince(user);
      const waitMs = dex === '' ? STREAM_WAIT_MS : BUILDER_STREAM_WAIT_MS;
      const from = since === null ? 0 : Math.max(since, venueBackAt);
      // A time that lies ahead is from before the phone's clock was set back.
      return from > time.now() ? 0 : from + waitMs;
    },
    read: (user, dex) =>
      fetchOrders(user, dex, {
        ...LIVE_ACCOUNT_READ,
        forExits: orderSurfaceInFront() && isMissing(user, dex),
      }),
    calmMs({ user, dex, reading, holds }) {
      const isDue = openOrdersSafetyTickDue({
        liveSince: connection.accountEventsLiveSince(user),
        lastOkAt: reading.asked,
        ownChangeAt: ownOpenOrdersChangedAt(dex),
        rowsRest: holds,
        isAnnounced: dex === '' || connection.dexEventsSeen(),
      });
      return isDue ? OPEN_ORDERS_POLL_MS : OPEN_ORDERS_SAFETY_POLL_MS;
    },
    onRead: (_, cause) => onRead(cause),
  });

  return {
    ...feed,
    show(dexes) {
      const own = [...dexes];
      shown.add(own);
      feed.look();
      return () => void shown.delete(own);
    },
    async readNow(user, dex) {
      const asked = time.now();
      const orders = await fetchOrders(user, dex);
      feed.take(user, dex, orders, asked);
      return orders;
    },
    isSurelyEmpty(user, dex) {
      const { answer, asked } = feed.peek(user, dex);
      return (
        answer?.length === 0 &&
        !isMissing(user, dex) &&
        asked > ownOpenOrdersChangedAt(dex) &&
        feed.isCurrent(user, dex) &&
        connection.accountEventsLiveSince(user) !== null
      );
    },
  };
}
