import type { VenueTime } from '../connection/time';

const SERIES_MAX = 40;
const ERROR_TEXT_MAX = 60;

/** What has happened to one series, for the report of a chart that is stuck. */
export interface CandleReadCounters {
  /** Live series started, ended; loads begun, done, failed. */
  es: number;
  ec: number;
  ld: number;
  ok: number;
  err: number;
  /** Reads started, joined, served from the cache, abandoned. */
  hn: number;
  hj: number;
  ch: number;
  ab: number;
  /** Candle server answered, ended without candles; venue asked. */
  sv: number;
  sx: number;
  vn: number;
  /** The last thing that happened, and when. */
  le: string;
  t0: number;
  tl: number;
  lastErr?: string;
}

type Counter = {
  [K in keyof CandleReadCounters]-?: CandleReadCounters[K] extends number ? K : never;
}[keyof CandleReadCounters];

export interface CandleCounters {
  count(series: string, what: Exclude<Counter, 't0' | 'tl'>, error?: unknown): void;
  entries(): Iterable<[series: string, counters: Readonly<CandleReadCounters>]>;
}

export function createCandleCounters(time: VenueTime): CandleCounters {
  const counters = new Map<string, CandleReadCounters>();

  function startCounting(series: string): CandleReadCounters {
    const now = time.now();
    const none = { es: 0, ec: 0, ld: 0, ok: 0, err: 0, hn: 0, hj: 0, ch: 0, ab: 0 };
    const own = { ...none, sv: 0, sx: 0, vn: 0, le: '', t0: now, tl: now };
    counters.set(series, own);
    if (counters.size > SERIES_MAX) counters.delete(counters.keys().next().value!);
    return own;
  }

  return {
    count(series, what, error) {
      const own = counters.get(series) ?? startCounting(series);
      own[what] += 1;
      own.le = what;
      own.tl = time.now();
      if (error !== undefined) own.lastErr = String(error).slice(0, ERROR_TEXT_MAX);
    },
    entries: () => counters.entries(),
  };
}
