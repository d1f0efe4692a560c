import { sessionWatch } from '@/core/intentSession';
import { sureSleep } from '@/core/timers/sureSleep';
import { persistReplacedStops, type ReplacedStop } from '@/execution/missingStops/replacedStops';
import { orderRoad } from '@/execution/posting/orderRoad';
import { parsedJson } from '@/lib/parsedJson';
import { keyValueStore } from '@/platform/keyValueStore';
import { parseHistoricalOrders, type HistoricalOrder } from '@/venue/history/historicalOrders';
import { createOrderEnds, unfilledStopOf } from './unfilledStops';
import { watchReplacedStop } from './watchReplacedStop';

interface UnfilledStopsRoad {
  wait(ms: number): Promise<void>;
  readHistory(user: string): Promise<HistoricalOrder[]>;
  /** Tells the user of a stop, if their position is open without it. */
  watch(stop: ReplacedStop): Promise<void>;
}

const unfilledStopsRoad: UnfilledStopsRoad = {
  wait: sureSleep,
  // What became of a stop must not wait for the room that other reads have left.
  readHistory: async (user) =>
    parseHistoricalOrders((await orderRoad.ask({ type: 'historicalOrders', user })).answer),
  watch: watchReplacedStop,
};

export interface UnfilledStops {
  /** Takes what the venue announces of the user's orders. */
  hear(updates: unknown): void;
  /** Finds out whether these orders were such stops. */
  lookAt(oids: readonly number[]): void;
}

/** In a crash several stops fire at once: one read tells of all. */
const GATHER_MS = 500;
const LOOK_AGAIN_AFTER_MS = 3000;
/** The venue's history may lag behind its stream. What it does not tell by then it has forgotten. */
const MOST_LOOKS = 3;

/**
 * Tells the user of stops that the market did not take, or not whole: they believe that their position
 * is closed. What ends an order names it, but not whether it was a stop: the venue is asked.
 */
export function watchUnfilledStops(user: string, road = unfilledStopsRoad): UnfilledStops {
  const endsOf = createOrderEnds();
  const open = new Set<number>();
  /** They need no look any more: notifications go on telling of them. */
  const settled = new Set<number>();
  let isLooking = false;

  async function look(): Promise<void> {
    const isSameUser = sessionWatch();
    (await readSettled(user)).forEach((oid) => settled.add(oid));
    let looks = 0;
    for (let waitMs = GATHER_MS; ; waitMs = LOOK_AGAIN_AFTER_MS) {
      settled.forEach((oid) => open.delete(oid));
      if (open.size === 0) return;
      await road.wait(waitMs);
      const history = isSameUser() ? await road.readHistory(user).catch(() => null) : [];
      if (!isSameUser()) return;
      if (!history) continue;
      looks += 1;
      const ends = history.filter(
        ({ order, status }) => open.has(order.oid) && !['open', 'triggered'].includes(status),
      );
      const stops = ends.flatMap((end) => unfilledStopOf(user, end) ?? []);
      // Their user has to know of them also where the device cannot write.
      await persistReplacedStops(stops).catch(() => {});
      stops.forEach((stop) => void road.watch(stop));
      const told = looks < MOST_LOOKS ? ends.map(({ order }) => order.oid) : open;
      told.forEach((oid) => settled.add(oid));
      await persistSettled(user, settled);
    }
  }

  function lookAt(oids: readonly number[]): void {
    oids.forEach((oid) => open.add(oid));
    if (isLooking) return;
    isLooking = true;
    void look().finally(() => (isLooking = false));
  }

  return {
    hear(updates) {
      const { unfilled, others } = endsOf(updates);
      others.forEach((oid) => settled.add(oid));
      if (unfilled.length > 0) lookAt(unfilled);
    },
    lookAt,
  };
}

const keyOf = (user: string): string => `vorlo.unfilledOrders.v1.${user.toLowerCase()}`;

/** More than notifications tell of. */
const MOST_KEPT = 300;

async function readSettled(user: string): Promise<number[]> {
  const oids = parsedJson(await keyValueStore.get(keyOf(user)).catch(() => null));
  return Array.isArray(oids) ? oids.filter(Number.isFinite) : [];
}

/** Without it the next start would ask once more. */
const persistSettled = (user: string, oids: ReadonlySet<number>): Promise<void> =>
  keyValueStore.set(keyOf(user), JSON.stringify([...oids].slice(-MOST_KEPT))).catch(() => {});
