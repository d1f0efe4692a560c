import { createStore } from 'zustand/vanilla';
import { isRecord } from '@/lib/record';
import { dexOf } from '@/lib/venueCoin';
import type { VenueConnection } from '../connection/createConnection';
import type { ReadableStore } from '../live';
import { throttled, type Throttled } from '../screen/throttled';
import { parseAllMids, parseSpotMids } from './midsAnswers';
import { withPrices, type PriceMap } from './priceMap';

const ALLMIDS_POLL_MS = 6000;
const ALLMIDS_RETRY_MS = 1500;
const ALLMIDS_POLL_DEADLINE_MS = 5000;
const PUBLISH_EVERY_MS = 400;

const MAIN_DEX = '';

export interface AllMids {
  readonly mids: ReadableStore<PriceMap>;
  readonly spotMids: ReadableStore<PriceMap>;
  /** Keeps the main dex and these builder dexes current; answers what ends it. */
  follow(dexes: readonly string[]): () => void;
  /** Keeps spot mids current as well. */
  followSpot(): () => void;
  /** The mid of a perpetual coin if its dex was read within `maxAgeMs`, else null. */
  recentMid(coin: string, maxAgeMs: number): number | null;
}

/**
 * Mid prices of whole dexes: from their streams, with reads behind them. All screens share them.
 * What they follow is the sum of their wishes, so that no screen freezes the prices of another.
 */
export function createAllMids(connection: VenueConnection): AllMids {
  const { time, subscribe, postInfoBounded, marketInfoUrl, isAppActive, feedHealth, metrics } =
    connection;
  const mids = createStore<PriceMap>(() => new Map());
  const spotMids = createStore<PriceMap>(() => new Map());
  const perpWishes = new Set<readonly string[]>();
  const spotWishes = new Set<object>();

  /** By dex, while somebody follows. */
  const streams = new Map<string, () => void>();
  const failed = new Set<string>();
  const readAt = new Map<string, number>();
  const polledAt = new Map<string, number>();
  let batchesOut = 0;
  let isChangeNoted = false;
  let stopRunning: (() => void) | null = null;

  const perpUpdates = createUpdates(connection, mids, metrics.pricesShown);
  const spotUpdates = createUpdates(connection, spotMids);

  /** A screen that changes its wish ends the old one first: both are looked at together. */
  function wishesChanged() {
    if (isChangeNoted) return;
    isChangeNoted = true;
    queueMicrotask(() => {
      isChangeNoted = false;
      followWishes();
    });
  }

  function followWishes() {
    const isWanted = perpWishes.size > 0 || spotWishes.size > 0;
    const dexes = new Set(isWanted ? [MAIN_DEX, ...[...perpWishes].flat()] : []);
    for (const [dex, unsubscribe] of streams) {
      if (dexes.has(dex)) continue;
      unsubscribe();
      streams.delete(dex);
      failed.delete(dex);
    }
    const added = [...dexes].filter((dex) => !streams.has(dex));
    for (const dex of added) {
      streams.set(
        dex,
        subscribe(midsRequest(dex), (data) => takeMids(dex, isRecord(data) ? data.mids : data)),
      );
    }
    if (isWanted) stopRunning ??= run();
    else stopRunning?.();
    if (isAppActive()) poll(added);
  }

  function run(): () => void {
    const endFeed = feedHealth.run();
    const ticks = time.interval(pollDue, ALLMIDS_RETRY_MS);
    return () => {
      endFeed();
      time.clear(ticks);
      perpUpdates.drop();
      spotUpdates.drop();
      stopRunning = null;
    };
  }

  /** The streams bring the prices: only a dex whose stream is silent is read. */
  function pollDue() {
    if (batchesOut > 0 || !isAppActive()) return;
    poll([...streams.keys()].filter((dex) => failed.has(dex) || isSilent(dex)));
  }

  function isSilent(dex: string): boolean {
    const silentMs = time.now() - Math.max(readAt.get(dex) ?? 0, polledAt.get(dex) ?? 0);
    // Below 0 the phone's clock was set back.
    return silentMs < 0 || silentMs >= ALLMIDS_POLL_MS;
  }

  async function poll(dexes: readonly string[]) {
    const now = time.now();
    const due = dexes.filter((dex) => now - (polledAt.get(dex) ?? 0) >= ALLMIDS_RETRY_MS);
    if (due.length === 0) return;
    batchesOut += 1;
    await Promise.all(due.map(pollDex));
    batchesOut -= 1;
  }

  async function pollDex(dex: string) {
    const sentAt = time.now();
    polledAt.set(dex, sentAt);
    const answered = await postInfoBounded(marketInfoUrl, midsRequest(dex), {
      deadlineMs: ALLMIDS_POLL_DEADLINE_MS,
      priority: 'essential',
      poll: true,
    })
      .then(async (response) => {
        if (!response.ok) return false;
        const answer: unknown = await response.json();
        // On a slow network the stream may have brought newer ones meanwhile.
        return (readAt.get(dex) ?? 0) > sentAt || takeMids(dex, answer);
      })
      .catch(() => false);
    if (!answered && streams.has(dex)) failed.add(dex);
  }

  /** Answers whether the mids could be read. */
  function takeMids(dex: string, answer: unknown): boolean {
    if (!stopRunning) return true;
    try {
      perpUpdates.add(parseAllMids(answer));
    } catch {
      return false;
    }
    readAt.set(dex, time.now());
    failed.delete(dex);
    feedHealth.noteTick();
    if (spotWishes.size > 0) takeSpotMids(answer);
    return true;
  }

  function takeSpotMids(answer: unknown) {
    try {
      spotUpdates.add(parseSpotMids(answer));
    } catch {
      // The perpetuals of the same answer were readable: those stand.
    }
  }

  function wish<T>(wishes: Set<T>, own: T): () => void {
    wishes.add(own);
    wishesChanged();
    return () => {
      if (wishes.delete(own)) wishesChanged();
    };
  }

  return {
    mids,
    spotMids,
    follow: (dexes) => wish(perpWishes, [...dexes]),
    followSpot: () => wish(spotWishes, {}),
    recentMid(coin, maxAgeMs) {
      const age = time.now() - (readAt.get(dexOf(coin) ?? MAIN_DEX) ?? -Infinity);
      return age <= maxAgeMs ? (mids.getState().get(coin) ?? null) : null;
    },
  };
}

const midsRequest = (dex: string) =>
  dex === MAIN_DEX ? { type: 'allMids' as const } : { type: 'allMids' as const, dex };

/** Gathers new prices and publishes them together, as a new map, if any of them differs. */
function createUpdates(
  { time }: VenueConnection,
  store: { getState(): PriceMap; setState(mids: PriceMap, replace: true): void },
  onPublished?: () => void,
) {
  let waiting: PriceMap[] = [];
  const publisher: Throttled<undefined> = throttled(
    time,
    () => {
      const published = store.getState();
      const next = waiting.reduce(withPrices, published);
      waiting = [];
      if (next === published) return;
      store.setState(next, true);
      onPublished?.();
    },
    PUBLISH_EVERY_MS,
  );
  return {
    add(update: PriceMap) {
      if (update.size === 0) return;
      waiting.push(update);
      publisher.push(undefined);
    },
    drop() {
      waiting = [];
      publisher.cancel();
    },
  };
}
