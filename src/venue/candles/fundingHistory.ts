import { DAY_MS } from '@/lib/durations';
import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';
import type { VenueConnection } from '../connection/createConnection';
import type { InfoReadOptions } from '../connection/infoReads';

export const FUNDING_HISTORY_DAYS = 7;
const KEPT_MS = 60_000;

/** Rates stay the venue's own decimal texts. */
export interface FundingHistoryRow {
  /** Milliseconds since the epoch. */
  time: number;
  fundingRate: string;
  premium: string;
}

/** Funding of a coin in the last seven days, oldest first. */
export type FetchFundingHistory = (
  coin: string,
  options?: Pick<InfoReadOptions, 'deadlineMs' | 'signal' | 'priority'>,
) => Promise<readonly FundingHistoryRow[]>;

export function createFundingHistory(connection: VenueConnection): FetchFundingHistory {
  const { time, infoUrlForCoin, postInfoBounded } = connection;
  const kept = new Map<string, { at: number; rows: readonly FundingHistoryRow[] }>();
  const reads = new Map<string, Promise<readonly FundingHistoryRow[]>>();

  async function read(coin: string, options: InfoReadOptions) {
    const endTime = time.now();
    const startTime = endTime - FUNDING_HISTORY_DAYS * DAY_MS;
    const response = await postInfoBounded(
      infoUrlForCoin(coin),
      { type: 'fundingHistory', coin, startTime, endTime },
      { priority: 'deferrable', ...options, budgetKey: `fundingHistory|${coin}` },
    );
    if (!response.ok) throw new Error(`fundingHistory ${response.status}`);
    const rows = parseFundingHistory(await response.json());
    kept.set(coin, { at: time.now(), rows });
    return rows;
  }

  return async (coin, options = {}) => {
    if (!coin) throw new Error('fundingHistory: no coin');
    const copy = kept.get(coin);
    if (copy && time.now() - copy.at < KEPT_MS) return copy.rows;
    const known = reads.get(coin);
    if (known) return known;
    const own = read(coin, options).finally(() => reads.delete(coin));
    reads.set(coin, own);
    return own;
  };
}

function parseFundingHistory(answer: unknown): readonly FundingHistoryRow[] {
  if (!Array.isArray(answer) || !answer.every(isFundingRow)) {
    throw new Error('fundingHistory: unrecognized answer');
  }
  return [...answer].sort((one, other) => one.time - other.time);
}

function isFundingRow(row: unknown): row is FundingHistoryRow {
  return (
    isRecord(row) &&
    Number.isFinite(row.time) &&
    (row.time as number) > 0 &&
    venueDecimal(row.fundingRate) !== null &&
    venueDecimal(row.premium) !== null
  );
}
