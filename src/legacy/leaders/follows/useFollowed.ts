import { useIsAuthenticated } from '@/auth/authContext';
import { useFollows, type Followed } from './follows';
import { useFollowsHydration } from './useFollowsHydration';

/** Whom the signed-in user follows, for a screen that shows it. */
export function useFollowed(): Followed {
  useFollowsHydration(useIsAuthenticated());
  return useFollows(({ followed }) => followed);
}
