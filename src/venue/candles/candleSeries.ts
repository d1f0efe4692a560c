import { createStore } from 'zustand/vanilla';
import { hlCandleInterval, TF_SECONDS } from '@/lib/timeframes';
import type { VenueConnection } from '../connection/createConnection';
import type { TimerId } from '../connection/time';
import type { Live } from '../live';
import type { ScreenGate } from '../screen/screenGate';
import { throttled } from '../screen/throttled';
import { candleRow, withNewerBars, type Candle, type Candles } from './candle';
import {
  candleLoadError,
  candleRetryWaitMs,
  candleThrottled,
  type CandleLoadError,
} from './candleErrors';
import {
  seriesKey,
  type CandleHold,
  type CandleReadOptions,
  type CandleReads,
  type CandleSeed,
  type CandleWindow,
} from './candleReads';

const CANDLE_EMPTY_RETRY_MS = 10_000;
const CANDLE_EMPTY_RETRY_MAX_MS = 60_000;
const CANDLE_STREAM_CHECK_MS = 5000;
const CANDLE_STREAM_QUIET_MS = 20_000;
const SECONDARY_PROMOTE_AFTER_MS = 5000;
const READ_ATTEMPTS = 3;
const FLUSH_EVERY_MS = 1000;
const THROTTLE_WAIT_MIN_MS = 1000;

export interface CandleSeriesOptions {
  /** A copy that is no longer fresh may be shown until the first read has ended. */
  showExpired?: boolean;
  /** Tell when the stream has gone quiet. */
  watchStream?: boolean;
  priority?: 'essential' | 'deferrable';
  /** A deferrable series asks the venue only after the user has stayed this long. */
  dwellMs?: number;
}

/** For a series beside the screen's main chart. */
export const SECONDARY_CANDLE_READ: CandleSeriesOptions = { priority: 'deferrable', dwellMs: 600 };

export interface CandleSeriesState {
  readonly candles: Candles;
  /** There was nothing to show, and the first read has not ended. */
  readonly loading: boolean;
  readonly error: CandleLoadError | null;
  /** How often bars that were shown had to be withdrawn. */
  readonly restarts: number;
  /** There is a series to draw. */
  readonly ready: boolean;
  /** All times in milliseconds since the epoch. */
  readonly nextRetryAt: number | null;
  readonly reading: boolean;
  readonly updatedAt: number | null;
  /** Since when the stream has been silent, once that is remarkable. */
  readonly quietSince: number | null;
}

export interface CandleSeries extends Live<CandleSeriesState> {
  /** Drops what is cached and starts over. */
  retry(): void;
}

interface CandleSeriesNeeds {
  connection: VenueConnection;
  reads: CandleReads;
  hold: ScreenGate | null;
}

/** The bars of a chart: a cached copy at once, then a read, then the stream. */
export function createCandleSeries(
  window: CandleWindow,
  options: CandleSeriesOptions,
  needs: CandleSeriesNeeds,
): CandleSeries {
  const { reads } = needs;
  const state = createStore(() => seededState(reads.seedCandles(window, !!options.showExpired)));
  let endRun: (() => void) | null = null;

  const startRun = () => {
    endRun = runSeries(window, options, needs, state);
  };

  return {
    state,
    start() {
      startRun();
      return () => {
        endRun?.();
        endRun = null;
      };
    },
    retry() {
      if (!endRun) return;
      endRun();
      reads.dropCachedCandles(window);
      startRun();
    },
  };
}

const EMPTY: CandleSeriesState = {
  candles: [],
  loading: true,
  error: null,
  restarts: 0,
  ready: false,
  nextRetryAt: null,
  reading: false,
  updatedAt: null,
  quietSince: null,
};

function seededState({ candles, from, at }: CandleSeed): CandleSeriesState {
  const ready = from !== 'none';
  return { ...EMPTY, candles, loading: !ready, ready, reading: from !== 'fresh', updatedAt: at };
}

/** Nothing to read. What the last series showed stays. */
export function createIdleSeries(last: CandleSeriesState = EMPTY): CandleSeries {
  const state = createStore(() => ({
    ...last,
    nextRetryAt: null,
    reading: false,
    quietSince: null,
  }));
  return { state, start: () => () => {}, retry() {} };
}

interface SeriesStore {
  getState(): CandleSeriesState;
  setState(change: Partial<CandleSeriesState>): void;
}

function runSeries(
  window: CandleWindow,
  { showExpired = false, watchStream, priority, dwellMs = 0 }: CandleSeriesOptions,
  { connection, reads, hold }: CandleSeriesNeeds,
  { getState, setState }: SeriesStore,
): () => void {
  const { time, subscribe, laneFor, onLaneOpen, onVenueBack, feedHealth, metrics } = connection;
  const { coin, timeframe, count } = window;
  const startedAt = time.now();
  const subscription = { type: 'candle', coin, interval: hlCandleInterval(timeframe) } as const;
  const key = seriesKey(window);
  const seed = reads.seedCandles(window, showExpired);
  const holds = new Set<CandleHold>();
  const waitingBars = new Map<number, Candle>();
  const waitsFirst = priority === 'deferrable' && dwellMs > 0;

  let readOptions: CandleReadOptions = {
    priority,
    ...(waitsFirst && { notBefore: startedAt + dwellMs }),
  };
  let isEnded = false;
  let newestLoad = 0;
  let nextRead: TimerId | null = null;
  let dataAt = startedAt;
  let reloadWaitMs = CANDLE_EMPTY_RETRY_MS;
  let hasBroughtCandles = false;
  let expired = seed.from === 'expired' ? new Set(seed.candles) : null;

  /** A newer load takes over from one that still waits. */
  function load() {
    newestLoad += 1;
    time.clear(nextRead);
    reads.counters.count(key, 'ld');
    void read(0, newestLoad);
  }

  function reload() {
    reads.dropCachedCandles(window);
    load();
  }

  async function read(attempt: number, ofLoad: number) {
    const held = reads.holdCandles(window, readOptions);
    if (held.cachedAt === undefined) holds.add(held);
    setState({ nextRetryAt: null, reading: holds.size > 0 });
    const outcome = await held.promise.then(
      (candles) => ({ candles }),
      (error: unknown) => ({ error }),
    );
    held.release();
    holds.delete(held);
    if (isEnded) return;
    setState({ reading: holds.size > 0 });
    if (ofLoad !== newestLoad) return;
    if ('candles' in outcome) take(outcome.candles, held.cachedAt);
    else fail(outcome.error, attempt, ofLoad);
  }

  function take(candles: Candles, cachedAt: number | undefined) {
    reads.counters.count(key, 'ok');
    expired = null;
    dataAt = time.now();
    const last = candles.at(-1);
    // The stream may have moved on while the read was out. Of one bar, the state with more volume
    // is the newer one.
    const newer = last
      ? getState().candles.filter(
          ({ time: start, volume }) =>
            start > last.time || (start === last.time && volume > last.volume),
        )
      : [];
    if (seed.from === 'none' && !getState().ready) metrics.chartReady(dataAt - startedAt);
    setState({
      candles: newer.length > 0 ? withNewerBars(candles, newer, count) : candles,
      updatedAt: cachedAt ?? dataAt,
      error: null,
      loading: false,
      ready: true,
    });
    hasBroughtCandles ||= candles.length > 0;
    if (!hasBroughtCandles) reloadAfter(0);
    else if (cachedAt !== undefined && hasBarEndedSince(cachedAt)) reload();
  }

  /** A bar that ended between a read and the stream would keep a wrong close. */
  function hasBarEndedSince(readAt: number): boolean {
    const barMs = TF_SECONDS[timeframe] * 1000;
    return Math.floor(readAt / barMs) < Math.floor(time.now() / barMs);
  }

  function fail(error: unknown, attempt: number, ofLoad: number) {
    reads.counters.count(key, 'err', error);
    if (expired) withdraw(expired);
    setState({ error: candleLoadError(error), loading: false });
    if (candleThrottled(error)) {
      readAgain(throttleWaitMs(error), attempt, ofLoad);
    } else if (attempt + 1 < READ_ATTEMPTS) {
      readAgain(candleRetryWaitMs(error, attempt), attempt + 1, ofLoad);
    } else if (!hasBroughtCandles) {
      reloadAfter(candleRetryWaitMs(error, attempt));
    }
  }

  /** The bars of an old copy are not passed off as today's; those of the stream stay. */
  function withdraw(bars: ReadonlySet<Candle>) {
    expired = null;
    reads.dropExpiredCandles(window);
    setState({
      candles: getState().candles.filter((bar) => !bars.has(bar)),
      ready: false,
      restarts: getState().restarts + 1,
    });
  }

  function throttleWaitMs(error: unknown): number {
    const backoffEnd = connection.venueBackoffUntil();
    return backoffEnd > 0
      ? Math.max(THROTTLE_WAIT_MIN_MS, backoffEnd - time.now())
      : candleRetryWaitMs(error, 0);
  }

  function readAgain(waitMs: number, attempt: number, ofLoad: number) {
    nextRead = time.timeout(() => void read(attempt, ofLoad), waitMs);
    setState({ nextRetryAt: time.now() + waitMs });
  }

  function reloadAfter(extraMs: number) {
    const waitMs = extraMs + reloadWaitMs;
    reloadWaitMs = Math.min(CANDLE_EMPTY_RETRY_MAX_MS, reloadWaitMs * 2);
    nextRead = time.timeout(reload, waitMs);
    setState({ nextRetryAt: time.now() + waitMs });
  }

  function checkStream() {
    if (feedHealth.isSuspended()) return;
    dataAt = Math.max(dataAt, feedHealth.resumedAt(), laneFor(subscription).messageAt());
    const quietSince = time.now() - dataAt >= CANDLE_STREAM_QUIET_MS ? dataAt : null;
    if (quietSince !== getState().quietSince) setState({ quietSince });
  }

  const flush = throttled(
    time,
    () => {
      const bars = [...waitingBars.values()];
      waitingBars.clear();
      setState({ candles: withNewerBars(getState().candles, bars, count) });
    },
    FLUSH_EVERY_MS,
    hold,
  );

  reads.counters.count(key, 'es');
  setState({ ...seededState(seed), restarts: getState().restarts });
  load();
  const endings = [
    subscribe(subscription, (row) => {
      const bar = candleRow(row);
      if (!bar) return;
      // The newest state of each bar: the last one of a finished bar is its close.
      waitingBars.set(bar.time, bar);
      if (waitingBars.size > count) waitingBars.delete(waitingBars.keys().next().value!);
      flush.push(undefined);
    }),
    onLaneOpen((lane, isFirst) => {
      if (lane !== laneFor(subscription)) return;
      const { error, updatedAt } = getState();
      if (!isFirst || error || hasBarEndedSince(updatedAt ?? Infinity)) reload();
    }),
    onVenueBack(() => {
      if (getState().error) reload();
    }),
  ];
  const timers = [
    watchStream ? time.interval(checkStream, CANDLE_STREAM_CHECK_MS) : null,
    waitsFirst
      ? time.timeout(() => {
          readOptions = { priority: 'essential' };
          reads.promoteCandleRead(window);
        }, SECONDARY_PROMOTE_AFTER_MS)
      : null,
  ];

  return () => {
    isEnded = true;
    reads.counters.count(key, 'ec');
    [nextRead, ...timers].forEach((timer) => time.clear(timer));
    endings.forEach((end) => end());
    flush.cancel();
    holds.forEach((held) => held.release());
  };
}
