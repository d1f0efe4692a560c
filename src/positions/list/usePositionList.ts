import type { ServerPositionRow } from '@contract/backend';
import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/authContext';
import { usePositions } from '@/execution/usePositions';
import { dexOf } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { useVenuePositionMetaQuery } from '@/venue/account/useVenuePositionMeta';
import { positionsEvidence, type PositionsEvidence } from './evidence';
import {
  newPositionMemory,
  NO_POSITIONS,
  reconcilePositions,
  type ShownPosition,
} from './positionRounds';
import { createReconciler } from './reconciler';

export interface PositionList extends PositionsEvidence {
  positions: readonly ShownPosition[];
  /** What the venue says of each position, by coin; empty on paper. */
  figures: ReadonlyMap<string, VenuePositionMeta>;
  /** The figures of this market may have changed: its dex could not be read again. */
  isOld: (symbol: string) => boolean;
}

const NO_ROWS: readonly ServerPositionRow[] = [];

const createPositionList = () =>
  createReconciler(reconcilePositions, { memory: newPositionMemory(), view: NO_POSITIONS });

/**
 * The user's open positions, by backend and venue together. The venue is asked as soon as it is
 * known for which dexes.
 */
export function usePositionList(
  markets: MarketDirectory,
  dexes: readonly string[] | null,
): PositionList {
  const { mode, status, walletAddress: wallet } = useAuth();
  const isLive = mode === 'privy';
  const venueUser = isLive && dexes ? wallet : null;
  const backend = usePositions(status === 'authenticated');
  const venue = useVenuePositionMetaQuery(venueUser, dexes ?? []);

  const [list] = useState(createPositionList);
  useLayoutEffect(() =>
    list.take(
      {
        wallet,
        isLive,
        backendRows: backend.data ?? NO_ROWS,
        isBackendAnswered: backend.serverAnswered,
        isBackendFailing: backend.isError,
        venue,
        markets,
      },
      venue.refetch,
    ),
  );
  useEffect(() => list.end, [list]);
  const positions = useStore(list.view);

  return {
    positions,
    figures: venue.byCoin,
    isOld: (symbol) => venue.reads.get(dexOf(symbol) ?? '')?.isOld === true,
    ...positionsEvidence({
      isLive,
      backend: { isAnswered: backend.serverAnswered, isFailing: backend.isError },
      venueState: dexes ? venue.state : 'loading',
      isVenueFailing: venue.isLatestFailed,
      hasRows: positions.length > 0,
    }),
  };
}
