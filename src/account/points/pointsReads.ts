import { useQuery } from '@tanstack/react-query';
import { answerOf, api, VorloApiError } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { pointsActivities, type PointsActivity } from './pointsActivity';

export const usePointsTotal = (enabled: boolean) =>
  useQuery({
    queryKey: [...queryKeys.points, 'me'],
    queryFn: () =>
      orWhenOff(
        answerOf(api.GET('/v1/points/me')).then(({ total }) => Number(total ?? 0)),
        0,
      ),
    enabled,
  });

export const usePointsHistory = (enabled: boolean) =>
  useQuery({
    queryKey: [...queryKeys.points, 'history'],
    queryFn: () =>
      orWhenOff<PointsActivity[]>(
        answerOf(api.GET('/v1/points/history')).then(({ entries }) =>
          pointsActivities(entries ?? []),
        ),
        [],
      ),
    enabled,
  });

/** The backend may have switched points off. That is an answer, and nothing to try again. */
const orWhenOff = <Data>(read: Promise<Data>, none: Data): Promise<Data> =>
  read.catch((failure: unknown) => {
    if (failure instanceof VorloApiError && failure.code === 'FEATURE_DISABLED') return none;
    throw failure;
  });
