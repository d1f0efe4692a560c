import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { PREVIEW } from '@/settings/auth';
import type { SparklineWindow } from '@/venue/traders/sparkline';
import { readStateOf, type ReadState } from '../../kit/readState';
import type { TraderPeriod } from '../builtIn/traderFigures';
import {
  leaderRows,
  periodWindow,
  rankedRows,
  type DiscoverRow,
  type TraderSort,
} from './discoverRows';

/** Where the backend does not say from whom the figures are. */
export const ATTRIBUTION = 'Data via Hyperliquid';

interface DiscoveredTraders extends ReadState {
  rows: readonly DiscoverRow[];
  source: 'fixture' | 'live';
  attribution: string;
}

const MOST = 50;

/** The traders who did best in a period. */
export function useDiscoverTraders(period: TraderPeriod, sort: TraderSort): DiscoveredTraders {
  const read = useLeaderboard(periodWindow(period), sort, MOST, !PREVIEW);
  if (PREVIEW) {
    const rows = leaderRows(period);
    return { rows, source: 'fixture', isLoading: false, attribution: ATTRIBUTION };
  }
  return {
    rows: rankedRows(read.data?.entries ?? []),
    source: 'live',
    attribution: read.data?.attribution || ATTRIBUTION,
    ...readStateOf(read),
  };
}

export const useLeaderboard = (
  window: SparklineWindow,
  sort: TraderSort,
  limit = MOST,
  enabled = true,
) =>
  useQuery({
    queryKey: queryKeys.leaderboard(window, sort),
    queryFn: () =>
      answerOf(api.GET('/v1/leaderboard', { params: { query: { window, sort, limit } } })),
    enabled,
  });
