import { useStore } from 'zustand';
import { PREVIEW } from '@/settings/auth';
import { useLive } from '../useLive';
import { userAccount } from '../userAccount';
import type { LivePositions, VenuePositions } from './livePositions';

export interface VenuePositionMetaQuery extends VenuePositions, Pick<LivePositions, 'refetch'> {}

/** The user's positions on the main dex and these. However many screens ask, each dex is read once. */
export function useVenuePositionMetaQuery(
  user: string | null | undefined,
  dexes: readonly string[],
): VenuePositionMetaQuery {
  const live = useLive([user?.toLowerCase(), dexes.join(',')], () =>
    userAccount.livePositions((!PREVIEW && user) || null, dexes),
  );
  return { ...useStore(live.state), refetch: live.refetch };
}

/** Only the positions, by coin. */
export const useVenuePositionMeta = (
  user: string | null | undefined,
  dexes: readonly string[],
): VenuePositions['byCoin'] => useVenuePositionMetaQuery(user, dexes).byCoin;
