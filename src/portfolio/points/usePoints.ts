import { useQuery, type UseQueryResult } from '@tanstack/react-query';
import { answerOf, api, VorloApiError } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { queryKeys } from '@/core/cache/queryKeys';
import { PREVIEW } from '@/settings/auth';
import { pointsActivities, type PointsActivity } from './pointsActivity';
import { SAMPLE_POINTS } from './samplePoints';

export interface PointsSummary {
  total: number;
  /** Newest first. */
  activities: readonly PointsActivity[];
  source: 'live' | 'fixture';
  /** False once the backend has answered that points are switched off. */
  enabled: boolean;
  /** Samples are not read. */
  totalRead?: PointsRead;
  activitiesRead?: PointsRead;
}

export interface PointsRead {
  answered: boolean;
  loading: boolean;
  /** Null when the latest read did not fail. */
  error: unknown;
  /** Nothing is known, also while it is tried again. */
  isFailing: boolean;
  retry: () => Promise<unknown>;
  updatedAt: number;
}

export function usePoints(enabled: boolean): PointsSummary {
  const total = useTotal(enabled);
  const history = useHistory(enabled);
  if (PREVIEW) return SAMPLE_POINTS;
  const entries = history.data === OFF ? undefined : history.data?.entries;
  return {
    total: total.data === OFF ? 0 : Number(total.data?.total ?? 0),
    activities: pointsActivities(entries ?? []),
    source: 'live',
    enabled: total.data !== OFF && history.data !== OFF,
    totalRead: readOf(total),
    activitiesRead: readOf(history),
  };
}

/** Whether points are there to be shown: true until the backend says otherwise. */
export function usePointsEnabled(enabled: boolean): boolean {
  const { data } = useTotal(enabled);
  return PREVIEW || data !== OFF;
}

/** Kept as an answer, so that nobody tries again. */
const OFF = 'FEATURE_DISABLED';

const useTotal = (enabled: boolean) =>
  useQuery({
    queryKey: [...queryKeys.points, 'me'],
    queryFn: () => answerOrOff(answerOf(api.GET('/v1/points/me'))),
    enabled: enabled && !PREVIEW,
  });

const useHistory = (enabled: boolean) =>
  useQuery({
    queryKey: [...queryKeys.points, 'history'],
    queryFn: () => answerOrOff(answerOf(api.GET('/v1/points/history'))),
    enabled: enabled && !PREVIEW,
  });

const answerOrOff = <Data>(read: Promise<Data>): Promise<Data | typeof OFF> =>
  read.catch((failure: unknown) => {
    if (failure instanceof VorloApiError && failure.code === OFF) return OFF;
    throw failure;
  });

const readOf = (query: UseQueryResult): PointsRead => ({
  answered: query.data !== undefined,
  loading: query.isFetching,
  error: query.isError ? (query.error ?? true) : null,
  isFailing: isFailing(query),
  retry: () => query.refetch(),
  updatedAt: query.dataUpdatedAt,
});
