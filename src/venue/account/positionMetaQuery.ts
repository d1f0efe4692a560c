import { queryOptions } from '@tanstack/react-query';
import { PREVIEW } from '@/settings/auth';
import { fetchPositions } from '../userAccount';
import { LIVE_ACCOUNT_READ } from './accountReader';
import { LIVE_POSITIONS_EVERY_MS } from './dexAccounts';

/** Begins the key of every read of positions: what changes positions invalidates it. */
export const VENUE_POSITION_META_KEY = 'hl-venue-pos-meta';

/** How positions are kept current while a screen shows them. */
export const LIVE_POSITION_QUERY = {
  refetchInterval: LIVE_POSITIONS_EVERY_MS,
  staleTime: 5000,
  gcTime: 60_000,
  retry: 1,
};

export const venuePositionMetaQueryKey = (
  user: string | null | undefined,
  dexes: readonly string[],
) => [VENUE_POSITION_META_KEY, user?.toLowerCase() ?? '', ...dexes];

/** Positions on the main dex and on these, by coin. */
export const positionMetaQuery = (user: string | null | undefined, dexes: readonly string[]) =>
  queryOptions({
    ...LIVE_POSITION_QUERY,
    queryKey: venuePositionMetaQueryKey(user, dexes),
    enabled: Boolean(user) && !PREVIEW,
    queryFn: ({ signal }) => fetchPositions(user!, dexes, { ...LIVE_ACCOUNT_READ, signal }),
  });
