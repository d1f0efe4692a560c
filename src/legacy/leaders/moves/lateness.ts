import { clamp } from '@/lib/clamp';
import type { LeaderEvent } from '../../opening/useLeaderTrade';

/** In percent: from here on whoever copies a trade comes late. */
const DRIFT_SOFT_PCT = 2.5;
/** In percent: the gauge is full. */
const DRIFT_HARD_PCT = 8;

export type Staleness = 'fresh' | 'drifted';

export const stalenessOf = (driftPct: number): Staleness =>
  driftPct >= DRIFT_SOFT_PCT ? 'drifted' : 'fresh';

export const openStaleness = ({ driftCostPct = 0 }: Pick<LeaderEvent, 'driftCostPct'>): Staleness =>
  stalenessOf(driftCostPct);

/** How far the gauge is filled, from 0 to 1. */
export const driftScale = (driftPct: number): number => clamp(driftPct / DRIFT_HARD_PCT, 0, 1);

interface PriceMove {
  /** In percent, without a sign. */
  pct?: number;
  /** The leader is behind: whoever enters now gets a better price than they did. */
  isBetter: boolean;
  /** Of the coin. */
  nowPrice?: number;
}

/** What has become of the price since the leader's entry, as their profit tells it. */
export function priceMove({ side, leverage, entryPrice, pnlPct }: LeaderEvent): PriceMove {
  if (pnlPct === undefined) return { isBetter: false };
  const isBetter = pnlPct < 0;
  if (!(leverage > 0)) return { pct: Math.abs(pnlPct), isBetter };
  const change = pnlPct / leverage;
  const nowPrice = entryPrice && entryPrice * (1 + (side === 'long' ? change : -change) / 100);
  return { pct: Math.abs(change), isBetter, nowPrice };
}
