import type { VenueReadFamily } from '@/core/reports/venueReadFamilies';
import { HOUR_MS } from '@/lib/durations';
import { hlCandleInterval, TF_SECONDS, type Timeframe } from '@/lib/timeframes';

/** A request to the venue's information endpoint. */
export interface InfoRequest {
  readonly type: string;
  readonly [field: string]: unknown;
}

interface Bill {
  family: VenueReadFamily;
  weight: number | ((request: InfoRequest, now: number) => number);
  /** Rows for one more unit of weight, where the venue bills what it answered. */
  rowsPerWeight?: number;
}

const BASE_WEIGHT = 20;
const CANDLES_PER_WEIGHT = 60;
const ROWS_PER_WEIGHT = 20;
const CANDLES_MAX = 5000;
const HOURLY_ROWS_MAX = 500;

const INTERVAL_MS: ReadonlyMap<unknown, number> = new Map(
  Object.entries(TF_SECONDS).map(([timeframe, seconds]) => [
    hlCandleInterval(timeframe as Timeframe),
    seconds * 1000,
  ]),
);

const flat = (family: VenueReadFamily, weight: number): Bill => ({ family, weight });

/** Billed at first as if the venue answered as many rows as it ever does. */
const byRows = (family: VenueReadFamily, rowsMax: number): Bill => ({
  family,
  weight: rowsWeight(rowsMax, ROWS_PER_WEIGHT),
  rowsPerWeight: ROWS_PER_WEIGHT,
});

const BILLS: ReadonlyMap<string, Bill> = new Map(
  Object.entries({
    allMids: flat('prices', 2),
    l2Book: flat('book', 2),
    candleSnapshot: {
      family: 'candles',
      weight: (request) => rowsWeight(candlesAsked(request), CANDLES_PER_WEIGHT),
      rowsPerWeight: CANDLES_PER_WEIGHT,
    },
    recentTrades: byRows('trades', 100),
    fundingHistory: {
      family: 'market',
      weight: (request, now) => rowsWeight(hoursAsked(request, now), ROWS_PER_WEIGHT),
      rowsPerWeight: ROWS_PER_WEIGHT,
    },
    spotMeta: flat('market', 20),
    spotMetaAndAssetCtxs: flat('market', 20),
    allBorrowLendReserveStates: flat('market', 20),
    meta: flat('market', 20),
    metaAndAssetCtxs: flat('market', 20),
    perpDexs: flat('market', 20),
    clearinghouseState: flat('account', 2),
    spotClearinghouseState: flat('account', 2),
    activeAssetData: flat('account', 20),
    userAbstraction: flat('account', 20),
    portfolio: flat('account', 20),
    userFees: flat('account', 20),
    extraAgents: flat('account', 20),
    borrowLendUserState: flat('account', 20),
    userRole: flat('account', 60),
    openOrders: flat('orders', 20),
    frontendOpenOrders: flat('orders', 20),
    orderStatus: flat('orders', 2),
    historicalOrders: byRows('orders', 2000),
    twapHistory: byRows('orders', 500),
    userFills: byRows('history', 2000),
    userFillsByTime: byRows('history', 2000),
    userTwapSliceFills: byRows('history', 2000),
    // Each position has a row for every hour, and nobody knows here how many there were.
    userFunding: byRows('history', HOURLY_ROWS_MAX),
    // Flat, unlike its near namesake nonUserFundingUpdates.
    userNonFundingLedgerUpdates: flat('history', 20),
    exchangeStatus: flat('other', 2),
    nonUserFundingUpdates: byRows('other', 500),
    userTwapSliceFillsByTime: byRows('other', 500),
    delegatorHistory: byRows('other', 500),
    delegatorRewards: byRows('other', 500),
    validatorStats: byRows('other', 500),
  } satisfies Record<string, Bill>),
);

const UNKNOWN_BILL = flat('other', BASE_WEIGHT);

const billOf = (request: InfoRequest): Bill => BILLS.get(request.type) ?? UNKNOWN_BILL;

/** What the venue will bill at most for this request, known before it is sent. */
export function venueInfoWeight(request: InfoRequest, now: number): number {
  const { weight } = billOf(request);
  return typeof weight === 'number' ? weight : weight(request, now);
}

/** What the venue billed once it answered so many rows; null where rows do not count. */
export function venueAnsweredWeight(request: InfoRequest, rows: number): number | null {
  const { rowsPerWeight } = billOf(request);
  if (!rowsPerWeight || !Number.isFinite(rows) || rows < 0) return null;
  return rowsWeight(rows, rowsPerWeight);
}

export const venueReadFamily = (request: InfoRequest): VenueReadFamily => billOf(request).family;

function rowsWeight(rows: number, rowsPerWeight: number): number {
  return BASE_WEIGHT + Math.ceil(rows / rowsPerWeight);
}

function candlesAsked({ req }: InfoRequest): number {
  const { interval, startTime, endTime } = (req ?? {}) as Record<string, unknown>;
  const lengthMs = INTERVAL_MS.get(interval);
  if (!lengthMs) return CANDLES_MAX;
  return periodsBetween(startTime, endTime, lengthMs, CANDLES_MAX);
}

function hoursAsked({ startTime, endTime }: InfoRequest, now: number): number {
  const end = Number.isFinite(endTime) ? endTime : now;
  return periodsBetween(startTime, end, HOUR_MS, HOURLY_ROWS_MAX);
}

/** Periods that begin between two times, both included; `max` when the times make no sense. */
function periodsBetween(start: unknown, end: unknown, lengthMs: number, max: number): number {
  if (typeof start !== 'number' || typeof end !== 'number' || !(end >= start)) return max;
  return Math.min(max, Math.floor((end - start) / lengthMs) + 1);
}
