import { useEffect } from 'react';
import { PREVIEW } from '@/settings/auth';
import { readStateOf, type ReadState } from '../../kit/readState';
import { hydrateFollows } from './follows';
import { useFollowing } from './useFollowing';

/** Belongs wherever a follow is shown: without it nobody seems to be followed. */
export function useFollowsHydration(enabled: boolean): ReadState {
  const read = useFollowing(enabled && !PREVIEW);
  const wallets = read.data?.wallets;
  useEffect(() => {
    if (wallets) hydrateFollows(wallets);
  }, [wallets]);
  return readStateOf(read);
}
