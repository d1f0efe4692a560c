import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { PREVIEW } from '@/settings/auth';
import { hydrateFollows } from './follows';

/** The wallets that the signed-in user follows, as the backend has them. */
export const useFollowing = (enabled: boolean) =>
  useQuery({
    queryKey: queryKeys.follows,
    queryFn: () => answerOf(api.GET('/v1/follows')),
    enabled,
  });

/** Belongs wherever a follow is shown: without it nobody seems to be followed. */
export function useFollowsHydration(enabled: boolean): void {
  const wallets = useFollowing(enabled && !PREVIEW).data?.wallets;
  useEffect(() => {
    if (wallets) hydrateFollows(wallets);
  }, [wallets]);
}
