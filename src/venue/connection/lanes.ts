import type { AccountVersion } from './accountVersion';
import { createLane, type Lane, type LaneListener } from './lane';
import { ACCOUNT_LANE, type VenueRoutes } from './routes';
import type { OpenSocket } from './socket';
import type { VenueSubscription } from './subscription';
import type { TimerId, VenueTime } from './time';

/** A shaky connection must not have the whole account read again with every reopening. */
const ACCOUNT_REOPEN_BUMP_MIN_MS = 30_000;

/** Unless it is the lane's first connection, something may have been missed. */
export type LaneOpenListener = (lane: Lane, isFirst: boolean) => void;

export interface Lanes {
  /** The listener receives the data of each message; answers the function that removes it. */
  subscribe(subscription: VenueSubscription, listener: LaneListener): () => void;
  laneFor(subscription: VenueSubscription): Lane;
  /** Told when a lane's connection stands, save those that carry a single book. */
  onLaneOpen(listener: LaneOpenListener): () => void;
  /** Silence of the prices and trades of a coin; infinite without an open connection. */
  marketFeedSilentMs(coin: string): number;
  accountFeedSilentMs(): number;
  wakeLanes(reopen: boolean): void;
  /** Those that were needed so far, by name. */
  lanes(): ReadonlyMap<string, Lane>;
}

interface LanesNeeds {
  routes: VenueRoutes;
  time: VenueTime;
  openSocket: OpenSocket;
  isAppActive(): boolean;
  isVenueOut(): boolean;
  accountVersion: AccountVersion;
}

/** Spreads the subscriptions over a few connections, each opened when it is first needed. */
export function createLanes(needs: LanesNeeds): Lanes {
  const { routes, time, openSocket, isAppActive, isVenueOut, accountVersion } = needs;
  const lanes = new Map<string, Lane>();
  const openListeners = new Set<LaneOpenListener>();
  const errorsShown = new Set<string>();
  let reopenBumpAt = -Infinity;
  let reopenTimer: TimerId | null = null;

  /** What was missed too soon after the last time is made up for later, but never left out. */
  function noteAccountReopened() {
    if (reopenTimer !== null) return;
    const waitMs = reopenBumpAt + ACCOUNT_REOPEN_BUMP_MIN_MS - time.now();
    if (waitMs > 0) {
      reopenTimer = time.timeout(bumpReopened, waitMs);
      return;
    }
    bumpReopened();
  }

  function bumpReopened() {
    reopenTimer = null;
    reopenBumpAt = time.now();
    accountVersion.bump();
  }

  function showError(text: string) {
    if (errorsShown.has(text)) return;
    errorsShown.add(text);
    console.warn(`[riZudi] account lane error frame: ${text}`);
  }

  function laneFor(subscription: VenueSubscription): Lane {
    const { lane: name, url } = routes.route(subscription);
    const known = lanes.get(name);
    if (known) return known;
    const isAccount = name === ACCOUNT_LANE;
    const lane = createLane({
      name,
      url,
      time,
      openSocket,
      isAppActive,
      isVenueOut,
      onOpened(isFirst) {
        if (!name.includes('book:')) {
          [...openListeners].forEach((listener) => listener(lane, isFirst));
        }
        if (isAccount && !isFirst) noteAccountReopened();
      },
      onErrorFrame(text) {
        if (isAccount) showError(text);
      },
    });
    lanes.set(name, lane);
    return lane;
  }

  const silentMs = (name: string) => lanes.get(name)?.silentMs() ?? Infinity;

  return {
    laneFor,
    subscribe: (subscription, listener) => laneFor(subscription).subscribe(subscription, listener),
    onLaneOpen(listener) {
      openListeners.add(listener);
      return () => void openListeners.delete(listener);
    },
    marketFeedSilentMs: (coin) => silentMs(routes.marketLane(coin)),
    accountFeedSilentMs: () => silentMs(ACCOUNT_LANE),
    wakeLanes: (reopen) => lanes.forEach((lane) => lane.wake(reopen)),
    lanes: () => lanes,
  };
}
