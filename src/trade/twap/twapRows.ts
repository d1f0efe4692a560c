import { clamp } from '@/lib/clamp';
import { DAY_MS } from '@/lib/durations';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { splitSymbol } from '@/lib/priceFormat';
import type { TwapHistoryRow, TwapState } from '@/venue/history/twap';

/** How long an ended TWAP stays in the list. */
export const TWAP_ENDED_LINGER_MS = DAY_MS;

export type TwapStatus = TwapHistoryRow['status'];

export interface TwapTabRow {
  state: TwapState;
  /** "activated": it runs. */
  status: TwapStatus;
  /** In epoch milliseconds; absent while it runs. */
  endedAt?: number;
  /** Why it ended, where the venue says so. */
  description?: string;
}

/**
 * All that run, and what has ended within a day, the newest first.
 * @param now on the venue's clock
 */
export function twapTabRows(
  running: readonly TwapState[],
  history: readonly TwapHistoryRow[],
  now: number,
): TwapTabRow[] {
  const runningIds = new Set(running.map(({ twapId }) => twapId));
  const ended = history
    .filter(({ state, status }) => status !== 'activated' && !runningIds.has(state.twapId))
    .map(endedTwap)
    .filter(({ endedAt }) => now - endedAt <= TWAP_ENDED_LINGER_MS);
  return [...running.map(runningTwap), ...ended].sort(
    ({ state: one }, { state: other }) =>
      other.timestamp - one.timestamp || other.twapId - one.twapId,
  );
}

/** Until all lists of the running ones have answered, the history tells which have not ended. */
export const withUnlisted = (
  running: readonly TwapState[],
  history: readonly TwapHistoryRow[],
): TwapState[] => [
  ...running,
  ...history
    .filter(({ status }) => status === 'activated')
    .map(({ state }) => state)
    .filter(({ twapId }) => !running.some((state) => state.twapId === twapId)),
];

export const runningTwap = (state: TwapState): TwapTabRow => ({ state, status: 'activated' });

export const endedTwap = ({ state, status, time, description }: TwapHistoryRow) => ({
  state,
  status,
  endedAt: time * 1000,
  ...(description && { description }),
});

/** What was filled, in whole percent; 100 only when all of it was. */
export function twapProgressPct({ sz, executedSz }: TwapState): number {
  if (!(sz > 0)) return 0;
  return clamp(Math.floor((executedSz / sz) * 100), 0, 100);
}

/** Null before the first fill. */
export const twapAvgPx = ({ executedSz, executedNtl }: TwapState): number | null =>
  executedSz > 0 ? executedNtl / executedSz : null;

export const twapLeftSz = ({ sz, executedSz }: TwapState): number => Math.max(0, sz - executedSz);

export function twapStatusKey(status: TwapStatus) {
  switch (status) {
    case 'activated':
      return 'twap.statusWorking';
    case 'finished':
      return 'twap.statusFinished';
    case 'terminated':
    case 'other':
      return 'twap.statusEnded';
    default:
      return 'twap.statusError';
  }
}

/** A coin without its dex. */
export const twapBaseCoin = (coin: string): string => splitSymbol(coin).base;

export function fmtFixedGrouped(value: number, decimals: number): string {
  if (!Number.isFinite(value)) return '—';
  return groupedDecimal(value, decimals).replace('-', '−');
}

/** Without the market's size decimals as many as there are, up to 5. */
export function fmtTwapSize(size: number, szDecimals?: number): string {
  if (!Number.isFinite(size)) return '—';
  return szDecimals === undefined
    ? groupedDecimal(size, 5, 0).replace('-', '−')
    : fmtFixedGrouped(size, szDecimals);
}

export const fmtTwapUsdc = (value: number): string => fmtFixedGrouped(value, 2);

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** To the second: 42s, 5m 7s, 3h 05m, 2d 4h. */
export function fmtLasting(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000)) || 0;
  if (seconds < MINUTE) return `${seconds}s`;
  if (seconds < HOUR) return `${Math.floor(seconds / MINUTE)}m ${seconds % MINUTE}s`;
  const hours = Math.floor(seconds / HOUR);
  if (seconds >= DAY) return `${Math.floor(hours / 24)}d ${hours % 24}h`;
  const minutes = Math.floor((seconds % HOUR) / MINUTE);
  return `${hours}h ${String(minutes).padStart(2, '0')}m`;
}

/** What an order was to last: 30m, 1h 30m, 1d 2h. */
export function fmtTotalTime(minutes: number): string {
  const total = Math.max(0, Math.round(minutes)) || 0;
  const hours = Math.floor(total / 60);
  if (hours === 0) return `${total}m`;
  const [whole, rest] =
    hours < 24
      ? [`${hours}h`, total % 60 && `${total % 60}m`]
      : [`${Math.floor(hours / 24)}d`, hours % 24 && `${hours % 24}h`];
  return rest ? `${whole} ${rest}` : whole;
}
