import { sessionWatch } from '@/core/intentSession';
import { sureSleep } from '@/core/timers/sureSleep';
import { persistMissingStops, type MissingStop } from '@/execution/missingStops/missingStops';
import { clamp } from '@/lib/clamp';
import { parsedJson } from '@/lib/parsedJson';
import { keyValueStore } from '@/platform/keyValueStore';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { fetchHistoricalOrders } from '@/venue/userAccount';
import { createOrderEnds, stopsLostWith } from './unfilledStops';
import { watchMissingStop } from './watchMissingStop';

interface UnfilledStopsRoad {
  wait(ms: number): Promise<void>;
  readHistory(user: string): Promise<HistoricalOrder[]>;
  /** Tells the user of a stop, if their position is open without it. */
  watch(stop: MissingStop): Promise<void>;
}

const unfilledStopsRoad: UnfilledStopsRoad = {
  wait: sureSleep,
  // One of the dearest reads: it must not take what is left to closes and cancels.
  readHistory: (user) => fetchHistoricalOrders(user, { priority: 'essential', poll: true }),
  watch: watchMissingStop,
};

export interface UnfilledStops {
  /** Takes what the venue announces of the user's orders. */
  hear(updates: unknown): void;
  /** Finds out whether a position is without a stop since these orders have ended. */
  lookAt(oids: readonly number[]): void;
}

/** In a crash several stops fire at once: one read tells of all. */
const GATHER_MS = 500;
const LOOK_AGAIN_AFTER_MS = 3000;
/** While the venue does not answer. */
const LOOK_AT_LEAST_EVERY_MS = 30_000;
/** The venue's history may lag behind its stream. What it does not tell by then it has forgotten. */
const MOST_LOOKS = 3;

/**
 * Tells the user of stops that the market did not take, or not whole: they believe that their position
 * is closed. Also of those that went with an order which the venue has cancelled, for want of margin
 * perhaps, when a part of it had filled. What ends an order does not name its stops: the venue is asked.
 */
export function watchUnfilledStops(user: string, road = unfilledStopsRoad): UnfilledStops {
  const endsOf = createOrderEnds();
  /** How often each was looked for. */
  const open = new Map<number, number>();
  /** They need no look any more: notifications go on telling of them. */
  const settled = new Set<number>();
  let isLooking = false;

  async function look(): Promise<void> {
    const isSameUser = sessionWatch();
    (await readSettled(user)).forEach((oid) => settled.add(oid));
    let waitMs = GATHER_MS;
    for (;;) {
      settled.forEach((oid) => open.delete(oid));
      if (open.size === 0) return;
      await road.wait(waitMs);
      // What ends during the read may be missing from its answer.
      const asked = [...open.keys()];
      const history = isSameUser() ? await road.readHistory(user).catch(() => null) : [];
      if (!isSameUser()) return;
      if (!history) {
        waitMs = clamp(2 * waitMs, LOOK_AGAIN_AFTER_MS, LOOK_AT_LEAST_EVERY_MS);
        continue;
      }
      waitMs = LOOK_AGAIN_AFTER_MS;
      const ends = history.filter(
        ({ order, status }) => asked.includes(order.oid) && !['open', 'triggered'].includes(status),
      );
      const stops = ends.flatMap((end) => stopsLostWith(user, end, history));
      // Their user has to know of them also where the device cannot write.
      await persistMissingStops(stops).catch(() => {});
      if (!isSameUser()) return;
      stops.forEach((stop) => void road.watch(stop));
      ends.forEach(({ order }) => settled.add(order.oid));
      for (const oid of asked) {
        const looks = (open.get(oid) ?? 0) + 1;
        open.set(oid, looks);
        if (looks === MOST_LOOKS) settled.add(oid);
      }
      await persistSettled(user, settled);
    }
  }

  function lookAt(oids: readonly number[]): void {
    oids.forEach((oid) => open.set(oid, open.get(oid) ?? 0));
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
