import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';

/** The wallets that the signed-in user follows, as the backend has them. */
export const useFollowing = (enabled: boolean) =>
  useQuery({
    queryKey: queryKeys.follows,
    queryFn: () => answerOf(api.GET('/v1/follows')),
    enabled,
  });
