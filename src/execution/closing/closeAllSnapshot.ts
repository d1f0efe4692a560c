import type { VenuePositionMeta } from '@/venue/account/positions';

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

export function closeAllSnapshot(
  positions: readonly VenuePositionMeta[],
  lanes: string[],
): CloseAllVenueSnapshot {
  const total = positions.reduce((sum, { unrealizedPnl = NaN }) => sum + unrealizedPnl, 0);
  return {
    positions: positions.map(({ coin, szi, unrealizedPnl }) => ({ coin, szi, unrealizedPnl })),
    count: positions.length,
    totalUnrealized: Number.isFinite(total) ? total : null,
    lanes,
  };
}
