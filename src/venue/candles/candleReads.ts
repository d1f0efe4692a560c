import { abortError, CANDLE_DEADLINE_MS } from '@/core/timers/deadlines';
import { hlCandleInterval, TF_SECONDS, type Timeframe } from '@/lib/timeframes';
import { hlCoin } from '@/lib/venueCoin';
import type { VenueConnection } from '../connection/createConnection';
import { retryAfterMs } from '../connection/retryAfter';
import type { TimerId } from '../connection/time';
import { parseCandleSnapshot, type Candles } from './candle';
import { candleCopyFresh, createCandleCache } from './candleCache';
import { createCandleCounters, type CandleCounters } from './candleCounters';
import { CandleHttpError } from './candleErrors';
import { fetchServerCandles } from './candleServer';
import { createCandleSources, type CandleSources } from './candleSources';

const CANDLE_RESEND_AT_MS = [1500, 4000];
/** A read that everybody left is kept so long after its sending: people flick through markets. */
const CANDLE_ABANDON_AFTER_MS = 1200;
const PRELOAD_MAX_WAIT_MS = 2000;
/** So far a phone's clock may be behind without missing the newest candles. */
const SLOW_CLOCK_MS = 600_000;
const OLDER_PAGE_MAX_WAIT_MS = 15_000;

/** Bars of one coin; those up to now, or an older page. */
export interface CandleWindow {
  readonly coin: string;
  readonly timeframe: Timeframe;
  readonly count: number;
  /** Milliseconds since the epoch; absent for now. */
  readonly endTimeMs?: number;
}

export interface CandleReadOptions {
  /** Default "essential". */
  priority?: 'essential' | 'deferrable';
  /** For deferrable reads, as in the request budget. */
  notBefore?: number;
  maxWaitMs?: number;
}

export interface CandleHold {
  readonly promise: Promise<Candles>;
  /** A read that nobody holds any more is given up. */
  release(): void;
  /** When the series was stored, if it came from the cache. */
  readonly cachedAt?: number;
}

export interface CandleSeed {
  readonly candles: Candles;
  readonly from: 'fresh' | 'expired' | 'none';
  readonly at: number | null;
}

/** A read in flight, for its diagnosis. */
export interface CandleReadState {
  /** When a request of it was first sent; 0 before. */
  readonly startedAt: number;
  readonly waiters: number;
  readonly abandonTimer: TimerId | null;
}

export interface CandleReads {
  /** Warms the cache before a chart opens. */
  prefetchCandles(symbol: string, timeframe: Timeframe, count: number): void;
  fetchCandles(coin: string, timeframe: Timeframe, count: number): Promise<Candles>;
  fetchCandlesBefore(
    symbol: string,
    timeframe: Timeframe,
    count: number,
    endTimeMs: number,
  ): Promise<Candles>;
  /** One read for all who hold the same window. */
  holdCandles(window: CandleWindow, options?: CandleReadOptions): CandleHold;
  /** What a chart can show at once. An expired copy only on request, and only if half of it holds. */
  seedCandles(window: CandleWindow, showExpired: boolean): CandleSeed;
  peekCandles(coin: string, timeframe: Timeframe, count: number): Candles | null;
  dropCachedCandles(window: CandleWindow): void;
  dropExpiredCandles(window: CandleWindow): void;
  /** A read that could wait is needed now. */
  promoteCandleRead(window: CandleWindow): void;
  readonly counters: CandleCounters;
  readonly sources: Pick<CandleSources, 'candleSourceSnapshot'>;
  candleReadsInFlight(): ReadonlyMap<string, CandleReadState>;
  cachedCandlesAt(series: string): number | null;
}

export interface CandleReadsNeeds {
  connection: VenueConnection;
  /** The backend's address for candles of this endpoint's network, or null. */
  candleServerFor(infoUrl: string): string | null;
}

interface CandleTransfer {
  readonly abort: AbortController;
  readonly budgetKey: string;
  waiters: number;
  startedAt: number;
  essential: boolean;
  abandonTimer: TimerId | null;
}

type CandleRead = CandleTransfer & { readonly promise: Promise<Candles> };

export const seriesKey = ({ coin, timeframe, count, endTimeMs }: CandleWindow): string =>
  `${coin}:${timeframe}:${count}${endTimeMs === undefined ? '' : `@${endTimeMs}`}`;

/** Reads windows of candles, keeps them for a while, and lets all who want one share its read. */
export function createCandleReads({ connection, candleServerFor }: CandleReadsNeeds): CandleReads {
  const { time, infoUrlForCoin, postInfoBounded, promoteVenueRequest } = connection;
  const cache = createCandleCache();
  const counters = createCandleCounters(time);
  const sources = createCandleSources(time);
  const reads = new Map<string, CandleRead>();

  function freshCopy(window: CandleWindow) {
    const copy = cache.get(seriesKey(window));
    return copy && candleCopyFresh(window.timeframe, copy.at, time.now()) ? copy : null;
  }

  /** The read in flight of this window, or a new one. */
  function readOf(window: CandleWindow, options: CandleReadOptions): CandleRead {
    const key = seriesKey(window);
    const essential = options.priority !== 'deferrable';
    const known = reads.get(key);
    if (known) {
      if (essential) promote(known);
      return known;
    }
    counters.count(key, 'hn');
    const transfer: CandleTransfer = {
      abort: new AbortController(),
      budgetKey: `candles|${key}`,
      waiters: 0,
      startedAt: 0,
      essential,
      abandonTimer: null,
    };
    const promise = load(window, transfer, options).finally(() => {
      time.clear(transfer.abandonTimer);
      if (reads.get(key) === read) reads.delete(key);
    });
    const read = Object.assign(transfer, { promise });
    reads.set(key, read);
    return read;
  }

  async function load(window: CandleWindow, read: CandleTransfer, options: CandleReadOptions) {
    const key = seriesKey(window);
    const { coin, timeframe, count, endTimeMs } = window;
    const { signal } = read.abort;
    const infoUrl = infoUrlForCoin(coin);
    const server = candleServerFor(infoUrl);
    let venueAsked = false;

    const readVenue = async (ownSignal: AbortSignal) => {
      if (read.abandonTimer !== null && read.waiters === 0) {
        // The heavy request is not worth sending for a read about to be given up.
        read.abort.abort();
        throw abortError();
      }
      const now = time.now();
      const startTime = (endTimeMs ?? now) - TF_SECONDS[timeframe] * 1000 * count;
      const endTime = endTimeMs ?? now + SLOW_CLOCK_MS;
      const req = { coin, interval: hlCandleInterval(timeframe), startTime, endTime };
      const response = await postInfoBounded(
        infoUrl,
        { type: 'candleSnapshot', req },
        {
          signal: ownSignal,
          deadlineMs: CANDLE_DEADLINE_MS,
          resendAtMs: CANDLE_RESEND_AT_MS,
          budgetKey: read.budgetKey,
          priority: read.essential ? 'essential' : 'deferrable',
          ...(!read.essential && { notBefore: options.notBefore, maxWaitMs: options.maxWaitMs }),
          onSend() {
            venueAsked = true;
            counters.count(key, 'vn');
            read.startedAt ||= time.now();
          },
        },
      );
      if (!response.ok) throw new CandleHttpError(response.status, retryAfterMs(response));
      return parseCandleSnapshot(await response.json());
    };

    const candles =
      server === null
        ? await readVenue(signal)
        : await sources.readCandles({
            signal,
            venue: readVenue,
            server(ownSignal) {
              read.startedAt ||= time.now();
              const interval = hlCandleInterval(timeframe);
              return fetchServerCandles(server, { coin, interval, count, endTimeMs }, ownSignal);
            },
            onServerOver(outcome) {
              counters.count(key, outcome === 'ok' ? 'sv' : 'sx');
              if (outcome !== 'ok' && !venueAsked) read.startedAt = 0;
            },
          });
    cache.set(key, { at: time.now(), candles });
    return candles;
  }

  function promote(read: CandleRead) {
    read.essential = true;
    promoteVenueRequest(read.budgetKey);
  }

  function abandonLater(key: string, read: CandleRead) {
    const giveUp = () => {
      read.abandonTimer = null;
      if (read.waiters > 0 || reads.get(key) !== read) return;
      reads.delete(key);
      counters.count(key, 'ab');
      read.abort.abort();
    };
    const keepMs = read.startedAt + CANDLE_ABANDON_AFTER_MS - time.now();
    // Also when nothing was sent yet: then it started at 0.
    if (keepMs <= 0) giveUp();
    else read.abandonTimer ??= time.timeout(giveUp, keepMs);
  }

  function fetchWindow(window: CandleWindow, options: CandleReadOptions = {}): Promise<Candles> {
    const copy = freshCopy(window);
    if (copy) return Promise.resolve(copy.candles);
    const read = readOf(window, options);
    read.waiters += 1; // for good: a chart that leaves must not end somebody else's read
    return read.promise;
  }

  return {
    prefetchCandles(symbol, timeframe, count) {
      const coin = hlCoin(symbol);
      if (!coin) return;
      fetchWindow(
        { coin, timeframe, count },
        { priority: 'deferrable', maxWaitMs: PRELOAD_MAX_WAIT_MS },
      ).catch(() => {}); // the chart reads for itself when it opens
    },
    fetchCandles: (coin, timeframe, count) => fetchWindow({ coin, timeframe, count }),
    fetchCandlesBefore: (symbol, timeframe, count, endTimeMs) =>
      fetchWindow(
        { coin: hlCoin(symbol), timeframe, count, endTimeMs },
        { priority: 'deferrable', maxWaitMs: OLDER_PAGE_MAX_WAIT_MS },
      ),

    holdCandles(window, options = {}) {
      const key = seriesKey(window);
      const copy = freshCopy(window);
      if (copy) {
        counters.count(key, 'ch');
        return { promise: Promise.resolve(copy.candles), release() {}, cachedAt: copy.at };
      }
      if (reads.has(key)) counters.count(key, 'hj');
      const read = readOf(window, options);
      read.waiters += 1;
      let isHeld = true;
      return {
        promise: read.promise,
        release() {
          if (!isHeld) return;
          isHeld = false;
          read.waiters -= 1;
          if (read.waiters === 0 && reads.get(key) === read) abandonLater(key, read);
        },
      };
    },

    seedCandles(window, showExpired) {
      const copy = cache.get(seriesKey(window));
      if (!copy) return { candles: [], from: 'none', at: null };
      const { at, candles } = copy;
      if (candleCopyFresh(window.timeframe, at, time.now())) return { candles, from: 'fresh', at };
      const spanMs = TF_SECONDS[window.timeframe] * 1000 * window.count;
      return showExpired && candles.length > 0 && time.now() - at < spanMs / 2
        ? { candles, from: 'expired', at }
        : { candles: [], from: 'none', at: null };
    },
    peekCandles: (coin, timeframe, count) => freshCopy({ coin, timeframe, count })?.candles ?? null,
    dropCachedCandles: (window) => cache.delete(seriesKey(window)),
    dropExpiredCandles(window) {
      if (!freshCopy(window)) cache.delete(seriesKey(window));
    },
    promoteCandleRead(window) {
      const read = reads.get(seriesKey(window));
      if (read) promote(read);
    },
    counters,
    sources,
    candleReadsInFlight: () => reads,
    cachedCandlesAt: cache.storedAt,
  };
}
