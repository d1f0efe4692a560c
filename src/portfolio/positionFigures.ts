import type { AccountSnapshot } from '@/venue/account/accountSnapshot';
import type { VenuePositionMeta } from '@/venue/account/positions';

type ByCoin = ReadonlyMap<string, VenuePositionMeta>;

/**
 * The read positions with the figures of the account snapshot, so that a card and the account's
 * sum agree. Not where the sizes differ: those are two moments, and would not fit each other.
 */
export function figureRows(
  byCoin: ByCoin,
  snapshot: Pick<AccountSnapshot, 'byCoin'> | null,
): ByCoin {
  const newer = [...byCoin.values()].flatMap((position) => {
    const other = snapshot?.byCoin.get(position.coin);
    return other && other !== position && other.szi === position.szi ? other : [];
  });
  if (newer.length === 0) return byCoin;
  return new Map([...byCoin, ...newer.map((row) => [row.coin, row] as const)]);
}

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
