import { useExitSession } from '../exits/useExitSession';
import { assertSignedIn } from '../order/orderOwner';
import { readOpenPositions } from './closeAll';

/** What a close of all positions would close now. */
export interface CloseAllVenueSnapshot {
  /** `szi` is signed. */
  positions: { coin: string; szi: number; unrealizedPnl?: number }[];
  count: number;
  /** Null when the figure of a position is missing. */
  totalUnrealized: number | null;
  /** The dexes that were read; "" is the main one. */
  lanes: string[];
}

export function useCloseAllVenueRead() {
  const openSession = useExitSession();
  return async ({ dexes }: { dexes?: readonly string[] } = {}): Promise<CloseAllVenueSnapshot> => {
    const { owner } = openSession();
    const { lanes, positions } = await readOpenPositions(owner.wallet, dexes);
    assertSignedIn(owner);
    const total = positions.reduce((sum, { unrealizedPnl = NaN }) => sum + unrealizedPnl, 0);
    return {
      positions: positions.map(({ coin, szi, unrealizedPnl }) => ({ coin, szi, unrealizedPnl })),
      count: positions.length,
      totalUnrealized: Number.isFinite(total) ? total : null,
      lanes,
    };
  };
}
