import { useIsAuthenticated } from '@/auth/authContext';
import type { ReadState } from '../../kit/readState';
import { useFollows, type Followed } from './follows';
import { useFollowsHydration } from './useFollowsHydration';

interface FollowedRead extends ReadState {
  followed: Followed;
}

/** Whom the signed-in user follows, for a screen that shows it. */
export function useFollowed(): FollowedRead {
  const read = useFollowsHydration(useIsAuthenticated());
  return { followed: useFollows(({ followed }) => followed), ...read };
}
