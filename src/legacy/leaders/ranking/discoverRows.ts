import type { LeaderboardEntry } from '@contract/backend';
import { knownFigure } from '@/lib/knownFigure';
import type { SparklineWindow } from '@/venue/traders/sparkline';
import { LEADER_FIXTURES } from '../builtIn/leaders';
import { traderMarkets, traderPeriodReturnPct, type TraderPeriod } from '../builtIn/traderFigures';

/** A trader of the ranking. Figures that are not known are absent. */
export interface DiscoverRow {
  wallet: string;
  rank: number;
  /** May be empty. */
  handle: string;
  xHandle?: string;
  verifiedSince?: string;
  seeded?: boolean;
  returnPct?: number;
  pnlUsd?: number;
  volumeUsd?: number;
  /** At most three. */
  markets: readonly string[];
}

const WINDOWS: Record<TraderPeriod, SparklineWindow> = {
  '24h': 'day',
  '7d': 'week',
  '30d': 'month',
  all: 'allTime',
};

export type TraderSort = 'roi' | 'pnl' | 'vlm';

/** What the venue and the backend call a period. */
export const periodWindow = (period: TraderPeriod): SparklineWindow => WINDOWS[period];

export const rankedRows = (entries: readonly LeaderboardEntry[]): DiscoverRow[] =>
  entries.map(({ address, rank, handle, xHandle, roi, pnl, vlm }) => ({
    wallet: address,
    rank,
    handle: handle ?? '',
    xHandle: xHandle || undefined,
    returnPct: percentOf(roi),
    pnlUsd: knownFigure(pnl),
    volumeUsd: knownFigure(vlm),
    markets: [],
  }));

function percentOf(fraction: unknown): number | undefined {
  const known = knownFigure(fraction);
  return known === undefined ? undefined : known * 100;
}

/** Of a preview build. */
export const leaderRows = (period: TraderPeriod): DiscoverRow[] =>
  LEADER_FIXTURES.map(({ entry, handle, xHandle }) => ({
    wallet: entry.wallet,
    rank: entry.rank,
    seeded: entry.seeded,
    verifiedSince: entry.verifiedSince,
    handle,
    xHandle,
    returnPct: traderPeriodReturnPct(entry.wallet, period),
    pnlUsd: Number(entry.metrics.pnlUsd),
    volumeUsd: Number(entry.metrics.volume),
    markets: traderMarkets(handle).slice(0, 3),
  }));
