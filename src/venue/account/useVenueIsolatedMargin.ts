import { useQuery } from '@tanstack/react-query';
import { PREVIEW } from '@/settings/auth';
import { fetchIsolatedMargin } from '../userAccount';
import { LIVE_ACCOUNT_READ } from './accountReader';
import { LIVE_POSITION_QUERY } from './positionMetaQuery';
import type { IsolatedMargin } from './positions';

/** Begins the key of every read of isolated margin: what changes margin invalidates it. */
export const VENUE_ISO_MARGIN_KEY = 'venueIsoMargin';

/** Null without an isolated position in this coin, and while none has been read. */
export function useVenueIsolatedMargin(
  user: string | null | undefined,
  coin: string | null | undefined,
): IsolatedMargin | null {
  const { data } = useQuery({
    ...LIVE_POSITION_QUERY,
    queryKey: [VENUE_ISO_MARGIN_KEY, user?.toLowerCase(), coin],
    enabled: Boolean(user && coin) && !PREVIEW,
    queryFn: ({ signal }) => fetchIsolatedMargin(user!, coin!, { ...LIVE_ACCOUNT_READ, signal }),
  });
  return data ?? null;
}
