import type { VenuePositionMeta } from '@/venue/account/positions';

/** A position's profit as it was read, and the mark price that it was counted with. */
export interface PolledPnl {
  pnl: number;
  /** 0 when unknown. */
  mark: number;
  /** In coins, never negative. */
  size: number;
  side: 'long' | 'short';
}

/** Positions are read every few seconds, marks arrive all the time: the profit moves with them. */
export function livePnl({ pnl, mark, size, side }: PolledPnl, liveMark: number | undefined) {
  if (!(mark > 0) || !liveMark || !(liveMark > 0)) return pnl;
  const rise = (liveMark - mark) * size;
  const moved = pnl + (side === 'short' ? -rise : rise);
  return Number.isFinite(moved) ? moved : pnl;
}

type ValuedPosition = Pick<VenuePositionMeta, 'szi' | 'positionValue'>;

/** The price that the venue valued the position at; 0 when it cannot be told. */
export const markOf = ({ szi, positionValue }: ValuedPosition): number =>
  szi && positionValue > 0 ? positionValue / Math.abs(szi) : 0;

/** The position's profit at the live mark; null when the venue has not said it. */
export function positionPnl(
  position: ValuedPosition & Pick<VenuePositionMeta, 'unrealizedPnl'>,
  liveMark: number | undefined,
): number | null {
  const { szi, unrealizedPnl } = position;
  if (unrealizedPnl === undefined || !Number.isFinite(unrealizedPnl)) return null;
  const side = szi < 0 ? 'short' : 'long';
  return livePnl(
    { pnl: unrealizedPnl, mark: markOf(position), size: Math.abs(szi), side },
    liveMark,
  );
}
