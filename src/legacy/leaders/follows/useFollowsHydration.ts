import { useEffect } from 'react';
import { PREVIEW } from '@/settings/auth';
import { hydrateFollows } from './follows';
import { useFollowing } from './useFollowing';

/** Belongs wherever a follow is shown: without it nobody seems to be followed. */
export function useFollowsHydration(enabled: boolean): void {
  const wallets = useFollowing(enabled && !PREVIEW).data?.wallets;
  useEffect(() => {
    if (wallets) hydrateFollows(wallets);
  }, [wallets]);
}
