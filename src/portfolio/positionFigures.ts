import type { VenuePositionMeta } from '@/venue/account/positions';

/**
 * What the user has put into a position, in USDC. The venue counts the profit of an isolated one
 * into its margin. Null when it cannot be told.
 */
export function marginPutIn(
  isolated: boolean,
  { marginUsed, unrealizedPnl }: Partial<Pick<VenuePositionMeta, 'marginUsed' | 'unrealizedPnl'>>,
): number | null {
  const margin = (marginUsed ?? NaN) - (isolated ? (unrealizedPnl ?? NaN) : 0);
  return Number.isFinite(margin) && margin > 0 ? margin : null;
}

export function roiPct(pnl: number, margin: number | null): number | null {
  if (margin === null || !Number.isFinite(margin) || margin <= 0 || !Number.isFinite(pnl)) {
    return null;
  }
  return (pnl / margin) * 100;
}
